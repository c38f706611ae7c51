/*
 * Shows the cardholder's points and the prizes they can pay for, and exchanges the chosen ones.
 * One reading from the server holds balance, prizes and dates; the choice is kept beside it as a
 * list of ids, and the price and what is left are worked out from both. A tap on a prize brings up
 * the foot, which leads to the sheet that asks for the last word, then to the exchange and the
 * success screen. Two flags say which of these is in view. After a reading the choice is fitted to
 * the points again, so coming back to the app reads anew only while nothing is being confirmed.
 */
import { MenuIcon } from '../../../app/frames/headerIcons'
import { Layout_Blank } from '../../../app/frames/blank'
import { follow, once } from '../../../app/steps/once'
import { ChangeStatusBarColor } from '../../../app/theme'
import { CountDownPointsExpire } from '../../../blocks/countdowns'
import { CouponCount } from '../../../blocks/CouponCount'
import { CouponStore_Coupons, PointsCoin } from '../../../blocks/CouponStore_Coupons'
import { Popup_5Sections } from '../../../blocks/Popup'
import * as server from '../../../contracts/endpoints/couponStore'
import { CouponStore_PrizeRec } from '../../../contracts/records/Velmora_CouponStore_CS'
import { logOf } from '../../../logging/usageLog'
import { onResume } from '../../../platform/shell'
import {
  boolean,
  isNullDate,
  locale,
  type Long,
  long,
  now,
  type Of,
  record,
  say,
  Screen,
  screen,
  shortDate,
  Source,
} from '../../../runtime'
import { Introduction } from '../../../services/introduction'
import { SnackBar } from '../../../services/messages'
import { Button } from '../../../ui/Button'
import { EasyPlaceholder } from '../../../ui/EasyPlaceholder'
import { Foot } from '../../../ui/Foot'
import { Header } from '../../../ui/Header'
import { ClockIcon } from '../../../ui/icons'
import { Sheet } from '../../../ui/Sheet'
import { EmptyState, whenRead } from '../../../ui/states'
import { Awning } from '../../../ui/Awning'
import { BottomSheet_CouponStore } from './BottomSheet_CouponStore'
import css from './CouponStore.module.css'
import { CouponStore_Success } from './CouponStore_Success'
import { affordable, obstacleOf, pointsText, priceOf } from './purse'
import { BuyCoupons } from './steps'

const Log = logOf('Coupon Store')

/** Who opened the store; the way back leads there by itself. */
const Inputs = record({
  IsFromMore: boolean(),
  IsFromSnake: boolean(),
  IsFromDeepLink: boolean(),
  IsFromHomepage: boolean(),
  GamingCampaignId: long(),
})

/**
 * Only ids are stored, never prizes or sums. The getters look them up in the latest answer, so a
 * price that changes with a new reading is right at once.
 */
class CouponStore extends Screen<Of<typeof Inputs>> {
  override get flow() {
    return 'UI_CouponsStore'
  }

  Welcome = new Introduction(this, 'IsShowPopupCouponStore', isOpen => {
    if (isOpen) Log({ Functionality: 'EntrancePopUp', ActionType: 'screenView' })
  })
  /**
   * The choice is fitted in `then`, so whoever asks for a refresh needn't think of it.
   */
  GetPointsAndStoreCoupons = new Source(this, server.GetPointsAndStoreCoupons.outputs(), () => server.GetPointsAndStoreCoupons(), {
    then: () => this.FetchStore(),
  })

  /** The prizes that are chosen, by their ids. */
  Chosen: Long[] = []
  IsConfirming = false
  IsInConfirmation = false

  get Prizes() {
    return this.GetPointsAndStoreCoupons.answer.CouponStore_Prize
  }
  /**
   * In the order of the store's list, not that of the taps. An id that the answer no longer has
   * simply falls out.
   */
  get ChosenPrizes() {
    return this.Prizes.map(row => row.CouponStore_Prize).filter(({ Id }) => this.Chosen.includes(Id))
  }
  get Price() {
    return priceOf(this.ChosenPrizes)
  }
  /**
   * With 1240 points and a prize of 500 chosen this is 740. It is the figure that the shelf, the
   * foot, the sheet and the success screen all work with.
   */
  get Left() {
    return Number(this.GetPointsAndStoreCoupons.answer.Points) - this.Price
  }

