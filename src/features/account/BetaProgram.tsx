/*
 * Lets a user join or leave the beta programme. The switch doesn't change anything itself: it
 * opens a sheet, and only Confirm there calls the back end. If that succeeds, the choice is
 * written to the local settings, which are then read again to move the switch. Somebody who is
 * neither active nor invited sees a short text in place of the switch.
 */
import { MenuIconBack } from '../../app/frames/headerIcons'
import { Layout } from '../../app/frames/layouts'
import { ActivateBetaStatus, InactivateBetaStatus } from '../../contracts/endpoints/profile'
import { LocalSettings } from '../../localdb/entities'
import { GetLocalSettings, Settings_Change } from '../../localdb/settings'
import { NavigationLog } from '../../logging/NavigationLog'
import { logOf } from '../../logging/usageLog'
import { record, say, screen, Source } from '../../runtime'
import { GetMessage, SnackBar } from '../../services/messages'
import { keepSaved } from '../../sync/run'
import { Button } from '../../ui/Button'
import { ConfirmSheet } from '../../ui/ConfirmSheet'
import { Switch } from '../../ui/fields'
import { Group } from '../../ui/Group'
import { Header } from '../../ui/Header'
import { AccountScreen } from './AccountScreen'
import css from './BetaProgram.module.css'

const Page = 'BetaProgram'
const Log = logOf(Page)

/**
 * Writes the flag into the local settings row through keepSaved. Both functions below await it, so
 * their callers can read the row again straight away.
 */
const keep = (IsActiveBetaTester: boolean) =>
  keepSaved(() =>
    Settings_Change(row => {
      row.IsActiveBetaTester = IsActiveBetaTester
    }),
  )

/**
 * The back end goes first and the local row follows only on success, so this phone doesn't claim a
 * membership that was refused.
 */
async function ActivateBetaTester(Message: string) {
  const { IsSuccess } = await ActivateBetaStatus({ Message })
  if (IsSuccess) await keep(true)
  return { IsSuccess }
}

/**
 * The same order for leaving: when the call doesn't succeed, the local row goes on saying that
 * beta is active.
 */
async function InactivateBetaTester(Message: string) {
  const { IsSuccess } = await InactivateBetaStatus({ Message })
  if (IsSuccess) await keep(false)
  return { IsSuccess }
}

class BetaProgram extends AccountScreen {
  GetLocalSettings = new Source(this, LocalSettings(), GetLocalSettings)
  IsShowPopUp = false

  get IsActiveBetaTester() {
    return this.GetLocalSettings.answer.IsActiveBetaTester
  }

  /**
   * The phone's back action and the arrow in the header share GoBack, so both end at 'More'
   * whichever screen came before.
   */
  OnInitialize() {
    this.onBack(this.GoBack)
  }
  GoBack() {
    return this.backTo('More')
  }

  ShowPopUp() {
    return this.busy(async () => {
      // Logs the state that is being asked for: 'off' when beta is active now. It is written as
      // the sheet opens, so a later Cancel leaves the entry in place.
      Log({ Functionality: 'SetBetaStatus', Value: this.IsActiveBetaTester ? 'off' : 'on' })
      this.IsShowPopUp = true
    })
  }

  Cancel() {
    this.IsShowPopUp = false
  }

  /** Joins or leaves. The switch follows once that is stored. */
  Confirm() {
    return this.busy(async () => {
      // Picks the call by the stored flag, which doesn't change while the sheet is open, so the
      // action matches the question shown.
      const { IsSuccess } = this.IsActiveBetaTester
        ? await InactivateBetaTester('Desativado pelo utilizador na App Velmora')
        : await ActivateBetaTester('Ativado pelo utilizador na App Velmora')
      // Returns before the sheet is closed, so the user can try again from there.
      if (!IsSuccess) return SnackBar(say('Não foi possível mudar. Tente novamente.', 'This couldn’t be changed. Please try again.'))
      // Closed before the refresh, because the sheet's words follow the flag. Otherwise it would
      // turn to the opposite question while still open.
      this.IsShowPopUp = false
      await this.GetLocalSettings.refresh()
    })
  }
}

export default screen(record({}), BetaProgram, page => {
  // An active tester sees the switch even when IsBetaTester is false, and so can still leave.
  const isOn = page.IsActiveBetaTester
  return (
    <Layout header={<Header title={say('Programa beta', 'Beta programme')} start={<MenuIconBack BackEvent={page.GoBack} />} />}>
      <NavigationLog Page={Page} />
      <div class={css.page}>
        <img src="/art/account/beta.svg" alt="" width={240} height={160} />
        <h2>{say('Experimente antes de todos', 'Be the first to try things')}</h2>
        <p>
          {say(
            'Com o modo beta ligado, vê também as funções que estivermos a afinar. Alguma pode ainda falhar.',
            'With beta mode on, you also see any feature that we’re still working on. It may not work yet.',
          )}
        </p>
        {page.GetLocalSettings.isReady &&
          (isOn || page.GetLocalSettings.answer.IsBetaTester ? (
            <Group>
              <Switch label={say('Beta tester', 'Beta tester')} isOn={isOn} onClick={page.ShowPopUp} />
            </Group>
          ) : (
            <p>{say('Por agora, só entra quem convidamos.', 'For now, it’s by invitation only.')}</p>
          ))}
      </div>
      <ConfirmSheet
        isOpen={page.IsShowPopUp}
        OnClose={page.Cancel}
        picture="/art/account/beta.svg"
        title={isOn ? say('Desligar o modo beta?', 'Turn beta mode off?') : say('Ligar o modo beta?', 'Turn beta mode on?')}
        text={
          isOn
            ? say('Volta a ver só o que já está pronto.', 'You’ll see only what is ready.')
            : say('Pode desligá-lo aqui quando quiser.', 'You can turn it off here at any time.')
        }
        footer={
          <>
            <Button onClick={page.Confirm}>{isOn ? say('Desligar', 'Turn off') : say('Ligar', 'Turn on')}</Button>
            <Button look="plain" onClick={page.Cancel}>
              {GetMessage('CancelText')}
            </Button>
          </>
        }
      />
    </Layout>
  )
})
