import { shell } from '../../platform/shell'
import { CheckLocationPermissions } from '../../services/device'

/** The phone joins the crowd's show. Only a shell that has the show's own kit can. */
export async function StartFanExperience(GameId: string) {
  // Nobody is asked where they are for a show that their phone can't join.
  if (!shell.startFanExperience) return { hasLocationPermission: false, IsSuccess: false, IsMissingPlugin: true }
  const hasLocationPermission = await CheckLocationPermissions()
  return { hasLocationPermission, IsSuccess: hasLocationPermission && (await shell.startFanExperience(GameId)), IsMissingPlugin: false }
}
