/*
 * Shows the tickets for a cup game as swiped cards, each with its QR code, which a tap enlarges in
 * a sheet. The block gets the codes through `withQrCodes`, and the cards, the sheet and the shared
 * document draw on that answer rather than on the TicketList passed in. Until the codes are ready
 * a placeholder stands in the cards' place, and a failure without an answer replaces the whole
 * block.
 */
import { TicketListRec } from '../../../contracts/records/SoccerLeague_BL'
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
import { Chain, DateLine, exampleMatch, MatchCard_NoBackground, partsOf, type TicketMatch } from '../match'
import tag from '../match.module.css'
import { Trophy } from '../cup/Trophy'
import css from './CupCarrouselTickets.module.css'
import { codesOf, emptyPicture, ticketLook, withQrCodes, type CupTicket } from './tickets'
import voucher from './Voucher_Ticket.module.css'

interface TicketsProps {
  TicketList: CupTicket[]
  match: TicketMatch
  /** They can be shared as a document. */
  isToShare?: boolean
  /**
   * Awaited before the document is made, so the screen can log the sharing.
   */
  OnShare?(): unknown
}

class Tickets extends Block<TicketsProps> {
  /**
   * The callback reads the inputs when it runs, so a refresh after new parameters asks for the new
   * list and not for the one the block was created with.
   */
  GET_TicketQrCode = codesOf(this, this.inputs.TicketList, () => withQrCodes(this.inputs.TicketList))
  Enlarged: CupTicket | undefined = undefined
  IsPopUpOpen = false

  OnParametersChanged() {
    return this.GET_TicketQrCode.refresh()
  }

  /**
   * Called without a ticket it closes the sheet. Enlarged is left as it was, so the picture
   * doesn't vanish together with IsPopUpOpen.
   */
  OpenPopUpQrCode(ticket?: CupTicket) {
    this.IsPopUpOpen = ticket !== undefined
    if (ticket) this.Enlarged = ticket
  }

  /**
   * Makes one paper per ticket from the answer, joins them into a PDF and passes it to
   * `shareFile`. The side is listed only where the ticket has one.
   */
  Share() {
    const { match, OnShare } = this.inputs
    return this.busy(async () => {
      const [first, ...others] = this.GET_TicketQrCode.answer.map(ticket => ({
        title: `${match.TeamHomeLabel} – ${match.TeamAwayLabel}`,
        text: ticket.Name,
        facts: [
          [say('Data', 'Date'), partsOf(match.MatchDate).join(', ')],
          [say('Estádio', 'Stadium'), match.Stadium],
          ...(ticket.Side ? [[say('Lado', 'Side'), ticket.Side]] : []),
          [say('Setor, fila, lugar', 'Sector, row, seat'), `${ticket.Sector}, ${ticket.Row}, ${ticket.Seat}`],
        ] as [string, string][],
        code: { picture: ticket.QrCodeImage, text: say('Mostre este código à entrada', 'Show this code at the entrance') },
      }))
      // With no codes there is nothing to share, and OnShare isn't called either. Past this line
      // `first` is known to exist, so `makePdf` gets at least one paper.
      if (!first) return
      await OnShare?.()
      await shareFile(await makePdf([first, ...others], ticketLook))
    })
  }
}

/**
 * The picture is SVG in base64. On the card the alt stays empty because the button around it has a
 * label; in the sheet there is no such button, so a text is passed.
 */
const dots = ({ QrCodeImage }: CupTicket, alt = '') => <img src={`data:image/svg+xml;base64,${QrCodeImage}`} alt={alt} />

const CupTicketItem = ({ match, ticket, onClick }: { match: TicketMatch; ticket: CupTicket; onClick?(): unknown }) => (
  <Ticket class={voucher.ticket}>
    <>
      <div class={voucher.head}>
        <span class={tag.tag}>
          <Trophy size={30} />
          <span>
            Arvanza
            <br />
            CUP
          </span>
        </span>
        <Chain />
      </div>
      <MatchCard_NoBackground match={match} size={52}>
        <b class={voucher.against}>×</b>
      </MatchCard_NoBackground>
      <p class={voucher.when}>
        <DateLine parts={partsOf(match.MatchDate)} />
      </p>
    </>
    <>
      <button
        type="button"
        class={css.code}
        aria-label={say(`Aumentar o código de ${ticket.Name}`, `Enlarge the code of ${ticket.Name}`)}
        onClick={onClick}>
        {dots(ticket)}
      </button>
      <p class={css.who}>
        {ticket.Name}
        {ticket.Side && (
          <small>
            {say('Lado:', 'Side:')} {ticket.Side}
          </small>
        )}
      </p>
      <dl class={css.place}>
        <div>
          <dt>{say('Setor', 'Sector')}</dt>
          <dd>{ticket.Sector}</dd>
        </div>
        <div>
          <dt>{say('Fila', 'Row')}</dt>
          <dd>{ticket.Row}</dd>
        </div>
        <div>
          <dt>{say('Lugar', 'Seat')}</dt>
          <dd>{ticket.Seat}</dd>
        </div>
      </dl>
    </>
  </Ticket>
)

const example = TicketListRec({
  QrCodeImage: emptyPicture,
  Name: 'Marta Almeida',
  Sector: '19',
  Row: 'F',
  Seat: '23',
})

/**
 * Both props may be left out: a screen that knows neither match nor ticket yet shows the examples,
 * and the block below passes what it has.
 */
export const TicketsComing = ({ match = exampleMatch, ticket = example }: { match?: TicketMatch; ticket?: CupTicket }) => (
  <div class={voucher.tickets} data-theme="app">
    <EasyPlaceholder>
      <SwipedCards label="" cards={[<CupTicketItem match={match} ticket={ticket} />]} />
    </EasyPlaceholder>
  </div>
)

/** The tickets for one cup game: a page each, with the code that opens the gate. */
export const CupCarrouselTickets = block(Tickets, page => {
  const {
    inputs: { match, TicketList, isToShare },
    GET_TicketQrCode: { answer, isReady, status },
  } = page
  // Failure counts only while there is no answer: codes that are ready stay on screen even if the
  // status says failed.
  if (!isReady && status === 'failed') return <LoadingFailed of={page.GET_TicketQrCode} />
  // While the codes load, the card takes the first ticket's real name and seat with an empty
  // picture. The share button stays disabled until the answer has a ticket.
  return (
    <>
      {isReady ? (
        <div class={voucher.tickets} data-theme="app">
          <SwipedCards
            label={say('Bilhetes deste jogo', 'Tickets for this match')}
            cards={answer.map(ticket => (
              <CupTicketItem key={ticket.Id} match={match} ticket={ticket} onClick={() => page.OpenPopUpQrCode(ticket)} />
            ))}
          />
          <Sheet
            isOpen={page.IsPopUpOpen}
            title={say('Mostre este código à entrada', 'Show this code at the entrance')}
            OnClose={() => page.OpenPopUpQrCode()}>
            {page.Enlarged && <div class={css.large}>{dots(page.Enlarged, say('Código do bilhete', 'Ticket code'))}</div>}
          </Sheet>
        </div>
      ) : (
        <TicketsComing match={match} ticket={{ ...TicketList[0]!, QrCodeImage: emptyPicture }} />
      )}
      {isToShare && (
        <div class={css.pair}>
          <Button look="soft" disabled={!answer.length} onClick={page.Share}>
            <ShareIcon size={20} />
            {say('Guardar ou partilhar', 'Save or share')}
          </Button>
        </div>
      )}
    </>
  )
})
