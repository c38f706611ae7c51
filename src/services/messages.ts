import { observable, runInAction } from 'mobx'
import { say } from '../runtime'

const messages = {
  NoConnectionText: () => say('Sem ligação', 'No connection'),
  InternetLostText: () =>
    say(
      'Parece que está sem Internet. Verifique a ligação e tente novamente.',
      'You seem to be offline. Check your connection and try again.',
    ),
  CancelText: () => say('Cancelar', 'Cancel'),
  TryAgainText: () => say('Tentar novamente', 'Try again'),
  RemoteErrorTitle: () => say('Algo correu mal', 'Something went wrong'),
  RemoteErrorText: () =>
    say(
      'Não conseguimos contactar o nosso serviço. Tente novamente dentro de momentos.',
      'We couldn’t reach our service. Try again in a moment.',
    ),
  NoRoomText: () =>
    say(
      'O telemóvel não conseguiu guardar os dados. Veja se tem espaço livre.',
      'Your phone couldn’t save the data. Check that it has free space.',
    ),
  NoInternetConnectionMessage: () => say('Sem ligação à Internet.', 'No Internet connection.'),
}

export type MessagesRec = { [Key in keyof typeof messages]: Key }

/** The keys that `GetMessage` knows. */
export const GetMessages = () => Object.fromEntries(Object.keys(messages).map(key => [key, key])) as MessagesRec

export const GetMessage = (Input: keyof MessagesRec) => messages[Input]()

/** The one notice above the bottom of the screen. `Count` tells each from the one before, which may have said the same. */
export const notice = observable({
  Message: '',
  BackgroundColor: '',
  Bottom: '',
  OnSee: undefined as (() => unknown) | undefined,
  IsVisible: false,
  Count: 0,
})

let hiding: ReturnType<typeof setTimeout> | undefined, holding: ReturnType<typeof setTimeout> | undefined, next: (() => void) | undefined

/** Three seconds do for a few words. Two sentences take somebody who reads slowly twice as long. */
const readingTime = (words: string) => Math.max(3000, words.length * 90)

/**
 * Shows a notice for as long as its caller says, or as it takes to read; a later notice takes
 * its place for its own full time. `OnSee` leads to what it tells of.
 */
export function SnackBar(Message: string, TimeElapsed = readingTime(Message), BackgroundColor = '', Bottom = '', OnSee?: () => unknown) {
  if (holding) {
    next = () => SnackBar(Message, TimeElapsed, BackgroundColor, Bottom, OnSee)
    return
  }
  clearTimeout(hiding)
  runInAction(() => Object.assign(notice, { Message, BackgroundColor, Bottom, OnSee, IsVisible: true, Count: notice.Count + 1 }))
  hiding = setTimeout(SnackBar_Hide, TimeElapsed)
}

/** While it stands, and a moment longer, other notices wait; then the latest of them is shown. */
export function SnackBar_Alone(Message: string, TimeElapsed: number) {
  clearTimeout(holding)
  holding = undefined
  SnackBar(Message, TimeElapsed)
  holding = setTimeout(() => {
    holding = undefined
    next?.()
    next = undefined
  }, TimeElapsed + 250)
}

/** Somebody is at one of its buttons: it stays until they have left. */
export function SnackBar_Stay(isLeft: boolean) {
  clearTimeout(hiding)
  if (isLeft) hiding = setTimeout(SnackBar_Hide, 2000)
}

export function SnackBar_Hide() {
  clearTimeout(hiding)
  notice.IsVisible = false
  // Its words go once it has faded.
  hiding = setTimeout(() => {
    notice.Message = ''
  }, 300)
}
