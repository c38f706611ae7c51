/*
 * Lets the cardholder choose a sector on a map or in a list, adjust the number of tickets, and put
 * the places in the cart. Map and list share SelectedSector, so a choice in one shows in the
 * other; a tap on the map also scrolls the list to the matching row. The sectors and the allowance
 * come from one request, which is made again when the cart can't be filled. Success leads on to
 * the holders' page, while going back, changing the side or running out of places leads to the
 * first step.
 */
import { follow, once } from '../../../app/steps/once'
import { Popup_3Sections } from '../../../blocks/Popup'
import { Get_CupGameTeam, GetTicketsFromSector } from '../../../contracts/endpoints/cup'
import { NavigationLog } from '../../../logging/NavigationLog'
import { boolean, integer, long, type Of, record, say, screen, shortMoney, Source } from '../../../runtime'
import { Button } from '../../../ui/Button'
import { EasyPlaceholder } from '../../../ui/EasyPlaceholder'
import { Foot } from '../../../ui/Foot'
import { LargerIcon, SmallerIcon } from '../../../ui/moreIcons'
import { PanZoom } from '../../../ui/PanZoom'
import { QuantityInput } from '../../../ui/QuantityInput'
import { Sheet } from '../../../ui/Sheet'
import { smooth } from '../../../ui/smooth'
import { whenRead } from '../../../ui/states'
import { withWaysPast } from '../../../ui/WayPast'
import { LeagueScreen, Log } from '../flow'
import { LeaguePage } from '../frame'
import { Side, ticketsOf } from '../match'
import { FillCart } from '../payment/steps'
import css from './FootballLeague_AC_Detail_Select_SEATS.module.css'
import { FootballLeague_Sector, middleOf, StadiumMap } from './FootballLeague_Sector'

const Inputs = record({
  GameId: long(),
  CompetitionId: integer(),
  MatchWeekId: integer(),
  IsFromDeepLink: boolean(),
  IsFromHomepage: boolean(),
  TeamId: integer(),
  TicketsSelected: integer(1),
})

/** The second step to a cup game: where to sit. */
class FootballLeague_AC_Detail_Select_SEATS extends LeagueScreen<Of<typeof Inputs>> {
  /**
   * Supplies labels only: the title, the side's name and the match text that goes into the cart
   * request. Without a label the title falls back to the name of the cup, and sectors can still be
   * chosen.
   */
  Get_CupGameTeam = new Source(this, Get_CupGameTeam.outputs(), () => Get_CupGameTeam(this.inputs), { failsQuietly: true })
  GetTicketsFromSector = new Source(this, GetTicketsFromSector.outputs(), () => GetTicketsFromSector(this.inputs), {
    then: () => this.GetFixturesOnAfterFetch(),
  })

  /**
   * Zero stands for no choice yet. It finds nothing in Sectors as long as no sector has that
   * number.
   */
  SelectedSector = 0
  Aux_TicketsSelected = Math.max(1, this.inputs.TicketsSelected)
  /** How large the map is: 1 shows the whole stadium. */
  Scale = 1
  IsBottomSheetOpen = false
  PopUpOutOfStock = false
  #list: HTMLElement | null = null

  get Sectors() {
    return this.GetTicketsFromSector.answer.CupGameSector
  }
  /**
   * Any scale above 1 counts as enlarged, also one that PanZoom reports through Enlarge. The
   * sector numbers then appear and the button offers the way back to the whole stadium.
   */
  get IsZoomMap() {
    return this.Scale > 1
  }
  /**
   * Looked up on each use instead of being stored, so price and places left follow the latest
   * answer. If the chosen sector is missing from a new answer this is undefined, and the button in
   * the footer is disabled.
   */
  get Chosen() {
    return this.Sectors.find(({ Sector }) => Sector === this.SelectedSector)
  }
  /**
   * Tickets bought and reserved both count: a limit of 4 with 1 taken leaves 3. More taken than
   * the limit allows gives 0, not a negative number.
   */
  get Allowance() {
    return Math.max(0, this.GetTicketsFromSector.answer.VouchersLimit - this.GetTicketsFromSector.answer.VouchersBoughtReserved)
  }