  OnReady() {
    ChangeStatusBarColor(false)
    follow(this, [BuyCoupons], () => this.GetPointsAndStoreCoupons.refresh())
    this.untilLeft(onResume(() => this.run(this.OnResume)))
  }

  /** Another phone may have spent points meanwhile. What is being confirmed stands still. */
  async OnResume() {
    // A refresh leads to FetchStore, which drops what is bought or can't be paid. Under the open
    // sheet that would change what is being agreed to, and on the success screen it would take
    // away the prizes just exchanged.
    if (!this.IsConfirming && !this.IsInConfirmation) await this.GetPointsAndStoreCoupons.refresh()
  }

  /** After a new reading the choice may cost more than there is. */
  FetchStore() {
    const { Points } = this.GetPointsAndStoreCoupons.answer
    // With two prizes of 500 chosen and a balance that fell from 1000 to 700, only one can stay.
    this.Chosen = affordable(this.Chosen, this.Prizes, Points)
    // With the month, what somebody is asked about may have gone.
    if (!this.Chosen.length) this.IsConfirming = false
    Log({ Functionality: 'Main Screen', ActionType: 'screenView' })
  }

  /**
   * Both the button and the closing of the popup end here. The log waits until the introduction
   * has closed.
   */
  async UnderstoodOnClick() {
    await this.Welcome.Close()
    Log({ Functionality: 'EntrancePopUp', Action: 'close' })
  }

  /**
   * A new id goes to the end, so the list keeps the order of the taps. The price isn't checked
   * here: the shelf works out for each prize what stands in its way.
   */
  Choose(Id: Long) {
    this.Chosen = this.Chosen.includes(Id) ? this.Chosen.filter(chosen => chosen !== Id) : [...this.Chosen, Id]
  }

  OpenBottomSheet() {
    this.IsConfirming = true
    Log({
      Functionality: 'Confirmation BottomSheet',
      Value: this.Chosen.join(),
      ActionType: 'screenView',
    })
  }

  /**
   * The choice stays, and with it the foot, so the sheet can be opened again.
   */
  BottomSheet_Close() {
    this.IsConfirming = false
    Log({ Page: 'CouponStore', Functionality: 'Confirmation BottomSheet', Action: 'go back' })
  }

  /** Points are spent once, whatever is tapped or lost. */
  Exchange() {
    Log({ Page: 'CouponStore', Functionality: 'Confirmation BottomSheet', Action: 'next' })
    return this.busy(async () => {
      // Put together before anything is awaited, so the ids, the price and the count belong to the
      // same state of the choice.
      const given = {
        CouponStorePrizeId_List: this.Chosen.map(CouponStore_PrizeIdentifierList => ({ CouponStore_PrizeIdentifierList })),
        Points: this.Price,
        Coupons: this.Chosen.length,
      }
      // The callback is for an exchange that wasn't made. It closes the sheet first, then says so
      // for six seconds and reads the store again, which also fits the choice to what there is
      // now.
      const outcome = await once(BuyCoupons, given, () => {
        this.IsConfirming = false
        SnackBar(
          say(
            'A troca não foi feita e não gastou pontos. Veja o que há agora.',
            'Nothing was exchanged and no points were spent. See what there is now.',
          ),
          6000,
        )
        return this.GetPointsAndStoreCoupons.refresh()
      })
      // Without an outcome the cardholder stays in the store.
      if (outcome) this.GoToSuccessState()
    })
  }

  /**
   * The choice is left as it is, since the success screen still draws its prizes and the points
   * left from it.
   */
  GoToSuccessState() {
    this.IsConfirming = false
    this.IsInConfirmation = true
    Log({ Functionality: 'Success screen', ActionType: 'screenView' })
  }

