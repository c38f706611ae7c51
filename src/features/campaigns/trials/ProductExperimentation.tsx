/*
 * Shows the products a customer can try, reads the QR code beside one and tells what it won. The
 * list comes from readTrials, which falls back on the kept trials when there is no connection.
 * Play turns a scan into a TryProduct claim, and its outcome opens the prize sheet or a message
 * before the list is read again. The claim can outlast the wait in Play, so a card whose claim is
 * still open shows a waiting text instead of its button. The tutorial takes the place of the list
 * while ShowTutorialInfo is set.
 */
import { Layout } from '../../../app/frames/layouts'
import { claim, follow, askEarlier, openOne } from '../../../app/steps/once'
import { GetProductsExperimentations } from '../../../contracts/endpoints/trials'
import { ProductExperimentationInsigniaRec } from '../../../contracts/records/Velmora_CS'
import { GetLocalSettings, Settings_Change, type Settings } from '../../../localdb/settings'
import { NavigationLog } from '../../../logging/NavigationLog'
import { logOf } from '../../../logging/usageLog'
import {
  clientVariables,
  CommunicationError,
  formatUntil,
  hasEnded,
  list,
  type Of,
  record,
  say,
  screen,
  Source,
  Velmora,
} from '../../../runtime'
import { SnackBar } from '../../../services/messages'
import { ReadQrCode } from '../../../services/scanning'
import { Button } from '../../../ui/Button'
import { celebrate } from '../../../ui/celebrate'
import { ConfirmSheet } from '../../../ui/ConfirmSheet'
import { EasyPlaceholder } from '../../../ui/EasyPlaceholder'
import { CheckIcon } from '../../../ui/icons'
import { ImageControl } from '../../../ui/ImageControl'
import { GiftIcon, QrIcon } from '../../../ui/moreIcons'
import { whenRead } from '../../../ui/states'
import { SwipedCards } from '../../../ui/SwipedCards'
import { Inputs, TrialScreen } from './flow'
import { header, howItWorks, noTrials, tutorial } from './parts'
import css from './ProductExperimentation.module.css'
import { TryProduct } from './steps'

const Page = 'ProductExperimentation'
const Log = logOf(Page)

type Trial = Of<typeof ProductExperimentationInsigniaRec>

/** The trials of the last visit: they are still there without a network. */
const Known = clientVariables('ProductTrials', record({ ProductExperimentations: list(ProductExperimentationInsigniaRec) }))

/**
 * Each successful answer replaces the kept list, an empty one included, so trials that were
 * withdrawn don't come back offline.
 */
async function readTrials(): Promise<Trial[]> {
  try {
    const { ProductExperimentations } = await GetProductsExperimentations()
    return (Known.ProductExperimentations = ProductExperimentations)
  } catch (error) {
    // The kept list may be old, so trials whose end date has passed since then are left out.
    const running = Known.ProductExperimentations.filter(({ ProductExperimentation }) => !hasEnded(ProductExperimentation.EndDate))
    // Only a failed connection may be covered by kept trials. Other errors, or a kept list with
    // nothing running, are thrown on: an empty answer would make the page say that there are no
    // trials.
    if (error instanceof CommunicationError && running.length)
      return running.map(trial => ProductExperimentationInsigniaRec.read(ProductExperimentationInsigniaRec.write(trial)))
    throw error
  }
}

/**
 * A brand without a dark picture keeps its ordinary one in the dark theme, since an empty path
 * counts as false.
 */
const brandImage = (
  { InsigniaImagePath, InsigniaDarkImagePath }: Pick<Trial, 'InsigniaImagePath' | 'InsigniaDarkImagePath'>,
  isDark: boolean,
) => (isDark && InsigniaDarkImagePath) || InsigniaImagePath

class ProductExperimentation extends TrialScreen {
  /** The tutorial opens by itself until it was closed once. */
  GetLocalSettings = new Source<Settings | undefined>(this, undefined, GetLocalSettings, {
    // Without a settings row the tutorial stays shut.
    then: row => {
      this.ShowTutorialInfo = row?.IsShowProductExpTutorial ?? false
    },
  })
  ProductExperimentations = new Source<Trial[]>(this, [], readTrials)
  /** What was just won; it stays on the sheet while that closes. */
  Won?: Trial['ProductExperimentation']
  IsPrizeOpen = false