  override OnReady() {
    this.onBack(this.BackClick_Android)
    // The first step asks about what is held.
    follow(this, [FillCart], this.ToFirstStep, this.inputs)
    return super.OnReady()
  }

  /**
   * Unlike on the first step, the floor of 1 is applied last: with an allowance of 0 the count
   * stays at 1, and the footer disables its button by looking at the allowance itself. This also
   * runs after the second read in GoOn and may lower the count there.
   */
  GetFixturesOnAfterFetch() {
    this.ScrollToTop()
    this.Aux_TicketsSelected = Math.max(1, Math.min(this.Aux_TicketsSelected, this.Allowance))
  }

  OnClick_Zoom(IsToZoom: boolean) {
    this.Scale = IsToZoom ? 1.65 : 1
  }

  Enlarge({ Scale }: { Scale: number }) {
    this.Scale = Scale
  }

  FootballLeague_SectorEvent(SelectedSector: number) {
    this.SelectedSector = SelectedSector
  }

  /**
   * Passed as a ref: Preact calls it with the element when the list appears and with null when it
   * goes, so a removed list isn't held on to.
   */
  AttachList(list: HTMLElement | null) {
    this.#list = list
  }

  /** The list goes to what was tapped on the map, and the page with it where the list ends below the screen. */
  SelectOnMap(sector: number) {
    // The choice is made before anything is measured, so it stands even when the scrolling below
    // is given up.
    this.FootballLeague_SectorEvent(sector)
    // Rows marked data-way-past aren't sectors. Leaving them out makes the position of a row equal
    // to the position of its sector in Sectors, and the lookup depends on that. An unknown sector
    // gives index -1 and so no row.
    const rows = this.#list?.querySelectorAll('li:not([data-way-past])'),
      row = rows?.[this.Sectors.findIndex(({ Sector }) => Sector === sector)],
      panel = document.getElementById('ligacontent'),
      page = panel?.parentElement
    if (!row || !panel || !page) return
    // The distance from the middle of the row to the middle of the space between the panel's top
    // and the page's bottom. A row from 700 to 760, a panel top at 300 and a page bottom at 800
    // give (1460 - 1100) / 2 = 180. The panel takes as much of it as it can still scroll, up or
    // down: with 100 left to its end, own is 100.
    const { top, bottom } = row.getBoundingClientRect(),
      way = (top + bottom - panel.getBoundingClientRect().top - page.getBoundingClientRect().bottom) / 2,
      own = Math.max(-panel.scrollTop, Math.min(way, panel.scrollHeight - panel.clientHeight - panel.scrollTop))
    panel.scrollBy({ top: own, behavior: smooth() })
    // The page scrolls the remainder, 80 in that example, or 0 when the panel could cover the
    // whole way. Both distances were measured before either scroll began, so the first movement
    // doesn't distort the second.
    page.scrollBy({ top: way - own, behavior: smooth() })
  }

  /**
   * There is no check against the allowance here; the input's own MaxValue sets that bound. The
   * old count is compared before it is replaced, so that the log can tell adding from removing.
   */
  QuantityInputValueChangedEvent({ Value }: { Value: number }) {
    if (Value < 1) return
    const isLess = this.Aux_TicketsSelected > Value
    this.Aux_TicketsSelected = Value
    Log({ Functionality: 'MatchDetail', Action: isLess ? 'remove voucher' : 'add voucher', Value: String(Value) })
  }

  /**
   * The count has already been stored with each change in the sheet. Confirming and closing
   * therefore do the same, and closing doesn't restore the earlier number.
   */
  BottomSheet_Close() {
    this.IsBottomSheetOpen = false
  }

