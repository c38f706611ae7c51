/*
 * Lets the cardholder choose, order and save the quick actions of the home page. The stored rows
 * fill Chosen, and the server's list narrows what the sheet offers. Add, Remove and Move each
 * build a new list and hand it to Choose, which puts the fixed actions back in their places and
 * marks the page as changed. Nothing is kept until Save succeeds; leaving with changes asks first.
 */
import { originOf } from '../../app/destinations'
import { MenuIconBack } from '../../app/frames/headerIcons'
import { Layout } from '../../app/frames/layouts'
import { Get_QuickActions } from '../../contracts/endpoints/quickActions'
import { NavigationLog } from '../../logging/NavigationLog'
import { logOf } from '../../logging/usageLog'
import { askToConfirm } from '../../platform/confirm'
import { boolean, type Of, record, say, Screen, screen, Source, today, Velmora } from '../../runtime'
import { SnackBar } from '../../services/messages'
import { QuickActions_SaveUserOptions } from './quickActions'
import { Button, IconButton } from '../../ui/Button'
import { Callout } from '../../ui/Callout'
import { CustomCard } from '../../blocks/cards'
import { DraggableList } from '../../ui/DraggableList'
import { EasyPlaceholder } from '../../ui/EasyPlaceholder'
import { Header } from '../../ui/Header'
import { BackIcon, NextIcon, PlusIcon } from '../../ui/icons'
import { Sheet } from '../../ui/Sheet'
import { whenRead } from '../../ui/states'
import { BottomSheet_QuickActionInfo } from './BottomSheet_QuickActionInfo'
import { GetLocalCarouselQuickActionsByStartDate } from './queries'
import { exampleAction, nameOf, QuickActionItem, type QuickAction } from './QuickActionItem'
import css from './QuickActionsSetup.module.css'

const Page = 'MyQuickActions'
const Log = logOf(Page)

const Inputs = record({ IsFromDeepLink: boolean() })

/**
 * The limit is kept by the sheet, which shows a notice and no actions once IsFull holds. Add
 * doesn't check it, and a stored list that is longer isn't cut.
 */
const most = 8

const skeleton = (
  <EasyPlaceholder>
    <ul class={css.grid}>
      {[1, 2, 3, 4].map(place => (
        <li key={place}>
          <QuickActionItem action={exampleAction} />
        </li>
      ))}
    </ul>
  </EasyPlaceholder>
)

class QuickActionsSetup extends Screen<Of<typeof Inputs>> {
  override get flow() {
    return 'UI_QuickActions'
  }

  GetLocalCarouselQuickActionsByStartDate = new Source(this, [], () => GetLocalCarouselQuickActionsByStartDate(today()), {
    then: rows => {
      // Another day has begun, and nothing is saved yet.
      if (this.IsChanged) return
      // Rows at position 0 aren't chosen, but they stay in the source's answer, where Offered
      // finds them. Nothing is sorted here: the order is the one in which the query gives the
      // rows.
      this.Chosen = rows.map(row => row.LocalCarouselQuickActions).filter(({ QuickActionPosition }) => QuickActionPosition > 0)
    },
  })
  /** Without an answer, what the phone has can be chosen. */
  Get_QuickActions = new Source(this, Get_QuickActions.outputs(), () => Get_QuickActions(), { failsQuietly: true })

  Chosen: QuickAction[] = []
  /** The one that was tapped, and can be moved or removed without dragging. */
  SelectedId: QuickAction['QuickActionId'] | undefined = undefined
  /**
   * Set by Choose and not taken back, so moving an action away and back again still counts as a
   * change. It enables the save button, makes leaving ask, and keeps a new read from replacing
   * Chosen.
   */
  IsChanged = false
  IsOpenBottomSheet_DontShowAgain = false
  IsOpenBottomSheet_AddQA = false

  /**
   * An action is offered if its row may be shown in edit mode, the server allows it and it isn't
   * chosen yet. Until the server has answered, its condition is skipped; otherwise the empty first
   * answer would leave nothing to offer.
   */
  get Offered() {
    const { isReady, answer } = this.Get_QuickActions
    const offered = new Set(
      answer.QuickActionsList.filter(({ Context }) => Context.CanBeQuickAction).map(({ QuickAction }) => QuickAction.Id),
    )
    return this.GetLocalCarouselQuickActionsByStartDate.answer
      .map(row => row.LocalCarouselQuickActions)
      .filter(
        ({ QuickActionId, ShowAppEditMode }) =>
          ShowAppEditMode &&
          (!isReady || offered.has(QuickActionId)) &&
          !this.Chosen.some(chosen => chosen.QuickActionId === QuickActionId),
      )
  }

