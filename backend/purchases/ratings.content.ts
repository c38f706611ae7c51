/*
 * Holds the rating campaigns with their texts in the caller's language, and picks the one that
 * fits a brand's purchases. The list is built anew for each call, because say chooses the
 * language, so campaigns are recognised by ID and not by object. IsPostTransaction parts those
 * about a purchase from those about the app, and ratings are stored under these IDs or with them.
 */
import { Campaign_ForsyncRec, Campaign_MoreFeedbackRec } from '../../src/contracts/records/Velmora_CS'
import type { Say, Words } from '../runtime/sessions'

/**
 * OptionId is the place in the list, from 1, so it means something only within its campaign:
 * waiting is 1 in campaign 2 and 4 in campaign 3. Putting a reason in between shifts the numbers
 * after it.
 */
const reasons = (say: Say, ...reasons: [...Words, wantsText?: boolean][]) =>
  reasons.map(([pt, en, IsMandatoryText], at) => Campaign_MoreFeedbackRec({ OptionId: at + 1, Value: say(pt, en), IsMandatoryText }))

const waiting: Words = ['Tempo de espera na caixa', 'Waiting time at the till']
const missing: Words = ['Produtos em falta', 'Missing products']
/**
 * The true makes a text of one's own mandatory with this reason.
 */
const another: [...Words, boolean] = ['Outra razão', 'Another reason', true]

/** What cardholders are asked to rate. Nobody is asked twice. */
export const ratingCampaigns = (say: Say) => [
  Campaign_ForsyncRec({
    ID: 1, CampaignName: 'App', Title: say('Gosta da app?', 'Do you like the app?'), Button_Text: say('Avaliar', 'Rate'),
    Description: say('Diga-nos em estrelas. Demora 5 segundos.', 'Give us a star rating. It takes 5 seconds.'),
    ScaleMaximumRating: 5, Morefeedback: true, Screen: 'HomePage', IsHomepage: true,
    Campaign_MoreFeedback: reasons(say, ['É lenta', 'It’s slow'], ['Não encontro o que procuro', 'I can’t find what I’m looking for'],
      ['Os cupões não me servem', 'The coupons aren’t for me'], another),
  }),
  Campaign_ForsyncRec({
    ID: 2, CampaignName: 'Compra', Title: say('Como correu a compra?', 'How was your purchase?'), Button_Text: say('Enviar', 'Send'),
    Description: say('A sua opinião vai direta para a loja.', 'Your opinion goes straight to the store.'),
    ScaleMaximumRating: 5, Morefeedback: true, IsPostTransaction: true,
    Campaign_MoreFeedback: reasons(say, waiting, missing, ['Limpeza da loja', 'Cleanliness of the store'],
      ['Simpatia da equipa', 'Friendliness of the staff'], another),
  }),
  // One that names a brand asks for its purchases only.
  Campaign_ForsyncRec({
    ID: 3, CampaignName: 'Moda', Title: say('Como correu a compra?', 'How was your purchase?'), Button_Text: say('Enviar', 'Send'),
    Description: say('De 1 a 10, como foi a sua visita à loja?', 'From 1 to 10, how was your visit to the store?'),
    ScaleMaximumRating: 10, Morefeedback: true, IsPostTransaction: true, Screen: 'ZEFI',
    Campaign_MoreFeedback: reasons(say, ['Ajuda na loja', 'Help in the store'], missing, ['Preços', 'Prices'], waiting, another),
  }),
  Campaign_ForsyncRec({
    ID: 4, CampaignName: 'Poupança', Title: say('A app ajuda a poupar?', 'Does the app help you save?'), Button_Text: say('Avaliar', 'Rate'),
    Description: say('Diga-nos em estrelas. Demora 5 segundos.', 'Give us a star rating. It takes 5 seconds.'),
    ScaleMaximumRating: 5, Screen: 'Dashboard',
  }),
]

/** The campaign that asks about purchases at a brand. */
export const purchaseCampaignOf = (brand: string, say: Say) => {
  const asking = ratingCampaigns(say).filter(({ IsPostTransaction }) => IsPostTransaction)
  // ZEFI gets campaign 3 and every other brand campaign 2, the only one about purchases that names
  // no Screen. The fallback relies on one such campaign staying in the list.
  return asking.find(({ Screen }) => Screen === brand) ?? asking.find(({ Screen }) => !Screen)!
}

/** Up to this score, a campaign asks what went wrong. */
export const asksWhy = ({ ScaleMaximumRating }: { ScaleMaximumRating: number }, score: number) => score <= ScaleMaximumRating * 0.6