  /** The places wait in the cart for their holders' names. */
  GoOn() {
    const { GameId, TeamId, CompetitionId, MatchWeekId, IsFromDeepLink, IsFromHomepage } = this.inputs
    return this.busy(async () => {
      // Copied before any waiting, because the read below can lower Aux_TicketsSelected to the new
      // allowance. With 3 wanted and 2 now allowed, the field becomes 2 while this stays 3, and
      // only the copy still shows that too many were asked for.
      const Tickets = this.Aux_TicketsSelected
      const { Label: Match } = this.Get_CupGameTeam.answer.CupGameTeam.CupGames
      const given = { GameId, TeamId, DeviceId: this.DeviceId, Sector: this.SelectedSector, Tickets, Match }
      const outcome = await once(FillCart, given, async () => {
        // The cardholder's other phone may have taken some meanwhile: the first step says how many are left.
        await this.GetTicketsFromSector.refresh()
        // The customer's own limit is what stands in the way, so choosing another sector wouldn't
        // help.
        if (Tickets > this.Allowance) return this.ToFirstStep()
        // The allowance still covers the number, so the sector is taken to be short of places.
        // Closing this popup leads to the first step as well.
        this.PopUpOutOfStock = true
      })
      // The holders' page opens only on a truthy outcome. The id is turned into text because that
      // page declares GameId as text, while this one reads it as a number.
      if (outcome)
        await this.go('FootballLeague_AC_Game_Detail', {
          GameId: String(GameId),
          CompetitionId,
          MatchWeekId,
          IsFromDeepLink,
          IsFromHomepage,
        })
    })
  }

  async CloseOutOfStock() {
    Log({ Functionality: 'PopUp_OutOfStock', Action: 'close' })
    await this.ToFirstStep()
  }

  /**
   * The destination is the same as for the popup; only the log entry differs.
   */
  async BackClick_Android() {
    Log({ Functionality: 'FixturesCalendar', Action: 'go back' })
    await this.ToFirstStep()
  }

  /** It begins anew, and its own way back leads out of the purchase. */
  ToFirstStep() {
    // The side goes back as 0 and the count as 1, so neither choice from this visit is carried
    // over. The id becomes text again, as the first step expects.
    const { GameId, CompetitionId, MatchWeekId, IsFromDeepLink, IsFromHomepage } = this.inputs
    return this.backTo('FootballLeague_AC_Detail', {
      GameId: String(GameId),
      CompetitionId,
      MatchWeekId,
      IsFromDeepLink,
      IsFromHomepage,
      TeamId: 0,
      TicketsSelected: 1,
    })
  }
}

/**
 * The view is placed from the middle of the selected sector. For data-large, undefined leaves the
 * attribute off, whereas Preact would write out a false on a data attribute as text.
 */
const map = (page: FootballLeague_AC_Detail_Select_SEATS) => (
  <>
    <div class={css.map} data-large={page.IsZoomMap || undefined}>
      <PanZoom scale={page.Scale} OnScale={page.Enlarge} from={middleOf(page.SelectedSector)}>
        <StadiumMap sectors={page.Sectors} SelectedSector={page.SelectedSector} hasNumbers={page.IsZoomMap} OnSelect={page.SelectOnMap} />
      </PanZoom>
    </div>
    <button type="button" class={css.zoom} onClick={() => page.OnClick_Zoom(!page.IsZoomMap)}>
      {page.IsZoomMap ? (
        <>
          {say('Ver o estádio todo', 'See the whole stadium')}
          <SmallerIcon />
        </>
      ) : (
        <>
          {say('Ver setores', 'See sectors')}
          <LargerIcon />
        </>
      )}
    </button>
  </>
)

/**
 * Laid out with the same classes as the real list, so the page keeps its shape when the sectors
 * arrive.
 */
const skeleton = (
  <EasyPlaceholder>
    <div class={css.sectors}>
      <h2>Onde quer ficar?</h2>
      <ul>
        {[1, 2, 3].map(place => (
          <li key={place} class={css.sector}>
            Bancada Poente
          </li>
        ))}
      </ul>
    </div>
  </EasyPlaceholder>
)

