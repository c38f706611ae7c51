/*
 * Shows the plates a customer parks with, and lets them delete one or go on to add another. The
 * list comes from a single source, from which the page also works out whether there is room for
 * more. A deletion asks first, then calls the server and reads the source again, so the rows
 * follow the server's answer and aren't edited by hand. Edit mode is local state that shows or
 * hides the delete buttons.
 */
import { MenuIconBack } from '../../../app/frames/headerIcons'
import { Layout } from '../../../app/frames/layouts'
import { Vehicle } from '../../../blocks/Vehicle'
import { LicensePlateList as server } from '../../../contracts/endpoints/parking'
import type { PlateRec } from '../../../contracts/records/Velmora_MDM_IS'
import { GetLocalUserInfo } from '../../../localdb/settings'
import { NavigationLog } from '../../../logging/NavigationLog'
import { logOf } from '../../../logging/usageLog'
import { askToConfirm } from '../../../platform/confirm'
import { boolean, type Of, onOneLine, record, say, screen, Source } from '../../../runtime'
import { GetMessage, SnackBar } from '../../../services/messages'
import { Button, IconButton } from '../../../ui/Button'
import { EasyPlaceholder } from '../../../ui/EasyPlaceholder'
import { Header } from '../../../ui/Header'
import { PlusIcon } from '../../../ui/icons'
import { DeleteIcon } from '../../../ui/moreIcons'
import { whenRead } from '../../../ui/states'
import { ParkingScreen } from '../flow'
import { carColour } from './cars'
import css from './LicensePlateList.module.css'

const Page = 'LicensePlateList'
const Log = logOf(Page)

const Inputs = record({ IsFromHomepage: boolean() })

class LicensePlateList extends ParkingScreen<Of<typeof Inputs>> {
  GetCustomerPlates = new Source(this, server.GetCustomerPlates.outputs(), () => server.GetCustomerPlates())
  IsEdit = false

  get CustomerPlatesList() {
    return this.GetCustomerPlates.answer.CustomerPlates.RegistrationPlate.PlatesList
  }
  /**
   * A maximum of zero or less means no limit. With a maximum of 3, two plates leave room and three
   * make the list full.
   */
  get IsFull() {
    const { MaxLicensePlates } = this.GetCustomerPlates.answer
    return MaxLicensePlates > 0 && this.CustomerPlatesList.length >= MaxLicensePlates
  }

  OnReady() {
    this.onBack(this.OnAndroidBack)
  }

  /**
   * Asks IsFull again although the button is hidden by then, so that a late tap can't open the
   * form for one plate too many. The tap is logged either way. HasPlates goes to the form, which
   * sends it along with the new plate.
   */
  async LicensePlate_Add() {
    Log({ Action: 'add license plate' })
    if (!this.IsFull) await this.go('RegisterLicensePlate', { HasPlates: this.CustomerPlatesList.length > 0 })
  }

  /**
   * Flips first and logs afterwards, so the log names what was tapped: from false to true it is
   * 'edit', back again 'save'. Nothing is sent here, as a deletion reaches the server when it is
   * confirmed.
   */
  OnClickChangeEditState() {
    this.IsEdit = !this.IsEdit
    Log({ Action: this.IsEdit ? 'edit' : 'save' })
  }

