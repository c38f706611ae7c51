/*
 * Shows the row of quick actions on the home page, read from the phone for today and read again
 * after a synchronisation. A tap is passed to GoToEndPointType_Internal with the action's context;
 * the last button leads to the page where they are arranged.
 */
import { Block, block, say, Source, today } from '../../runtime'
import { afterSync } from '../../sync/run'
import { EasyPlaceholder } from '../../ui/EasyPlaceholder'
import { GoToEndPointType_Internal } from './endPoint'
import { GetLocalCarouselQuickActionsByDates } from './queries'
import { exampleAction, QuickActionItem } from './QuickActionItem'
import css from './QuickActionsCarousel.module.css'

export const QuickActionsCarousel = block(
  class extends Block {
    /**
     * Begins empty, so until the first read has ended the row holds the edit button alone. That
     * button isn't part of the data and stays when there are no actions.
     */
    GetLocalCarouselQuickActionsByDates = new Source(this, [], () => GetLocalCarouselQuickActionsByDates(today()))
    OnReady() {
      afterSync(this, this.readSources)
    }
  },
  logic => (
    <nav class={css.card} aria-label={say('Atalhos', 'Quick actions')}>
      <ul>
        {logic.GetLocalCarouselQuickActionsByDates.answer.map(({ LocalCarouselQuickActions: action }) => (
          <li key={action.QuickActionId}>
            <QuickActionItem action={action} onClick={() => GoToEndPointType_Internal(logic, action.ContextId)} />
          </li>
        ))}
        <li>
          <QuickActionItem
            action={{ Name: 'Editar', NameEN: 'Edit', Context_QA_ClassFont: 'Edit' }}
            isQuiet
            onClick={() => logic.go('QuickActionsSetup')}
          />
        </li>
      </ul>
    </nav>
  ),
)

/**
 * Five places, whatever the phone will turn out to have. It uses the same card and the same button
 * as the real row, so little shifts when that one comes.
 */
export const QuickActionsCarousel_syncing = () => (
  <div class={css.card}>
    <EasyPlaceholder>
      <ul>
        {[1, 2, 3, 4, 5].map(place => (
          <li key={place}>
            <QuickActionItem action={exampleAction} />
          </li>
        ))}
      </ul>
    </EasyPlaceholder>
  </div>
)
