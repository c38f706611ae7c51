/*
 * Shows the vouchers or tickets for a league match as swiped cards with barcodes, enlarges a code
 * in a sheet and shares them all as a PDF. The block turns the VoucherList it is given into rows
 * with pictures through `withCodes`, and the cards, names, sheet and document are made from that
 * answer. Whether the match is sold as tickets or vouchers is read from the list passed in, which
 * is there before the codes are.
 */
import { shareFile } from '../../../platform/files'
import { Block, block, say } from '../../../runtime'
import { makePdf } from '../../../services/documents'
import { Button } from '../../../ui/Button'
import { EasyPlaceholder } from '../../../ui/EasyPlaceholder'
import { ShareIcon } from '../../../ui/moreIcons'
import { Ticket } from '../../../ui/Paper'
import { Sheet } from '../../../ui/Sheet'
import { LoadingFailed } from '../../../ui/states'
import { SwipedCards } from '../../../ui/SwipedCards'
import { Digits } from '../../../ui/Words'
import { Chain, DateLine, exampleMatch, LigaTag, MatchCard_NoBackground, partsOf, soldAs, type TicketMatch } from '../match'
import { codesOf, emptyPicture, ticketLook, withCodes, type Voucher } from './tickets'
import css from './Voucher_Ticket.module.css'

interface VouchersProps {
  VoucherList: Voucher[]
  match: TicketMatch
  /** They can be shared as a document. Where a purchase has just ended, its end stands below. */
  isToShare?: boolean
  OnShare?(): unknown
  /**
   * Required even where nothing can be shared, as the tip about exchanging vouchers has a button
   * for it.
   */
  OpenLink(): unknown
}

/** "2048 7715 3062" */
const inFours = (code: string) => code.replace(/(.{4})(?=.)/g, '$1 ')

class Vouchers extends Block<VouchersProps> {
  /**
   * The inputs are read again at each run, so after a change of parameters the refresh asks for
   * the vouchers that are there now.
   */
  GET_VouchersBarcodeImages = codesOf(this, this.inputs.VoucherList, () => withCodes(this.inputs.VoucherList))
  /** The code that stands large over the screen. */
  Enlarged: Voucher | undefined = undefined
  IsPopUpOpen = false

  OnParametersChanged() {
    return this.GET_VouchersBarcodeImages.refresh()
  }

  /**
   * No voucher means close. The last one stays in Enlarged, so the code doesn't disappear together
   * with IsPopUpOpen.
   */
  OpenPopUpQrCode(voucher?: Voucher) {
    this.IsPopUpOpen = voucher !== undefined
    if (voucher) this.Enlarged = voucher
  }

  /** The member's own place is called as it was when it was chosen; the others are counted. */
  NameOf(voucher: Voucher) {
    const { one, One } = soldAs(voucher.IsTicket)
    // A membership number settles the name, so such a voucher takes no part in the counting below.
    if (voucher.MembershipNumber) return say(`${One} sócio`, `Member ${one}`)
    // The position is found by identity, so the voucher must be a row of this answer; another
    // object with the same Id would give -1 and be numbered 0.
    const others = this.GET_VouchersBarcodeImages.answer.filter(({ MembershipNumber }) => !MembershipNumber)
    // With a member's voucher followed by two others, the last has index 1 and is called 2 of 2. A
    // single other gets the bare name without a number.
    return others.length > 1 ? `${One} ${others.indexOf(voucher) + 1} ${say('de', 'of')} ${others.length}` : One
  }

  DonwloadOnClick() {
    const { match, OnShare } = this.inputs
    return this.busy(async () => {
      // The papers use NameOf on the answer's own rows, so the names match those on the cards. The
      // member number is listed only where there is one.
      const papers = this.GET_VouchersBarcodeImages.answer.map(voucher => ({
        title: `${match.TeamHomeLabel} – ${match.TeamAwayLabel}`,
        text: this.NameOf(voucher),
        facts: [
          [say('Data', 'Date'), partsOf(match.MatchDate).join(', ')],
          [say('Estádio', 'Stadium'), match.Stadium],
          ...(voucher.MembershipNumber ? [[say('Sócio n.º', 'Member no.'), voucher.MembershipNumber]] : []),
        ] as [string, string][],
        code: { picture: voucher.BarcodeImage, text: inFours(voucher.Code) },
      }))
      const [first, ...others] = papers
      // An empty answer ends here, before OnShare, so nothing is logged or shared.
      if (!first) return
      await OnShare?.()
      await shareFile(await makePdf([first, ...others], ticketLook))
    })
  }
}

