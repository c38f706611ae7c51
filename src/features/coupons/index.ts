export { BottomSheet_Coupons } from './BottomSheet_Coupons'
