/** What a deployment decides. */
export { shopAddress } from '../contracts/origins'

const { VITE_SUPPORT_NUMBER } = import.meta.env
export const supportNumber: string = VITE_SUPPORT_NUMBER ?? '+351210000000'