  OnReady() {
    // Comes before the early return, so the question about unsaved changes is also asked of those
    // who no longer see the information sheet.
    this.onBack(this.OnBackClick)
    if (Velmora.IsQuickActionDontShowAgain) return
    this.IsOpenBottomSheet_DontShowAgain = true
    Log({ Functionality: 'BottomSheet', ActionType: 'screenView' })
  }

  BottomSheetDontShowAgain_Close() {
    this.IsOpenBottomSheet_DontShowAgain = false
    Log({ Functionality: 'BottomSheet', Action: 'close' })
  }

  AddMoreQuickActionsOnClick() {
    this.IsOpenBottomSheet_AddQA = true
  }

  BottomSheetAddQA_Close() {
    this.IsOpenBottomSheet_AddQA = false
    Log({ Functionality: 'ConfirmBottomSheet', Action: 'close' })
  }

  /** A second tap takes it back. One that the back office has fixed stays where it is. */
  Select({ QuickActionId, AllowsPersonalization }: QuickAction) {
    // With A selected, tapping B selects B, and tapping A again selects nothing. Tapping a fixed
    // action also clears the selection, so the arrows can't act on it.
    this.SelectedId = AllowsPersonalization && QuickActionId !== this.SelectedId ? QuickActionId : undefined
  }

  /** What the back office has fixed stays at its place, whatever moves around it. */
  Choose(chosen: QuickAction[]) {
    const order = chosen.filter(({ AllowsPersonalization }) => AllowsPersonalization)
    // Chosen is still the old list here and gives the fixed places. Going from front to back, each
    // one lands right, because those before it are in already. With F fixed in A, F, B, C and C
    // moved to the front, order is C, A, B and becomes C, F, A, B. Where the list has become too
    // short, splice puts the action at the end: A, F without A gives F alone.
    for (const [place, action] of this.Chosen.entries()) if (!action.AllowsPersonalization) order.splice(place, 0, action)
    this.Chosen = order
    this.IsChanged = true
  }

  /** The next place before or after this one that isn't fixed; -1 without one. */
  Beside(place: number, step: 1 | -1) {
    // Beyond either end there is no entry, so the comparison with false fails and the loop stops.
    // In A, F, B with F fixed, one step forward from 0 passes 1 and gives 2; one more from 2
    // reaches 3, where nothing is, and gives -1.
    do place += step
    while (this.Chosen[place]?.AllowsPersonalization === false)
    return this.Chosen[place] ? place : -1
  }

  get IsFull() {
    return this.Chosen.length >= most
  }

  /**
   * Goes to the end, except that Choose may set a fixed action behind it. The action then
   * disappears from Offered, which leaves out what is chosen.
   */
  Add(action: QuickAction) {
    this.Choose([...this.Chosen, action])
  }

  /**
   * Compares the objects themselves, so it needs the very entry from Chosen. A fixed action
   * couldn't be removed this way, as Choose would put it back.
   */
  Remove(action: QuickAction) {
    this.Choose(this.Chosen.filter(chosen => chosen !== action))
  }

  Move({ FromIndex, ToIndex }: { FromIndex: number; ToIndex: number }) {
    // At the ends the arrows pass the -1 from Beside, and they can still be clicked because they
    // are only marked as disabled. Without this check, -1 would count from the end and put the
    // action before the last one.
    if (!this.Chosen[ToIndex]) return
    const moved = this.Chosen.filter((_, at) => at !== FromIndex)
    // ToIndex counts in the list without the moved action, so that one ends exactly there. In A,
    // B, C a move from 0 to 2 leaves B, C and gives B, C, A.
    this.Choose(moved.toSpliced(ToIndex, 0, this.Chosen[FromIndex]!))
  }

  /**
   * After a refusal the page stays open with Chosen and IsChanged as they were, so saving can be
   * tried again. It leaves without the question, since the changes are kept by then.
   */
  Save() {
    return this.busy(async () => {
      const { Success } = await QuickActions_SaveUserOptions(this.Chosen)
      if (!Success)
        return SnackBar(
          say('Não foi possível guardar os atalhos. Tente novamente.', 'Your quick actions couldn’t be saved. Please try again.'),
        )
      await this.Leave()
    })
  }

  async OnBackClick() {
    // Without changes the first condition settles it and no question appears. Whoever chooses to
    // stay loses nothing, as Chosen isn't touched.
    if (
      !this.IsChanged ||
      (await askToConfirm({
        title: say('Sair sem guardar?', 'Leave without saving?'),
        message: say('As alterações aos seus atalhos perdem-se.', 'The changes to your quick actions will be lost.'),
        cancel: say('Ficar', 'Stay'),
        confirm: say('Sair', 'Leave'),
      }))
    )
      await this.Leave()
  }

