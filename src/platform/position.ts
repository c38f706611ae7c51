/** Where the phone is; undefined when it may not or can't tell. A position of the last minute is good enough. */
export const currentPosition = () => new Promise<GeolocationCoordinates | undefined>(answer =>
  navigator.geolocation.getCurrentPosition(({ coords }) => answer(coords), () => answer(undefined), { timeout: 10_000, maximumAge: 60_000 }))
