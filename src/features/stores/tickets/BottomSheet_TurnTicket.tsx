import { BrandSign } from '../../../blocks/BrandSign'
import type { LocalInsignia } from '../../../localdb/entities'
import { SendNavigationLog } from '../../../logging/usageLog'
import { permissionState } from '../../../platform/permissions'
import { Block, block, formatDistance, type Long, type Of, say, Source } from '../../../runtime'
import { Button } from '../../../ui/Button'
import { Callout } from '../../../ui/Callout'
import { goOnAt } from '../../../ui/focus'
import { TicketIcon } from '../../../ui/icons'
import { OptionList } from '../../../ui/OptionList'
import { Sheet } from '../../../ui/Sheet'
import { withoutPostalCode, wordsOf } from '../finder/place'
import css from './BottomSheet_TurnTicket.module.css'
import { CalculateStoresDistance } from './distance'
import { GetLocalStoresOfInsignia } from './queries'

interface BottomSheet_TurnTicketProps {
  isOpen: boolean
  /** The brands on offer; the first one is chosen at first. */
  LocalInsignias: { LocalInsignia: Of<typeof LocalInsignia> }[]
  SelectedInsigniaId: Long
  /** Otherwise only the stores of the given brand are offered. */
  ShowInsigniaList: boolean
  /** Why the stores aren't sorted by their distance. */
  reason?: string
  OnNext(choice: { SelectedRentalStoreId: string; SelectedInsigniaCode: string }): unknown
  OnClose(): unknown
}

class StorePicker extends Block<BottomSheet_TurnTicketProps> {
  SelectedInsigniaId: Long = 0
  SelectedRentalStoreId = ''
  GetLocalStoresOfInsignia = new Source(this, [], () => GetLocalStoresOfInsignia(this.Brand?.Id ?? 0), { onDemand: true })
  /** Only distances from where the phone is now are worth reading. */
  IsMeasured = false

  /** Its row tells the code and the name too, whichever way it was chosen. */
  get Brand() {
    const brands = this.inputs.LocalInsignias.map(({ LocalInsignia }) => LocalInsignia)
    return brands.find(({ Id }) => Id === (this.SelectedInsigniaId || this.inputs.SelectedInsigniaId)) ?? brands[0]
  }

  async OnParametersChanged() {
    if (!this.inputs.isOpen) return
    await this.GetLocalStoresOfInsignia.refresh()
    // Whoever chooses a store by its name may have said no to being located.
    if (this.inputs.reason || this.IsMeasured || (await permissionState('geolocation')) !== 'granted') return
    const { IsSuccess } = await CalculateStoresDistance(60_000)
    if (!IsSuccess) return
    this.IsMeasured = true
    await this.GetLocalStoresOfInsignia.refresh()
  }

  /** The nearest first. Where nobody knows which they are, those come first at which the cardholder buys. */
  get Stores() {
    const stores = this.GetLocalStoresOfInsignia.answer
    if (this.IsMeasured) return stores
    return stores.toSorted(
      (a, b) => b.LastPurchase.localeCompare(a.LastPurchase) || a.LocalStore.Name.localeCompare(b.LocalStore.Name, 'pt'),
    )
  }

  SelectInsignia(InsigniaId: Long) {
    this.SelectedInsigniaId = InsigniaId
    this.SelectedRentalStoreId = ''
    return this.GetLocalStoresOfInsignia.refresh()
  }

  SelectStore({ Value: RentalStoreID }: { Value: string }) {
    this.SelectedRentalStoreId = RentalStoreID
    // A keyboard goes on at the button, and not behind hundreds of stores.
    this.after(0, () => goOnAt(document.querySelector<HTMLElement>('dialog[open] footer button')))
    const Value = `${this.Brand!.Name} ${RentalStoreID}`
    SendNavigationLog(
      this.inputs.ShowInsigniaList
        ? { Page: 'More', Action: 'accept', Value }
        : { Page: 'TurnTicket', Functionality: 'SelectStoreBottomSheet', Action: 'accept', Value },
    )
  }

  Next() {
    return this.inputs.OnNext({ SelectedRentalStoreId: this.SelectedRentalStoreId, SelectedInsigniaCode: this.Brand!.Code_Upper })
  }
}

/** Chooses where to take a queue ticket: a brand, and one of its stores. */
export const BottomSheet_TurnTicket = block(StorePicker, page => (
  <Sheet
    isOpen={page.inputs.isOpen}
    OnClose={page.inputs.OnClose}
    title={
      page.inputs.ShowInsigniaList ? say('Onde quer tirar senha?', 'Where do you want a ticket?') : say('Mudar de loja', 'Change store')
    }
    footer={
      <Button data-at-once disabled={!page.SelectedRentalStoreId} onClick={page.Next}>
        <TicketIcon />
        {say('Ver as senhas', 'See the queues')}
      </Button>
    }>
    <div class={css.picker}>
      {page.inputs.reason && <Callout>{page.inputs.reason}</Callout>}
      {page.inputs.ShowInsigniaList && (
        <ul class={css.brands} aria-label={say('Marca', 'Brand')}>
          {page.inputs.LocalInsignias.map(({ LocalInsignia }) => (
            <li key={LocalInsignia.Id}>
              <button
                type="button"
                aria-pressed={LocalInsignia.Id === page.Brand?.Id}
                onClick={() => page.SelectInsignia(LocalInsignia.Id)}>
                <BrandSign brand={LocalInsignia} size={60} />
                {LocalInsignia.Name}
              </button>
            </li>
          ))}
        </ul>
      )}
      {page.inputs.isOpen && page.GetLocalStoresOfInsignia.isReady && (
        <OptionList
          key={page.Brand?.Id}
          label={say('Pesquisar lojas', 'Search stores')}
          options={page.Stores.map(({ LocalStore, Distance }) => ({
            value: LocalStore.RentalStoreID,
            label: LocalStore.Name,
            detail: withoutPostalCode(LocalStore.Address),
            end: page.IsMeasured && Distance >= 0 && formatDistance(Distance),
            words: wordsOf(LocalStore),
          }))}
          value={page.SelectedRentalStoreId}
          OnSelect={page.SelectStore}
        />
      )}
    </div>
  </Sheet>
))
