/*
 * Plays a video ad in a modal dialog and reports to the addresses in its document how far it got.
 * A tick every second drives both the countdown to the way out and the check for a clip that
 * stands still, while the video element's own events drive the progress and the reports. Each
 * ending, be it a played clip, a closed one, a failure or the back key, goes to the caller as an
 * event; taking the player off the page is left to the caller.
 */
import { Block, block, countOf, formatLength, say } from '../../runtime'
import { IconButton } from '../../ui/Button'
import { icon } from '../../ui/icon'
import { CloseIcon } from '../../ui/icons'
import { ImageControl } from '../../ui/ImageControl'
import { Send_Url } from './tracking'
import { clipOf } from './vast'
import css from './VastPlayer.module.css'

const SoundIcon = icon('M4 9.500v5h3.500L12 18.500v-13L7.500 9.500ZM15.500 9a4.500 4.500 0 0 1 0 6m2.500-8.500a8 8 0 0 1 0 11')
const MutedIcon = icon('M4 9.500v5h3.500L12 18.500v-13L7.500 9.500ZM16 10l4 4m0-4-4 4')

interface VastPlayerProps {
  VideoXML: string
  /** After so many seconds it can be closed. */
  SkipIn: number
  /**
   * Where it is false there is no countdown, and the button appears only after `longest` seconds.
   */
  HasSkip: boolean
  /** A tap leads somewhere. */
  canOpen: boolean
  EventSkip(): unknown
  EventClickAds(WidgetId: string): unknown
  EventError(): unknown
  EventBack(): unknown
}

/** Whatever its document and the programme say, an ad can be closed after so many seconds. */
const longest = 30
/** A clip that doesn't move for so many seconds is given up. */
const patience = 4

/**
 * Shares of the clip's length, in the order they are passed, so that several reached at once are
 * still told in order.
 */
const quarters = [
  ['start', 0],
  ['firstQuartile', 0.25],
  ['midpoint', 0.5],
  ['thirdQuartile', 0.75],
] as const

/** Plays the clip of a document, without its sound. It always ends, whatever becomes of the clip. */
class Player extends Block<VastPlayerProps> {
  /**
   * Read once, when the block is made. It is undefined where the document holds no clip that can
   * be played; then nothing is drawn and `OnReady` reports the error.
   */
  readonly Clip = clipOf(this.inputs.VideoXML)
  /** How long it has been looked at. */
  Seconds = 0
  Played = 0
  Length = 0
  /**
   * Browsers commonly let a clip start without a tap only while it is muted.
   */
  IsMuted = true
  /** It may lose a little of its foot to fill the frame. */
  IsUpright = false
  #dialog!: HTMLDialogElement
  #video!: HTMLVideoElement
  #last = 0
  /**
   * Ticks in a row at which the clip stood where it was the time before.
   */
  #still = 0
  #told = new Set<string>()

  /**
   * With `HasSkip`, a `SkipIn` of 5 gives 5 and one of 45 gives 30. Without it, it is 30 whatever
   * `SkipIn` says.
   */
  get SkipAt() {
    return this.inputs.HasSkip ? Math.min(this.inputs.SkipIn, longest) : longest
  }
  get Wait() {
    return Math.max(0, this.SkipAt - this.Seconds)
  }

  Attach(dialog: HTMLDialogElement | null) {
    // Preact calls a ref with null when the element goes. The old elements are kept, so a late
    // tick or `Play` still finds them.
    if (!dialog) return
    this.#dialog = dialog
    this.#video = dialog.querySelector('video')!
  }

  OnReady() {
    // Has to come first: without a clip no dialog was drawn, and `#dialog` was never set.
    if (!this.Clip) return this.inputs.EventError()
    this.#dialog.showModal()
    this.onBack(this.inputs.EventBack)
    this.every(1000, this.Watch)
    // `Play` looks at `document.hidden` itself, so the one handler both pauses and resumes.
    this.on(document, 'visibilitychange', this.Play)
    return this.Play()
  }

  /** It rests while nobody looks. A browser may refuse to play: then it doesn't move. */
  async Play() {
    if (document.hidden) this.#video.pause()
    else await this.#video.play().catch(() => {})
  }

