/*
 * Asks the cardholder to go on to the energy partner and opens its page. The tap starts two
 * requests at once, for the partner's address and for the name used there, and their joined result
 * is the address to open. Closing the sheet is left to whoever shows it, through OnClose.
 */
import { Get_ZovoEnergia_URL_Subscription, GetGuid } from '../../../contracts/endpoints/subscriptions'
import { Block, block, say } from '../../../runtime'
import { SnackBar } from '../../../services/messages'
import { Button } from '../../../ui/Button'
import { ConfirmSheet } from '../../../ui/ConfirmSheet'
import { openComingPartner } from './openPartner'

interface SheetProps {
  isOpen: boolean
  OnClose(): unknown
}

class Energy extends Block<SheetProps> {
  /** The partner's page learns a name that stands for the cardholder there, and nothing else. */
  Join() {
    return this.busy(async () => {
      // Not awaited here: openComingPartner has to be called within the tap itself, since browsers
      // may block a page that opens after a wait.
      const coming = Promise.all([Get_ZovoEnergia_URL_Subscription(), GetGuid()])
      // Without a ClientGuid the address comes out empty rather than as a link that lacks its last
      // part.
      const isOpened = await openComingPartner(
        coming.then(([{ Url }, { Guid: ClientGuid }]) => ClientGuid && Url + encodeURIComponent(ClientGuid)),
      )
      if (!isOpened)
        return SnackBar(
          say(
            'Não foi possível abrir a página da Zovo Energia. Tente novamente mais tarde.',
            'Zovo Energia’s page couldn’t be opened. Try again later.',
          ),
        )
      // Reached once the page has opened; after a failure the sheet stays, so the button can be
      // tapped again.
      await this.inputs.OnClose()
    })
  }
}

/** Leads to the energy partner, where the contract is made. */
export const BottomSheet_SubscriptionZovo = block(Energy, ({ inputs: { isOpen, OnClose }, Join }) => (
  <ConfirmSheet
    isOpen={isOpen}
    title={say('Continue na Zovo Energia', 'Continue at Zovo Energia')}
    picture="/art/subscriptions/energy.svg"
    OnClose={OnClose}
    text={say(
      'O contrato faz-se no site da Zovo Energia. Tenha à mão uma fatura da luz.',
      'You sign up on Zovo Energia’s site. Have an electricity bill to hand.',
    )}
    footer={<Button onClick={Join}>{say('Abrir o site', 'Open the site')}</Button>}
  />
))
