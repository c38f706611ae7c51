/*
 * Builds the two-page introduction to topping up, worded after the offer it is given. The
 * component clears the level of an offer without badges and hands that one adjusted offer to the
 * helpers for both pages, so the two always fall back to general wording together. The picture on
 * the first page takes its seal from the last badge and goes without one where there is none. No
 * state is kept here: page turns and the end of the tour go straight to the caller's callbacks.
 */
import { Onboarding, OnboardingPageContent } from '../../../app/frames/Onboarding'
import { Seal } from '../../../blocks/Seal'
import type { Offer } from '../../../contracts/endpoints/topUp'
import { say, shortMoney } from '../../../runtime'
import css from './TopUp.module.css'
import { Availability } from './words'

/** A full bag; its seal says what the top-up brings. */
const Bag = ({ winnings }: { winnings: string }) => (
  <div class={css.scene}>
    <svg viewBox="0 0 340 340" aria-hidden="true">
      <circle cx="170" cy="176" r="156" fill="#fff" opacity=".1" />
      <circle cx="170" cy="176" r="120" fill="#fff" opacity=".1" />
      <ellipse cx="168" cy="308" rx="98" ry="9" fill="#5A0005" opacity=".35" />
      <path d="M112 154 92 66c-3-12 6-22 17-24s22 5 24 16l20 96Z" fill="#D99A4E" />
      <path d="m101 70 22-6m-18 24 22-6m-18 24 22-6" stroke="#FCE6C6" stroke-width="7" stroke-linecap="round" />
      <path d="M208 150c-4-34 4-66 26-92 12 30 12 62-4 94Z" fill="#4E8A2E" />
      <path d="M190 150c-16-28-18-56-6-88 20 22 28 52 22 88Z" fill="#74B442" />
      <path d="M188 78c6 22 9 46 8 70m36-64c-8 20-12 42-12 66" stroke="#CFE8B8" stroke-width="4" stroke-linecap="round" fill="none" />
      <circle cx="164" cy="134" r="30" fill="#F59A3C" />
      <path d="M146 122c3-7 8-11 15-12" stroke="#FCD0A0" stroke-width="6" stroke-linecap="round" fill="none" />
      <path d="M84 146h172l-10 152a10 10 0 0 1-10 9H104a10 10 0 0 1-10-9Z" fill="#F0C384" />
      <path d="M84 146h34l-8 161h-6a10 10 0 0 1-10-9Z" fill="#E2AE68" />
      <path d="m84 146 14 10 15-10 14 10 15-10 14 10 15-10 14 10 15-10 14 10 15-10 14 10 13-10-2 20H85Z" fill="#F7D7A6" />
      <g fill="#F6C445">
        <path transform="translate(48 132)" d="M0-14 3.5-3.5 14 0 3.5 3.5 0 14-3.5 3.5-14 0-3.5-3.5Z" />
        <path transform="translate(288 112) scale(1.2)" d="M0-14 3.5-3.5 14 0 3.5 3.5 0 14-3.5 3.5-14 0-3.5-3.5Z" />
      </g>
      {winnings && (
        <g transform="translate(122 182)">
          <Seal winnings={winnings} size={112} />
        </g>
      )}
    </svg>
  </div>
)

