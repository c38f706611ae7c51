/** What a deployment decides. */
const { VITE_SHOP_ADDRESS, VITE_SUPPORT_NUMBER } = import.meta.env

export const shopAddress: string = VITE_SHOP_ADDRESS ?? 'https://loja.velmora.example/'
export const supportNumber: string = VITE_SUPPORT_NUMBER ?? '+351210000000'
