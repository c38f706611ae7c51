import type { ComponentChildren, ComponentType } from 'preact'
import { MenuIconBack } from '../../../app/frames/headerIcons'
import type { BlankProps } from '../../../app/frames/blank'
import { Layout } from '../../../app/frames/layouts'
import { BottomSheet_InfoLayout } from '../../../blocks/infoSheets'
import { Popup_3Sections } from '../../../blocks/Popup'
import { NavigationLog } from '../../../logging/NavigationLog'
import { formatUntil, say } from '../../../runtime'
import { failureText, GetMessage } from '../../../services/messages'
import { Button } from '../../../ui/Button'
import { Call, ColourGround, Stage } from '../../../ui/ColourGround'
import { readOn } from '../../../ui/focus'
import { Header } from '../../../ui/Header'
import { NextIcon } from '../../../ui/icons'
import { ImageControl } from '../../../ui/ImageControl'
import { GiftIcon } from '../../../ui/moreIcons'
import { Sheet } from '../../../ui/Sheet'
import { whenRead } from '../../../ui/states'
import { Words } from '../../../ui/Words'
import type { GameScreen } from './GameScreen'
import { inkOn, isTextLight } from './look'
import css from './gamePage.module.css'
import type { PrizeGame } from './PrizeGame'

interface Page {
  /** The frame that it stands in. */
  Frame?: ComponentType<BlankProps>
  title: string
  /** What the screen calls out, unless a prize is on its way: it is said aloud whenever it changes. */
  call: ComponentChildren
  /** What leaving it says in the log. */
  LogValue?: string
  /** In the header, at its end. */
  end?: ComponentChildren
  /** In place of the usual header. */
  header?: ComponentChildren
  /** What is played, or what rests. */
  children: ComponentChildren
  foot: ComponentChildren
  sheets?: ComponentChildren
}

const infoSheet = ({ Info, IsInfoOpen, BottomSheetClose_InApp }: GameScreen<any>) => (
  <BottomSheet_InfoLayout isOpen={IsInfoOpen} title={say(Info?.Title ?? '', Info?.Title_EN ?? '')} OnClose={BottomSheetClose_InApp}>
    {Info && (
      <div class={css.info}>
        {Info.ImagePath && <ImageControl src={Info.ImagePath} />}
        <p>
          <Words pt={Info.Description} en={Info.Description_EN} />
        </p>
      </div>
    )}
  </BottomSheet_InfoLayout>
)

/** Where a game's ground is light, so are its gold buttons. */
export const darkButtons = { '--gold': '#21354E', '--gold-ink': '#fff' }

/** The page of a game: its colour from edge to edge, one call, what is played, and the foot. */
export const gamePage = (game: GameScreen<any>, { Frame = Layout, title, call, LogValue, end, header, children, foot, sheets }: Page) => {
  const { ground, disc, ink = inkOn(ground), picture, isVeiled } = game.Look
  const veil = isVeiled ? `linear-gradient(${ground} 10vh, transparent 99.97%), ` : ''
  return (
    <Frame IsInUse={!game.IsOver} OnSyncComplete={game.OnSyncComplete}>
      <NavigationLog Page={game.LogPage} Functionality={game.LogFunctionality} />
      <ColourGround
        style={{
          '--ground': ground,
          '--disc': picture ? 'transparent' : disc,
          '--ink': ink,
          ...(!isTextLight(game.Look) && darkButtons),
          ...(picture && { background: `${veil}${ground} url(${JSON.stringify(picture)}) center / cover no-repeat` }),
        }}>
        {header ?? <Header title={title} start={<MenuIconBack LogValue={LogValue} BackEvent={game.GoBack} />} end={end} />}
        <div role="status">
          <Call>{game.IsUnclaimed ? say('O prémio está guardado', 'Your prize is safe') : call}</Call>
        </div>
        {/* A wheel turns for seconds, and who doesn't see it hears nothing of it. */}
        <p class="spoken" role="status">
          {game.IsSpinning && say('Um momento', 'One moment')}
        </p>
        <Stage class={css.stage}>{children}</Stage>
        <footer class={css.foot}>
          {foot}
          {game.TermsPage && (
            <button type="button" class={css.terms} disabled={!game.Campaign} onClick={game.GoToTermsConditions}>
              {say('Termos e condições', 'Terms and conditions')}
            </button>
          )}
        </footer>
      </ColourGround>
      {infoSheet(game)}
      {sheets}
    </Frame>
  )
}