  override OnReady() {
    Log({ ActionType: 'screenView' })
    // A claim may have been made on an earlier visit, so the list is tied to TryProduct itself and
    // not only to Play.
    follow(this, [TryProduct], () => this.ProductExperimentations.refresh())
    // The base class registers the back button here; leaving this call out would lose
    // OnBackClickAndroid.
    return super.OnReady()
  }

  Tutorial_Open() {
    this.ShowTutorialInfo = true
    Log({ Action: 'open tutorial' })
  }

  override async Tutorial_Close() {
    // Only the first closing writes the setting; when the tutorial was opened by hand later, the
    // flag is already false and nothing is stored. The changed row becomes the new answer, so the
    // page sees the flag go down without another read. The tutorial closes after the write, and
    // stays open if that fails.
    if (this.GetLocalSettings.answer?.IsShowProductExpTutorial)
      this.GetLocalSettings.answer = await Settings_Change(row => {
        row.IsShowProductExpTutorial = false
      })
    super.Tutorial_Close()
  }

  /**
   * Index is the card's place in the list, which is also its place in the answer; where no trial
   * stands there, an empty value is logged.
   */
  OnCouponSwipe(Index: number) {
    Log({
      Page: 'CouponDetail',
      Action: 'swipe',
      Value: String(this.ProductExperimentations.answer[Index]?.ProductExperimentation.Id ?? ''),
    })
  }

  /**
   * Runs from scan to claim inside busy, but follows the outcome in a separate run, so a slow
   * answer doesn't hold the screen. Leaving the scanner without a code ends it before anything is
   * claimed.
   */
  Play(trial: Trial['ProductExperimentation']) {
    return this.busy(async () => {
      // A prize that is still on its way comes before another code.
      if (await askEarlier(TryProduct)) return
      const { IsSuccess, ScanResult } = await ReadQrCode(say('Leia o código junto ao produto', 'Scan the code beside the product'))
      if (!IsSuccess) return
      // Name and Prize are kept as finished texts in the language of this moment, because the
      // step's own texts read them later without the trial. The trim removes the space left by a
      // missing description: '5 €' and '' give '5 €', not '5 € '.
      const playing = claim(TryProduct, {
        QRCode_Result: ScanResult,
        ProductExperimentationID: trial.Id,
        Name: say(trial.Name, trial.Name_EN),
        Prize: `${trial.Prize} ${say(trial.PrizeDescription, trial.PrizeDescription_EN)}`.trim(),
      })
      // However long it takes, if the screen is still there.
      this.run(async () => {
        // Only a successful outcome opens the sheet; a refusal shows its message for five seconds,
        // and a missing outcome an empty one. The list is read again after either, so that the
        // card can change to played.
        const { outcome } = await playing.seen()
        if (outcome?.Success) this.BottomSheet_PrizeOpen(trial)
        else SnackBar(outcome?.Message ?? '', 5000)
        await this.ProductExperimentations.refresh()
      })
      // The screen waits three seconds at most. A claim that ends after one second shows just its
      // result; one that takes five gets the notice below at three, and its result at five from
      // the run above.
      await Promise.race([playing.ended, this.pause(3000)])
      if (!playing.end) SnackBar(say('Código lido! O prémio chega sozinho.', 'Got the code! Your prize will come by itself.'), 6000)
    })
  }

  /**
   * Won is set before the sheet opens, so its first picture already has the prize. The celebration
   * isn't awaited, which lets Play go straight on to read the list again.
   */
  BottomSheet_PrizeOpen(trial: Trial['ProductExperimentation']) {
    this.Won = trial
    this.IsPrizeOpen = true
    void celebrate()
  }

  BottomSheet_Close() {
    this.IsPrizeOpen = false
    Log({ Action: 'close' })
  }
}

interface CardProps {
  trial: Trial
  /** The code has been read, and its prize is on its way. */
  isUnclaimed?: boolean
  /**
   * Left out for the placeholder card, which has nothing to scan.
   */
  onClick?(): unknown
}

/**
 * IsPlayed is tested before isUnclaimed, so a trial already won shows its coupon even if a claim
 * for it is still open. The scan button appears only when neither holds.
 */
