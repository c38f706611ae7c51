import { say } from '../runtime'
import { EmptyState } from './states'

/** In the place of terms and other texts of the programme. */
export const TextMissing = () => (
  <EmptyState
    picture="/art/help/leaflets.svg"
    title={say('Este texto ainda não chegou', 'This text hasn’t arrived yet')}
    text={say('Volte a abrir esta página daqui a pouco.', 'Open this page again in a moment.')}
  />
)
