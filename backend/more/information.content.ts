/*
 * Holds the legal and help texts of the app as pieces of HTML, in Portuguese and English, and
 * makes one record of each page. All of it happens once, when the module is loaded: the support
 * link is built first, the pages take it in, and information encodes them. Each record carries
 * both languages, so unlike the help cards it needs no say and the same list serves every caller.
 */
import { InformationType } from '../../src/contracts/records/tables'
import { Sync_InformationDetailRec } from '../../src/contracts/records/Velmora_CS'
import { encoded } from '../programme/markup'
import type { Words } from '../runtime/sessions'

/**
 * One page in both languages. The compiler sees to it that neither text is left out, but not that
 * they say the same: a change to one has to be made in the other by hand.
 */
interface Page {
  /**
   * The key is looked up in InformationType and gives the record both of its ids. Two pages of the
   * same type would compile and yield two records with the same InformationId, so each type
   * belongs here once at most.
   */
  type: keyof typeof InformationType
  /**
   * Portuguese comes first and English second. information takes the two by position, so a swapped
   * pair would put the English title in Title and the Portuguese one in TitleEN. Titles are passed
   * on as they are, without encoded, so they hold plain words and no tags.
   */
  title: Words
  portuguese: string
  /**
   * Follows the Portuguese text heading by heading: the terms, for example, have sections 1 to 7
   * in both. Menu paths and button names are translated too, so "Pagar › Preferências" is "Pay ›
   * Preferences" here. They are plain words with no tie to the screens, and a renamed menu or
   * button has to be changed in both texts.
   */
  english: string
}

/**
 * This has to stand above pages, whose terms take it in while the list is being built, once in
 * each language. import.meta.env is supplied by Vite and doesn't exist in plain Node, where this
 * line would throw on import. The variable has to be set before the module is loaded: without it
 * the link would read "tel:undefined", and setting it later changes nothing.
 */
const support = `tel:${import.meta.env.VITE_SUPPORT_NUMBER}`

/**
 * The records come out in this order. Some rules are told on more than one page: that a Zovo
 * station takes one coupon each time is in the terms and under coupons, and that part of the
 * balance expires is in the terms and under balance. Changing such a rule means changing each page
 * in both languages. Periods and ages, such as 24 months or 16 years, are written out in the prose
 * and aren't derived from any setting.
 */