const ProductExperimentation_Card = ({ trial, isUnclaimed, onClick }: CardProps) => {
  const { Name, Name_EN, Description, Description_EN, ImagePath, EndDate, IsPlayed } = trial.ProductExperimentation
  return (
    <article class={css.trial}>
      <ImageControl class={css.picture} src={ImagePath}>
        <GiftIcon size={64} />
      </ImageControl>
      <div>
        <ImageControl class={css.brand} src={brandImage(trial, Velmora.IsThemeDark)} />
        <h2>{say(Name, Name_EN)}</h2>
        <p>{say(Description, Description_EN)}</p>
        <small>{formatUntil(EndDate)}</small>
        {IsPlayed ? (
          <p class={css.played}>
            <CheckIcon />
            {say('Já ganhou: recebeu o cupão na app', 'You’ve won: you got the coupon in the app')}
          </p>
        ) : isUnclaimed ? (
          <p class={css.played}>{say('O prémio está guardado, e chega sozinho', 'Your prize is safe, and will come by itself')}</p>
        ) : (
          <Button onClick={onClick}>
            <QrIcon />
            {say('Ler código QR', 'Scan QR code')}
          </Button>
        )}
      </div>
    </article>
  )
}

/**
 * Starts from an empty record so that each field has a value, then fills in what gives the card a
 * lifelike size. IsPlayed picks the text branch, so the placeholder has no scan button.
 */
const example = ProductExperimentationInsigniaRec({
  ProductExperimentation: {
    ...ProductExperimentationInsigniaRec().ProductExperimentation,
    Name: 'Iogurte de morango',
    Description: 'Prove-o no balcão dos frescos e leia o código que lá está.',
    IsPlayed: true,
  },
})
const skeleton = (
  <EasyPlaceholder>
    <div class={css.single}>
      <ProductExperimentation_Card trial={example} />
    </div>
  </EasyPlaceholder>
)

/**
 * Compares the open claim's trial id with each card, so only the product that was scanned shows as
 * waiting. A single trial stands alone; the swiping row and its log are for two or more.
 */
function trials(page: ProductExperimentation, all: Trial[]) {
  const cards = all.map(trial => (
    <ProductExperimentation_Card
      key={trial.ProductExperimentation.Id}
      trial={trial}
      isUnclaimed={openOne(TryProduct)?.sent.ProductExperimentationID === trial.ProductExperimentation.Id}
      onClick={() => page.Play(trial.ProductExperimentation)}
    />
  ))
  if (!cards.length) return noTrials()
  if (cards.length === 1) return <div class={css.single}>{cards}</div>
  return (
    <div class={css.several}>
      <SwipedCards
        label={say('Produtos para experimentar', 'Products to try')}
        cards={cards}
        OnPositionChange={({ CurrentPosition }) => page.OnCouponSwipe(CurrentPosition)}
      />
    </div>
  )
}

/**
 * An empty description adds nothing, not even its full stop: the text is then just the sentence
 * about the coupon. Before the first win there is no text and the figure is empty, which doesn't
 * show because the sheet is closed.
 */
const prize = (page: ProductExperimentation) => (
  <ConfirmSheet
    isOpen={page.IsPrizeOpen}
    title={say('Ganhou', 'You’ve won')}
    figure={page.Won?.Prize ?? ''}
    picture={page.Won?.ImagePath}
    OnClose={page.BottomSheet_Close}
    text={
      page.Won &&
      (page.Won.PrizeDescription && `${say(page.Won.PrizeDescription, page.Won.PrizeDescription_EN)}. `) +
        say('O cupão já está na app.', 'The coupon is in the app.')
    }
    footer={<Button onClick={page.BottomSheet_Close}>{say('Concluir', 'Done')}</Button>}
  />
)

/**
 * The tutorial is told whether it was asked for: false while the setting still opens it by itself,
 * true once that is off. The prize sheet stands outside the choice between tutorial and list, so a
 * late prize can open over either.
 */
export default screen(Inputs, ProductExperimentation, page => (
  <Layout IsGroundSoft={!page.ShowTutorialInfo} header={header(page)}>
    <NavigationLog Page={Page} />
    {page.ShowTutorialInfo ? (
      tutorial(page, !page.GetLocalSettings.answer?.IsShowProductExpTutorial)
    ) : (
      <>
        {whenRead(page.ProductExperimentations, skeleton, all => trials(page, all))}
        {howItWorks(page.Tutorial_Open)}
      </>
    )}
    {prize(page)}
  </Layout>
))
