/*
 * Shows one stamp book kept on the phone, with sheets for getting its award, giving stamps and
 * reading the rules. The book is read first and its brands after it; Open names the sheet that
 * shows, so there is one at most. The award goes from its sheet through RedeemAward to the success
 * sheet, which leads to the coupon, while RedeemedAt hides the button until the count changes. The
 * inputs double as memory: the offer's amount and number are kept in them during the trip to the
 * country picker.
 */
import { originOf } from '../../../app/destinations'
import { MenuIconBack } from '../../../app/frames/headerIcons'
import { Layout_Headerless } from '../../../app/frames/layouts'
import { once } from '../../../app/steps/once'
import { seeCoupon, type WonCoupon } from '../../../app/wonCoupon'
import { BrandSign } from '../../../blocks/BrandSign'
import { BottomSheet_InfoLayout } from '../../../blocks/infoSheets'
import { Popup_3Sections } from '../../../blocks/Popup'
import { LocalStampBook } from '../../../localdb/entities'
import { NavigationLog } from '../../../logging/NavigationLog'
import { logOf } from '../../../logging/usageLog'
import {
  boolean,
  formatDate,
  hasEnded,
  integer,
  isNullDate,
  langOf,
  long,
  type Of,
  record,
  say,
  screen,
  Source,
  text,
  today,
} from '../../../runtime'
import { SnackBar } from '../../../services/messages'
import { Button, IconButton } from '../../../ui/Button'
import { celebrate } from '../../../ui/celebrate'
import { ConfirmSheet } from '../../../ui/ConfirmSheet'
import { EasyPlaceholder } from '../../../ui/EasyPlaceholder'
import { Facts } from '../../../ui/Facts'
import { Foot } from '../../../ui/Foot'
import { Header } from '../../../ui/Header'
import { InfoIcon } from '../../../ui/icons'
import { ImageControl } from '../../../ui/ImageControl'
import { ListItem } from '../../../ui/ListItem'
import { GiftIcon } from '../../../ui/moreIcons'
import { SafeHtml } from '../../../ui/SafeHtml'
import { Sheet } from '../../../ui/Sheet'
import { EmptyState, whenRead } from '../../../ui/states'
import { Tabs } from '../../../ui/Tabs'
import { Words } from '../../../ui/Words'
import { nothingKept, StampScreen } from './flow'
import { OfferForm } from './OfferStamps'
import { GetBrandsOfStampBook, GetLocalStampBook } from './queries'
import { awardOf, progressOf, stampsOf, type StampBook } from './rules'
import { RedeemAward } from './steps'
import css from './StampBookDetail.module.css'
import { missing, StampDots, Stamps, waiting } from './Stamps'

const Page = 'StampBookDetail'
const Log = logOf(Page)

const Inputs = record({
  StampBookId: long(),
  IsFromHome: boolean(),
  IsFromMore: boolean(),
  IsFromStampBookList: boolean(),
  /** Asks for the award at once, if there is one. */
  OpenRewardBottomSheet: boolean(),
  /** Whom stamps are offered to: "00351" and the number. */
  SelectedCountryCode: text(),
  PhoneNumber: text(),
  /** So many were to be offered when the country was chosen: the offer goes on. */
  Stamps: integer(),
})

class StampBookDetail extends StampScreen<Of<typeof Inputs>> {
  Open: 'award' | 'success' | 'offer' | 'terms' | undefined = undefined
  ActiveTab = 0
  /** How many stamps there were when the award was given: until the phone knows the new count, it isn't offered again. */
  RedeemedAt = 0
  /** What pays the award at the till. */
  Coupon: WonCoupon = { CouponId: '', InsigniaId: 0 }

  /**
   * OpenSheet tests the stamps of the book, so it hangs on this answer and not on OnReady, when
   * there may be no book to test yet.
   */
  GetLocalStampBook = new Source(this, [], () => GetLocalStampBook(this.inputs.StampBookId), { then: () => this.OpenSheet() })
  /** They stand behind the second tab: the first picture doesn't wait for them. */
  GetBrands = new Source(this, [], () => GetBrandsOfStampBook(this.Book.InsigniaIds), { after: this.GetLocalStampBook, canWait: true })

