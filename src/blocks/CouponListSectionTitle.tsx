import { say } from '../runtime'
import { CheckMark } from '../ui/CheckMark'
import css from './CouponListSectionTitle.module.css'

interface CouponListSectionTitleProps {
  title: string
  /** Whether every coupon of the section that can go with the others is chosen. */
  isChosen?: boolean
  /** Chooses them all, or takes all back. */
  OnChoose?(): unknown
}

/** Stands over a part of a list of coupons. */
export const CouponListSectionTitle = ({ title, isChosen = false, OnChoose }: CouponListSectionTitleProps) => (
  <div class={css.title}>
    <h2>{title}</h2>
    {OnChoose && (
      <button type="button" aria-pressed={isChosen} onClick={OnChoose}>
        {say('Escolher todos', 'Choose all')}
        <CheckMark />
      </button>
    )}
  </div>
)
