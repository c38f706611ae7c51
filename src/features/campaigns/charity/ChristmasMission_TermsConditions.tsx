/*
 * Shows the terms of the Christmas mission as fixed text under four headings, in Portuguese or
 * English by way of say. Nothing is fetched, logged beyond the visit, or kept.
 */
import { HeaderMenuIcon } from '../../../app/frames/HeaderMenuIcon'
import { Layout } from '../../../app/frames/layouts'
import { NavigationLog } from '../../../logging/NavigationLog'
import { record, say, screen } from '../../../runtime'
import html from '../../../ui/SafeHtml.module.css'
import css from './ChristmasMission_Detail.module.css'
import { MissionScreen } from './flow'

/**
 * Empty on purpose of use: all it needs is the flow name that MissionScreen gives, the same one
 * the donation screen has.
 */
class ChristmasMission_TermsConditions extends MissionScreen {}

export default screen(record({}), ChristmasMission_TermsConditions, () => (
  <Layout header={<HeaderMenuIcon title={say('Termos e condições', 'Terms and conditions')} />}>
    <NavigationLog Page="Christmas Mission" Functionality="Terms&Conditions" />
    <div class={css.terms}>
      <div class={html.html}>
        <h2>{say('Como funciona', 'How it works')}</h2>
        <p>
          {say(
            'Na Missão de Natal oferece vales de 1\u00A0€ e de 5\u00A0€ a uma instituição à sua escolha, que os usa nas lojas da cadeia.',
            'In the Christmas mission you give vouchers of €1 and €5 to an organisation of your choice, which spends them in the chain’s stores.',
          )}
        </p>
        <h2>{say('O que paga', 'What you pay')}</h2>
        <p>
          {say(
            'Paga o valor dos vales e mais nada, com o saldo em cartão ou com o cartão bancário. O valor chega inteiro à instituição.',
            'You pay the vouchers’ value and nothing more, from your card balance or with your bank card. The organisation gets all of it.',
          )}
        </p>
        <h2>{say('Depois de doar', 'After you have given')}</h2>
        <p>
          {say(
            'Uma doação confirmada não se desfaz. Se algo correu mal, fale connosco: ajudamos a resolver.',
            'A confirmed donation can’t be undone. If something went wrong, talk to us: we’ll help.',
          )}
        </p>
        <h2>{say('Os seus dados', 'Your data')}</h2>
        <p>
          {say(
            'A instituição não sabe quem doou. Guardamos o registo da doação só enquanto a lei o exige.',
            'The organisation doesn’t learn who gave. We keep a record of the donation only as long as the law requires.',
          )}
        </p>
      </div>
    </div>
  </Layout>
))
