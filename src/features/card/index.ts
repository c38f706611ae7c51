export { BottomSheet_Balance } from './BottomSheet_Balance'
export { askAhead } from './payment'
