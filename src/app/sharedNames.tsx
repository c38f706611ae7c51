/**
 * Blocks and colours whose names are shared between the versions of the app, and that no screen places. As in `services/sharedNames.ts`,
 * they stay as they are, and move to where they are used once the app comes to need them again.
 */

import { Counting, labelled, type CountdownProps } from '../blocks/countdowns'
import css from '../blocks/countdowns.module.css'
import { BottomSheet_InfoLayout, returnRule, type InfoLayoutProps, type InfoSheetProps } from '../blocks/infoSheets'
import { block, cameFromHistory, say } from '../runtime'
import html from '../ui/SafeHtml.module.css'
import { Sheet } from '../ui/Sheet'
import { backIcon, HeaderIcon, type Log } from './frames/headerIcons'
import { ChangeStatusBarByHex } from './theme'

/**
 * The second argument differs between these two as well as the colour, so a copy for another
 * colour has to settle both.
 */
export const ChangeStatusBarDarkRed = () => ChangeStatusBarByHex('#DE060E', true)
export const ChangeStatusBarWhite = () => ChangeStatusBarByHex('#FFFFFF', false)

/** Stands on screens that opened a step of their own: from there one step back isn't enough. */
export const MenuIconAssociation = block(
  class extends HeaderIcon<Log> {
    /**
     * The only thing changed from the plain back icon is how far it goes: 2 steps when
     * cameFromHistory() is true, which also passes the step the screen opened itself, otherwise 1.
     */
    Leave() {
      return this.back(cameFromHistory() ? 2 : 1)
    }
  },
  backIcon,
)

/**
 * The moment of the end in separate parts, which the class below hands to Date in this order. Date
 * doesn't refuse a part out of range but carries it over into the next larger one.
 */
interface UntilProps extends CountdownProps {
  /**
   * In full, because Date reads 0 to 99 as 1900 to 1999: 30 would mean 1930, long past.
   */
  untilYear: number
  /** 0 is January. */
  untilMonth: number
  /**
   * Counts from 1, unlike the month. A 0 gives the last day of the month before.
   */
  untilDay: number
  /**
   * From 0 to 23 on the phone's clock; 24 becomes midnight of the following day.
   */
  untilHour: number
  untilMinute: number
  untilSecond: number
}

/**
 * Adds only the moment of the end. The counting comes from Counting, and the view writes the
 * secondsLeft it is given.
 */
export const Countdown = block(
  class extends Counting<UntilProps> {
    /**
     * Milliseconds since 1970, worked out in the phone's own time zone. For example 2030, 11, 24,
     * 18, 0, 0 is 24 December 2030 at 18:00 local time, so phones in different zones reach the end
     * at different instants.
     */
    get end() {
      const { untilYear, untilMonth, untilDay, untilHour, untilMinute, untilSecond } = this.inputs
      return new Date(untilYear, untilMonth, untilDay, untilHour, untilMinute, untilSecond).getTime()
    }
  },
  ({ secondsLeft }) => (
    <span class={css.countdown} role="timer">
      {labelled(secondsLeft, 'hms')}
    </span>
  ),
)

/** A sheet for reading, where a picture says what it is about. */
export const BottomSheet_InfoLayout_NoHeader = ({ children, ...sheet }: InfoLayoutProps) => (
  <Sheet {...sheet} isTitleHidden>
    <div class={html.html}>{children}</div>
  </Sheet>
)

/**
 * The title stands after the spread, so a title among the inputs can't replace it. The words on
 * returns come from returnRule(), shared with other sheets, and are changed there.
 */
export const BottomSheet_BrevantaBrand_TermsAndConditions = (sheet: InfoSheetProps) => (
  <BottomSheet_InfoLayout {...sheet} title={say('Termos da marca Brevanta', 'Brevanta brand terms')}>
    <h3>{say('Que produtos são', 'Which products')}</h3>
    <p>
      {say(
        'Os descontos da marca Brevanta valem nos produtos que trazem o nome da marca na embalagem, nas lojas Brevanta e na loja online.',
        'Brevanta brand discounts apply to products that carry the brand’s name on their pack, in Brevanta stores and in the online shop.',
      )}
    </p>
    <h3>{say('Como se usa o desconto', 'How to use the discount')}</h3>
    <ul>
      <li>{say('Mostre o cartão na caixa antes de pagar.', 'Show your card at the till before you pay.')}</li>
      <li>{say('Cada cupão conta uma vez e até ao dia indicado.', 'Each coupon counts once, up to the date it shows.')}</li>
      <li>
        {say(
          'Dois descontos no mesmo produto não se somam: vale o maior.',
          'Two discounts on one product don’t add up: the larger one counts.',
        )}
      </li>
    </ul>
    <h3>{say('Devoluções', 'Returns')}</h3>
    <p>{returnRule()}</p>
  </BottomSheet_InfoLayout>
)

/**
 * Has its own words on returned purchases instead of returnRule(): here they say what counts for
 * the campaign, not how to return something. Each text stands in Portuguese and English in one
 * call to say, so both have to be changed together.
 */
export const BottomSheet_Corrilo_TermsAndConditions = (sheet: InfoSheetProps) => (
  <BottomSheet_InfoLayout {...sheet} title={say('Termos da campanha Corrilo', 'Corrilo campaign terms')}>
    <h3>{say('Quem pode participar', 'Who can take part')}</h3>
    <p>
      {say(
        'Quem tem o cartão e o mostra nas compras da campanha, nas lojas que a anunciam.',
        'Anyone who has the card and shows it when shopping in the stores that announce the campaign.',
      )}
    </p>
    <h3>{say('O que conta', 'What counts')}</h3>
    <ul>
      <li>
        {say('As compras feitas entre o primeiro e o último dia da campanha.', 'Purchases made between the campaign’s first and last day.')}
      </li>
      <li>{say('O valor pago depois dos descontos.', 'The amount paid after discounts.')}</li>
      <li>{say('Compras devolvidas deixam de contar.', 'Returned purchases no longer count.')}</li>
    </ul>
    <h3>{say('O que recebe', 'What you receive')}</h3>
    <p>
      {say(
        'A oferta fica no seu cartão e vale até ao dia que a app indica. Não pode ser trocada por dinheiro.',
        'The reward is kept on your card until the day shown in the app. It can’t be exchanged for money.',
      )}
    </p>
  </BottomSheet_InfoLayout>
)
