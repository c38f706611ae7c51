/*
 * Explains quick actions in a bottom sheet and remembers on the phone once somebody has understood
 * them.
 */
import { say, Velmora } from '../../runtime'
import { Understood } from '../../ui/Button'
import { BottomSheet_InfoLayout } from '../../blocks/infoSheets'

/** What quick actions are. It comes at each visit to their page until it was understood. */
export const BottomSheet_QuickActionInfo = ({ isOpen, OnClose }: { isOpen: boolean; OnClose(): unknown }) => {
  // Only the button comes through here. Closing the sheet in another way calls OnClose directly
  // and leaves the flag alone, so the sheet can come again. The flag is set before OnClose, so
  // whatever the caller does on closing already finds it.
  const understand = () => {
    Velmora.IsQuickActionDontShowAgain = true
    return OnClose()
  }
  return (
    <BottomSheet_InfoLayout
      isOpen={isOpen}
      title={say('A página inicial é sua', 'Make the home page yours')}
      OnClose={OnClose}
      footer={<Understood onClick={understand} />}>
      <p>{say('Com um só toque, chega ao que mais usa.', 'Quick actions take you to what you use most with a single tap.')}</p>
      <ul>
        <li>{say('Arraste um atalho para o pôr no lugar que quer.', 'Drag a quick action to the place where you want it.')}</li>
        <li>{say('Toque nele para o mover ou retirar.', 'Tap it to move or remove it.')}</li>
        <li>{say('Adicione outros, até oito.', 'Add others, up to eight.')}</li>
      </ul>
    </BottomSheet_InfoLayout>
  )
}
