export { BottomSheet_Balance } from './BottomSheet_Balance'
