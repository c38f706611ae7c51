/** The kit at a glance: `npx vite`, then /src/ui/gallery.html; add #dark for the dark theme. */
import { render } from 'preact'
import { record } from '../runtime/record'
import { Screen, screen } from '../runtime/screen'
import './base.css'
import { Button, IconButton } from './Button'
import { EasyPlaceholder } from './EasyPlaceholder'
import { IconBadge } from './IconBadge'
import * as icons from './icons'
import { ListItem } from './ListItem'
import { PinDots, PinKeyboard } from './PinKeyboard'
import { Sheet } from './Sheet'
import { EmptyState } from './states'
import { Veil } from './Veil'

// Read once, as the page loads: a hash changed later needs a reload. Anything but exactly `#dark`
// gives the light theme.
document.documentElement.dataset.theme = location.hash === '#dark' ? 'dark' : 'light'

/**
 * State for the parts that need some to be tried out: the sheet, the PIN and the veil. The
 * handlers below change these fields, and the view reads them from `page`.
 */
class Gallery extends Screen {
  IsSheetOpen = false
  OpenSheet() { this.IsSheetOpen = true }
  CloseSheet() { this.IsSheetOpen = false }
  /**
   * One star for each digit pressed; which digit it was is not kept.
   */
  PinDisplay = ''
  IsPinWrong = false
  /**
   * No PIN is right here, so that the wrong state can be seen. Three presses leave `***`; the
   * fourth empties the display and sets `IsPinWrong`, and the fifth clears that again and leaves
   * `*`.
   */
  DigitClick() {
    this.PinDisplay += '*'
    this.IsPinWrong = false
    // Has to match the four places in the `DigitList` given to `PinDots`.
    if (this.PinDisplay.length === 4) {
      this.PinDisplay = ''
      this.IsPinWrong = true
    }
  }
  /**
   * Takes the first star instead of the last, which makes no difference as all are alike. An empty
   * display stays empty.
   */
  EraseClick() { this.PinDisplay = this.PinDisplay.slice(1) }
  /**
   * Keeps the screen busy for two and a half seconds, long enough to see the veil that `isBusy`
   * brings at the end of the view.
   */
  Wait() { return this.busy(() => new Promise(done => this.after(2500, () => done(undefined)))) }
}

const { View } = screen(record({}), Gallery, page => (
  <main style="height:100%;overflow:auto;padding:var(--space-4);display:grid;gap:var(--space-5);align-content:start">
    <h1 style="font-size:var(--text-xl)">Peças</h1>
    <div style="display:grid;gap:var(--space-3)">
      <Button onClick={page.OpenSheet}><icons.BarcodeIcon />Usar cartão</Button>
      <Button look="soft" onClick={page.Wait}>Agora não</Button>
      <Button look="plain">Esqueceu-se do PIN?</Button>
      <Button disabled>Guardar</Button>
    </div>
    <div style="display:flex;flex-wrap:wrap;gap:4px">
      {Object.entries(icons).map(([name, Icon]) => <IconButton key={name} label={name}><Icon /></IconButton>)}
    </div>
    <ul>
      <li><ListItem title="Saldo de compras" detail="até 31-12-2026" end="36,65 €" /></li>
      <li><ListItem title="Mercado do Bairro" detail="Compra de ontem" start={<icons.BagIcon />} end={<icons.NextIcon />} onClick={page.OpenSheet} /></li>
    </ul>
    <EasyPlaceholder count={2}><ListItem title="Saldo de compras" detail="até 31-12-2026" start={<icons.BagIcon />} end="36,65 €" /></EasyPlaceholder>
    <PinDots DigitList={[0, 1, 2, 3]} PinDisplay={page.PinDisplay} isWrong={page.IsPinWrong} />
    <PinKeyboard DigitClick={page.DigitClick} EraseClick={page.EraseClick} />
    <IconBadge number={5}><IconButton label="Notificações: 5" hasDisc><icons.BellIcon /></IconButton></IconBadge>
    <EmptyState picture={<icons.TicketIcon />} title="Ainda não tem cupões" text="Os seus descontos aparecem aqui assim que chegarem.">
      <Button look="soft">Ver a loja de cupões</Button>
    </EmptyState>
    <Sheet isOpen={page.IsSheetOpen} title="Saldo em cartão" OnClose={page.CloseSheet} footer={<Button onClick={page.CloseSheet}>Usar cartão</Button>}>
      {Array.from({ length: 4 }, (_, index) => <ListItem key={index} title="Saldo de compras" detail="até 31-12-2026" end="36,65 €" />)}
    </Sheet>
    {page.isBusy && <Veil />}
  </main>
))

render(<View inputs={{}} />, document.body)
