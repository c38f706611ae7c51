import type { MilesRotaRec } from '../../../contracts/records/Velmora_CS'
import { formatMoney, locale, type Of, roundTo, say, shortMoney } from '../../../runtime'
import css from './MilesStore.module.css'

interface OptionProps {
  option: Of<typeof MilesRotaRec>
  /** The most miles on offer: the plane flies as far as its share. */
  most: number
  balance: number
  onClick(): unknown
}

/** One offer of miles is a boarding pass; where the balance doesn't reach, it says by how much. */
export const Miles_ItemOption = ({ option: { Miles, Prices }, most, balance, onClick }: OptionProps) => (
  <button type="button" class={css.pass} disabled={Prices > balance} onClick={onClick}>
    <span class={css.flight}>
      <b>
        {Miles.toLocaleString(locale())} <small>{say('milhas', 'miles')}</small>
      </b>
      <i style={{ '--far': Math.sqrt(Miles / most) }}>
        <svg width="22" height="22" viewBox="-12 -12 24 24" fill="currentColor" aria-hidden="true">
          <path d="M-10-1.6h7L-6.5-9h2.7L2-1.6h6.5a1.6 1.6 0 0 1 0 3.2H2L-3.8 9h-2.7L-3 1.6h-5L-9.7 4h-1.6L-10.4 0l-.9-4h1.6Z" />
        </svg>
      </i>
    </span>
    <span class={css.stub}>
      {Prices > balance ? (
        <>
          {say('Faltam', 'Short by')} <b>{formatMoney(roundTo(2, Prices - balance))}</b>
        </>
      ) : (
        <b>{shortMoney(Prices)}</b>
      )}
    </span>
  </button>
)
