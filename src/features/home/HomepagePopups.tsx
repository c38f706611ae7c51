/*
 * Shows at most one card on the home page, chosen when the contextual help reports whether it is
 * on show. Without a help, stored coupons, settings, features, ratings and permissions are read
 * together and choosePopup names the card; the markup draws the branch that matches Popup. The
 * cards for location, notifications, coupons and the partner's payment card write their outcome
 * back to the settings or the vouchers when they are answered or closed. After a synchronisation
 * KeepNew goes through the announced coupons again, so Popup and PopupVouchers have to change
 * together.
 */
import { ContextualHelp } from '../../app/frames/ContextualHelp'
import { GetLocalRatingsByScreen } from '../../app/frames/queries'
import { TriggerCampaignRatings } from '../../app/frames/TriggerCampaignRatings'
import { CallToSupportWrapper } from '../../app/links'
import { Context } from '../../contracts/records/tables'
import { DateTime_UTC2Local_Server } from '../../contracts/endpoints/app'
import { AppFeatures } from '../../localdb/documents'
import type { LocalVoucher } from '../../localdb/entities'
import { GetLocalSettings, GetLocalUserInfo, Settings_Change } from '../../localdb/settings'
import { logOf } from '../../logging/usageLog'
import { askPermission, permissionState } from '../../platform/permissions'
import { Block, block, dayOf, now, type Of, say, today } from '../../runtime'
import { UpdateLocal_VouchersIsSeen } from '../../services/coupons'
import { CheckLocationPermissions } from '../../services/device'
import { afterSync } from '../../sync/run'
import { Button, IconButton } from '../../ui/Button'
import { CardNotification } from '../../blocks/CardNotification'
import { CouponListItem } from '../../blocks/Coupon'
import { GetCouponDescription } from '../../blocks/coupons'
import { SectionTitle } from '../../ui/Header'
import { CloseIcon } from '../../ui/icons'
import { StackedCards } from '../../ui/StackedCards'
import { choosePopup, type Popup } from './choosePopup'
import css from './HomepagePopups.module.css'
import { GetLocalVouchersNotSeen } from './queries'

const Log = logOf('HomePage')

/** Asks for the permission and keeps the answer. Where the server doesn't tell its date at once, the phone's own stands for it. */
async function Request_Android_NotificationsPermission() {
  // The phone's question comes first and the row is written last, so a request that throws leaves
  // the settings as they were.
  const HasPermission = await askPermission('notifications')
  // The failure is caught here because the date is a side matter: without the catch, a phone that
  // is offline would lose the cardholder's answer too.
  const { DateTime } = await DateTime_UTC2Local_Server({}, { seconds: 2 }).catch(() => ({ DateTime: now() }))
  // The count and the date change with each request, granted or not; only
  // HasUserRejected_Notification tells the answers apart. A first request that is granted takes
  // the count from 0 to 1 and leaves that field false.
  await Settings_Change(row => {
    row.HasUserRejected_Notification = !HasPermission
    row.AskedPermission_Notification = true
    row.UserRejected_NotifCount++
    row.UserRejected_NotifDate = dayOf(DateTime)
  })
}

/**
 * Popup is a single value, which is what keeps two cards from showing at once. While it is
 * 'Vouchers' the list must not be empty, since the markup takes the first voucher's Id as the key
 * of the stack. A list with another first voucher therefore gives a new stack, which begins at its
 * first card.
 */
class Popups extends Block {
  Popup: Popup = 'none'
  PopupVouchers: Of<typeof LocalVoucher>[] = []
  #isHelpShown = false

