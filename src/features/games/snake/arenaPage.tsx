/*
 * Builds the page that both ways of steering share: header with score, board, resting notice,
 * countdown and the two popups. Nothing is kept here: each render reads the arena's fields, and
 * buttons hand their events back to its methods. The caller adds what differs, the keys below the
 * board or a hint over it, while the texts follow IsSwipe.
 */
import type { ComponentChildren } from 'preact'
import { MenuIconBack } from '../../../app/frames/headerIcons'
import { Layout_Blank } from '../../../app/frames/blank'
import { DontShowAgain, Popup_3Sections } from '../../../blocks/Popup'
import { countOf, locale, say } from '../../../runtime'
import { AndroidBackButtonAddListener } from '../../../ui/AndroidBackButtonAddListener'
import { Button } from '../../../ui/Button'
import { ColourGround } from '../../../ui/ColourGround'
import { Header } from '../../../ui/Header'
import { LoadingFailed } from '../../../ui/states'
import { Sentence } from '../../../ui/Words'
import { pointsOf } from '../steps'
import { waiting, type Arena } from './Arena'
import css from './Arena.module.css'
import { Multiplier_Icon } from './Multiplier_Icon'
import { SnakeVariables } from './variables'

/**
 * Continues the sentence about the catch, hence the leading space. Factor 2 gives "You caught …
 * and your points counted double."; a factor other than 2 or 3 adds nothing and the full stop
 * follows directly.
 */
const worth = ({ Factor }: Arena) => {
  if (Factor === 3) return say(' e os seus pontos valeram o triplo', ' and your points counted triple')
  return Factor === 2 ? say(' e os seus pontos valeram o dobro', ' and your points counted double') : ''
}

const outcome = (arena: Arena) => {
  const { Earned, Caught, Waiting, Refusal } = arena
  // Comes before the refusal, so a game that earned nothing shows these words even if Refusal is
  // set. The popup's first button hangs on the same Earned.
  if (!Earned) return { title: say('Mordeu-se!', 'Ouch!'), words: say('Desta vez a fruta escapou.', 'The fruit got away this time.') }
  const caught = `${say('Apanhou', 'You caught')} ${countOf(Caught, ['fruta', 'frutas'], ['piece of fruit', 'pieces of fruit'])}`
  // With a refusal the title names no points, and the refusal's own text takes the place of the
  // multiplier and the closing words.
  if (Refusal) return { title: say('Boa partida!', 'Good game!'), words: `${caught}. ${Refusal}` }
  return {
    title: `+${pointsOf(Earned)}`,
    words: `${caught}${worth(arena)}. ${Waiting ? waiting() : arena.EndingWords.answer}`,
  }
}

/** After a bite without a catch there is time to breathe. */
const nextStep = (arena: Arena) =>
  arena.Earned ? (
    <Button onClick={arena.PlayAgainOnClick}>{say('Jogar outra vez', 'Play again')}</Button>
  ) : (
    <Button onClick={arena.NextOnClick}>{say('Tentar outra vez', 'Try again')}</Button>
  )

/**
 * The words are worked out on every render, also while the popup is closed, so outcome must cope
 * with a game that is still running. Closing the popup does the same as Leave.
 */
const final = (arena: Arena) => {
  const { title, words } = outcome(arena)
  return (
    <Popup_3Sections
      isOpen={arena.ShowPopupArenaFinal}
      title={title}
      picture="/art/games/snake-over.svg"
      OnClose={arena.OnBack}
      footer={
        <>
          {nextStep(arena)}
          <Button look="plain" onClick={arena.OnBack}>
            {say('Sair', 'Leave')}
          </Button>
        </>
      }>
      <p>{words}</p>
    </Popup_3Sections>
  )
}

/**
 * Closing and Start both end in CloseIntro, so dismissing the popup counts as starting. The tick
 * box hands over the opposite of the stored setting, which makes each click a toggle.
 */
