import { ask } from '../../platform/ask'
import { Block, block, onceLeft, say } from '../../runtime'
import { Button } from '../../ui/Button'
import { ConfirmSheet } from '../../ui/ConfirmSheet'
import type { OpenStep } from './openStep'

class UnknownLogic extends Block<{ open: OpenStep; OnClose(): unknown }> {
  IsOpen = true
  HasAsked = false

  OnReady() {
    this.untilLeft(onceLeft(this.Close))
    void this.inputs.open.ended.then(this.Close)
  }

  Ask() {
    return this.busy(async () => {
      await this.inputs.open.ask()
      this.HasAsked = true
    })
  }

  Close() {
    this.IsOpen = false
    this.inputs.OnClose()
  }
}

const Unknown = block(UnknownLogic, ({ inputs: { open }, IsOpen, HasAsked, Ask, Close }) => (
  <ConfirmSheet
    isOpen={IsOpen}
    picture="/art/purchases/unknown.svg"
    title={say('Ainda não sabemos se ficou feito', 'We don’t know yet whether it went through')}
    text={
      <>
        <b>{open.name}</b>
        <br />
        {HasAsked ? say('Continua sem resposta.', 'There’s still no answer.') : say('Não chegou resposta.', 'No answer has come.')}
        <br />
        <span role="status">
          {HasAsked
            ? say('Avisamos assim que soubermos.', 'We’ll tell you as soon as we know.')
            : say('Nada é feito duas vezes.', 'Nothing is done twice.')}
        </span>
      </>
    }
    OnClose={Close}
    footer={<Button onClick={Ask}>{say('Saber agora', 'Find out now')}</Button>}
  />
))

const openSheets = () => [...document.querySelectorAll<HTMLDialogElement>('dialog[open]')]

/** Once the step that asked has ended, as though the cardholder closed them. */
export const closeSheets = (sheets = openSheets()) => setTimeout(() => sheets.forEach(sheet => sheet.close()))

/** Stands in place of a confirmation while nobody knows how it ended. True once somebody does; false when the cardholder closes it. */
export async function showUnknown(open: OpenStep): Promise<boolean> {
  // What asked for it would stand there as if nothing had been sent.
  const others = openSheets()
  const show = (isShown: boolean) => others.forEach(({ style }) => (style.visibility = isShown ? '' : 'hidden'))
  show(false)
  await ask<void>(close => <Unknown open={open} OnClose={close} />)
  show(true)
  if (!open.end) closeSheets(others)
  return open.end !== undefined
}