  /**
   * Undefined both before the read has answered and when the answer holds no book. The render
   * below tells the two apart through whenRead.
   */
  get Row(): StampBook | undefined {
    return this.GetLocalStampBook.answer[0]?.LocalStampBook
  }
  /**
   * Falls back to a blank record, so that the header, the sheets and GetBrands can read its fields
   * without asking whether there is a book. RedeemAward goes by Row instead, since it needs the Id
   * of a real one.
   */
  get Book() {
    return this.Row ?? LocalStampBook()
  }
  /**
   * Without a campaign type the header leaves out the button for the rules, even if there are
   * conditions to read.
   */
  get IsLoyaltyCampaign() {
    return this.Book.LMCampaignType !== ''
  }
  /** Another phone may give away the last ones meanwhile. */
  get IsOffering() {
    // When the count falls to 0 the sheet closes by itself, though Open still says offer.
    return this.Open === 'offer' && this.Book.StampsAvailable > 0
  }
  get ShowReceiveAwardBtn() {
    // With 12 stamps to a book and 24 available, an award sets RedeemedAt to 24, and the button
    // goes although the old count still makes two full books. Once a new count of 12 is read the
    // two differ, and the button returns for the second award. The starting 0 hides nothing, since
    // no stamps make no full book.
    return progressOf(this.Book).Full > 0 && this.Book.StampsAvailable !== this.RedeemedAt
  }

  OnReady() {
    // The back gesture and the header's icon share GoBack, so both lead to the same place.
    this.onBack(this.GoBack)
    const { IsFromHome, IsFromMore, IsFromStampBookList } = this.inputs
    // An entry with none of the three flags asks for a sync, as nothing says that the screen
    // before it did.
    if (!IsFromHome && !IsFromMore && !IsFromStampBookList) this.RequestToSync()
  }

  Refresh() {
    return this.GetLocalStampBook.refresh()
  }

  OpenSheet() {
    // A kept amount means that the cardholder is back from choosing a country, so the offer goes
    // before the award, even if the award was asked for too.
    if (this.inputs.Stamps) {
      this.Open = 'offer'
      return
    }
    if (!this.inputs.OpenRewardBottomSheet || !this.ShowReceiveAwardBtn) return
    // The request is used up as the sheet opens. Left standing, it would open the sheet anew the
    // next time this ran with a full book.
    this.inputs = { ...this.inputs, OpenRewardBottomSheet: false }
    this.Open = 'award'
  }

  RedeemAward() {
    // Row is a getter, so the book is held here: during the wait a refresh may bring a new count,
    // while RedeemedAt needs the one at which the award was asked for.
    const { Row } = this
    if (!Row || !this.ShowReceiveAwardBtn) return
    return this.busy(async () => {
      const given = { StampsBookCampaignId: Row.Id, Award: say(...awardOf(Row)) }
      // A refusal closes the sheet and shows its message. RedeemedAt stays as it was, so the
      // button is still there for another try.
      const outcome = await once(RedeemAward, given, ({ FriendlyErrorMessage }) => {
        this.Open = undefined
        SnackBar(FriendlyErrorMessage)
      })
      if (!outcome) return
      // Set before the success sheet opens, so the old count can't offer the same award again
      // behind it.
      this.RedeemedAt = Row.StampsAvailable
      this.Coupon = outcome
      this.RedeemSyncOnFinish()
    })
  }

  /** The award is the cardholder's, whatever becomes of the rest: nobody waits for the new book. */
  RedeemSyncOnFinish() {
    // Coming by the footer's button, the request may still stand in the inputs, for instance when
    // OpenSheet chose the offer first. It must not ask for an award once one has been given.
    this.inputs = { ...this.inputs, OpenRewardBottomSheet: false }
    Log({ Functionality: 'RedeemAward' })
    this.Open = 'success'
    // Not waited for: the success sheet is already open, and the log entry below goes out at once.
    void celebrate()
    Log({ Functionality: 'RedeemAwardSuccess', ActionType: 'screenView' })
  }

  SeeCoupon() {
    // Relies on Coupon having been filled by RedeemAward, which happens before the success sheet
    // with this button opens.
    return this.busy(() => seeCoupon(this.Coupon))
  }

  ChooseCountry(offer: { Stamps: number; PhoneNumber: string }) {
    // Has to come before leaving: on the way back OpenSheet looks for Stamps in the inputs, and
    // OfferForm starts from them.
    this.keepInputs(offer)
    return this.go('PhoneCodePicker')
  }

  /** The next offer begins anew. */
  OfferClose() {
    // A Stamps of 3 left in the inputs would make OpenSheet bring the offer back. The country code
    // isn't reset, so the next offer starts with the one last chosen.
    this.keepInputs({ Stamps: 0, PhoneNumber: '' })
    this.Open = undefined
  }

  BottomSheetClose() {
    this.Open = undefined
  }

  TabsOnTabChange(ActiveTab: number) {
    this.ActiveTab = ActiveTab
    Log({ Action: 'change tab', Value: ActiveTab === 0 ? 'Advantages' : 'Associated Brands' })
  }

