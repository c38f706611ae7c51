import type { PriceCardRec } from '../../contracts/records/VelmoraSalvenor'
import { call } from '../../platform/browser'
import type { Of } from '../../runtime'
import { PhoneIcon } from '../../ui/moreIcons'
import css from './PriceSearch.module.css'

/** What an act costs in one clinic, and how to get there. */
export const PriceCard = ({ HospitalName, MedicalCodeName, Phone, Address, Price }: Of<typeof PriceCardRec>) => (
  <li class={css.price}>
    <h3 lang="pt">{HospitalName}</h3>
    <p>{MedicalCodeName}</p>
    <div>
      <address>
        <span lang="pt">{Address}</span>
        <button type="button" onClick={() => call(Phone)}>
          <PhoneIcon size={18} />
          <span>{Phone}</span>
        </button>
      </address>
      <b>{Price}</b>
    </div>
  </li>
)