interface VoucherItemProps {
  match: TicketMatch
  voucher: Voucher
  name: string
  onClick?(): unknown
}

/**
 * The alt is empty because the code stands beside the picture as text.
 */
const bars = ({ BarcodeImage }: Voucher) => <img src={`data:image/svg+xml;base64,${BarcodeImage}`} alt="" />

/**
 * Below the code stands the first of these that isn't empty: member number, side, stadium.
 */
const VoucherItem = ({ match, voucher, name, onClick }: VoucherItemProps) => (
  <Ticket class={css.ticket}>
    <>
      <div class={css.head}>
        <LigaTag />
        <Chain />
      </div>
      <MatchCard_NoBackground match={match} size={60}>
        <b class={css.against}>×</b>
      </MatchCard_NoBackground>
      <p class={css.when}>
        <DateLine parts={partsOf(match.MatchDate)} />
      </p>
    </>
    <>
      <h2>{name}</h2>
      <button
        type="button"
        class={css.code}
        aria-label={say(`Aumentar o código ${inFours(voucher.Code)}`, `Enlarge code ${inFours(voucher.Code)}`)}
        onClick={onClick}>
        {bars(voucher)}
        <span>{inFours(voucher.Code)}</span>
      </button>
      <p class={css.who}>
        {voucher.MembershipNumber
          ? `${say('Sócio n.º', 'Member no.')} ${voucher.MembershipNumber}`
          : voucher.Side
            ? `${say('Lado:', 'Side:')} ${voucher.Side}`
            : match.Stadium}
      </p>
    </>
  </Ticket>
)

/**
 * The code has twelve characters, which inFours turns into three groups, so the placeholder keeps
 * room for a line of digits.
 */
const example: Voucher = {
  Id: '',
  GameId: '',
  Code: '000000000000',
  BarcodeImage: emptyPicture,
  MembershipNumber: '',
  IsTicket: false,
  Side: '',
}

export const VouchersComing = ({ match = exampleMatch }: { match?: TicketMatch }) => (
  <div class={css.tickets} data-theme="app">
    <EasyPlaceholder>
      <SwipedCards label="" cards={[<VoucherItem match={match} voucher={example} name="Voucher 1" />]} />
    </EasyPlaceholder>
  </div>
)

/** What was bought for one game: a page each, with bars that scanners read. */
export const Voucher_Ticket = block(Vouchers, page => {
  const {
    inputs: { VoucherList, match, isToShare, OpenLink },
    GET_VouchersBarcodeImages: { answer, isReady, status },
    Enlarged,
  } = page
  // A match is sold as one or the other.
  const isTicket = VoucherList[0]?.IsTicket ?? false,
    { Many } = soldAs(isTicket)
  if (!isReady && status === 'failed') return <LoadingFailed of={page.GET_VouchersBarcodeImages} />
  // The tip and the share button stand outside the choice between cards and placeholder, so they
  // are there while the codes load, the button disabled until the answer has rows. The tip is for
  // vouchers only, since it asks to exchange them for tickets.
  return (
    <>
      {isReady ? (
        <div class={css.tickets} data-theme="app">
          <SwipedCards
            label={say(`${Many} deste jogo`, `${Many} for this match`)}
            cards={answer.map(voucher => (
              <VoucherItem
                key={voucher.Id}
                match={match}
                voucher={voucher}
                name={page.NameOf(voucher)}
                onClick={() => page.OpenPopUpQrCode(voucher)}
              />
            ))}
          />
          <Sheet isOpen={page.IsPopUpOpen} title={say('Mostre este código', 'Show this code')} OnClose={() => page.OpenPopUpQrCode()}>
            {Enlarged && (
              <div class={css.large} data-theme="light">
                <div>
                  {bars(Enlarged)}
                  <b>
                    <Digits>{inFours(Enlarged.Code)}</Digits>
                  </b>
                </div>
              </div>
            )}
          </Sheet>
        </div>
      ) : (
        <VouchersComing match={match} />
      )}
      {!isTicket && (
        <div class={css.tip}>
          <p>{say('Troque cada voucher por um bilhete antes do jogo.', 'Exchange each voucher for a ticket before the match.')}</p>
          <Button look="plain" onClick={OpenLink}>
            {say('Saber onde', 'See where')}
          </Button>
        </div>
      )}
      {isToShare && (
        <div class={css.share}>
          <Button disabled={!answer.length} onClick={page.DonwloadOnClick}>
            <ShareIcon size={20} />
            {say('Partilhar', 'Share')}
          </Button>
        </div>
      )}
    </>
  )
})
