/** Screens and blocks have their own, `this.pause`, which ends with them. */
export const pause = (milliseconds?: number) => new Promise<void>(done => setTimeout(done, milliseconds))
