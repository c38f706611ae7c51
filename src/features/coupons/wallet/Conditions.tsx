/*
 * Shows the terms for coupons as a fixed series of titled sections. The texts come from terms, and
 * the screen at the end lays them out under a header with a way back. The input BackToPrevious
 * decides where that way leads: to the screen before, or to the coupon list.
 */
import { MenuIconBack } from '../../../app/frames/headerIcons'
import { Layout } from '../../../app/frames/layouts'
import { returnRule } from '../../../blocks/infoSheets'
import { NavigationLog } from '../../../logging/NavigationLog'
import { boolean, type Of, record, say, screen } from '../../../runtime'
import { Header } from '../../../ui/Header'
import { CouponScreen } from '../flow'
import css from './Conditions.module.css'

/** Back to the screen that opened the terms, instead of to the wallet. */
const Inputs = record({ BackToPrevious: boolean() })

class Conditions extends CouponScreen<Of<typeof Inputs>> {
  OnReady() {
    // With BackToPrevious set, no handler of its own is registered here. The arrow in the header
    // doesn't depend on this, as it calls BackOnClick in both cases.
    if (!this.inputs.BackToPrevious) this.onBack(this.BackOnClick)
  }

  /**
   * Reads the input at each call and returns the navigation's result, so the caller can wait for
   * it.
   */
  BackOnClick() {
    return this.inputs.BackToPrevious ? this.back() : this.backTo('Coupons_List')
  }
}

/**
 * A function and not a constant, so that say and returnRule are evaluated at each drawing and not
 * once at loading. The const assertion keeps every entry a pair of title and rule; without it, the
 * entries would be plain arrays of strings.
 */
const terms = () =>
  [
    [
      say('Usar um cupão', 'Using a coupon'),
      say(
        'Escolha o cupão na app e mostre o código na caixa antes de pagar. Cada cupão é usado uma vez, até ao dia que indica, nas lojas da marca que o dá.',
        'Choose the coupon in the app and show your code at the till before you pay. Each coupon can be used once, up to the date it shows, in the stores of the brand that gives it.',
      ),
    ],
    [
      say('Vários cupões', 'Several coupons'),
      say(
        'Pode usar vários cupões na mesma compra. No mesmo produto conta só um: o que mais poupa. Dos que descontam um valor em toda a compra também conta só o maior. Os que não contam continuam seus. A Zovo e o Zovo Café aceitam um cupão por compra.',
        'You can use several coupons on one purchase. Only one counts for each product: the one that saves you most. Likewise, of those that take an amount off the whole purchase, only the largest counts. Those that don’t count stay yours. Zovo and Zovo Café take one coupon per purchase.',
      ),
    ],
    [
      say('O desconto', 'The discount'),
      say(
        'O desconto fica no saldo em cartão logo depois da compra. Não se troca por dinheiro.',
        'The discount is added to your card balance right after your purchase. It can’t be exchanged for money.',
      ),
    ],
    [
      say('Recuperar um cupão', 'Recovering a coupon'),
      say(
        'Esqueceu-se do cartão? Junte a compra ao cartão e escolha os cupões que nesse dia podia ter usado.',
        'Forgot your card? Add the purchase to it and choose the coupons that you could have used on that day.',
      ),
    ],
    [say('Devoluções', 'Returns'), `${returnRule()} ${say('O cupão não volta.', 'The coupon doesn’t come back.')}`],
  ] as const

/**
 * The translated title is also the key of its section, so two sections must not share a title in
 * either language.
 */
export default screen(Inputs, Conditions, page => (
  <Layout header={<Header title={say('Condições dos cupões', 'Coupon terms')} start={<MenuIconBack BackEvent={page.BackOnClick} />} />}>
    <NavigationLog Page="Conditions" />
    <div class={css.terms}>
      {terms().map(([title, rule]) => (
        <section key={title}>
          <h2>{title}</h2>
          <p>{rule}</p>
        </section>
      ))}
    </div>
  </Layout>
))
