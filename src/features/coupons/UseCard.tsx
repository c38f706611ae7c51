import { UseCardButton } from '../../blocks/UseCardButton'
import { SendNavigationLog } from '../../logging/usageLog'
import { Block, block, pictured } from '../../runtime'
import { FloatingContent } from '../../ui/FloatingContent'
import { Later } from '../../ui/Later'
import { askAhead } from '../card'
import { BottomSheet_Coupons, type Content } from './BottomSheet_Coupons'
import type { Coupon } from './choice'

interface UseCardProps {
  /** So many are chosen, where the screen itself lets choose them. Elsewhere the sheet knows. */
  coupons?: number
  /** Whoever has this one before them may think that it goes along: it leads the question, also where others are chosen. */
  first?: Coupon
  OnOpen?(): unknown
  OnClose?(): unknown
}

class UseCardLogic extends Block<UseCardProps> {
  IsOpen = false
  /** Unknown until the sheet has read its coupons. */
  Content: Content | undefined = undefined
  /** The cardholder has tapped before that. */
  IsWaiting = false
  First: Coupon | undefined = undefined

  get Chosen() {
    return this.inputs.coupons ?? this.Content?.Chosen
  }

  /** Whoever comes back finds the sheet closed. */
  OnDestroy() {
    this.IsOpen = this.IsWaiting = false
  }

  OnClick() {
    void this.inputs.OnOpen?.()
    const { coupons, first } = this.inputs
    // Who has chosen on this screen isn't asked again. A choice made elsewhere may be left over from another purchase: the sheet shows it.
    if (coupons && !first) return this.ShowCode()
    if (first !== this.First) {
      this.First = first
      this.Content = undefined
    }
    if (this.Content) return this.Open()
    this.IsWaiting = true
  }

  ContentReady(content: Content) {
    this.Content = content
    if (!this.IsWaiting) return
    this.IsWaiting = false
    return this.Open()
  }

  /** Nobody without coupons is asked to choose some. */
  Open() {
    if (!this.First && !this.Content?.HasCoupons) return this.ShowCode()
    this.IsOpen = true
    SendNavigationLog({ Page: 'SelectCoupons', ActionType: 'screenView' })
    void pictured().then(() => askAhead(this))
  }

  /** It takes along what stands chosen on the phone, a choice made right before the tap too. */
  ShowCode() {
    return this.busy(() => this.go('UseCardCode', { IsFromHome: true }, 'SlideFromBottom'))
  }

  Close() {
    this.IsOpen = false
    return this.inputs.OnClose?.()
  }
}

/** The way to the till: the code, and before it the coupons that go along. */
export const UseCard = block(UseCardLogic, ({ Chosen, First, IsOpen, IsWaiting, OnClick, ContentReady, Close }) => (
  <>
    <FloatingContent>
      <UseCardButton coupons={Chosen} onClick={OnClick} />
    </FloatingContent>
    <Later isWanted={IsWaiting}>
      <BottomSheet_Coupons isOpen={IsOpen} first={First} ContentReady={ContentReady} OnClose={Close} />
    </Later>
  </>
))