/** The first page's words: what the offer is about. */
function promise({ Level, Badges }: Offer) {
  // The last badge is taken as the best, so the list has to run from the lowest to the highest.
  // parseInt keeps the leading digits and drops the rest: "10%" gives 10. Text that begins with a
  // letter would give NaN and show up in the title.
  const best = parseInt(Badges.at(-1)?.Winnings ?? '0')
  // Reading the first badge without a check relies on the component, which clears the level when
  // the list is empty, so this branch isn't reached then.
  if (Level === 'TOP5' || Level === 'TOP10')
    return {
      title: say(`Com ${shortMoney(Badges[0]!.Start)} ganha ${best}%`, `Top up ${shortMoney(Badges[0]!.Start)}, get ${best}%`),
      text: (
        <>
          {say('Em todas as suas compras no Brevanta, nos próximos 30\u00A0dias, ', 'For 30\u00A0days, on every purchase at Brevanta, ')}
          <b>{say(`acumula ${best}% de desconto em Cartão`, `you get ${best}% back on your card`)}</b>
        </>
      ),
    }
  if (Level === 'TOP5V2')
    return {
      title: say(`Até ${best}% no Brevanta`, `Up to ${best}% at Brevanta`),
      text: (
        <>
          {say('Quanto mais carregar, ', 'The more you top up, ')}
          <b>{say('maior o desconto em cartão', 'the more comes back on your card')}</b>
          {say(', em todas as compras durante 30\u00A0dias.', ', on every purchase for 30\u00A0days.')}
        </>
      ),
    }
  // Here the same number is read as euros, not as a percentage. The 50 and the 5 in the text are
  // fixed words, not taken from the badges, so they have to be changed by hand along with the
  // offer.
  if (Level === 'TOP5EURO')
    return {
      title: say(`Até ${shortMoney(best)} de oferta`, `Up to ${shortMoney(best)} extra`),
      text: (
        <>
          {say('Por cada 50\u00A0€ que carregar ', 'For every €50 you top up ')}
          <b>{say('recebe mais 5\u00A0€', 'you get €5 more')}</b>
          {say(' no seu cartão.', ' on your card.')}
        </>
      ),
    }
  // A cleared level ends here, and so does any level not named above. Nothing in this wording
  // depends on the badges.
  return {
    title: say('O seu saldo, sempre à mão', 'Your balance, always at hand'),
    text: (
      <>
        {say('Carregue o cartão e ', 'Top up your card and ')}
        <b>{say('pague no Brevanta só com a app', 'pay at Brevanta with the app alone')}</b>.
      </>
    ),
  }
}

/**
 * Only two levels name a least amount and the discount that starts at once; the others, TOP5V2 and
 * TOP5EURO included, get the general sentence.
 */
function whenReady({ Level, Badges }: Offer) {
  if (Level !== 'TOP5' && Level !== 'TOP10')
    return (
      <>
        <Availability />
        {say('. Se quiser, renova-se a cada 30\u00A0dias.', '. If you like, it renews every 30\u00A0days.')}
      </>
    )
  // Needs at least one badge, as the first page's words do.
  const least = Badges[0]!.Start
  return (
    <>
      {say('Se carregar com um mínimo de ', 'If you top up at least ')}
      <b>
        {say(
          `${least}\u00A0€, o saldo carregado fica disponível dentro de 1\u00A0hora,`,
          `€${least}, the balance is ready within 1\u00A0hour,`,
        )}
      </b>
      {say(' mas pode ', ' but you can ')}
      <b>{say('aproveitar já o seu desconto!', 'use your discount right away!')}</b>
    </>
  )
}

interface TutorialProps {
  offer: Offer
  isAsked: boolean
  OnSwipe(place: number): unknown
  OnFinish(): unknown
}

/** What the offer brings and when, for each level in its own words. */
export function TopUp_OnboardingTutorial({ offer, isAsked, OnSwipe, OnFinish }: TutorialProps) {
  // Whatever its level is called, it promises nothing without a badge.
  const told = offer.Badges.length ? offer : { ...offer, Level: '' }
  // Both helpers must get the adjusted offer; given the original, a named level without badges
  // would make them read a first badge that doesn't exist.
  const { title, text } = promise(told)
  return (
    <Onboarding
      isAsked={isAsked}
      OnItemChange={OnSwipe}
      OnFinish={OnFinish}
      pages={[
        <OnboardingPageContent picture={<Bag winnings={offer.Badges.at(-1)?.Winnings ?? ''} />} title={title}>
          {text}
        </OnboardingPageContent>,
        <OnboardingPageContent picture="/art/advantages/balance.svg" title={say('Pronto em 1\u00A0hora', 'Ready in 1\u00A0hour')}>
          {whenReady(told)}
        </OnboardingPageContent>,
      ]}
    />
  )
}
