/*
 * Lists the stamp books kept on the phone: those that hold an award first, as large banners, and
 * the others as rows with their progress. One source reads them, and a tap on either kind leads to
 * StampBookDetail. An entry from elsewhere than Home also asks for a sync, whose end or failure is
 * passed to SyncEnded.
 */
import { HeaderMenuIcon } from '../../../app/frames/HeaderMenuIcon'
import { Layout } from '../../../app/frames/layouts'
import { Badge_Label } from '../../../blocks/labels'
import { NavigationLog } from '../../../logging/NavigationLog'
import { logOf } from '../../../logging/usageLog'
import { addDays, boolean, formatUntil, hasEnded, type Of, record, say, screen, Source, today } from '../../../runtime'
import { GetLocalStampBooks } from '../../../services/stamps'
import { EasyPlaceholder } from '../../../ui/EasyPlaceholder'
import { ImageControl } from '../../../ui/ImageControl'
import { GiftIcon } from '../../../ui/moreIcons'
import { EmptyState, whenRead } from '../../../ui/states'
import { Words } from '../../../ui/Words'
import { nothingKept, StampScreen } from './flow'
import { awardOf, progressOf, type StampBook } from './rules'
import css from './StampBookList.module.css'
import { missing, StampDots, waiting } from './Stamps'

const Page = 'StampBookList'
const Log = logOf(Page)

const Inputs = record({ IsFromHome: boolean() })

class StampBookList extends StampScreen<Of<typeof Inputs>> {
  /** The stamps of its last day may take until the next: so long an ended book stays. */
  GetLocalStampBooks = new Source(this, [], () => GetLocalStampBooks(today(), addDays(today(), -1)))

  /** Home has just asked. */
  OnReady() {
    if (!this.inputs.IsFromHome) this.RequestToSync()
  }

  Refresh() {
    return this.GetLocalStampBooks.refresh()
  }

  async OnClickStampbookBanner({ Id, CampaignName }: StampBook) {
    Log({ Action: 'redeem award', Value: CampaignName })
    // IsFromStampBookList brings the detail's GoBack back here even when IsFromHome is set as
    // well. It also keeps the detail from asking for a sync of its own.
    await this.go('StampBookDetail', { StampBookId: Id, IsFromHome: this.inputs.IsFromHome, IsFromStampBookList: true })
  }
}

const award = (book: StampBook) => {
  // The pair holds the Portuguese text first and the English second.
  const [pt, en] = awardOf(book)
  return <Words pt={pt} en={en} />
}

/** A full book comes first, as large as its award. */
const fullBook = (book: StampBook, onClick: () => unknown) => (
  <button type="button" key={book.Id} class={css.full} onClick={onClick}>
    <ImageControl src={book.ImagePath}>
      <GiftIcon size={64} />
    </ImageControl>
    <span>
      <strong>{waiting(book)}</strong>
      {award(book)}
      <i>{say('Ver o prémio', 'See your reward')}</i>
    </span>
  </button>
)

/**
 * The order of the tests matters: a book that has ended has also ended as seen from 15 days ahead,
 * so it must be caught first. One with 9 days left then gets the badge, and one with 30 the plain
 * line. The click is optional because the skeleton draws a row that leads nowhere.
 */
const bookRow = (book: StampBook, onClick?: () => unknown) => (
  <button type="button" class={css.book} onClick={onClick}>
    <ImageControl class={css.picture} src={book.ImagePath}>
      <GiftIcon size={40} />
    </ImageControl>
    <span class={css.text}>
      <strong>{missing(book)}</strong>
      <b>{award(book)}</b>
      <StampDots book={book} />
      {hasEnded(book.EndDate) ? (
        <small>{say('Hoje ainda podem chegar selos', 'Stamps may still arrive today')}</small>
      ) : hasEnded(book.EndDate, addDays(today(), 15)) ? (
        <Badge_Label>{formatUntil(book.EndDate)}</Badge_Label>
      ) : (
        <small>{formatUntil(book.EndDate)}</small>
      )}
    </span>
  </button>
)

/**
 * The cast hides the fields left out here, so one that bookRow comes to need must be added by
 * hand. The end lies far enough off for the plain line, with neither the badge nor the notice for
 * ended books.
 */
const example = {
  ImagePath: '',
  AwardName: 'Frigideira de 24 cm',
  StampsAvailable: 4,
  StampsPerBook: 12,
  EndDate: '2999-12-31',
} as StampBook
const skeleton = (
  <EasyPlaceholder count={3}>
    <div class={css.coming}>{bookRow(example)}</div>
  </EasyPlaceholder>
)

const nothingYet = () => (
  <EmptyState
    picture="/art/stamps/piggy.svg"
    title={say('Comece já a acumular benefícios!', 'Start collecting benefits now!')}
    text={say(
      'Quando houver selos para juntar, a sua caderneta aparece aqui.',
      'When there are stamps to collect, your book appears here.',
    )}
  />
)

function books(page: StampBookList, all: StampBook[]) {
  // The others are what full leaves over, so a book stands in one group only, and both groups keep
  // the order in which the books were read. The heading appears when there is something in each:
  // with no full book above them, the rows need nothing to set them apart.
  const full = all.filter(book => progressOf(book).Full > 0),
    others = all.filter(book => !full.includes(book))
  return (
    <div class={css.page}>
      {full.map(book => fullBook(book, () => page.OnClickStampbookBanner(book)))}
      {others.length > 0 && (
        <section>
          {full.length > 0 && <h2>{say('A caminho', 'On the way')}</h2>}
          <ul class={css.books}>
            {others.map(book => (
              <li key={book.Id}>{bookRow(book, () => page.OnClickStampbookBanner(book))}</li>
            ))}
          </ul>
        </section>
      )}
    </div>
  )
}

/**
 * An empty answer isn't final while IsLoading holds, as a sync may still bring books: until then
 * the skeleton stays, and the invitation to start collecting waits.
 */
export default screen(Inputs, StampBookList, page => (
  <Layout OnSyncComplete={page.SyncEnded} OnSyncError={page.SyncEnded} header={<HeaderMenuIcon title={say('Selos', 'Stamps')} />}>
    <NavigationLog Page={Page} />
    {whenRead(page.GetLocalStampBooks, skeleton, rows =>
      rows.length
        ? books(
            page,
            rows.map(({ LocalStampBook }) => LocalStampBook),
          )
        : page.IsLoading
          ? skeleton
          : nothingKept(page, skeleton, nothingYet()),
    )}
  </Layout>
))