  /**
   * Both ways out, saved or not, end here; the inputs decide which page comes next.
   */
  Leave() {
    return this.backTo(originOf(this.inputs))
  }
}

export default screen(Inputs, QuickActionsSetup, page => {
  // Looked up again at each drawing, so the arrows and the spoken position follow an action that
  // has moved. Once it has been removed the index is -1, selected is undefined and the hint takes
  // the place of the arrows.
  const place = page.Chosen.findIndex(({ QuickActionId }) => QuickActionId === page.SelectedId)
  const selected = page.Chosen[place]
  return (
    <Layout
      header={<Header title={say('Atalhos', 'Quick actions')} start={<MenuIconBack BackEvent={page.OnBackClick} />} />}
      footer={
        <footer class={css.save}>
          <Button disabled={!page.IsChanged} onClick={page.Save}>
            {say('Guardar', 'Save')}
          </Button>
        </footer>
      }>
      <NavigationLog Page={Page} />
      <div class={css.content}>
        <p>{say('Aparecem na sua página inicial por esta ordem.', 'They appear on your home page in this order.')}</p>
        <CustomCard>
          {whenRead(page.GetLocalCarouselQuickActionsByStartDate, skeleton, () =>
            page.Chosen.length === 0 ? (
              <p>{say('Ainda não tem atalhos. Adicione os que mais usa.', 'You have no quick actions yet. Add those you use most.')}</p>
            ) : (
              <DraggableList class={css.grid} OnEnd={page.Move}>
                {page.Chosen.map(action => (
                  <li key={action.QuickActionId} class={action.AllowsPersonalization ? 'draggable-item' : undefined}>
                    <QuickActionItem action={action} isChosen={action === selected} onClick={() => page.Select(action)} />
                  </li>
                ))}
              </DraggableList>
            ),
          )}
        </CustomCard>
        <div class={css.selected}>
          {/* At the end an arrow keeps the focus, which a disabled button would lose. */}
          {selected ? (
            <>
              <IconButton
                label={say(`${nameOf(selected)}: um lugar para trás`, `Move ${nameOf(selected)} back`)}
                hasDisc
                aria-disabled={page.Beside(place, -1) < 0}
                onClick={() => page.Move({ FromIndex: place, ToIndex: page.Beside(place, -1) })}>
                <BackIcon />
              </IconButton>
              <IconButton
                label={say(`${nameOf(selected)}: um lugar para a frente`, `Move ${nameOf(selected)} forward`)}
                hasDisc
                aria-disabled={page.Beside(place, 1) < 0}
                onClick={() => page.Move({ FromIndex: place, ToIndex: page.Beside(place, 1) })}>
                <NextIcon />
              </IconButton>
              <span role="status">
                {nameOf(selected)}, {place + 1} {say('de', 'of')} {page.Chosen.length}
              </span>
              <Button look="plain" onClick={() => page.Remove(selected)}>
                {say('Retirar', 'Remove')}
              </Button>
            </>
          ) : (
            page.Chosen.length > 0 && (
              <p>{say('Arraste um atalho para mudar a ordem, ou toque nele.', 'Drag a quick action to change the order, or tap it.')}</p>
            )
          )}
        </div>
        <Button look="soft" onClick={page.AddMoreQuickActionsOnClick}>
          <PlusIcon />
          {say('Adicionar atalho', 'Add a quick action')}
        </Button>
      </div>
      <Sheet
        isOpen={page.IsOpenBottomSheet_AddQA}
        title={say('Adicionar atalho', 'Add a quick action')}
        OnClose={page.BottomSheetAddQA_Close}>
        {page.IsFull ? (
          <Callout>
            {say(
              `Já tem ${most} atalhos, e mais não cabem. Retire um para dar lugar a outro.`,
              `You have ${most} quick actions, and there is no room for more. Remove one first.`,
            )}
          </Callout>
        ) : (
          <ul class={css.grid}>
            {page.Offered.map(action => (
              <li key={action.QuickActionId}>
                <QuickActionItem action={action} onClick={() => page.Add(action)} />
              </li>
            ))}
          </ul>
        )}
      </Sheet>
      <BottomSheet_QuickActionInfo isOpen={page.IsOpenBottomSheet_DontShowAgain} OnClose={page.BottomSheetDontShowAgain_Close} />
    </Layout>
  )
})