const pages: Page[] = [
  {
    type: 'termsAndConditions',
    title: ['Termos e Condições', 'Terms and conditions'],
    portuguese: `
      <p>Estes termos explicam, em linguagem simples, o que o cartão Velmora lhe dá e o que pedimos em troca. Ao usar o cartão ou a
      app, aceita-os.</p>
      <h2>1. O cartão</h2>
      <p>O cartão Velmora é gratuito, pessoal e para maiores de 16\u00A0anos. Não é um cartão de crédito. Na app, o seu telemóvel é o
      cartão: na caixa, mostre o código que aparece no ecrã.</p>
      <h2>2. Saldo</h2>
      <p>Os descontos «em cartão» ficam no seu saldo logo depois da compra. Pode usar o saldo em qualquer loja das marcas
      aderentes, no todo ou em parte. O saldo não se troca por dinheiro.</p>
      <p>Uma parcela do saldo pode ter data-limite, que vê na app ao tocar no saldo. Depois dessa data, o que não usou dela deixa
      de estar disponível.</p>
      <h2>3. Cupões</h2>
      <ul>
        <li>Cada cupão vale para uma compra, na marca e entre as datas que indica.</li>
        <li>Pode usar vários cupões na mesma compra. Nos postos Zovo, só um por abastecimento.</li>
        <li>Os cupões são seus: não os pode vender nem trocar por dinheiro.</li>
        <li>Se devolver um artigo, o desconto que recebeu por ele é descontado do saldo.</li>
      </ul>
      <h2>4. O seu PIN</h2>
      <p>O PIN protege o seu saldo e os seus cartões de pagamento. Não o diga a ninguém: nunca lho pediremos por telefone, mensagem
      ou e-mail. Depois de várias tentativas erradas, a conta fica bloqueada e explicamos como a desbloquear.</p>
      <h2>5. Perda ou roubo</h2>
      <p>Se perder o telemóvel ou o cartão, <a href="${support}">ligue-nos</a> logo. Bloqueamos a conta no momento e o saldo que tinha
      fica guardado.</p>
      <h2>6. Alterações</h2>
      <p>Se mudarmos estes termos, avisamos na app com 30\u00A0dias de antecedência. Se não concordar, pode fechar a conta sem custos e
      usar o saldo até à data-limite de cada parcela.</p>
      <h2>7. Reclamações</h2>
      <p>Fale primeiro connosco, em Ajuda › Contactar. Pode também usar o <a href="https://www.livroreclamacoes.pt">Livro de
      Reclamações</a>. A lei aplicável é a portuguesa.</p>`,
    english: `
      <p>These terms explain in plain words what the Velmora card gives you and what we ask in return. By using the card or the app
      you accept them.</p>
      <h2>1. The card</h2>
      <p>The Velmora card is free, personal and for people aged 16 or over. It is not a credit card. In the app your phone is the card:
      show the code on its screen at the till.</p>
      <h2>2. Balance</h2>
      <p>Savings “on your card” reach your balance right after your purchase. You can spend it in any store of the brands that
      take part, all of it or some. It cannot be exchanged for cash.</p>
      <p>Part of the balance may have an expiry date, which the app shows when you tap the balance. After that date, what you have
      not used of it is no longer available.</p>
      <h2>3. Coupons</h2>
      <ul>
        <li>A coupon is valid for one purchase, at the brand and between the dates it shows.</li>
        <li>You can use several coupons in one purchase. At Zovo stations, only one each time you fill up.</li>
        <li>Coupons are yours: they cannot be sold or exchanged for cash.</li>
        <li>If you return an item, the saving you received for it is taken from your balance.</li>
      </ul>
      <h2>4. Your PIN</h2>
      <p>The PIN protects your balance and your payment cards. Tell it to no one: we never ask for it by phone, message or e-mail.
      After several wrong tries the account is blocked, and we explain how to unblock it.</p>
      <h2>5. Loss or theft</h2>
      <p>If you lose your phone or your card, <a href="${support}">call us</a> at once. We block the account there and then, and your
      balance is kept.</p>
      <h2>6. Changes</h2>
      <p>If we change these terms, we tell you in the app 30\u00A0days in advance. If you disagree, you can close the account free of charge
      and use your balance until each part expires.</p>
      <h2>7. Complaints</h2>
      <p>Please talk to us first, under Help › Contact us. You can also use the <a
      href="https://www.livroreclamacoes.pt">Complaints Book</a>. Portuguese law applies.</p>`,
  },
  {
    type: 'privacyPolicy',
    title: ['Privacidade', 'Privacy'],
    portuguese: `
      <p>Usamos os seus dados para o programa funcionar e, só se quiser, para lhe mostrar ofertas à sua medida.</p>
      <h2>O que guardamos</h2>
      <ul>
        <li>O nome e os contactos que nos deu.</li>
        <li>As compras em que mostrou o cartão, para calcular o saldo e lhe dar as faturas.</li>
        <li>O último lugar em que abriu a app, só se autorizar a localização. Pode desligá-la em Mais › Conta e definições.</li>
      </ul>
      <h2>Durante quanto tempo</h2>
      <p>As compras ficam 24\u00A0meses na app. As faturas ficam 10\u00A0anos, porque a lei assim obriga.</p>
      <h2>O que pode fazer</h2>
      <p>Em Mais › Conta e definições pode ver e corrigir os seus dados, e mudar de ideias sobre cada autorização. Para os levar
      consigo ou apagar, fale connosco em Ajuda › Contactar. Não vendemos os seus dados.</p>`,
    english: `
      <p>We use your data to run the programme and, only if you wish, to show you offers that suit you.</p>
      <h2>What we keep</h2>
      <ul>
        <li>Your name and the contact details you gave us.</li>
        <li>The purchases for which you showed your card, to work out your balance and give you invoices.</li>
        <li>The last place where you opened the app, only if you allow it to use your location. You can turn that off under More ›
        Account and settings.</li>
      </ul>
      <h2>How long we keep it</h2>
      <p>Purchases stay in the app for 24\u00A0months. Invoices stay for 10\u00A0years, as the law requires.</p>
      <h2>What you can do</h2>
      <p>Under More › Account and settings you can see and correct your data, and change your mind about each permission. To take it
      with you or have it deleted, talk to us under Help › Contact us. We do not sell your data.</p>`,
  },
  {
    type: 'balance',
    title: ['Saldo em cartão', 'Card balance'],
    portuguese: `
      <h2>Como ganho saldo?</h2>
      <p>Mostre o código da app em cada compra. Os descontos «em cartão» aparecem logo no saldo.</p>
      <h2>Como uso o saldo?</h2>
      <p>Na caixa, diga que quer descontar o saldo. Pode usar tudo ou só uma parte.</p>
      <h2>Porque é que uma parte tem data?</h2>
      <p>Os descontos em combustível e as ofertas valem até um certo dia. Toque no saldo para ver quanto tem e até quando. Gastamos
      sempre primeiro o que acaba mais cedo.</p>`,
    english: `
      <h2>How does my balance grow?</h2>
      <p>Show the app’s code at every purchase. Savings “on your card” appear in your balance at once.</p>
      <h2>How do I use it?</h2>
      <p>At the till, say that you’d like to use your balance. You can use all of it or just a part.</p>
      <h2>Why does part of it have a date?</h2>
      <p>Fuel savings and gifts are valid until a certain date. Tap the balance to see how much you have and until when. What
      expires first is always spent first.</p>`,
  },
  {
    type: 'coupons',
    title: ['Cupões', 'Coupons'],
    portuguese: `
      <h2>Como uso um cupão?</h2>
      <p>Escolha os cupões antes de mostrar o código. Depois da compra, o que poupou fica no saldo em cartão.</p>
      <h2>Esqueci-me de escolher um cupão. E agora?</h2>
      <p>Em algumas marcas, pode juntar o cupão à compra durante os dias seguintes: abra a compra e toque em «Recuperar cupões».</p>
      <h2>Porque só posso escolher um cupão Zovo?</h2>
      <p>Nos postos Zovo, cada abastecimento aceita um cupão. Escolha o que lhe dá mais.</p>`,
    english: `
      <h2>How do I use a coupon?</h2>
      <p>Choose your coupons before you show the code. After your purchase, what you saved is on your card balance.</p>
      <h2>I forgot to choose a coupon. What now?</h2>
      <p>At some brands you can add the coupon to the purchase in the days that follow: open the purchase and tap “Recover coupons”.</p>
      <h2>Why can I choose only one Zovo coupon?</h2>
      <p>At Zovo stations you can use one coupon each time you fill up. Choose the one that saves you most.</p>`,
  },
  {
    type: 'payments',
    title: ['Pagar com a app', 'Paying with the app'],
    portuguese: `
      <h2>O que é preciso?</h2>
      <p>Um cartão bancário, que junta em Pagar › Adicionar cartão, e «Pagar com a app» ligado em Pagar › Preferências. A partir daí, o
      mesmo código que dá os descontos também paga a compra.</p>
      <h2>É seguro?</h2>
      <p>O código muda de cada vez e vale poucos minutos. O número do cartão não fica guardado no telemóvel.</p>
      <h2>Onde posso pagar?</h2>
      <p>Nas lojas com este serviço. Veja quais são em Pagar › Preferências.</p>`,
    english: `
      <h2>What do I need?</h2>
      <p>A bank card, which you add under Pay › Add card, and “Pay with the app” turned on under Pay › Preferences. From then on the same
      code that gives you the savings also pays.</p>
      <h2>Is it safe?</h2>
      <p>The code changes every time and is valid for a few minutes. The card number is not kept on your phone.</p>
      <h2>Where can I pay?</h2>
      <p>In stores that have this service. See which ones under Pay › Preferences.</p>`,
  },
  {
    type: 'stamps',
    title: ['Selos', 'Stamps'],
    portuguese: `
      <h2>Como junto selos?</h2>
      <p>Ganha selos nas suas compras: cada caderneta diz como. Aparecem sozinhos na caderneta da app.</p>
      <h2>Como levo o prémio?</h2>
      <p>Com a caderneta completa, toque em «Receber prémio». Fica nos seus cupões: escolha-o antes de pagar e leve-o para casa.</p>
      <h2>Posso dar selos a alguém?</h2>
      <p>Sim. Abra a caderneta, toque em «Oferecer selos» e indique o número de telemóvel ou de cartão.</p>`,
    english: `
      <h2>How do I collect stamps?</h2>
      <p>You earn stamps when you shop: each stamp book says what for. They appear in the app by themselves.</p>
      <h2>How do I get the reward?</h2>
      <p>When the book is full, tap “Get your reward”. It goes into your coupons: choose it before you pay and take it home.</p>
      <h2>Can I give stamps to someone?</h2>
      <p>Yes. Open the book, tap “Give stamps” and enter the phone or card number.</p>`,
  },
]

/**
 * The same value of InformationType fills both id fields, so a page can be found by either. The
 * page of type balance, for instance, becomes a record with Title "Saldo em cartão", TitleEN "Card
 * balance" and its two texts encoded. Only the texts go through encoded, so whoever reads a record
 * has to undo that for Details and DetailsEN but not for the titles. The list is built once and
 * shared by whatever imports it, so a change made to a record at run time would be seen
 * everywhere.
 */
export const information = pages.map(({ type, title: [Title, TitleEN], portuguese, english }) => Sync_InformationDetailRec({
  InformationId: InformationType[type],
  InformationTypeId: InformationType[type],
  Title,
  TitleEN,
  Details: encoded(portuguese),
  DetailsEN: encoded(english),
}))
