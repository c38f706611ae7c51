export { UseCard } from './UseCard'
