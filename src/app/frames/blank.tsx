import { screenInView } from '../../runtime'
import css from './blank.module.css'
import { BlankFrame, type LayoutProps } from './layouts'
import { TriggerCampaignRatings } from './TriggerCampaignRatings'

export interface BlankProps extends LayoutProps {
  /** Somebody plays, fills in a form, shows a ticket or is being introduced. A footer says by itself that something can be done. */
  IsInUse?: boolean
}

/**
 * For screens that can't go on without a network: when it goes, the flow gets an error. Where a campaign wants that, it asks the
 * cardholder to rate the app, and never over what they are doing.
 */
export const Layout_Blank = ({ IsInUse, ...frame }: BlankProps) => {
  const name = screenInView() ?? ''
  return (
    <BlankFrame
      {...frame}
      asks={
        <aside class={css.rating}>
          <TriggerCampaignRatings ContextName={name} Screen={name} IsInUse={IsInUse || Boolean(frame.footer)} />
        </aside>
      }
    />
  )
}

/** Another name for `Layout_Blank`. */
export const Layout_Blank_ScratchCard = Layout_Blank
