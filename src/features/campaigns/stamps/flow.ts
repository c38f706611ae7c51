import { Screen } from '../../../runtime'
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