  /** Whoever came by the list finds the next book there. */
  GoBack() {
    // The list wins over the other flags, as it passes IsFromHome on and both may be set. With no
    // origin at all the list is the fallback too, and IsFromHome false lets it ask for a sync when
    // it gets ready.
    const origin = this.inputs.IsFromStampBookList ? undefined : originOf(this.inputs)
    return origin ? this.backTo(origin) : this.backTo('StampBookList', { IsFromHome: false })
  }
}

/** A book's head: its award, and how far it is. */
const BannerDematerializedStamp_Custom = ({ book }: { book: StampBook }) => (
  <section class={css.banner}>
    <ImageControl class={css.picture} src={book.ImagePath}>
      <GiftIcon size={64} />
    </ImageControl>
    <h2>{progressOf(book).Full ? waiting(book) : missing(book)}</h2>
    <p>
      <Words pt={book.AwardName} en={book.AwardName_EN} />
    </p>
  </section>
)

/**
 * A row that doesn't apply is false instead of a pair: an empty award or description, a start that
 * isn't in the future, or a null end date. A book that starts today therefore shows no start.
 */
const advantages = ({ AwardName, AwardName_EN, Description, Description_EN, StartDate, EndDate }: StampBook) => (
  <div class={css.about}>
    <Facts
      facts={[
        AwardName !== '' && [say('O prémio', 'The reward'), <Words key="award" pt={AwardName} en={AwardName_EN} />],
        Description !== '' && [say('Como se juntam', 'How to collect'), <Words key="how" pt={Description} en={Description_EN} />],
        StartDate > today() && [say('Começa a', 'Starts'), formatDate(StartDate)],
        !isNullDate(EndDate) && [hasEnded(EndDate) ? say('Terminou a', 'Ended') : say('Termina a', 'Ends'), formatDate(EndDate)],
      ]}
    />
  </div>
)

/**
 * The answer begins as an empty list, so the tab can be opened before the brands have been read
 * and fills when they arrive.
 */
const brands = (page: StampBookDetail) => (
  <ul>
    {page.GetBrands.answer.map(({ LocalInsignia: brand }) => (
      <li key={brand.Id}>
        <ListItem start={<BrandSign brand={brand} />} title={brand.Name} />
      </li>
    ))}
  </ul>
)

function sheets(page: StampBookDetail) {
  // The sheets are drawn with or without a book, hence Book and not Row.
  const { Book: book } = page
  // Stamps come from several brands, and the award from one of them.
  const where = page.GetBrands.answer.find(({ LocalInsignia: { Id } }) => Id === page.Coupon.InsigniaId)?.LocalInsignia.Name ?? ''
  // With no matching brand, where is empty and takes the whole mention of a store out of the
  // success text. The offer's content is drawn only while it is open, so each opening builds a new
  // Offer from the inputs and no old draft lingers. In the award sheet, what is kept stops at 0:
  // 10 stamps at 12 to a book would otherwise show -2.
  return (
    <>
      <ConfirmSheet
        isOpen={page.Open === 'award'}
        title={say('Receber o prémio?', 'Get your reward?')}
        picture={book.ImagePath}
        text={<Words pt={book.AwardName} en={book.AwardName_EN} />}
        OnClose={page.BottomSheetClose}
        footer={<Button onClick={page.RedeemAward}>{say('Receber prémio', 'Get your reward')}</Button>}>
        <Facts
          facts={[
            [say('Usa', 'Uses'), stampsOf(book.StampsPerBook)],
            [say('Fica com', 'You keep'), stampsOf(Math.max(0, book.StampsAvailable - book.StampsPerBook))],
          ]}
        />
      </ConfirmSheet>
      <Popup_3Sections
        isSheet
        isOpen={page.Open === 'success'}
        title={say('O prémio é seu!', 'The reward is yours!')}
        picture={book.ImagePath}
        OnClose={page.BottomSheetClose}
        footer={
          <>
            <Button onClick={page.SeeCoupon}>{say('Ver o cupão', 'See the coupon')}</Button>
            <Button look="plain" onClick={page.BottomSheetClose}>
              {say('Concluir', 'Done')}
            </Button>
          </>
        }>
        <p>
          {say(
            `Está nos seus cupões: escolha-\u2060o antes de pagar${where && ` numa loja ${where}`} e leve o prémio para casa.`,
            `It’s in your coupons: choose it before you pay${where && ` in a ${where} store`} and take your reward home.`,
          )}
        </p>
      </Popup_3Sections>
      <Sheet isOpen={page.IsOffering} title={say('Oferecer selos', 'Give stamps')} OnClose={page.OfferClose}>
        {page.IsOffering && (
          <OfferForm
            book={book}
            SelectedCountryCode={page.inputs.SelectedCountryCode}
            PhoneNumber={page.inputs.PhoneNumber}
            Stamps={page.inputs.Stamps}
            OnChooseCountry={page.ChooseCountry}
            OnOffered={page.OfferClose}
          />
        )}
      </Sheet>
      <BottomSheet_InfoLayout
        isOpen={page.Open === 'terms'}
        title={say('Regras da campanha', 'Campaign rules')}
        OnClose={page.BottomSheetClose}>
        <SafeHtml HtmlText={say(book.Conditions, book.Conditions_EN)} lang={langOf(book.Conditions_EN)} />
      </BottomSheet_InfoLayout>
    </>
  )
}

