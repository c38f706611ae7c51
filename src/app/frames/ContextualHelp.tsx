import { sql } from '../../localdb/query'
import { execute } from '../../localdb/write'
import { Block, block, Source, today } from '../../runtime'
import { onSync } from '../../sync/run'
import { Button } from '../../ui/Button'
import { CardNotification } from '../../blocks/CardNotification'
import { placeOf } from '../destinations'
import { GetLocalContextualHelpsUnwatched } from './queries'

interface ContextualHelpProps {
  /** A place of the app, a row of `Context`. */
  ContextId: number
  /** Tells whether there is a help to see, once it is known. */
  ShownContextualHelp?(report: { Shown: boolean }): unknown
}

class Help extends Block<ContextualHelpProps> {
  GetLocalContextualHelpsUnwatched = new Source(this, [], () => GetLocalContextualHelpsUnwatched(this.inputs.ContextId, today()), {
    then: cards => this.inputs.ShownContextualHelp?.({ Shown: cards.length > 0 }),
  })

  OnReady() {
    this.untilLeft(onSync({ complete: this.ReadAgain }))
  }

  /** Its words may be in another language now. */
  async ReadAgain() {
    if (this.GetLocalContextualHelpsUnwatched.answer.length) await this.GetLocalContextualHelpsUnwatched.refresh()
  }

  OnParametersChanged() {
    return this.GetLocalContextualHelpsUnwatched.refresh()
  }

  /** The card has been seen. Its buttons may lead on to another place of the app. */
  async Close(link = 0) {
    const { ContextId } = this.inputs
    await this.run(() => execute(sql`update LocalContextualHelp set IsWatched = true where ContextId = ${ContextId}`))
    this.GetLocalContextualHelpsUnwatched.answer = []
    if (link && link !== ContextId) await this.go(...placeOf(link))
  }
}

/** What a place of the app is good for, at the cardholder's first visits, until it is answered. */
export const ContextualHelp = block(Help, ({ GetLocalContextualHelpsUnwatched, Close }) =>
  GetLocalContextualHelpsUnwatched.answer.map(({ LocalContextualHelp: card }) => (
    <CardNotification
      key={card.ContextId}
      picture={card.ImagePath}
      subtitle={card.SubTilte}
      title={card.Title}
      text={card.Text}
      onClose={() => Close()}>
      {card.ButtonPrimary && (
        <Button look="plain" onClick={() => Close(card.LinkPrimary)}>
          {card.ButtonPrimary}
        </Button>
      )}
      {card.ButtonSecondary && (
        <Button look="plain" onClick={() => Close(card.LinkSecondary)}>
          {card.ButtonSecondary}
        </Button>
      )}
    </CardNotification>
  )),
)