  Watch() {
    // A hidden page adds neither to the countdown nor to the seconds of standing still.
    if (document.hidden) return
    // Counts time on the screen and not the clip's position, so a clip that stalls for a moment
    // still comes closer to being closed.
    this.Seconds++
    const { currentTime } = this.#video
    // A clip that never starts stays at 0, the first value of `#last`, and so is given up at the
    // fourth tick.
    this.#still = currentTime === this.#last ? this.#still + 1 : 0
    this.#last = currentTime
    if (this.#still >= patience) return this.Fail()
  }

  Measure() {
    this.IsUpright = this.#video.videoHeight > this.#video.videoWidth
  }

  Follow() {
    const { currentTime, duration } = this.#video
    this.Played = currentTime
    // It stays 0 while the length isn't known, and the progress bar then shows 0 instead of
    // dividing by it.
    this.Length = Number.isFinite(duration) ? duration : 0
    // In a clip of 20 seconds `firstQuartile` is told once the time is past 5. While the duration
    // is NaN each comparison is false, even the one for `start`, so nothing is told too early.
    for (const [event, share] of quarters) if (currentTime > share * duration) this.Tell(event)
  }

  /**
   * Tells each event once at most. Time updates come several times a second and pass the same
   * quarters again and again.
   */
  Tell(event: string) {
    if (this.#told.has(event)) return
    this.#told.add(event)
    this.Clip!.told(event).forEach(Send_Url)
  }

  Fail() {
    this.Tell('error')
    return this.inputs.EventError()
  }

  /**
   * For the caller a clip that has run out is the same as one that was closed; only the reported
   * event differs.
   */
  End() {
    this.Tell('complete')
    return this.inputs.EventSkip()
  }

  Action_Skip() {
    this.Tell('skip')
    return this.inputs.EventSkip()
  }

  /**
   * Serves a tap on the clip and on the button below it. Both hand over the id of the video
   * element.
   */
  Action_ClickAds() {
    if (!this.inputs.canOpen) return
    this.Tell('click')
    return this.inputs.EventClickAds(this.#video.id)
  }

  ToggleSound() {
    this.IsMuted = !this.IsMuted
  }
}

/** Never disabled: it has the focus from the start, and keeps it until it can be used. */
const wayOut = ({ Wait, SkipAt, inputs, Action_Skip }: Player) =>
  (!Wait || inputs.HasSkip) && (
    <button
      type="button"
      class={css.out}
      aria-disabled={Wait > 0}
      aria-label={
        Wait
          ? `${say('Pode fechar daqui a', 'You can close it in')} ${countOf(Wait, ['segundo', 'segundos'], ['second', 'seconds'])}`
          : say('Fechar a publicidade', 'Close the advertisement')
      }
      onClick={() => Wait || Action_Skip()}>
      {Wait ? (
        <>
          <svg viewBox="0 0 48 48" fill="none" stroke="#fff" stroke-width="3" aria-hidden="true">
            <circle cx="24" cy="24" r="21" stroke-opacity=".3" />
            <circle cx="24" cy="24" r="21" stroke-linecap="round" pathLength={SkipAt} stroke-dasharray={`${SkipAt - Wait} ${SkipAt}`} />
          </svg>
          {Wait}
        </>
      ) : (
        <CloseIcon />
      )}
    </button>
  )

/**
 * The methods are passed on as bare handlers, so they depend on being bound to their player. A
 * dialog closed with Escape reaches `EventBack` through `onClose`.
 */
export const VastPlayer = block(Player, player => {
  const { Clip, Played, Length, IsMuted, IsUpright, inputs, Attach, Measure, Follow, Fail, End, Action_ClickAds, ToggleSound } = player
  return (
    Clip && (
      <dialog ref={Attach} autofocus class={css.shade} aria-label={say('Publicidade', 'Advertisement')} onClose={inputs.EventBack}>
        <section class={css.ad}>
          <video
            id="HTML5Video"
            class={IsUpright ? `${css.clip} ${css.upright}` : css.clip}
            src={Clip.VideoSRC}
            muted={IsMuted}
            playsInline
            disablePictureInPicture
            preload="auto"
            onLoadedMetadata={Measure}
            onTimeUpdate={Follow}
            onEnded={End}
            onError={Fail}
            onClick={Action_ClickAds}
          />
          {wayOut(player)}
          <div class={css.low}>
            {inputs.canOpen && (
              <button type="button" class={css.more} onClick={Action_ClickAds}>
                {say('Saber mais', 'Find out more')}
              </button>
            )}
            <div class={css.controls}>
              <span>{say('Publicidade', 'Advertisement')}</span>
              <progress value={Length && Played / Length} aria-label={say('Vídeo', 'Video')} />
              <span>{formatLength(Length - Played)}</span>
              <IconButton
                label={IsMuted ? say('Ligar o som', 'Turn the sound on') : say('Desligar o som', 'Turn the sound off')}
                onClick={ToggleSound}>
                {IsMuted ? <MutedIcon /> : <SoundIcon />}
              </IconButton>
            </div>
          </div>
        </section>
        {Clip.Companion && <ImageControl class={css.companion} src={Clip.Companion} />}
      </dialog>
    )
  )
})
