/*
 * Gives the app the fixed address of the yearly recap.
 */
import { GoTo_YearlyRecap } from '../../src/contracts/endpoints/UI_More'
import { answer } from '../answer'

answer(GoTo_YearlyRecap, () => ({ Out_Url: 'https://velmora.example/o-seu-ano' }))
