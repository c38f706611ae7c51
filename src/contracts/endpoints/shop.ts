import { dataAction } from '../../runtime/endpoint'
import { text } from '../../runtime/record'

/** Where the online shop begins. */
export const Get_Qen_Base_Url = dataAction('Velmora/UI_Qen/BrevantaOnline', 'Get_Qen_Base_Url', {}, { Url: text() })