  /**
   * The choice is emptied before the store comes back. Otherwise the prizes just exchanged would
   * stand there marked, with the foot asking for their price, until the new reading arrives.
   */
  async CouponStore_SucessClose() {
    this.Chosen = []
    this.IsInConfirmation = false
    Log({ Functionality: 'Success screen', Action: 'next' })
    await this.GetPointsAndStoreCoupons.refresh()
  }

  /**
   * When the countdown ends, the balance and the date on screen are out of date, so both are read
   * again.
   */
  CountdownFinished() {
    return this.GetPointsAndStoreCoupons.refresh()
  }
}

/** What the cardholder has to spend stands under the awning. A clock that is ahead of the store's shows no countdown. */
const front = (page: CouponStore) => {
  // The countdown also needs points that could expire. The line about earning points shows when
  // each prize has an obstacle even with nothing chosen and the whole balance to spend. That holds
  // for an empty store too, because `every` is true of an empty list.
  const { Points, NextPointsResetDate } = page.GetPointsAndStoreCoupons.answer
  return (
    <section class={css.front}>
      <Awning class={css.awning} />
      <p>{say('Tem para trocar', 'You can exchange')}</p>
      <strong>
        <PointsCoin size={40} />
        {Points.toLocaleString(locale())}
        <span class="spoken"> {say('pontos', 'points')}</span>
      </strong>
      {Number(Points) > 0 && NextPointsResetDate > now() && (
        <div class={css.left}>
          <ClockIcon size={18} />
          <CountDownPointsExpire ExpiresAt={NextPointsResetDate} CountdownFinished={page.CountdownFinished} />
        </div>
      )}
      {page.Prizes.every(row => obstacleOf(row, [], Number(Points))) && (
        <p>{say('Ganhe pontos nos jogos e nos desafios', 'Earn points in the games and challenges')}</p>
      )}
    </section>
  )
}

const shelf = (page: CouponStore) => {
  const { NextCouponsResetDate, HasBoughtAll } = page.GetPointsAndStoreCoupons.answer
  // A null date means that the next day isn't known. The empty state then says "soon", and the
  // title above the prizes leaves the date out.
  const hasNext = !isNullDate(NextCouponsResetDate)
  // Having bought all comes before an empty list in the title, so whoever has everything isn't
  // told that there is nothing.
  if (!page.Prizes.length || HasBoughtAll)
    return (
      <EmptyState
        picture="/art/help/coupons.svg"
        title={HasBoughtAll ? say('Já trocou por todos!', 'You’ve got them all!') : say('A montra está vazia', 'No coupons right now')}
        text={
          hasNext
            ? `${say('Há cupões novos a', 'New coupons on')} ${shortDate(NextCouponsResetDate)}.`
            : say('Há cupões novos em breve.', 'New coupons are on their way.')
        }
      />
    )
  // Obstacles are measured against what the choice leaves, not the full balance. With 1240 points
  // and 500 chosen, a prize of 800 can't be added to the 740 left.
  return (
    <>
      <div class={css.title}>
        <h2>{say('Escolha o seu cupão', 'Choose your coupon')}</h2>
        {hasNext && (
          <small>
            {say('Novos a', 'New ones on')} {shortDate(NextCouponsResetDate)}
          </small>
        )}
      </div>
      <ul class={css.prizes}>
        {page.Prizes.map(row => (
          <li key={row.CouponStore_Prize.Id}>
            <CouponStore_Coupons
              prize={row.CouponStore_Prize}
              isChosen={page.Chosen.includes(row.CouponStore_Prize.Id)}
              obstacle={obstacleOf(row, page.Chosen, page.Left)}
              onClick={() => page.Choose(row.CouponStore_Prize.Id)}
            />
          </li>
        ))}
      </ul>
    </>
  )
}

