import { OrganizationRec } from '../../src/contracts/records/VL_MissaoBrevanta_CS'

/** Who takes part in the Christmas mission, by district and municipality. */
const taking: Record<string, Record<string, [name: string, about: string, purpose: string][]>> = {
  Braga: {
    Barcelos: [['Mesa Posta', 'Serve cem refeições quentes por dia, e mais uma para quem chega atrasado.',
      'Com os seus vales, enche a despensa de janeiro.']],
    Braga: [
      ['Casa do Sol', 'Um lar para 24 crianças, com os trabalhos de casa feitos à mesa da cozinha.',
        'Com os seus vales, compra os presentes que elas pediram.'],
      ['Mão Cheia', 'Recolhe o que sobra no mercado e faz sopa para quem dorme na rua.',
        'Com os seus vales, compra panelas maiores e cobertores.'],
    ],
    Guimarães: [['Avós de Porta Aberta', 'Visita 90 pessoas que vivem sozinhas, todas as semanas.',
      'Com os seus vales, leva a ceia a casa de cada uma.']],
  },
  Coimbra: {
    Coimbra: [
      ['Associação de Apoio às Famílias do Vale da Ribeira',
        'Há 32 anos que ninguém janta sozinho nesta casa. A associação leva refeições quentes, cabazes e companhia a 140 famílias.',
        'Com os seus vales, compra o que falta para a ceia de Natal.'],
      ['Refúgio Quatro Patas', 'Trata 60 cães e gatos até encontrarem uma família.', 'Com os seus vales, compra ração e vacinas.'],
      ['Cadeira Vazia', 'Junta à mesma mesa quem passaria o Natal sozinho.', 'Com os seus vales, põe mais trinta lugares.'],
    ],
    'Figueira da Foz': [['Maré de Ajuda', 'Apoia famílias de pescadores quando o mar não deixa sair.',
      'Com os seus vales, faz cabazes para o inverno.']],
    Lousã: [['Serra Amiga', 'Leva compras e medicamentos às aldeias da serra.', 'Com os seus vales, paga a lenha de quinze casas.']],
  },
  Faro: {
    Faro: [['Porto Seguro', 'Acolhe mães e filhos que tiveram de sair de casa.', 'Com os seus vales, compra roupa de cama e brinquedos.']],
    Olhão: [['Rede Solidária da Ria', 'Distribui peixe e legumes frescos a 70 famílias.', 'Com os seus vales, compra uma arca nova.']],
  },
  Lisboa: {
    Amadora: [['Bairro com Futuro', 'Dá explicações e lanche a 80 alunos, todas as tardes.',
      'Com os seus vales, compra livros e lanches.']],
    Lisboa: [
      ['Noite Quente', 'Percorre a cidade todas as noites com sopa, café e conversa.', 'Com os seus vales, compra termos e agasalhos.'],
      ['Oficina dos Brinquedos', 'Conserta brinquedos e oferece-os como novos.', 'Com os seus vales, compra tintas e pilhas.'],
    ],
    Sintra: [['Colo de Avó', 'Cuida de bebés enquanto os pais trabalham por turnos.', 'Com os seus vales, compra fraldas e papas.']],
  },
  Porto: {
    Gaia: [['Horta de Todos', 'Cultiva legumes com pessoas que procuram trabalho.', 'Com os seus vales, compra sementes e ferramentas.']],
    Matosinhos: [['Farol', 'Acompanha doentes que não têm quem os leve ao hospital.', 'Com os seus vales, paga as viagens do inverno.']],
    Porto: [
      ['Coração da Ribeira', 'Cozinha para 200 pessoas no Natal, com 40 voluntários.', 'Com os seus vales, compra o bacalhau da consoada.'],
      ['Casa dos Livros', 'Lê histórias às crianças internadas.', 'Com os seus vales, enche uma estante nova.'],
    ],
  },
}

export const organizations = Object.entries(taking).flatMap(([District, municipalities]) =>
  Object.entries(municipalities).flatMap(([Municipality, all]) => all
    .map(([Name, Description, Purpose]) => ({ District, Municipality, Name, Description, Purpose }))))
  .map((organization, at) => OrganizationRec({ Id: at + 1, ...organization }))