  /** A help on the page comes first, however late it comes; the rest waits for another visit. */
  async HandlerShownContextualHelp({ Shown }: { Shown: boolean }) {
    // Kept outside the call, so that an earlier call still waiting for its reads can see that a
    // help has come since.
    this.#isHelpShown = Shown
    if (Shown) {
      this.Popup = 'none'
      return
    }
    // None of the reads needs another's result, so they run together. If one of them fails, the
    // whole choice is dropped and Popup stays as it is.
    const [vouchers, settings, features, [user], ratings, notifications, geolocation] = await Promise.all([
      GetLocalVouchersNotSeen(today()),
      GetLocalSettings(),
      AppFeatures.read(),
      GetLocalUserInfo(),
      GetLocalRatingsByScreen('HomePage'),
      permissionState('notifications'),
      permissionState('geolocation'),
    ])
    // A help may have opened during the reads, and its call has already set Popup to 'none'.
    // Without this second look the older call would put a card beside the help.
    if (this.#isHelpShown) return
    // Filled before Popup is set, since the 'Vouchers' branch reads the first entry.
    this.PopupVouchers = vouchers.map(({ LocalVoucher }) => LocalVoucher)
    // Without a row for the user, isBlocked is false and the card about the PIN has no ground to
    // appear.
    this.Popup = choosePopup({
      settings,
      features,
      notifications,
      geolocation,
      hasNewCoupons: vouchers.length > 0,
      hasRatings: ratings.length > 0,
      isBlocked: user?.LocalUserInfo.UserProfile_BlockedWrongPin ?? false,
    })
  }

  OnReady() {
    // The list was read once, before the synchronisation, which may have changed the coupons
    // since.
    afterSync(this, this.KeepNew)
  }

  /** Those that were used meanwhile, or taken back, are no longer announced. The others stay in their order. */
  async KeepNew() {
    // With another card on show, or none, there is nothing to correct. New coupons don't open a
    // card here either.
    if (this.Popup !== 'Vouchers') return
    const now = new Map((await GetLocalVouchersNotSeen(today())).map(({ LocalVoucher }) => [LocalVoucher.CouponId, LocalVoucher]))
    // Goes by the list on show and takes the fresh row of each coupon that is still there. With A,
    // B, C on show and C, A, D read now, the result is A, C: B is dropped, and D isn't added.
    this.PopupVouchers = this.PopupVouchers.flatMap(({ CouponId }) => now.get(CouponId) ?? [])
    if (!this.PopupVouchers.length) this.Popup = 'none'
  }

  /**
   * The card closes whatever the cardholder answers, since the result of the check isn't looked
   * at. If the check throws, the card stays and the setting is untouched.
   */
  Location_OnClick() {
    return this.busy(async () => {
      await CheckLocationPermissions()
      await this.Location_ClosePopup()
    })
  }

  /**
   * The card goes before the setting is written, so nobody waits for the storage to see it close.
   */
  async Location_ClosePopup() {
    this.Popup = 'none'
    await Settings_Change(row => {
      row.ShowLocationInApp = false
    })
  }

  /**
   * The setting is saved before the page is left, so the invitation counts as answered even if no
   * card is added afterwards.
   */
  async Orbelle_AddCardLink() {
    await this.Orbelle_ClosePopup()
    await this.go('PaymentCardList', {}, 'Fade')
  }

  async Orbelle_ClosePopup() {
    this.Popup = 'none'
    await Settings_Change(row => {
      row.ShowOrbellePopup = false
    })
  }

  /** Either answer leads to the phone's own question, which is asked only once. */
  Notification_PopUpAction(IsClosePopUp: boolean) {
    // The argument changes the log entry and nothing else. The card stays until the phone's
    // question has been answered and kept; busy spans both steps.
    return this.busy(async () => {
      if (IsClosePopUp) Log({ Functionality: 'NotificationHomepagePopUp', Action: 'close' })
      else Log({ Functionality: 'AllowNotificationHomepagePopUp', Action: 'allow' })
      await Request_Android_NotificationsPermission()
      this.Popup = 'none'
    })
  }

  /** Whoever leaves before the last one begins with the next. */
  Vouchers_OnVoucherChange({ CurrentPosition }: { CurrentPosition: number }) {
    // With three vouchers, position 1 marks the first two as seen and leaves the card open;
    // position 2 is the last, so the card closes and all three are marked. A single voucher closes
    // at position 0.
    if (CurrentPosition === this.PopupVouchers.length - 1) return this.Vouchers_ClosePopup()
    Log({ Functionality: 'NewAppExclusiveCoupons', Action: 'swipe', Value: this.PopupVouchers[CurrentPosition]!.CouponId })
    // The slice begins at 0 each time, so earlier vouchers are marked again with the current one.
    // The list itself isn't shortened, and the positions keep their meaning.
    return UpdateLocal_VouchersIsSeen(this.PopupVouchers.slice(0, CurrentPosition + 1))
  }

  /**
   * Reached by the close button and by the last position alike. It marks the whole list, including
   * the cards nobody swiped to.
   */
  async Vouchers_ClosePopup() {
    Log({ Functionality: 'NewAppExclusiveCoupons', Action: 'close' })
    this.Popup = 'none'
    await UpdateLocal_VouchersIsSeen(this.PopupVouchers)
  }
}

/**
 * What the home page has to say once, one thing a visit. It stands between the quick actions and the carousels and
 * pushes them down gently: nothing ever lies over the way to the till.
 */
export const HomepagePopups = block(Popups, popups => (
  <>
    <ContextualHelp ContextId={Context.home} ShownContextualHelp={popups.HandlerShownContextualHelp} />
    {popups.Popup === 'Blocked' && (
      <CardNotification
        picture="/art/help/lock.svg"
        title={say('O seu PIN está bloqueado', 'Your PIN is blocked')}
        text={say('O seu saldo e os seus cupões estão seguros.', 'Your balance and your coupons are safe.')}>
        <Button look="plain" onClick={() => popups.go('Splash', {}, 'None')}>
          {say('Desbloquear', 'Unblock it')}
        </Button>
        <Button look="plain" onClick={CallToSupportWrapper}>
          {say('Ligar para o apoio', 'Call support')}
        </Button>
      </CardNotification>
    )}
    {popups.Popup === 'Vouchers' && (
      <section class={css.vouchers}>
        <div>
          <SectionTitle
            title={say('Novos, só na app', 'New, only in the app')}
            end={
              <IconButton label={say('Fechar', 'Close')} onClick={popups.Vouchers_ClosePopup}>
                <CloseIcon size={20} />
              </IconButton>
            }
          />
          <StackedCards
            key={popups.PopupVouchers[0]!.Id}
            OnPositionChange={popups.Vouchers_OnVoucherChange}
            cards={popups.PopupVouchers.map(coupon => (
              <CouponListItem
                key={coupon.Id}
                coupon={coupon}
                onClick={() => popups.go('CouponDetail', { LocalParentInsigniaId: coupon.InsigniaId, CouponId: coupon.CouponId })}>
                {GetCouponDescription(coupon)}
              </CouponListItem>
            ))}
          />
        </div>
      </section>
    )}
    {popups.Popup === 'Notification' && (
      <CardNotification
        picture="/art/help/bell.svg"
        title={say('Não perca um cupão', 'Never miss a coupon')}
        text={say(
          'Avisamos quando chegam cupões novos e quando o saldo está a terminar.',
          'We’ll tell you when new coupons arrive and when part of your balance is about to expire.',
        )}
        onClose={() => popups.Notification_PopUpAction(true)}>
        <Button look="plain" onClick={() => popups.Notification_PopUpAction(false)}>
          {say('Quero avisos', 'Notify me')}
        </Button>
      </CardNotification>
    )}
    {popups.Popup === 'Location' && (
      <CardNotification
        picture="/art/help/stores.svg"
        title={say('Qual é a loja mais próxima?', 'Which store is nearest?')}
        text={say(
          'Com a sua localização, a app mostra primeiro as lojas à sua volta.',
          'With your location, the app shows the stores around you first.',
        )}
        onClose={popups.Location_ClosePopup}>
        <Button look="plain" onClick={popups.Location_OnClick}>
          {say('Usar localização', 'Use location')}
        </Button>
      </CardNotification>
    )}
    {popups.Popup === 'Ratings' && <TriggerCampaignRatings ContextName="HomePage" Screen="HomePage" />}
    {popups.Popup === 'Orbelle' && (
      <CardNotification
        picture="/art/partners/orbelle.svg"
        title={say('Ganhe 1% em tudo', 'Earn 1% on everything')}
        text={say(
          'Tem o cartão Orbelle? Junte-o e pague ao mostrar o código.',
          'Do you have an Orbelle card? Add it and pay by showing the code.',
        )}
        onClose={popups.Orbelle_ClosePopup}>
        <Button look="plain" onClick={popups.Orbelle_AddCardLink}>
          {say('Adicionar cartão', 'Add the card')}
        </Button>
      </CardNotification>
    )}
  </>
))
