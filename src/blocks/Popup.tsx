import type { ComponentChildren } from 'preact'
import { say } from '../runtime'
import { Art, type Picture } from '../ui/Art'
import { CheckMark } from '../ui/CheckMark'
import { Sheet } from '../ui/Sheet'
import css from './Popup.module.css'

interface PopupProps {
  isOpen: boolean
  title: string
  /** Fills the top, from edge to edge. */
  picture: Picture
  /** One or two sentences. */
  children?: ComponentChildren
  /** One button, perhaps a second one below it. */
  footer: ComponentChildren
  /** It rises from the edge of the screen, over what it belongs to, and doesn't stand in the middle. */
  isSheet?: boolean
  OnClose(): unknown
}

/** A picture, its words and what to do now. */
export const Popup_3Sections = ({ picture, children, isSheet, ...sheet }: PopupProps) => (
  <Sheet {...sheet} class={isSheet ? css.picture : `${css.picture} ${css.popup}`} isTitleHidden>
    <Art class={css.art} picture={picture} />
    <div class={css.words}>
      <h2 aria-hidden="true">{sheet.title}</h2>
      {children}
    </div>
  </Sheet>
)

/** Below a pop-up's button: whether it is to come again. */
export const DontShowAgain = ({ isOn, onClick }: { isOn: boolean; onClick(): unknown }) => (
  <button type="button" class={css.again} role="checkbox" aria-checked={isOn} onClick={onClick}>
    <CheckMark />
    {say('Não mostrar de novo', 'Don’t show again')}
  </button>
)

interface EntranceProps extends PopupProps {
  /** Below the button, such as whether to show it again. */
  end?: ComponentChildren
}

/** The same with more below its button. */
export const Popup_5Sections = ({ end, footer, ...popup }: EntranceProps) => (
  <Popup_3Sections
    {...popup}
    footer={
      <>
        {footer}
        {end}
      </>
    }
  />
)