const examplePrize = CouponStore_PrizeRec({
  Description: '5 € em compras a partir de 30 €',
  Description_EN: '€5 back when you spend €30',
  Token: 500,
})
/**
 * Built once when the module loads, and so with fixed words in place of `say`. It uses the classes
 * and the prize component of the real page, so that little moves when the answer comes.
 */
const skeleton = (
  <>
    <section class={css.front}>
      <Awning class={css.awning} />
      <EasyPlaceholder>
        <p>Tem para trocar</p>
        <strong>1240</strong>
        <div class={css.left}>Os pontos expiram em 07d 08h</div>
      </EasyPlaceholder>
    </section>
    <EasyPlaceholder>
      <div class={css.title}>
        <h2>Escolha o seu cupão</h2>
      </div>
      <ul class={css.prizes}>
        {[1, 2, 3, 4].map(at => (
          <li key={at}>
            <CouponStore_Coupons prize={examplePrize} isChosen={false} obstacle="500 pontos" onClick={() => {}} />
          </li>
        ))}
      </ul>
    </EasyPlaceholder>
  </>
)

/**
 * The button only opens the sheet; nothing is spent from here. The role lets screen readers
 * announce what is left whenever the choice changes it.
 */
const till = (page: CouponStore) => (
  <Foot
    count={<span role="status">{say(`Fica com ${pointsText(page.Left)}`, `You’ll have ${pointsText(page.Left)} left`)}</span>}
    sum={pointsText(page.Price)}>
    <Button onClick={page.OpenBottomSheet}>
      {say('Trocar', 'Exchange')}
      <b>
        <CouponCount count={page.Chosen.length} />
      </b>
    </Button>
  </Foot>
)

/**
 * The success screen returns first and replaces the whole layout, so neither the sheet nor the
 * introduction can lie over it.
 */
export default screen(Inputs, CouponStore, page => {
  if (page.IsInConfirmation)
    return (
      <Layout_Blank>
        <CouponStore_Success prizes={page.ChosenPrizes} pointsLeft={page.Left} onClick={page.CouponStore_SucessClose} />
      </Layout_Blank>
    )
  return (
    <Layout_Blank
      IsGroundSoft
      header={<Header title={say('Loja de cupões', 'Coupon store')} start={<MenuIcon />} />}
      footer={page.Chosen.length > 0 && till(page)}>
      {whenRead(page.GetPointsAndStoreCoupons, skeleton, () => (
        <>
          {front(page)}
          {shelf(page)}
        </>
      ))}
      <Popup_5Sections
        isOpen={page.Welcome.isOpen}
        title={say('Troque pontos por cupões', 'Exchange points for coupons')}
        picture="/art/help/store.svg"
        OnClose={page.UnderstoodOnClick}
        footer={<Button onClick={page.UnderstoodOnClick}>{say('Ver os cupões', 'See the coupons')}</Button>}>
        <p class={css.welcome}>
          {say('Aqui pode trocar ', 'Here you can exchange ')}
          <b>{say('os seus pontos Velmora ', 'your Velmora points ')}</b>
          {say('por ', 'for ')}
          <b>{say('cupões ', 'coupons')}</b>
          {say('de desconto.', '.')}
          <b>{say(' Escolha o seu cupão!', ' Choose yours!')}</b>
        </p>
      </Popup_5Sections>
      <Sheet
        isOpen={page.IsConfirming}
        title={
          page.Chosen.length > 1
            ? say('Trocar por estes cupões?', 'Exchange for these coupons?')
            : say('Trocar por este cupão?', 'Exchange for this coupon?')
        }
        OnClose={page.BottomSheet_Close}
        footer={
          <Button onClick={page.Exchange}>
            {say('Trocar', 'Exchange')} {pointsText(page.Price)}
          </Button>
        }>
        <BottomSheet_CouponStore
          CouponPrizeList={page.ChosenPrizes.map(CouponStore_Prize => ({ CouponStore_Prize }))}
          price={page.Price}
          left={page.Left}
        />
      </Sheet>
    </Layout_Blank>
  )
})
