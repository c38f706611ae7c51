/** So many letters somebody can write about a purchase, a match, a festival or the app. */
export const longestMessage = 500

/** So many minutes an open app may lie unused before it asks for the PIN. */
export const minutesOpen = 15

/** So many wrong PINs in a row block the account. */
export const pinTries = 3