/** Leads to what the campaign tells, if it tells anything, and has its room from the start. */
export const infoRow = ({ Info, BottomSheetOpen_InApp }: GameScreen<any>, label: string, open: () => unknown = BottomSheetOpen_InApp) =>
  Info?.Title || Info?.Description ? (
    <button type="button" class={css.row} onClick={open}>
      {Info.ImagePath && <ImageControl class={css.sign} src={Info.ImagePath} />}
      <span>
        <small>{label}</small>
        <Words pt={Info.Title} en={Info.Title_EN} />
      </span>
      <NextIcon size={20} />
    </button>
  ) : (
    <div class={css.row} />
  )

/** Like `whenRead`, on a game's colour: a failure stands on the app's own ground. */
export const whenReadInGame: typeof whenRead = (source, skeleton, draw) => {
  const content = whenRead(source, skeleton, draw)
  return !source.isReady && source.status === 'failed' ? <div class={css.failed}>{content}</div> : content
}

/** Who has no turn left isn't asked. Like the prize, it waits for whoever reads what the campaign tells. */
export const agePopup = ({ Campaign, ShowAgeVerificationPopup, IsOver, Waiting, IsInfoOpen, ConfirmAgeOnClick }: GameScreen<any>) => (
  <Popup_3Sections
    isOpen={ShowAgeVerificationPopup && !IsOver && !Waiting && !IsInfoOpen}
    title={say('Já fez 18\u00A0anos?', 'Are you 18 or over?')}
    picture="/art/games/age.svg"
    OnClose={() => ConfirmAgeOnClick(false)}
    footer={
      <>
        <Button onClick={() => ConfirmAgeOnClick(true)}>{say('Sim, já fiz', 'Yes, I am')}</Button>
        <Button look="plain" onClick={() => ConfirmAgeOnClick(false)}>
          {say('Ainda não', 'Not yet')}
        </Button>
      </>
    }>
    <p>
      {say(Campaign?.AgeValidationText ?? '', Campaign?.AgeValidationTextEN ?? '') ||
        say('Este jogo é só para maiores de idade.', 'This game is for adults only.')}
    </p>
  </Popup_3Sections>
)

/** The age question and the sheet with the prize. */
export const prizeSheets = (game: PrizeGame<any>) => {
  const { Result, HasPrize } = game
  return (
    <>
      {agePopup(game)}
      <Sheet
        isOpen={game.IsOpenBottomSheet && !game.IsInfoOpen}
        title={HasPrize ? say('Parabéns, ganhou!', 'Congratulations, you’ve won!') : say('Desta vez não saiu prémio', 'No prize this time')}
        OnClose={game.BottomSheetClose}
        footer={
          <>
            {HasPrize && <Button onClick={game.SeeCoupon}>{say('Ver o cupão', 'See your coupon')}</Button>}
            <Button look={HasPrize ? 'plain' : 'main'} onClick={game.BottomSheetClose}>
              {say('Fechar', 'Close')}
            </Button>
          </>
        }>
        <div class={css.prize}>
          {HasPrize && Result && (
            <div class={css.won}>
              <span class={css.rays} data-theme="light">
                <ImageControl class={css.thing} src={Result.ImagePath}>
                  <GiftIcon size={64} />
                </ImageControl>
              </span>
              <p>
                <b>
                  <Words pt={Result.Title} en={Result.Title_EN} />
                </b>
                <small>{formatUntil(Result.DueDate)}</small>
              </p>
            </div>
          )}
          <p>
            {HasPrize
              ? say('O prémio já está nos seus cupões.', 'Your prize is in your coupons.')
              : game.IsLastDay
                ? wasLastDay()
                : say('Volte amanhã: há uma jogada nova à sua espera.', 'Come back tomorrow: a new turn is waiting for you.')}
          </p>
        </div>
      </Sheet>
    </>
  )
}

