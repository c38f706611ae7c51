import { shell } from '../../platform/shell'
import { CheckLocationPermissions } from '../../services/device'

/** The phone joins the crowd's show. Only a shell that has the show's own kit can. */
export async function StartFanExperience(GameId: string) {
  const hasLocationPermission = await CheckLocationPermissions()
  if (!shell.startFanExperience) return { hasLocationPermission, IsSuccess: false, IsMissingPlugin: true }
  return { hasLocationPermission, IsSuccess: hasLocationPermission && (await shell.startFanExperience(GameId)), IsMissingPlugin: false }
}
