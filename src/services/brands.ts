/** The chain's own brand, by its `Code_Upper`. */
export const ownBrand = 'BREVANTA'
