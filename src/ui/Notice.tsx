import { Block, block } from '../runtime/screen'
import { say } from '../runtime/texts'
import { notice, SnackBar_Hide } from '../services/messages'
import { IconButton } from './Button'
import css from './floating.module.css'
import { CloseIcon } from './icons'

/** Draws the notice that `SnackBar(...)` shows, above whatever follows it. Layouts and sheets place it. */
export const Notice = block(class extends Block {}, () => (
  <div class={css.place}>
    <div class={css.notice} data-hidden={!notice.IsVisible || undefined} style={{ background: notice.BackgroundColor, bottom: notice.Bottom }}>
      <span role="status">{notice.Message}</span>
      <IconButton label={say('Fechar', 'Close')} onClick={SnackBar_Hide}><CloseIcon size={20} /></IconButton>
    </div>
  </div>
))
