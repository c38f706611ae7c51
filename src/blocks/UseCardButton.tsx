import { say } from '../runtime/texts'
import { Button } from '../ui/Button'
import { BarcodeIcon } from '../ui/icons'

/** Begins to pay at the till. What a tap does is its screen's business. */
export const UseCardButton = ({ onClick }: { onClick(): unknown }) => <Button onClick={onClick}><BarcodeIcon />{say('Usar cartão', 'Use Card')}</Button>