const intro = (arena: Arena) => (
  <Popup_3Sections
    isOpen={arena.IsIntroOpen}
    title={say('Apanhe a fruta', 'Catch the fruit')}
    picture="/art/games/snake-start.svg"
    OnClose={arena.CloseIntro}
    footer={
      <>
        <Button onClick={arena.CloseIntro}>{say('Começar', 'Start')}</Button>
        <DontShowAgain
          isOn={SnakeVariables.Snake_DontShowAgainPopup}
          onClick={() => arena.PopupDontShowAgain_OnClick(!SnakeVariables.Snake_DontShowAgainPopup)}
        />
      </>
    }>
    <p>
      {arena.IsSwipe
        ? say('Deslize o dedo para virar a cobra. Não a deixe morder-se.', 'Swipe to turn the snake. Don’t let it bite itself.')
        : say('Vire a cobra com as setas. Não a deixe morder-se.', 'Turn the snake with the arrows. Don’t let it bite itself.')}
    </p>
  </Popup_3Sections>
)

const leaf = (
  <svg viewBox="0 0 60 60" aria-hidden="true">
    <path d="M8 50C2 26 20 8 52 8 54 38 34 56 8 50Z" fill="#8FC95F" />
    <path d="M12 46C22 32 32 24 42 18" stroke="#4E8A2E" stroke-width="3" stroke-linecap="round" fill="none" />
  </svg>
)

/** The board in its frame. `steering` stands below it, `over` covers all. */
export const arenaPage = (arena: Arena, steering: ComponentChildren, over?: ComponentChildren) => {
  // The answer is read before isReady is checked, so it must be an object from the first render
  // on. Without a name in it the header falls back to the general title.
  const {
    Size: [width, height],
    GetCurrentSnakeCampaign: { answer },
    HasFailed,
  } = arena
  // On failure the board is hidden, not taken out, so the canvas given to Attach stays the same
  // one. Its background tile is a percentage and shrinks with the board: at a width of 312, 4800 /
  // 312 is about 15.4%, which is 48px or two cells of 24. Count is also the key, so each number
  // arrives as a new element instead of a changed text; at 0 none is shown.
  return (
    <Layout_Blank IsInUse>
      <AndroidBackButtonAddListener OnSingleBackKeyUp={arena.AndroidBackSingleTap} OnDoubleBackKeyUp={arena.AndroidBackDoubleTap} />
      <ColourGround class={arena.IsSwipe ? `${css.arena} ${css.swiped}` : css.arena}>
        <Header
          title={answer.CampaignName || say('Cobra das Frutas', 'Fruit snake')}
          start={<MenuIconBack BackEvent={arena.OnBack} />}
          end={
            arena.GetCurrentSnakeCampaign.isReady && (
              <p class={css.score}>
                <span class="spoken">{say('Pontos', 'Points')}: </span>
                {arena.Points.toLocaleString(locale())} {arena.Multiplier > 1 && <Multiplier_Icon factor={arena.Multiplier} />}
              </p>
            )
          }
        />
        {HasFailed && (
          <div class={css.failed}>
            <LoadingFailed of={arena.GetCurrentSnakeCampaign} onClick={arena.readSources} />
          </div>
        )}
        <div class={css.place} hidden={HasFailed}>
          <canvas
            ref={arena.Attach}
            class={css.board}
            role="img"
            aria-label={say('Tabuleiro', 'Board')}
            style={{
              '--ratio': width / height,
              width: `${width}px`,
              aspectRatio: 'var(--ratio)',
              backgroundSize: `${4800 / width}% ${4800 / height}%`,
            }}
          />
          {leaf}
          {leaf}
          {arena.IsResting && (
            <p class={css.resting} role="status">
              {say('Vire a cobra para continuar', 'Turn the snake to continue')}
            </p>
          )}
          {arena.Count > 0 && (
            <b key={arena.Count} class={arena.Count === 3 ? `${css.count} ${css.first}` : css.count} role="status">
              {arena.Count}
            </b>
          )}
        </div>
        {steering}
        <p class={css.text}>
          <Sentence>
            {say('Continue a jogar para ', 'Keep playing to ')}
            <b>{say('ganhar mais pontos ', 'earn more points ')}</b>
            {say('e poder ', 'and ')}
            <b>{say('trocar pelo cupão ', 'exchange them for the coupon ')}</b>
            {say('de que mais gosta.', 'you like best.')}
          </Sentence>
        </p>
        {over}
      </ColourGround>
      {intro(arena)}
      {final(arena)}
    </Layout_Blank>
  )
}
