import { withdrawn } from './permissions'

/**
 * Where the phone is; undefined when it may not or can't tell. A position
 * of the last minute is good enough, unless the caller wants a newer one.
 */
export const currentPosition = (maximumAge = 60_000) =>
  new Promise<GeolocationCoordinates | undefined>(answer =>
    withdrawn.Position
      ? answer(undefined)
      : navigator.geolocation.getCurrentPosition(
          ({ coords }) => answer(coords),
          () => answer(undefined),
          { timeout: 10_000, maximumAge },
        ),
  )

/** Tells each new position, and nothing while the phone can't say, until the returned function is called. */
export function followPosition(step: (position?: GeolocationCoordinates) => void): () => void {
  const watch = navigator.geolocation.watchPosition(
    ({ coords }) => step(coords),
    () => step(),
    { timeout: 10_000, maximumAge: 60_000 },
  )
  return () => navigator.geolocation.clearWatch(watch)
}