  /**
   * The row is named to the server by RowIdObject; the plate number serves for the question alone.
   */
  Delete({ RowIdObject, PlateNumber }: Of<typeof PlateRec>) {
    return this.busy(async () => {
      const isSure = await askToConfirm({
        title: say(`Apagar ${onOneLine(PlateNumber)}?`, `Delete ${onOneLine(PlateNumber)}?`),
        message: say('A cancela deixa de reconhecer este carro.', 'The barrier will no longer recognise this car.'),
        cancel: GetMessage('CancelText'),
        confirm: say('Apagar', 'Delete'),
      })
      if (!isSure) return
      // The customer's id is read from the phone's database once the answer is yes, and goes along
      // because a plate can be deleted only for its own customer.
      const { LocalUserInfo } = await GetLocalUserInfo.first()
      const { IsUnknownError, PlateIsActive } = await server.ParkingLotPlate_Delete({
        CustomerId: LocalUserInfo.UserProfile_UserId,
        SubEntityId: RowIdObject,
      })
      // A parked car keeps its plate, so the list hasn't changed and the refresh is skipped.
      if (PlateIsActive)
        return SnackBar(
          say(
            'Este carro está estacionado agora. Apague a matrícula depois de sair.',
            'This car is parked now. Delete its plate once you have left.',
          ),
          5000,
        )
      // Has to be awaited before the check below, which looks for the row in the source's answer.
      // With the old answer the row would still be there, and a deletion that had worked could be
      // reported as failed.
      await this.GetCustomerPlates.refresh()
      // Deleted already perhaps, by a step whose answer got lost.
      if (IsUnknownError && this.CustomerPlatesList.some(plate => plate.RowIdObject === RowIdObject))
        SnackBar(say('Não foi possível apagar a matrícula. Tente novamente.', 'The plate couldn’t be deleted. Please try again.'))
    })
  }

  OnAndroidBack() {
    return this.backTo('ParkingLotHomePage')
  }
}

/**
 * The colour goes by place, not by plate. There are four, so the fifth car (4 % 4 = 0) has the
 * first one's again, and after a deletion the cars further down take the colour of the place
 * before.
 */
const car = (page: LicensePlateList, plate: Of<typeof PlateRec>, place: number) => (
  <li key={plate.RowIdObject} class={css.car} style={{ '--wash': carColour(place) }}>
    <Vehicle colour={carColour(place)}>{plate.PlateNumber}</Vehicle>
    {page.IsEdit && (
      <span class={css.delete}>
        <IconButton label={`${say('Apagar', 'Delete')} ${plate.PlateNumber}`} onClick={() => page.Delete(plate)}>
          <DeleteIcon />
        </IconButton>
      </span>
    )}
  </li>
)

const skeleton = (
  <EasyPlaceholder>
    <ul class={css.cars}>
      {[0, 1].map(place => (
        <li key={place} class={css.car}>
          <Vehicle colour="#ccc">AB-12-CD</Vehicle>
        </li>
      ))}
    </ul>
  </EasyPlaceholder>
)

/**
 * The add button sits inside whenRead and so waits for the plates. The sentence about the maximum
 * stands outside it and has to ask isReady itself.
 */
export default screen(Inputs, LicensePlateList, page => (
  <Layout
    header={
      <Header
        title={say('Matrículas', 'Number plates')}
        start={<MenuIconBack BackEvent={page.OnAndroidBack} />}
        end={
          page.CustomerPlatesList.length > 0 && (
            <Button look="plain" onClick={page.OnClickChangeEditState}>
              {page.IsEdit ? say('Guardar', 'Save') : say('Editar', 'Edit')}
            </Button>
          )
        }
      />
    }>
    <NavigationLog Page={Page} />
    <div class={css.page}>
      <h2>{say('Os carros com que estaciona', 'The cars you park')}</h2>
      {whenRead(page.GetCustomerPlates, skeleton, () => (
        <ul class={css.cars}>
          {page.CustomerPlatesList.map((plate, place) => car(page, plate, place))}
          {!page.IsFull && (
            <li>
              <button type="button" class={css.add} onClick={page.LicensePlate_Add}>
                <i>
                  <PlusIcon />
                </i>
                {say('Nova matrícula', 'New plate')}
              </button>
            </li>
          )}
        </ul>
      ))}
      {page.GetCustomerPlates.isReady && page.IsFull && (
        <p>
          {say(
            'Já tem o máximo de matrículas. Apague uma para juntar outra.',
            'You’ve reached the maximum number of plates. Delete one to add another.',
          )}
        </p>
      )}
    </div>
  </Layout>
))
