/*
 * Sample inputs for screens of the games, by screen name; `satisfies` checks their shape. The
 * terms include a table, so that its layout can be seen too.
 */
import type { Examples } from '../../runtime'

export default {
  GamingTermsConditions: {
    PageName: 'RouletteTermsConditions',
    Html: `<h2>Roda da Sorte</h2><p>Pode jogar quem tem o cartão Velmora, uma vez por dia.</p>
<h3>Os prémios</h3><table><thead><tr><th scope="col">Prémio</th><th scope="col">Quantos há</th></tr></thead><tbody><tr><td>Cupão de 2&nbsp;€</td><td>18 400</td></tr><tr><td>Tablete de chocolate de culinária, 200 g</td><td>6 250</td></tr></tbody></table>`,
  },
  Roulette: { GamingCampaignId: 1 },
  SlotMachine: null,
} satisfies Examples