interface PlayButtonProps {
  /** "Rodar", and for another turn "Rodar outra vez". */
  play: string
  again: string
  /** Stands in the button's place when there is nothing left to play today. */
  rest: string
  /** Stands in the button's place when the campaign is over. */
  over?: string | false
  /** The draw or the campaign didn't come. */
  hasFailed: boolean
}

const onItsWay = () => say('Chega sozinho aos seus cupões.', 'It’ll come to your coupons by itself.')
const wasLastDay = () => say('Hoje foi o último dia deste jogo.', 'Today was this game’s last day.')

export const otherGames = (game: GameScreen<any>) => (
  <button type="button" class={css.quiet} onClick={game.ToOtherGames}>
    {say('Ver os outros jogos', 'See the other games')}
  </button>
)

/** The draw or the campaign didn't come. */
export const tryAgain = (game: GameScreen<any>) => (
  <>
    <p class={css.why}>{failureText(game.sources.find(({ status }) => status === 'failed')?.failure)}</p>
    <Button look="gold" onClick={() => game.readSources()}>
      {GetMessage('TryAgainText')}
    </Button>
  </>
)

/** What can be done now, where that isn't to play. */
export const insteadOfPlay = (
  game: PrizeGame<any>,
  { rest, over = game.IsLastDay && wasLastDay(), hasFailed }: Pick<PlayButtonProps, 'rest' | 'over' | 'hasFailed'>,
) => {
  // After a play it stands where the button was. The prize's sheet leads back to it.
  const ref = game.Result && readOn
  if (game.IsUnclaimed)
    return (
      <p ref={ref} class={css.rest}>
        {onItsWay()}
      </p>
    )
  if (!game.CanPlay)
    return (
      <>
        <p ref={ref} class={css.rest}>
          {over || rest}
        </p>
        {over && otherGames(game)}
      </>
    )
  if (hasFailed) return tryAgain(game)
}

/** The one button, which says what can be done now. */
export const playButton = (game: PrizeGame<any>, { play, again, ...other }: PlayButtonProps) =>
  insteadOfPlay(game, other) ?? (
    // While it turns the button keeps the focus, which a disabled one would lose: the next turn may be won.
    <Button look="gold" disabled={game.IsPlayButtonBlocked && !game.IsSpinning} aria-disabled={game.IsSpinning} onClick={game.Play}>
      {game.Result?.IsSpinAgain ? again : play}
    </Button>
  )

interface RestProps extends Pick<Page, 'title' | 'call' | 'LogValue' | 'children'> {
  /** What became of it, and when to come back. */
  text: string
  /** There is no campaign. */
  isOver?: boolean
}

/** When there is something again. */
export const atRest = (game: GameScreen<any>, text: string) => (game.IsUnclaimed ? onItsWay() : game.IsLastDay ? wasLastDay() : text)

/** A game at rest: nothing left to play today, or no campaign. */
export const restPage = (game: GameScreen<any>, { text, isOver, ...page }: RestProps) =>
  gamePage(game, {
    ...page,
    foot: (
      <>
        <p class={css.text}>{atRest(game, text)}</p>
        {isOver || game.IsLastDay ? otherGames(game) : infoRow(game, say('Sobre o jogo', 'About the game'))}
      </>
    ),
  })

/** What a game calls out after a turn; nothing before. */
export function resultCall({ Result, CanPlay, IsWinning, IsSpinning, IsOpenBottomSheet }: PrizeGame<any>) {
  // The sheet says it.
  if (Result?.IsNoReward && (IsSpinning || IsOpenBottomSheet)) return
  if (!Result || (IsSpinning && Result.IsSpinAgain)) return
  if (IsWinning) return say('Ganhou!', 'You’ve won!')
  // Another phone with the same card may have had it.
  return Result.IsSpinAgain && CanPlay
    ? say('Ganhou outra jogada!', 'You’ve won another turn!')
    : say('Por hoje é tudo', 'That’s all for today')
}