export default screen(Inputs, FootballLeague_AC_Detail_Select_SEATS, page => {
  // The button needs a chosen sector, enough places in it and an allowance above 0. With 3 tickets
  // and 2 places left, it is disabled and its label says that only 2 are left. The sum is the
  // sector's price times the count, and stays blank until a sector is chosen.
  const { Chosen, Aux_TicketsSelected, Allowance, Sectors } = page
  const rest = say(`Pode levar até ${Allowance} para este jogo.`, `You can take up to ${Allowance} for this match.`)
  return (
    <LeaguePage
      title={page.Get_CupGameTeam.answer.CupGameTeam.CupGames.Label || 'Arvanza CUP'}
      OnBack={page.BackClick_Android}
      LogAction=""
      top={map(page)}
      footer={
        Sectors.length > 0 && (
          <Foot
            count={
              <>
                {ticketsOf(Aux_TicketsSelected)} ·{' '}
                <button
                  type="button"
                  class={css.change}
                  onClick={() => {
                    // Opens the sheet by setting the field directly. The footer behind it reads
                    // the same count, so its total follows each change while the sheet is open.
                    page.IsBottomSheetOpen = true
                  }}>
                  {say('Alterar', 'Change')}
                </button>
              </>
            }
            sum={Chosen ? shortMoney(Chosen.Price * Aux_TicketsSelected) : ' '}>
            <Button disabled={!Chosen || Chosen.PlacesLeft < Aux_TicketsSelected || !Allowance} onClick={page.GoOn}>
              {Chosen && Chosen.PlacesLeft < Aux_TicketsSelected
                ? say(`Só há ${Chosen.PlacesLeft} neste setor`, `Only ${Chosen.PlacesLeft} left in this sector`)
                : say('Continuar', 'Continue')}
            </Button>
          </Foot>
        )
      }
      sheets={
        <>
          <Sheet
            isOpen={page.IsBottomSheetOpen}
            title={say('Quantos bilhetes quer?', 'How many tickets would you like?')}
            OnClose={page.BottomSheet_Close}
            footer={<Button onClick={page.BottomSheet_Close}>{say('Confirmar', 'Confirm')}</Button>}>
            <div class={css.many}>
              <p>
                {Chosen
                  ? say(
                      `Setor ${Chosen.Sector}, ${shortMoney(Chosen.Price)} cada`,
                      `Sector ${Chosen.Sector}, ${shortMoney(Chosen.Price)} each`,
                    )
                  : say('Para este jogo', 'For this match')}
                <small>{rest}</small>
              </p>
              <QuantityInput
                InitialValue={Aux_TicketsSelected}
                MinValue={1}
                MaxValue={Allowance}
                IsReset
                ValueChangedEvent={page.QuantityInputValueChangedEvent}
              />
            </div>
          </Sheet>
          <Popup_3Sections
            isOpen={page.PopUpOutOfStock}
            picture="/art/league/seat.svg"
            title={say('Esgotaram agora mesmo', 'They’ve just sold out')}
            OnClose={page.CloseOutOfStock}
            footer={<Button onClick={page.CloseOutOfStock}>{say('Escolher de novo', 'Choose again')}</Button>}>
            <p>
              {say(
                'Já não há tantos lugares neste setor. Escolha outro, ou menos bilhetes.',
                'There aren’t that many seats left in this sector. Choose another one, or fewer tickets.',
              )}
            </p>
          </Popup_3Sections>
        </>
      }>
      <NavigationLog Page="FootballLeague" Functionality="MatchDetail" />
      {whenRead(page.GetTicketsFromSector, skeleton, () => (
        <div class={css.sectors}>
          <h2>{say('Onde quer ficar?', 'Where would you like to sit?')}</h2>
          <Side team={page.Get_CupGameTeam.answer.CupGameTeam.Team.Label} OnChange={page.ToFirstStep} />
          <ul ref={page.AttachList}>
            {withWaysPast(
              Sectors.map(sector => (
                <li key={sector.Sector}>
                  <FootballLeague_Sector
                    sector={sector}
                    isChosen={sector.Sector === page.SelectedSector}
                    OnSelect={page.FootballLeague_SectorEvent}
                  />
                </li>
              )),
              Sectors.length,
            )}
          </ul>
        </div>
      ))}
    </LeaguePage>
  )
})
