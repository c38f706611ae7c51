import { today } from '../../runtime/dates'
import { Block, block } from '../../runtime/screen'
import { Source } from '../../runtime/source'
import { isPortuguese, say } from '../../runtime/texts'
import { EasyPlaceholder } from '../../ui/EasyPlaceholder'
import * as icons from '../../ui/icons'
import { GoToEndPointType_Internal } from './endPoint'
import { GetLocalCarouselQuickActionsByDates } from './queries'
import css from './QuickActionsCarousel.module.css'

const iconOf = (name: string) => (icons as Record<string, typeof icons.MoreIcon>)[`${name}Icon`] ?? icons.MoreIcon

export const QuickActionsCarousel = block(
  class extends Block<{ KeyOfChange: number }> {
    GetLocalCarouselQuickActionsByDates = new Source(this, [], () => GetLocalCarouselQuickActionsByDates(today()))
    OnParametersChanged() { return this.GetLocalCarouselQuickActionsByDates.refresh() }
  },
  block => (
    <nav class={css.card} aria-label={say('Atalhos', 'Quick actions')}>
      <ul class={css.actions}>
        {block.GetLocalCarouselQuickActionsByDates.answer.map(({ LocalCarouselQuickActions: action }) => {
          const Icon = iconOf(action.Context_QA_ClassFont)
          return (
            <li key={action.QuickActionId}>
              <button type="button" onClick={() => GoToEndPointType_Internal(block, action.ContextId)}><i><Icon /></i>{isPortuguese() ? action.Name : action.NameEN}</button>
            </li>
          )
        })}
      </ul>
    </nav>
  ),
)

export const QuickActionsCarousel_syncing = () => (
  <div class={css.card}>
    <EasyPlaceholder><ul class={css.actions}>{[1, 2, 3, 4].map(place => <li key={place}><button><i><icons.MoreIcon /></i>Selos</button></li>)}</ul></EasyPlaceholder>
  </div>
)
