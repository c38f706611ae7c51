import { Campaign_ForsyncRec, Campaign_MoreFeedbackRec } from '../../src/contracts/records/Velmora_CS'

const reasons = (...reasons: [words: string, wantsText?: boolean][]) =>
  reasons.map(([Value, IsMandatoryText], at) => Campaign_MoreFeedbackRec({ OptionId: at + 1, Value, IsMandatoryText }))

/** What cardholders are asked to rate. Nobody is asked twice. */
export const ratingCampaigns = [
  Campaign_ForsyncRec({
    ID: 1, CampaignName: 'App', Title: 'Gosta da app?', Description: 'Diga-nos em estrelas. Demora 5 segundos.', Button_Text: 'Avaliar',
    ScaleMaximumRating: 5, Morefeedback: true, Screen: 'HomePage', IsHomepage: true,
    Campaign_MoreFeedback: reasons(['É lenta'], ['Não encontro o que procuro'], ['Os cupões não me servem'], ['Outra razão', true]),
  }),
  Campaign_ForsyncRec({
    ID: 2, CampaignName: 'Compra', Title: 'Como correu a compra?',
    Description: 'A sua opinião vai direta para a loja.', Button_Text: 'Enviar',
    ScaleMaximumRating: 5, Morefeedback: true, IsPostTransaction: true,
    Campaign_MoreFeedback: reasons(['Tempo de espera na caixa'], ['Produtos em falta'], ['Limpeza da loja'],
      ['Simpatia da equipa'], ['Outra razão', true]),
  }),
  // One that names a brand asks for its purchases only.
  Campaign_ForsyncRec({
    ID: 3, CampaignName: 'Moda', Title: 'Como correu a compra?',
    Description: 'De 1 a 10, como foi a sua visita à loja?', Button_Text: 'Enviar',
    ScaleMaximumRating: 10, Morefeedback: true, IsPostTransaction: true, Screen: 'ZEFI',
    Campaign_MoreFeedback: reasons(['Ajuda na loja'], ['Produtos em falta'], ['Preços'],
      ['Tempo de espera na caixa'], ['Outra razão', true]),
  }),
  Campaign_ForsyncRec({
    ID: 4, CampaignName: 'Poupança', Title: 'A app ajuda a poupar?', Description: 'Diga-nos em estrelas. Demora 5 segundos.',
    Button_Text: 'Avaliar', ScaleMaximumRating: 5, Screen: 'Dashboard',
  }),
]

/** The campaign that asks about purchases at a brand. */
export const purchaseCampaignOf = (brand: string) => {
  const asking = ratingCampaigns.filter(({ IsPostTransaction }) => IsPostTransaction)
  return asking.find(({ Screen }) => Screen === brand) ?? asking.find(({ Screen }) => !Screen)!
}

/** Up to this score, a campaign asks what went wrong. */
export const asksWhy = ({ ScaleMaximumRating }: { ScaleMaximumRating: number }, score: number) => score <= ScaleMaximumRating * 0.6
