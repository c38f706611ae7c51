/** The one table of screens. A name without a screen is one that isn't built yet. */
export const screens = {
}
