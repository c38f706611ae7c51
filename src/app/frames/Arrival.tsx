import type { ComponentChildren } from 'preact'
import type { LocalDataSyncControl } from '../../localdb/entities/device'
import { Block, block, CommunicationError, type Of } from '../../runtime'
import { failureText, GetMessage } from '../../services/messages'
import { GetLocalDataSyncControls } from '../../sync/queries'
import { hasSynchronisedOn } from '../../services/variables'
import { OfflineDataSync, type SyncTag } from '../../sync/run'
import type { Picture } from '../../ui/Art'
import { Button } from '../../ui/Button'
import { EmptyState } from '../../ui/states'

interface ArrivalProps {
  /** What brings it to the phone, and where the versions of all that it needs stand. Purchases and the account have none, and are asked for each time. */
  tags: SyncTag[]
  versions?: (keyof Of<typeof LocalDataSyncControl>)[]
  picture: Picture
  /** "Os seus cupões ainda não chegaram" */
  title: string
  skeleton: ComponentChildren
  /** There is really nothing. Where that can't be, nothing stands here. */
  children?: ComponentChildren
  OnArrival(): unknown
}

class Waiting extends Block<ArrivalProps> {
  State?: 'comes' | 'failed' | 'here' = undefined

  async OnReady() {
    this.on(window, 'online', () => this.State === 'failed' && this.Ask())
    if (hasSynchronisedOn() && (await this.#isHere(false))) this.State = 'here'
    else await this.Ask()
  }

  async #isHere(haveCome: boolean) {
    const { versions } = this.inputs
    if (!versions) return haveCome
    const { LocalDataSyncControl: held } = await GetLocalDataSyncControls.first()
    return versions.every(version => held[version])
  }

  async Ask() {
    this.State = 'comes'
    try {
      const { TransactionsCalled } = await OfflineDataSync(...this.inputs.tags)
      const isHere = await this.#isHere(TransactionsCalled)
      await this.inputs.OnArrival()
      this.State = isHere ? 'here' : 'failed'
    } catch (error) {
      this.State = 'failed'
      if (!(error instanceof CommunicationError)) throw error
    }
  }
}

/** Stands where a list is empty: on a phone that is new, or wasn't used for weeks, it may only not have come yet. Then it is asked for, and nobody hears that there is nothing. */
export const Arrival = block(Waiting, ({ inputs: { picture, title, skeleton, children }, State, Ask }) => {
  if (State === 'here') return children
  if (State !== 'failed') return State && skeleton
  return (
    <EmptyState picture={picture} title={title} text={failureText()}>
      <Button look="soft" onClick={Ask}>
        {GetMessage('TryAgainText')}
      </Button>
    </EmptyState>
  )
})
