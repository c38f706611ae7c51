import type { ComponentChildren } from 'preact'
import { Arrival } from '../../../app/frames/Arrival'
import { say, Screen } from '../../../runtime'
import { TriggerOfflineDataSync, type SyncEnd } from '../../../sync/run'

/** The screens of the stamp books: they show what the phone has, and ask for news where nobody has just done so. */
export abstract class StampScreen<I> extends Screen<I> {
  /** Until the news are here, a missing book may still come. */
  IsLoading = false
  abstract Refresh(): Promise<unknown>

  override get flow() {
    return 'UI_StampBooks'
  }

  RequestToSync() {
    this.IsLoading = true
    TriggerOfflineDataSync('StampsBook')
  }

  async SyncEnded({ SyncUnit }: Pick<SyncEnd, 'SyncUnit'>) {
    if (!/StampsBook|DeviceOfflineData/.test(SyncUnit)) return
    await this.Refresh()
    this.IsLoading = false
  }
}

/** Where the phone has no such book: on a new one the stamps may only not have come yet. */
export const nothingKept = (page: StampScreen<unknown>, skeleton: ComponentChildren, nothing: ComponentChildren) => (
  <Arrival
    tags={['StampsBook']}
    versions={['LastSyncStampsBookGUID']}
    picture="/art/stamps/piggy.svg"
    title={say('Os seus selos ainda não chegaram', 'Your stamps haven’t arrived yet')}
    skeleton={skeleton}
    OnArrival={page.Refresh}>
    {nothing}
  </Arrival>
)
