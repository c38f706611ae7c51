import { observable, runInAction } from 'mobx'
import { DatabaseError } from '../localdb/connection'
import { isOnline } from '../platform/network'
import { RemoteError, say } from '../runtime'

export const messages = {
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

export const somethingWentWrong = () => say('Algo correu mal. Tente novamente.', 'Something went wrong. Please try again.')

export type MessagesRec = { [Key in keyof typeof messages]: Key }

export const GetMessage = (Input: keyof MessagesRec) => messages[Input]()

/** What a failure means to the cardholder: in the back end's own words, or whose fault it is as far as the phone knows. It goes with the network. */
export function failureText(failure?: unknown): string {
  if (failure instanceof DatabaseError) return GetMessage('NoRoomText')
  if (!isOnline()) return GetMessage('InternetLostText')
  return (failure instanceof RemoteError && failure.message.trim()) || GetMessage('RemoteErrorText')
}

interface Notice {
  Message: string
  /** How long it stands, in milliseconds. */
  TimeElapsed: number
  BackgroundColor?: string
  Bottom?: string
  /** Leads to what it tells of. */
  OnSee?: () => unknown
  /** Nobody may miss it, such as how a payment ended: the next one waits until it has had its time. */
  isKept?: boolean
}

/** The notice above the bottom of the screen. `Count` tells each from the one before, which may have said the same. */
export const notice = observable({
  Message: '',
  BackgroundColor: '',
  Bottom: '',
  OnSee: undefined as (() => unknown) | undefined,
  IsVisible: false,
  Count: 0,
})

/** The first one stands there now. */
const queue: Notice[] = []
let hiding: ReturnType<typeof setTimeout> | undefined

function show() {
  clearTimeout(hiding)
  const next = queue[0]
  if (next) {
    const { Message, TimeElapsed, BackgroundColor = '', Bottom = '', OnSee } = next
    runInAction(() => Object.assign(notice, { Message, BackgroundColor, Bottom, OnSee, IsVisible: true, Count: notice.Count + 1 }))
    hiding = setTimeout(SnackBar_Hide, TimeElapsed)
    return
  }
  notice.IsVisible = false
  // Its words go once it has faded.
  hiding = setTimeout(() => {
    notice.Message = ''
  }, 300)
}

/** A notice makes way for the next one, unless it is kept. The returned step takes it away before its time. */
export function showNotice(next: Notice): () => void {
  if (queue.length && !queue.at(-1)!.isKept) queue.pop()
  queue.push(next)
  if (queue[0] === next) show()
  return () => {
    const place = queue.indexOf(next)
    if (place >= 0) queue.splice(place, 1)
    if (place === 0) show()
  }
}

/** Three seconds do for a few words. Two sentences take somebody who reads slowly twice as long. */
const readingTime = (words: string) => Math.max(3000, words.length * 90)

/** Shows a notice for as long as its caller says, or as it takes to read. A refusal may come without words: then it says at least that. */
export function SnackBar(Message: string, TimeElapsed = readingTime(Message), BackgroundColor = '', Bottom = '') {
  showNotice({ Message: Message.trim() || somethingWentWrong(), TimeElapsed, BackgroundColor, Bottom })
}

/** Somebody is at one of its buttons: it stays until they have left. */
export function SnackBar_Stay(isLeft: boolean) {
  clearTimeout(hiding)
  if (isLeft) hiding = setTimeout(SnackBar_Hide, 2000)
}

/** The next one comes, if any waits. */
export function SnackBar_Hide() {
  queue.shift()
  show()
}

export const sayItDidNotOpen = () => SnackBar(say('Não foi possível abrir a página.', 'The page couldn’t be opened.'))
