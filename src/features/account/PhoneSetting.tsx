import type { ComponentChildren } from 'preact'
import { say } from '../../runtime'
import { SnackBar } from '../../services/messages'
import { ListItem } from '../../ui/ListItem'
import { OpenIcon } from '../../ui/moreIcons'
import css from './PhoneSetting.module.css'

interface PhoneSettingProps {
  title: string
  start: ComponentChildren
  Open(): Promise<{ ErrorCode: number }>
}

/** A row that leads to the phone's own settings. Where there is no way to them, as in a browser, the cardholder learns where to look. */
export const PhoneSetting = ({ Open, ...row }: PhoneSettingProps) => (
  <ListItem
    {...row}
    end={
      <span class={css.away}>
        <OpenIcon size={20} />
      </span>
    }
    onClick={async () => {
      if ((await Open()).ErrorCode)
        SnackBar(say('Encontra isto nas definições do seu telemóvel.', 'You’ll find this in your phone’s settings.'))
    }}
  />
)
