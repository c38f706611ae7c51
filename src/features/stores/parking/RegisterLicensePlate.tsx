/*
 * Takes a new number plate and saves it to the customer's list. What is typed passes through a
 * mask that keeps it in the Portuguese form, and the save button waits for six signs. The plates
 * the customer had before are read alongside, to tell a true duplicate from a plate that this very
 * step has added. Success leads back to the list; otherwise a sheet gives the reason and the plate
 * stays in the field.
 */
import { HeaderMenuIcon } from '../../../app/frames/HeaderMenuIcon'
import { Layout } from '../../../app/frames/layouts'
import { Vehicle } from '../../../blocks/Vehicle'
import { RegisterLicensePlate as server } from '../../../contracts/endpoints/parking'
import { plainNumber } from '../../../contracts/identityNumber'
import { NavigationLog } from '../../../logging/NavigationLog'
import { boolean, type Of, record, say, screen, Source } from '../../../runtime'
import { applyMask } from '../../../services/forms'
import { SnackBar } from '../../../services/messages'
import { Button } from '../../../ui/Button'
import { ConfirmSheet } from '../../../ui/ConfirmSheet'
import { typeHere } from '../../../ui/focus'
import { Foot } from '../../../ui/Foot'
import { ParkingScreen } from '../flow'
import { InputControl } from './cars'
import css from './RegisterLicensePlate.module.css'

const Inputs = record({ HasPlates: boolean() })

class RegisterLicensePlate extends ParkingScreen<Of<typeof Inputs>> {
  LicensePlate = ''
  /** Another country's plate, of which the end was left out. */
  IsForeign = false
  IsErrorAddPlatePopupOpen = false
  ErrorMessage = ''
  /** The plates before. */
  GetCustomerPlates = new Source(this, server.GetCustomerPlates.outputs(), () => server.GetCustomerPlates(), { failsQuietly: true })

  /**
   * Hyphens don't count: AB1234 and AB-12-34 both have six signs and can be saved, while AB-12-
   * has four and can't.
   */
  get IsWhole() {
    return plainNumber(this.LicensePlate).length === 6
  }

  Type(field: HTMLInputElement) {
    // Has to look at the field before the mask shortens the text. AB12345 has seven signs and is
    // marked as foreign, while the mask keeps AB1234, whose six would never show that something
    // was left out. The mark is worked out at each input, so deleting a sign clears it.
    this.IsForeign = plainNumber(field.value).length > 6
    this.LicensePlate = applyMask(field, InputControl)
  }

  /**
   * Both sides go through plainNumber, so a plate is found however its hyphens were typed. Save
   * doesn't refresh this list before asking: a fresh one would hold the plate just added and could
   * no longer tell what was there before.
   */
  get IsOnList() {
    return this.GetCustomerPlates.answer.CustomerPlates.RegistrationPlate.PlatesList.some(
      ({ PlateNumber }) => plainNumber(PlateNumber) === plainNumber(this.LicensePlate),
    )
  }

  Save(event: SubmitEvent) {
    // Without this the browser would send the form itself and load the page anew.
    event.preventDefault()
    return this.busy(async () => {
      const { Success, IsDuplicated, ErrorMessage } = await server.ParkingLotPlate_Add({
        LicensePlate: this.LicensePlate.toUpperCase(),
        HasOtherPlates: this.inputs.HasPlates,
      })
      // One that wasn't there has come with this very step, whose first answer got lost.
      if (Success || (IsDuplicated && !this.IsOnList)) {
        SnackBar(say('Matrícula guardada', 'Plate saved'))
        return this.backTo('LicensePlateList')
      }
      // For a duplicate the page's own sentence is shown, whatever the server wrote. For other
      // failures the server's message comes first, and the general sentence fills in when that is
      // empty.
      this.ErrorMessage = IsDuplicated
        ? say('Esta matrícula já está na sua lista.', 'This plate is on your list already.')
        : ErrorMessage || say('Não foi possível guardar a matrícula. Tente novamente.', 'The plate couldn’t be saved. Please try again.')
      this.PopupControlError(true)
    })
  }

  PopupControlError(Show = false) {
    this.IsErrorAddPlatePopupOpen = Show
  }
}

/**
 * The button stands in the footer, outside the form, and belongs to it through its form attribute,
 * which must match the form's id. While it is disabled the Enter key doesn't submit either, so a
 * plate that isn't whole doesn't reach Save.
 */
export default screen(Inputs, RegisterLicensePlate, page => (
  <Layout
    header={<HeaderMenuIcon title={say('Nova matrícula', 'New plate')} />}
    footer={
      <Foot>
        <Button type="submit" form="new" disabled={!page.IsWhole}>
          {say('Guardar matrícula', 'Save the plate')}
        </Button>
      </Foot>
    }>
    <NavigationLog Page="RegisterLicensePlate" />
    <form id="new" class={css.page} onSubmit={page.Save}>
      <div class={css.scene}>
        <Vehicle colour="#E5484D">
          <input
            id="plate"
            ref={typeHere}
            placeholder="AA-00-AA"
            autocomplete="off"
            autocapitalize="characters"
            spellcheck={false}
            autoCorrect="off"
            enterkeyhint="done"
            value={page.LicensePlate}
            onInput={event => page.Type(event.currentTarget)}
          />
        </Vehicle>
      </div>
      <h2>
        <label for="plate">{say('Escreva a matrícula', 'Type the number plate')}</label>
      </h2>
      <p role="status">
        {page.IsForeign
          ? say(
              'Só cabem aqui matrículas portuguesas. Com outro carro, mostre o código na cancela.',
              'Only Portuguese plates fit here. With any other car, show the code at the barrier.',
            )
          : say('Com ou sem hífenes.', 'With or without hyphens.')}
      </p>
    </form>
    <ConfirmSheet
      isOpen={page.IsErrorAddPlatePopupOpen}
      title={say('Esta matrícula não foi guardada', 'This plate wasn’t saved')}
      picture="/art/parking/plate.svg"
      text={page.ErrorMessage}
      footer={<Button onClick={() => page.PopupControlError()}>{say('Corrigir', 'Correct it')}</Button>}
      OnClose={page.PopupControlError}
    />
  </Layout>
))
