/*
 * Lists what partners offer to cardholders and leads to the page of the one tapped. The list is
 * read through a Source: the skeleton stands in until it is there, then the answer decides between
 * a failure, an empty state and the banners. The same function draws the real offers and those of
 * the skeleton, so both have the same shape.
 */
import { HeaderMenuIcon } from '../../../app/frames/HeaderMenuIcon'
import { Layout } from '../../../app/frames/layouts'
import { Banner } from '../../../blocks/Banner'
import { GetSubscriptions } from '../../../contracts/endpoints/subscriptions'
import { SubscriptionsRec } from '../../../contracts/records/subscriptions'
import { NavigationLog } from '../../../logging/NavigationLog'
import { type Of, record, say, Screen, screen, Source } from '../../../runtime'
import { EasyPlaceholder } from '../../../ui/EasyPlaceholder'
import { EmptyState, LoadingFailed, whenRead } from '../../../ui/states'
import css from './subscriptions.module.css'

class Subscriptions extends Screen {
  override get flow() {
    return 'UI_More'
  }

  GetSubscriptions = new Source(this, GetSubscriptions.outputs(), () => GetSubscriptions())

  /**
   * The row carries the whole content of its page as JSON, which the next screen parses from its
   * inputs instead of asking for it.
   */
  Open({ Id, JSONSubscription }: Of<typeof SubscriptionsRec>) {
    return this.go('SubscriptionsDynamic', { SubscriptionId: Id, JSONSubscription })
  }
}

const banner = (offer: Of<typeof SubscriptionsRec>, onClick: () => unknown) => (
  <li key={offer.Id}>
    <Banner picture={offer.ImagePath} sign={offer.Label} action={say('Ver oferta', 'See offer')} onClick={onClick}>
      {offer.Title}
    </Banner>
  </li>
)

/**
 * The skeleton gives this one offer the Ids 1 to 4, since banner uses the Id as the key of its
 * list item.
 */
const example = SubscriptionsRec({ Label: 'Parceiro', Title: 'Uma oferta para quem tem o cartão' })
const skeleton = (
  <EasyPlaceholder>
    <ul class={css.offers}>{[1, 2, 3, 4].map(Id => banner({ ...example, Id }, () => {}))}</ul>
  </EasyPlaceholder>
)

const offers = (page: Subscriptions) => {
  const { Success, Subscriptions: rows } = page.GetSubscriptions.answer
  // Failure is looked at before the number of rows: a failed answer without rows would otherwise
  // read as if there were no offers.
  if (!Success)
    return (
      <LoadingFailed
        of={page.GetSubscriptions}
        text={say(
          'Não estamos a conseguir estabelecer ligação, por favor, tente mais tarde',
          'We can’t get a connection. Please try again later',
        )}
      />
    )
  if (!rows.length)
    return (
      <EmptyState
        picture="/art/help/bell.svg"
        title={say('Sem ofertas de momento', 'No offers at the moment')}
        text={say('Quando um parceiro tiver uma, aparece aqui.', 'When a partner has one, it shows up here.')}
      />
    )
  return <ul class={css.offers}>{rows.map(row => banner(row, () => page.Open(row)))}</ul>
}

export default screen(record({}), Subscriptions, page => (
  <Layout header={<HeaderMenuIcon title={say('Subscrições', 'Subscriptions')} />}>
    <NavigationLog Page="Subscriptions" />
    <p class={css.intro}>
      {say('Serviços de parceiros, com vantagens para quem tem o cartão.', 'Partner services, with benefits for cardholders.')}
    </p>
    {whenRead(page.GetSubscriptions, skeleton, () => offers(page))}
  </Layout>
))
