/*
 * Draws one page with examples of the shared controls, to be looked at and tried together.
 * Controls holds the state they show: a handler writes one of its fields, and the view draws the
 * controls again from there. The view hands over methods such as page.OpenSheet without binding
 * them, so it relies on block for their "this". Several controls share a field or a method, so
 * using one can change another.
 */
import { Block, block } from '../runtime'
import { postalCode } from '../services/forms'
import { Button, IconButton } from './Button'
import { EasyPlaceholder } from './EasyPlaceholder'
import { CurrencyMask, SearchBox, Switch, TextField } from './fields'
import { FormField } from './FormField'
import { IconBadge } from './IconBadge'
import * as icons from './icons'
import { ListItem } from './ListItem'
import { PinDots, PinKeyboard } from './PinKeyboard'
import { QuantityInput } from './QuantityInput'
import { SafeHtml } from './SafeHtml'
import { Sheet } from './Sheet'
import { EmptyState } from './states'
import { BalanceStatusMessage, NetworkStatusMessage } from './StatusMessage'
import { Veil } from './Veil'

/**
 * Text, PostalCode, Amount and IsOn are also written straight from handlers in the view, so
 * renaming a field concerns both places.
 */
class Controls extends Block {
  IsSheetOpen = false
  OpenSheet() {
    this.IsSheetOpen = true
  }
  CloseSheet() {
    this.IsSheetOpen = false
  }
  /**
   * Holds one star for each digit typed, not the digits themselves; only its length counts.
   */
  PinDisplay = ''
  IsPinWrong = false
  /**
   * No code is right here. With three stars shown, the next digit makes four, which empties the
   * display and marks the PIN as wrong. The mark is cleared before that check, so it lasts until
   * the first digit of the next attempt.
   */
  DigitClick() {
    this.PinDisplay += '*'
    this.IsPinWrong = false
    if (this.PinDisplay.length === 4) {
      this.PinDisplay = ''
      this.IsPinWrong = true
    }
  }
  /**
   * All signs are alike, so taking the first away looks the same as taking the last. An empty
   * display stays empty, and the mark of a wrong PIN stays too.
   */
  EraseClick() {
    this.PinDisplay = this.PinDisplay.slice(1)
  }
  /**
   * The name field and the search box both show this, so what is typed in one appears in the
   * other.
   */
  Text = ''
  Type(event: InputEvent) {
    this.Text = (event.currentTarget as HTMLInputElement).value
  }
  /**
   * Eight signs with the hyphen: the field below reports a fault for anything shorter.
   */
  PostalCode = '4450-212'
  Amount = 12.5
  IsOn = true
  /**
   * Keeps the page busy for two and a half seconds, during which the view lays the Veil over it.
   * The soft button and the balance message both start it.
   */
  Wait() {
    return this.busy(() => this.pause(2500))
  }
}

/** The plain controls. */
export default block(Controls, page => (
  <>
    <div style="display:grid;gap:var(--space-3)">
      <Button onClick={page.OpenSheet}>
        <icons.BarcodeIcon />
        Usar cartão
      </Button>
      <Button look="soft" onClick={page.Wait}>
        Agora não
      </Button>
      <Button look="plain">Esqueceu-se do PIN?</Button>
      <Button disabled>Guardar</Button>
    </div>
    <div style="display:flex;flex-wrap:wrap;gap:4px">
      {Object.entries(icons).map(([name, Icon]) => (
        <IconButton key={name} label={name}>
          <Icon />
        </IconButton>
      ))}
    </div>
    <ul>
      <li>
        <ListItem title="Saldo de compras" detail="até 31-12-2026" end="36,65 €" />
      </li>
      <li>
        <ListItem
          title="Mercado do Bairro"
          detail="Compra de ontem"
          start={<icons.BagIcon />}
          end={<icons.NextIcon />}
          onClick={page.OpenSheet}
        />
      </li>
    </ul>
    <EasyPlaceholder count={2}>
      <ListItem title="Saldo de compras" detail="até 31-12-2026" start={<icons.BagIcon />} end="36,65 €" />
    </EasyPlaceholder>
    <PinDots DigitList={[0, 1, 2, 3]} PinDisplay={page.PinDisplay} isWrong={page.IsPinWrong} />
    <PinKeyboard DigitClick={page.DigitClick} EraseClick={page.EraseClick} />
    <IconBadge number={5}>
      <IconButton label="Notificações: 5" hasDisc>
        <icons.BellIcon />
      </IconButton>
    </IconBadge>
    <EmptyState picture={<icons.TicketIcon />} title="Ainda não tem cupões" text="Os seus descontos aparecem aqui assim que chegarem.">
      <Button look="soft">Ver a loja de cupões</Button>
    </EmptyState>
    <TextField name="name" label="Como quer ser tratado?" hint="Aparece no ecrã inicial." value={page.Text} onInput={page.Type} />
    <TextField
      name="phone"
      type="tel"
      label="Telemóvel"
      error="Faltam 2 algarismos."
      start={<button type="button">🇵🇹 +351</button>}
      value="912 345 6"
    />
    <FormField
      name="postcode"
      label="Código postal"
      hint="Um campo de um formulário: ajuda a escrever."
      inputMode="numeric"
      mask={postalCode}
      value={page.PostalCode}
      fault={page.PostalCode.length < 8 ? 'São 7 algarismos.' : ''}
      OnChange={({ Value }) => {
        // Without this the page would keep its old value, and the fault, which is worked out from
        // it, would not follow: "4450-21" has seven signs and brings the message.
        page.PostalCode = Value
      }}
    />
    <CurrencyMask
      name="amount"
      label="Valor da compra"
      Amount={page.Amount}
      OnAmountChange={({ Amount }) => {
        page.Amount = Amount
      }}
    />
    <SearchBox
      label="Procurar país"
      value={page.Text}
      OnSearch={({ Text }) => {
        // Writes to the same field as Type does, so the name field above changes as well.
        page.Text = Text
      }}
    />
    <Switch
      label="Cupões por e-mail"
      detail="Uma vez por semana"
      isOn={page.IsOn}
      onClick={() => {
        page.IsOn = !page.IsOn
      }}
    />
    <QuantityInput InitialValue={2} MinValue={1} MaxValue={4} ValueChangedEvent={() => {}} />
    <NetworkStatusMessage />
    <BalanceStatusMessage onClick={page.Wait} />
    <SafeHtml
      HtmlText={
        '<h2>Termos</h2><p onclick="alert(1)">O <b>cartão</b> é pessoal. <a href="https://velmora.example/">Saiba mais</a></p><ul><li>Um</li><li>Dois</li></ul><script>alert(1)</script>'
      }
    />
    <Sheet
      isOpen={page.IsSheetOpen}
      title="Saldo em cartão"
      OnClose={page.CloseSheet}
      footer={<Button onClick={page.CloseSheet}>Usar cartão</Button>}>
      {Array.from({ length: 4 }, (_, index) => (
        <ListItem key={index} title="Saldo de compras" detail="até 31-12-2026" end="36,65 €" />
      ))}
    </Sheet>
    {page.isBusy && <Veil />}
  </>
))
