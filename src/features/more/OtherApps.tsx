/*
 * Lists the other apps stored on the phone and opens one when its row is tapped. One Source
 * supplies the rows and starts from an empty list, so the body stays blank until the reading ends.
 * Then it shows either the list or Arrival, which stands in while the apps may still be on their
 * way. OnArrival reads the same Source again, and the list takes over once that brings rows.
 */
import { Arrival } from '../../app/frames/Arrival'
import { HeaderMenuIcon } from '../../app/frames/HeaderMenuIcon'
import { Layout } from '../../app/frames/layouts'
import { OpenUrlView } from '../../app/links'
import { ListItemWrapper2 } from '../../blocks/ListItemWrapper2'
import type { LocalExternalApp } from '../../localdb/entities'
import { NavigationLog } from '../../logging/NavigationLog'
import { hasApp } from '../../platform/browser'
import { type Of, record, say, screen, Source } from '../../runtime'
import { IsIOS } from '../../services/device'
import { EasyPlaceholder } from '../../ui/EasyPlaceholder'
import { ImageControl } from '../../ui/ImageControl'
import { ListItem } from '../../ui/ListItem'
import { EmptyState } from '../../ui/states'
import { MoreScreen } from './flow'
import css from './OtherApps.module.css'
import { GetLocalExternalApps } from './queries'

class OtherApps extends MoreScreen {
  /**
   * Inside the arrow the bare name is the imported query. The field of the same name can only be
   * reached through this, so the call doesn't loop back into the Source.
   */
  GetLocalExternalApps = new Source(this, [], () => GetLocalExternalApps())

  /** The app itself where the phone has it, otherwise its page in the phone's store. */
  Open(app: Of<typeof LocalExternalApp>) {
    // Both triples keep the same order: the scheme to look for, the address when the app is there,
    // the address when it isn't. Whatever IsIOS() turns down gets the Android triple, a desktop
    // browser included.
    const [scheme, address, store] = IsIOS()
      ? [app.iOSScheme, app.iOSEndpoint, app.iOSEndpointNotInstalled]
      : [app.AndroidScheme, app.AndroidEndpoint, app.AndroidEndpointNotInstalled]
    // The await has to stay inside the parentheses: a bare promise is truthy, and the choice would
    // then fall on address every time. On an iPhone where hasApp answers false,
    // iOSEndpointNotInstalled is opened.
    return this.busy(async () => OpenUrlView((await hasApp(scheme)) ? address : store, 'system'))
  }
}

/**
 * Open is taken off the page and called on its own although it uses this, so the view counts on
 * methods that stay bound to their screen.
 */
export default screen(record({}), OtherApps, ({ GetLocalExternalApps: { answer, isReady, again }, Open }) => (
  <Layout header={<HeaderMenuIcon title={say('Outras apps', 'Other apps')} />}>
    <NavigationLog Page="OtherApps" />
    {answer.length > 0 && (
      <div class={css.page}>
        <img class={css.picture} src="/art/help/apps.svg" alt="" width={360} height={170} />
        <ListItemWrapper2>
          {answer.map(({ LocalExternalApp: app }) => (
            <ListItem
              key={app.ExternalAppId}
              start={<ImageControl class={css.sign} src={app.ImagePath} />}
              title={app.Title}
              detail={app.Description}
              end={<span class={css.open}>{say('Abrir', 'Open')}</span>}
              onClick={() => Open(app)}
            />
          ))}
        </ListItemWrapper2>
      </div>
    )}
    {isReady && !answer.length && (
      <Arrival
        tags={['Carousels']}
        versions={['LastSyncExternalAppsGUID']}
        picture="/art/help/apps.svg"
        title={say('As outras apps ainda não chegaram', 'The other apps haven’t arrived yet')}
        skeleton={
          <EasyPlaceholder count={4}>
            <ListItem start={<ImageControl class={css.sign} src="" />} title="Brevanta Online" detail="As suas compras" />
          </EasyPlaceholder>
        }
        OnArrival={again}>
        <EmptyState
          picture="/art/help/apps.svg"
          title={say('Por agora, é só esta', 'This is the only one for now')}
          text={say('Quando houver outras apps, aparecem aqui.', 'When there are other apps, you’ll find them here.')}
        />
      </Arrival>
    )}
  </Layout>
))
