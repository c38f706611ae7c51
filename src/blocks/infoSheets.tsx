import type { ComponentChildren } from 'preact'
import { say } from '../runtime'
import css from '../ui/SafeHtml.module.css'
import { Sheet } from '../ui/Sheet'

interface InfoSheetProps {
  isOpen: boolean
  OnClose(): unknown
}

interface InfoLayoutProps extends InfoSheetProps {
  title: string
  children: ComponentChildren
  footer?: ComponentChildren
}

/** A sheet for reading: rules, explanations, terms. */
export const BottomSheet_InfoLayout = ({ children, ...sheet }: InfoLayoutProps) => (
  <Sheet {...sheet}>
    <div class={css.html}>{children}</div>
  </Sheet>
)

/** The same where a picture says what it is about. */
export const BottomSheet_InfoLayout_NoHeader = ({ children, ...sheet }: InfoLayoutProps) => (
  <Sheet {...sheet} isTitleHidden>
    <div class={css.html}>{children}</div>
  </Sheet>
)

/** What somebody gets who brings a product back. */
export const returnRule = () =>
  say(
    'Ao devolver um produto recebe o que pagou por ele, e o desconto sai do saldo em cartão.',
    'You get back what you paid, and the discount is taken from your card balance.',
  )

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
