export { ElectronicInvoice } from './ElectronicInvoice'
