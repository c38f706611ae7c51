/**
 * The usual ground and disc of a campaign's card, handed to lookOf along with the campaign's own
 * colour.
 */
export const look = { ground: '#8C1C2B', disc: '#A62A3A' }
