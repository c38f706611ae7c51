/*
 * Shows the games that can be played now above those that are over. OnReady registers GoBack with
 * onBack, and the header icon calls the same method, so both ways back lead to the place that
 * originOf reads from the inputs.
 */
import { originOf } from '../../../app/destinations'
import { MenuIconBack } from '../../../app/frames/headerIcons'
import { Layout_Headerless } from '../../../app/frames/layouts'
import { NavigationLog } from '../../../logging/NavigationLog'
import { boolean, isPortuguese, type Of, record, say, Screen, screen } from '../../../runtime'
import { Header } from '../../../ui/Header'
import css from './NewGamingArea.module.css'
import { NewGamingArea_Active } from './NewGamingArea_Active'
import { NewGamingArea_History } from './NewGamingArea_History'

const Inputs = record({ IsFromDeepLink: boolean(), IsFromHomepage: boolean() })

class NewGamingArea extends Screen<Of<typeof Inputs>> {
  override get flow() {
    return 'UI_Gamification'
  }

  OnReady() {
    this.onBack(this.GoBack)
  }

  GoBack() {
    return this.backTo(originOf(this.inputs))
  }
}

/**
 * The language is read here and handed down as an input, so the history picks its texts without
 * asking for it.
 */
export default screen(Inputs, NewGamingArea, page => (
  <Layout_Headerless header={<Header title={say('Jogos', 'Games')} start={<MenuIconBack BackEvent={page.GoBack} />} />}>
    <NavigationLog Page="NewGamingArea" />
    <div class={css.hub}>
      <NewGamingArea_Active />
      <NewGamingArea_History DeviceIsPT={isPortuguese()} />
    </div>
  </Layout_Headerless>
))
