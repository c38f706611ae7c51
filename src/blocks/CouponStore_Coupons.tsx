/*
 * Draws a prize as one button with its picture, its words and either its price or the reason it
 * can't be chosen. Nothing is kept here: whoever renders the card passes `isChosen` in and hears
 * of a tap through `onClick`. An `obstacle` changes several things together: it disables the
 * button, takes the place of the price, and removes both the check mark and the pressed state.
 */
import type { ComponentChildren } from 'preact'
import type { CouponStore_PrizeRec } from '../contracts/records/Velmora_CouponStore_CS'
import { countOf, type Of } from '../runtime'
import { TicketIcon } from '../ui/icons'
import { ImageControl } from '../ui/ImageControl'
import { CheckMark } from '../ui/CheckMark'
import { Words } from '../ui/Words'
import css from './CouponStore_Coupons.module.css'

type Prize = Of<typeof CouponStore_PrizeRec>

/** The coin that points are counted in. */
export const PointsCoin = ({ size = 20 }: { size?: number }) => (
  <svg width={size} height={size} viewBox="0 0 28 28" aria-hidden="true" style="flex:none">
    <circle cx="14" cy="14" r="14" fill="#F6C445" />
    <circle cx="14" cy="14" r="10.5" fill="#FCD872" />
    <path d="m14 7.5 1.9 4 4.4.6-3.2 3 .8 4.4-3.9-2.1-3.9 2.1.8-4.4-3.2-3 4.4-.6Z" fill="#C98A12" />
  </svg>
)

/**
 * Asks for `Token` alone, so the card can spread a whole prize into it.
 */
export const PriceTag = ({ Token }: Pick<Prize, 'Token'>) => (
  <span class={css.price}>
    <PointsCoin />
    {countOf(Token, ['ponto', 'pontos'], ['point', 'points'])}
  </span>
)

interface PrizeProps {
  prize: Prize
  isChosen: boolean
  /** Why it can't be chosen now; it stands in the place of the price. */
  obstacle?: ComponentChildren
  /**
   * Doesn't come while there is an `obstacle`, since a disabled button gets no click.
   */
  onClick(): unknown
}

/** A coupon that points buy, as a card of the store. */
export const CouponStore_Coupons = ({ prize, isChosen, obstacle, onClick }: PrizeProps) => (
  <button type="button" class={css.prize} aria-pressed={obstacle ? undefined : isChosen} disabled={Boolean(obstacle)} onClick={onClick}>
    <ImageControl class={css.picture} src={prize.ImagePath}>
      <TicketIcon />
    </ImageControl>
    <span class={css.text}>
      <b>
        <Words pt={prize.Description} en={prize.Description_EN} />
      </b>
      {obstacle ? <span class={css.obstacle}>{obstacle}</span> : <PriceTag {...prize} />}
    </span>
    {!obstacle && <CheckMark />}
  </button>
)
