import { UseCardButton } from '../../blocks/UseCardButton'
import { Block, block, pictured, today } from '../../runtime'
import { FloatingContent } from '../../ui/FloatingContent'
import { Later } from '../../ui/Later'
import { askAhead } from '../card'
import { BottomSheet_Coupons } from './BottomSheet_Coupons'
import { openTill } from './choice'
import { GetCouponsToUse } from './queries'

interface UseCardProps {
  /** So many are chosen on the screen itself: whoever has chosen there isn't asked again. */
  coupons?: number
  OnOpen?(): unknown
  OnClose?(): unknown
}

class UseCardLogic extends Block<UseCardProps> {
  IsOpen = false
  /** Unknown until the sheet has read its coupons. */
  HasCoupons: boolean | undefined = undefined
  /** The cardholder has tapped before that. */
  IsWaiting = false

  /** Whoever comes back finds the sheet closed. */
  OnDestroy() {
    this.IsOpen = this.IsWaiting = false
  }

  OnClick() {
    void this.inputs.OnOpen?.()
    if (this.inputs.coupons) return this.busy(async () => openTill(this, await GetCouponsToUse(today())))
    if (this.HasCoupons === undefined) this.IsWaiting = true
    else return this.Open()
  }

  ContentReady({ HasCoupons }: { HasCoupons: boolean }) {
    this.HasCoupons = HasCoupons
    if (!this.IsWaiting) return
    this.IsWaiting = false
    return this.Open()
  }

  /** Nobody without coupons is asked to choose some. */
  Open() {
    if (!this.HasCoupons) return this.busy(() => this.go('UseCardCode', {}, 'SlideFromBottom'))
    this.IsOpen = true
    void pictured().then(() => askAhead(this))
  }

  Close() {
    this.IsOpen = false
    return this.inputs.OnClose?.()
  }
}

/** The way to the till: the code, and before it the coupons that go along. */
export const UseCard = block(UseCardLogic, ({ inputs, IsOpen, IsWaiting, OnClick, ContentReady, Close }) => (
  <>
    <FloatingContent>
      <UseCardButton coupons={inputs.coupons} onClick={OnClick} />
    </FloatingContent>
    <Later isWanted={IsWaiting}>
      <BottomSheet_Coupons isOpen={IsOpen} ContentReady={ContentReady} OnClose={Close} />
    </Later>
  </>
))
