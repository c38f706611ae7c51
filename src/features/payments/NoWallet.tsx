import { MenuIcon } from '../../app/frames/headerIcons'
import { Layout } from '../../app/frames/layouts'
import { Message } from '../../app/frames/Message'
import { NavigationLog } from '../../logging/NavigationLog'
import { go, say } from '../../runtime'
import { Button } from '../../ui/Button'
import { Header } from '../../ui/Header'
import { RoundPicture } from '../../ui/RoundPicture'

/** This phone can't pay without contact. Its code can, and takes the chosen coupons along as from any link. */
export const NoWallet = ({ Page }: { Page: string }) => (
  <Layout header={<Header start={<MenuIcon />} />}>
    <NavigationLog Page={Page} />
    <Message
      picture={<RoundPicture src="/art/help/pay.svg" size={200} />}
      title={say('Este telemóvel não paga por aproximação', 'This phone can’t pay contactless')}
      text={say('Pague na mesma: mostre o código do seu cartão na caixa.', 'You can still pay: show your card’s code at the till.')}>
      <Button onClick={() => go('UseCardCode', { IsFromDeepLink: true })}>{say('Usar cartão', 'Use Card')}</Button>
    </Message>
  </Layout>
)
