/*
 * Starts the app: error handling first, then language and theme, then the listeners for taps,
 * resuming and links, then the router, and at the end the move to Splash. The order counts,
 * because a handler catches only what fails after it is in place, and go needs a router that knows
 * its screens. The router asks the gate anew at each call, so its answers change as the cardholder
 * comes in or is locked out.
 */
import { autorun } from 'mobx'
import { database, whenAnswered } from '../localdb/connection'
import { trace } from '../logging/messageLog'
import { startLogging } from '../logging/start'
import { makeRoomForKeyboard } from '../platform/keyboard'
import { hideMissingPictures } from '../platform/pictures'
import { exitApp, onAppLink, onResume } from '../platform/shell'
import {
  arriving,
  backTo,
  go,
  hasLedOut,
  keepStrayTaps,
  leadsOut,
  locale,
  onUnhandled,
  proof,
  replaceScreens,
  screenInView,
  startRouter,
  takeMissedTaps,
  unhandled,
  Velmora,
  wayOut,
} from '../runtime'
import { windowStorage } from '../runtime/storage'
import { GetAutomaticLocale } from '../services/device'
import { showNotice } from '../services/messages'
import '../ui/base.css'
import { stillConnecting } from '../ui/Slow'
import PinValidationEntryApp from '../features/access/PinValidationEntryApp'
import { Handle_Push } from './appLinks'
import { handleError, isInVain } from './commonHandler'
import { beginDay, hasEntered, isCardholder } from './gate'
import { outside } from './outside'
import Splash from './Splash'
import { applyTheme, type Theme } from './theme'

onUnhandled(handleError)
wayOut.isInVain = isInVain
// Only that page is the newest version for certain. Any other may be the old copy once more, and offers the new one a second time.
if (location.pathname !== '/index.html' && hasLedOut('OutdatedApp') && leadsOut('second offer')) windowStorage.removeItem('OutdatedApp')
// The code that asks for the PIN is loaded only when something wants a proof.
proof.ask = async purpose => (await arriving(import('./askForPin'))).askForPin(purpose)
addEventListener('unhandledrejection', ({ reason }) => void unhandled(reason, 'page'))
// Some error events carry no error object, such as those for scripts of another origin, and are
// passed over.
addEventListener('error', ({ error }) => {
  if (error) void unhandled(error, 'page')
})

// Only a blank locale is replaced, so a language chosen earlier stays.
if (!Velmora.Locale.trim()) Velmora.Locale = GetAutomaticLocale()
document.documentElement.lang = locale()
applyTheme(Velmora.Theme as Theme)

keepStrayTaps()
makeRoomForKeyboard()
hideMissingPictures()
if (navigator.vendor.startsWith('Apple')) void import('../platform/drawings').then(({ tellDrawings }) => tellDrawings())
else takeMissedTaps()

onResume(beginDay)

const root = document.getElementById('app')!
/** For developers and journeys: `go('ArchivedCoupons')`. */
Object.assign(globalThis, { go })
onAppLink(Handle_Push)
startRouter({
  screens: outside,
  // A function, so that the full table isn't part of what the start has to load.
  others: () => import('./screens'),
  root,
  // isCardholder rather than hasEntered, because the steps between the first login and home aren't
  // in outside.
  mayOpen: name => isCardholder() || name in outside,
  lasting: ['HomePage', 'Coupons_List', 'Transactions', 'PaymentCardList', 'More'],
  // Before the PIN the database may still be opening, and nothing that is shown waits for it.
  whenAnswered: async late => isCardholder() && whenAnswered(late),
  atHand: { Splash, PinValidationEntryApp },
  // Home lies behind a screen that a link opened.
  onExit: () => (hasEntered() && screenInView() !== 'HomePage' ? backTo('HomePage') : exitApp()),
  // Returns a function in both cases, so the caller can call the result without a check.
  onSlow() {
    return hasEntered() ? showNotice({ Message: stillConnecting(), TimeElapsed: 20_000 }) : () => {}
  },
  // IncidentScreen is in outside, so a crash before the PIN can be shown too.
  onCrash(error) {
    trace('page', error)
    void go('IncidentScreen', { IsErrorScreen: true, ErrorCode: String(error) }, 'None')
  },
})
autorun(() => {
  if (database.isElsewhere) void import('./Elsewhere')
})

// Vite passes undefined when the changed module has a syntax error; the old table then stays.
import.meta.hot?.accept('./screens', changed => {
  if (changed) replaceScreens(changed.screens)
})

void go('Splash', {}, 'None').then(startLogging)
