import { HostPageOrigin } from '../../contracts/origins'

/** Only the partner's own page hears it, and nobody where none is set. */
function postLater(milliseconds: number, message: () => unknown) {
  if (!HostPageOrigin) return
  setTimeout(() => {
    const ready = message()
    if (ready) window.top?.postMessage(ready, HostPageOrigin)
  }, milliseconds)
}

/** Tells the page around the price search what was looked for. */
export function SendPriceMessageToTop(Distrito: string, Concelho: string, Especialidade: string, AtoMedico: string, Medico: string) {
  const text = JSON.stringify({
    consultar_preco_halv_zero_distrito: Distrito,
    consultar_preco_halv_zero_concelho: Concelho,
    consultar_preco_halv_zero_especialidade: Especialidade,
    consultar_preco_halv_zero_ato_medico: AtoMedico,
    consultar_preco_halv_zero_medico_clinica_hospital: Medico,
  })
  postLater(100, () => text)
}

/** Tells it how much room the content takes, as it stands when the message goes. */
export function SendSizeToTop(Type: string) {
  postLater(500, () => {
    const main = document.querySelector('.main')
    return main && { height: main.scrollHeight + 40, width: document.body.scrollWidth, type: Type }
  })
}
