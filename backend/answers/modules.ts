import { GetFeatureToggleById } from '../../src/contracts/UI_MainFlow'
import { GetFeatureToggles } from '../../src/contracts/Velmora_FT_ClientFS'
import { GetMessageHub } from '../../src/contracts/Velmora_Logs'
import { answer } from '../answer'
import { isFeatureOn, switches } from '../development'
import { messageHub } from '../hub'

answer(GetMessageHub, () => messageHub, 'anyone')

answer(GetFeatureToggles, () => ({ FeatureToggles: switches.Features.split(/\s+/).map(Key => ({ Key, ModuleName: 'Velmora', IsOn: true })) }), 'anyone')
answer(GetFeatureToggleById, ({ FeatureToggleId }) => ({ IsOn: isFeatureOn(FeatureToggleId) }), 'anyone')
