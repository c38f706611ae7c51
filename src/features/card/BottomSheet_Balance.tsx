import { GetAccountBalancesDated } from '../../contracts/endpoints/balance'
import { Balance } from '../../localdb/documents'
import { Block, block, CommunicationError, formatMoney, say, Source, sum } from '../../runtime'
import { findBalance, moreLater } from '../../services/balance'
import { SnackBar } from '../../services/messages'
import { afterSync, OfflineDataSync, TriggerOfflineDataSync } from '../../sync/run'
import { BordedContent } from '../../blocks/cards'
import { EasyPlaceholder } from '../../ui/EasyPlaceholder'
import { WalletIcon } from '../../ui/icons'
import { ListItem } from '../../ui/ListItem'
import { Sheet } from '../../ui/Sheet'
import { EmptyState, whenRead } from '../../ui/states'
import { Words } from '../../ui/Words'
import css from './BottomSheet_Balance.module.css'
import { GetLocalAccountBalanceItems } from './queries'

interface BottomSheet_BalanceProps {
  /** The cardholder has the sheet open. */
  HasUserOpenned: boolean
  OnClose(): unknown
  /** Asks the back end for the dated parts with each news of the balance, not only at the start. */
  IsShowPMDList?: boolean
}

class BalanceParts extends Block<BottomSheet_BalanceProps> {
  /** No rows mean that there is no balance. A new phone that couldn't be synchronised yet doesn't know, and asks when somebody looks. */
  GetLocalAccountBalanceItems = new Source(
    this,
    [],
    async () => {
      const [balance, rows] = await Promise.all([Balance.find(), GetLocalAccountBalanceItems()])
      if (balance) return rows
      if (this.inputs.HasUserOpenned) await OfflineDataSync('Balance')
      if (!(await Balance.find())) throw new CommunicationError('The balance has yet to come')
      return GetLocalAccountBalanceItems()
    },
    { failsQuietly: true },
  )

  LocalBalance = new Source(this, undefined, findBalance, { failsQuietly: true, after: this.GetLocalAccountBalanceItems })

  /** The answer that stands is the last good one. */
  GetAccountBalancesDated = new Source(
    this,
    [],
    async () => {
      const { Success, LocalAccountBalanceItems } = await GetAccountBalancesDated()
      if (!Success) throw new CommunicationError('GetAccountBalancesDated: no success')
      return LocalAccountBalanceItems
    },
    { failsQuietly: true, then: () => this.AfterFetchAccountBalancesDated() },
  )

  /** The phone's sums stand, perhaps of yesterday. */
  AfterFetchAccountBalancesDated() {
    if (this.GetAccountBalancesDated.status === 'failed' && this.inputs.HasUserOpenned)
      SnackBar(say('Não foi possível atualizar a informação do seu saldo', 'Your balance couldn’t be updated'))
  }

  OnReady() {
    afterSync(this, this.ReadAll)
  }

  ReadAll() {
    const { HasUserOpenned, IsShowPMDList } = this.inputs
    if (HasUserOpenned)
      return Promise.all([this.GetLocalAccountBalanceItems.refresh(), IsShowPMDList && this.GetAccountBalancesDated.refresh()])
  }

  /** Somebody with the same card may have spent some of it: the phone's rows stand until that has come. */
  OnParametersChanged() {
    if (!this.inputs.HasUserOpenned) return
    TriggerOfflineDataSync('Balance')
    return this.GetLocalAccountBalanceItems.refresh()
  }
}

interface Part {
  Description: string
  DescriptionEN: string
  Value: number
}

const Parts = ({ parts }: { parts: Part[] }) => (
  <>
    {parts.map((part, place) => (
      <ListItem key={place} title={<Words pt={part.Description} en={part.DescriptionEN} />} end={formatMoney(part.Value)} />
    ))}
  </>
)

/** What the balance on the card is made of, and what of it is to be spent by a day. */
export const BottomSheet_Balance = block(BalanceParts, ({ inputs, GetLocalAccountBalanceItems, LocalBalance, GetAccountBalancesDated }) => (
  <Sheet isOpen={inputs.HasUserOpenned} title={say('Saldo em cartão', 'Card balance')} OnClose={inputs.OnClose}>
    {whenRead(
      GetLocalAccountBalanceItems,
      <EasyPlaceholder count={3}>
        <ListItem title="Saldo em cartão" end="36,65 €" />
      </EasyPlaceholder>,
      rows => {
        const now = LocalBalance.answer,
          later = now && moreLater(now.Later)
        const parts = rows.map(({ LocalAccountBalanceItem }) => LocalAccountBalanceItem)
        if (!parts.length)
          return (
            <EmptyState
              picture={<WalletIcon />}
              title={say('Agora não tem saldo', 'No balance right now')}
              text={say(
                'Mostre o cartão nas suas compras: o que ganhar aparece aqui.',
                'Show your card when you shop: what you earn appears here.',
              )}
            />
          )
        return (
          <BordedContent>
            <Parts parts={parts} />
            {parts.length > 1 && (
              <div class={css.total}>
                <ListItem title="Total" end={formatMoney(sum(parts.map(({ Value }) => Value)))} />
              </div>
            )}
            {now && later && <ListItem title={say('Pode usar agora', 'Ready to spend')} detail={later} end={formatMoney(now.Value)} />}
          </BordedContent>
        )
      },
    )}
    {GetAccountBalancesDated.answer.length > 0 && (
      <>
        <h3 class={css.dated}>{say('Use antes que termine', 'Use it before it expires')}</h3>
        <BordedContent>
          <Parts parts={GetAccountBalancesDated.answer} />
        </BordedContent>
      </>
    )}
  </Sheet>
))
