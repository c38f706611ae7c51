import { Block, block } from '../runtime'
import { CloseApp } from '../services/app'

/** A press less than two seconds after the one before is the second of a pair. Either kind may close the app. */
export function OnBackKeyUp(mylatesttap: number, CloseAppOnSingleTap: boolean, CloseAppOnDoubleTap: boolean) {
  const mylatesttap_Updated = Date.now()
  const since = mylatesttap_Updated - mylatesttap
  const isSecondTap = since > 0 && since < 2000
  if (isSecondTap ? CloseAppOnDoubleTap : CloseAppOnSingleTap) CloseApp()
  return { isSecondTap, mylatesttap_Updated }
}

interface ListenerProps {
  CloseAppOnSingleTap?: boolean
  CloseAppOnDoubleTap?: boolean
  OnSingleBackKeyUp?(): unknown
  OnDoubleBackKeyUp?(): unknown
}

class Listener extends Block<ListenerProps> {
  #latest = 0

  /** Presses on two screens are no pair, nor is one from before a screen was left. */
  OnReady() {
    this.#latest = 0
    this.onBack(this.AddListener)
    // A press that closed a sheet is the first of a pair too.
    this.on(document, 'backbutton', this.Note)
    this.on(window, 'popstate', this.Note)
  }

  Note() {
    this.#latest = Date.now()
  }

  AddListener() {
    const { CloseAppOnSingleTap = false, CloseAppOnDoubleTap = false, OnSingleBackKeyUp, OnDoubleBackKeyUp } = this.inputs
    const { isSecondTap, mylatesttap_Updated } = OnBackKeyUp(this.#latest, CloseAppOnSingleTap, CloseAppOnDoubleTap)
    this.#latest = mylatesttap_Updated
    return isSecondTap ? OnDoubleBackKeyUp?.() : OnSingleBackKeyUp?.()
  }
}

/** Only for a screen whose back key does something of its own: elsewhere it goes back by itself. */
export const AndroidBackButtonAddListener = block(Listener, () => null)