/**
 * A made-up book with 4 of 12 stamps goes through the real banner, so the placeholder follows any
 * change to its layout.
 */
const skeleton = (
  <EasyPlaceholder>
    <div class={css.page}>
      <BannerDematerializedStamp_Custom
        book={LocalStampBook({ AwardName: 'Frigideira de 24 cm', StampsAvailable: 4, StampsPerBook: 12 })}
      />
      <div class={css.coming} />
    </div>
  </EasyPlaceholder>
)

const gone = (page: StampBookDetail) => (
  <EmptyState
    picture="/art/help/stamps.svg"
    title={say('Esta caderneta já terminou', 'This stamp book has ended')}
    text={say('Veja as que pode encher agora.', 'See which ones you can fill now.')}>
    <Button look="soft" onClick={() => page.backTo('StampBookList')}>
      {say('Ver selos', 'See stamps')}
    </Button>
  </EmptyState>
)

/**
 * Takes the Row that was found, never the blank fallback. The type Stamps gets the page with stuck
 * stamps, any other the row of dots. The offer button needs at least one stamp, the same limit as
 * IsOffering, or it would open nothing.
 */
const body = (page: StampBookDetail, book: StampBook) => (
  <div class={css.page}>
    <BannerDematerializedStamp_Custom book={book} />
    {book.LMCampaignType === 'Stamps' ? (
      <Stamps book={book} />
    ) : (
      <div class={css.progress}>
        <StampDots book={book} />
      </div>
    )}
    {book.StampsAvailable > 0 && (
      <Button
        look="soft"
        onClick={() => {
          page.Open = 'offer'
        }}>
        {say('Oferecer selos', 'Give stamps')}
      </Button>
    )}
    <section>
      <Tabs
        label={say('Sobre a caderneta', 'About the stamp book')}
        tabs={[say('Vantagens', 'Benefits'), say('Marcas', 'Brands')]}
        place={page.ActiveTab}
        OnSelect={({ Place }) => page.TabsOnTabChange(Place)}
      />
      {page.ActiveTab === 0 ? advantages(book) : brands(page)}
    </section>
  </div>
)

/**
 * Without a Row the skeleton stays as long as IsLoading holds, so nobody is told that a book has
 * ended while it may still be on its way. The sheets stand outside whenRead: whatever it draws in
 * the page, they keep their place.
 */
export default screen(Inputs, StampBookDetail, page => (
  <Layout_Headerless
    OnSyncComplete={page.SyncEnded}
    OnSyncError={page.SyncEnded}
    header={
      <Header
        title={say(page.Book.CampaignName, page.Book.CampaignName_EN) || say('Selos', 'Stamps')}
        start={<MenuIconBack BackEvent={page.GoBack} />}
        end={
          page.IsLoyaltyCampaign &&
          page.Book.Conditions.trim() !== '' && (
            <IconButton
              label={say('Regras da campanha', 'Campaign rules')}
              onClick={() => {
                page.Open = 'terms'
              }}>
              <InfoIcon />
            </IconButton>
          )
        }
      />
    }
    footer={
      page.ShowReceiveAwardBtn && (
        <Foot>
          {progressOf(page.Book).Full > 1 && (
            <p class={css.full}>
              {say(`Tem ${progressOf(page.Book).Full} cadernetas cheias`, `You have ${progressOf(page.Book).Full} full books`)}
            </p>
          )}
          <Button
            onClick={() => {
              page.Open = 'award'
            }}>
            {say('Receber prémio', 'Get your reward')}
          </Button>
        </Foot>
      )
    }>
    <NavigationLog Page={Page} />
    {whenRead(page.GetLocalStampBook, skeleton, () =>
      page.Row ? body(page, page.Row) : page.IsLoading ? skeleton : nothingKept(page, skeleton, gone(page)),
    )}
    {sheets(page)}
  </Layout_Headerless>
))
