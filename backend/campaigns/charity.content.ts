/*
 * Holds the organizations that a Christmas donation can go to, and turns them into records when
 * the module loads. The table is nested by district and then municipality, so that neither name is
 * repeated for each entry. An entry is a name followed by two pairs of texts, Portuguese first and
 * English second: what the organization does, and what the vouchers buy. The flattened list is
 * what the charity answers search, filter and look up by Id, so the shape and the order of the
 * table reach the app through it.
 */
import { OrganizationRec } from '../../src/contracts/records/VL_MissaoBrevanta_CS'
import type { Words } from '../runtime/sessions'

/** Who takes part in the Christmas mission, by district and municipality. */
const taking: Record<string, Record<string, [name: string, about: Words, purpose: Words][]>> = {
  Braga: {
    Barcelos: [['Mesa Posta',
      ['Serve cem refeições quentes por dia, e mais uma para quem chega atrasado.',
       'It serves a hundred hot meals a day, and one more for whoever comes late.'],
      ['Com os seus vales, enche a despensa de janeiro.', 'Your vouchers fill its larder for January.']]],
    Braga: [
      ['Casa do Sol',
        ['Um lar para 24 crianças, com os trabalhos de casa feitos à mesa da cozinha.',
         'A home for 24 children, where homework is done at the kitchen table.'],
        ['Com os seus vales, compra os presentes que elas pediram.', 'Your vouchers buy the presents they asked for.']],
      ['Mão Cheia',
        ['Recolhe o que sobra no mercado e faz sopa para quem dorme na rua.',
         'It collects what is left at the market and makes soup for people who sleep rough.'],
        ['Com os seus vales, compra panelas maiores e cobertores.', 'Your vouchers buy bigger pots and blankets.']],
    ],
    Guimarães: [['Avós de Porta Aberta',
      ['Visita 90 pessoas que vivem sozinhas, todas as semanas.', 'It visits 90 people who live alone, every week.'],
      ['Com os seus vales, leva a ceia a casa de cada uma.', 'Your vouchers take Christmas dinner to each of them.']]],
  },
  Coimbra: {
    Coimbra: [
      ['Associação de Apoio às Famílias do Vale da Ribeira',
        ['Há 32\u00A0anos que ninguém janta sozinho nesta casa. A associação leva refeições quentes, cabazes e companhia a 140 famílias.',
         'Nobody has dined alone in this house for 32\u00A0years. The association takes hot meals, food hampers and company to 140 families.'],
        ['Com os seus vales, compra o que falta para a ceia de Natal.', 'Your vouchers buy what is missing for Christmas dinner.']],
      ['Refúgio Quatro Patas',
        ['Trata 60 cães e gatos até encontrarem uma família.', 'It looks after 60 dogs and cats until they find a family.'],
        ['Com os seus vales, compra ração e vacinas.', 'Your vouchers buy food and vaccines.']],
      ['Cadeira Vazia',
        ['Junta à mesma mesa quem passaria o Natal sozinho.', 'It brings those who would spend Christmas alone to one table.'],
        ['Com os seus vales, põe mais trinta lugares à mesa.', 'Your vouchers lay thirty more places at the table.']],
    ],
    'Figueira da Foz': [['Maré de Ajuda',
      ['Apoia famílias de pescadores quando o mar não deixa sair.', 'It supports fishing families when the sea keeps the boats in.'],
      ['Com os seus vales, faz cabazes para o inverno.', 'Your vouchers make hampers for the winter.']]],
    Lousã: [['Serra Amiga',
      ['Leva compras e medicamentos às aldeias da serra.', 'It takes shopping and medicine to the mountain villages.'],
      ['Com os seus vales, paga a lenha de quinze casas.', 'Your vouchers pay for firewood for fifteen homes.']]],
  },
  Faro: {
    Faro: [['Porto Seguro',
      ['Acolhe mães e filhos que tiveram de sair de casa.', 'It takes in mothers and children who had to leave home.'],
      ['Com os seus vales, compra roupa de cama e brinquedos.', 'Your vouchers buy bed linen and toys.']]],
    Olhão: [['Rede Solidária da Ria',
      ['Distribui peixe e legumes frescos a 70 famílias.', 'It gives fresh fish and vegetables to 70 families.'],
      ['Com os seus vales, compra uma arca nova.', 'Your vouchers buy a new freezer.']]],
  },
  Lisboa: {
    Amadora: [['Bairro com Futuro',
      ['Dá explicações e lanche a 80 alunos, todas as tardes.', 'It gives 80 pupils extra lessons and a snack every afternoon.'],
      ['Com os seus vales, compra livros e lanches.', 'Your vouchers buy books and snacks.']]],
    Lisboa: [
      ['Noite Quente',
        ['Percorre a cidade todas as noites com sopa, café e conversa.', 'It crosses the city every night with soup, coffee and a chat.'],
        ['Com os seus vales, compra termos e agasalhos.', 'Your vouchers buy flasks and warm clothes.']],
      ['Oficina dos Brinquedos',
        ['Conserta brinquedos e oferece-os como novos.', 'It mends toys and gives them away as good as new.'],
        ['Com os seus vales, compra tintas e pilhas.', 'Your vouchers buy paint and batteries.']],
    ],
    Sintra: [['Colo de Avó',
      ['Cuida de bebés enquanto os pais trabalham por turnos.', 'It looks after babies while their parents work shifts.'],
      ['Com os seus vales, compra fraldas e papas.', 'Your vouchers buy nappies and baby food.']]],
  },
  Porto: {
    Gaia: [['Horta de Todos',
      ['Cultiva legumes com pessoas que procuram trabalho.', 'It grows vegetables with people who are looking for work.'],
      ['Com os seus vales, compra sementes e ferramentas.', 'Your vouchers buy seeds and tools.']]],
    Matosinhos: [['Farol',
      ['Acompanha doentes que não têm quem os leve ao hospital.', 'It goes with patients who have nobody to take them to hospital.'],
      ['Com os seus vales, paga as viagens do inverno.', 'Your vouchers pay for the winter’s journeys.']]],
    Porto: [
      ['Coração da Ribeira',
        ['Cozinha para 200 pessoas no Natal, com 40 voluntários.', 'It cooks for 200 people at Christmas, with 40 volunteers.'],
        ['Com os seus vales, compra o bacalhau da consoada.', 'Your vouchers buy the cod for Christmas Eve.']],
      ['Casa dos Livros',
        ['Lê histórias às crianças internadas.', 'It reads stories to children in hospital.'],
        ['Com os seus vales, enche uma estante nova.', 'Your vouchers fill a new bookcase.']],
    ],
  },
}

/**
 * The outer flatMap goes through districts, the inner one through municipalities, and both
 * flatten, so one plain list comes out in the order of the table. Ids are given after the
 * flattening and count from 1 across all districts: Mesa Posta is 1, Casa do Sol 2, Mão Cheia 3,
 * Avós de Porta Aberta 4, and Coimbra begins at 5. An entry put in the middle moves every later Id
 * up by one, and donations are stored by Id, so a new organization keeps the old ones in place
 * only at the very end.
 */
export const organizations = Object.entries(taking).flatMap(([District, municipalities]) =>
  Object.entries(municipalities).flatMap(([Municipality, all]) =>
    all.map(([Name, [Description, Description_EN], [Purpose, Purpose_EN]]) =>
      ({ District, Municipality, Name, Description, Description_EN, Purpose, Purpose_EN }))))
  .map((organization, at) => OrganizationRec({ Id: at + 1, ...organization }))
