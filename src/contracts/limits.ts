/** So many letters somebody can write about a purchase, a match, a festival or the app. */
export const longestMessage = 500

/** So many wrong PINs in a row block the account. */
export const pinTries = 3
