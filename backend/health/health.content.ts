import { randomFrom } from '../programme/random'
import type { Say } from '../runtime/sessions'

/** The partner health plan: where it has clinics, and what they do. */

const councilsOf: Record<string, string> = {
  'Aveiro': 'Águeda, Albergaria-a-Velha, Anadia, Arouca, Aveiro, Castelo de Paiva, Espinho, Estarreja, Ílhavo, Mealhada, Murtosa, Oliveira de Azeméis, Oliveira do Bairro, Ovar, Santa Maria da Feira, São João da Madeira, Sever do Vouga, Vagos, Vale de Cambra',
  'Beja': 'Aljustrel, Almodôvar, Alvito, Barrancos, Beja, Castro Verde, Cuba, Ferreira do Alentejo, Mértola, Moura, Odemira, Ourique, Serpa, Vidigueira',
  'Braga': 'Amares, Barcelos, Braga, Cabeceiras de Basto, Celorico de Basto, Esposende, Fafe, Guimarães, Póvoa de Lanhoso, Terras de Bouro, Vieira do Minho, Vila Nova de Famalicão, Vila Verde, Vizela',
  'Bragança': 'Alfândega da Fé, Bragança, Carrazeda de Ansiães, Freixo de Espada à Cinta, Macedo de Cavaleiros, Miranda do Douro, Mirandela, Mogadouro, Torre de Moncorvo, Vila Flor, Vimioso, Vinhais',
  'Castelo Branco': 'Belmonte, Castelo Branco, Covilhã, Fundão, Idanha-a-Nova, Oleiros, Penamacor, Proença-a-Nova, Sertã, Vila de Rei, Vila Velha de Ródão',
  'Coimbra': 'Arganil, Cantanhede, Coimbra, Condeixa-a-Nova, Figueira da Foz, Góis, Lousã, Mira, Miranda do Corvo, Montemor-o-Velho, Oliveira do Hospital, Pampilhosa da Serra, Penacova, Penela, Soure, Tábua, Vila Nova de Poiares',
  'Évora': 'Alandroal, Arraiolos, Borba, Estremoz, Évora, Montemor-o-Novo, Mora, Mourão, Portel, Redondo, Reguengos de Monsaraz, Vendas Novas, Viana do Alentejo, Vila Viçosa',
  'Faro': 'Albufeira, Alcoutim, Aljezur, Castro Marim, Faro, Lagoa, Lagos, Loulé, Monchique, Olhão, Portimão, São Brás de Alportel, Silves, Tavira, Vila do Bispo, Vila Real de Santo António',
  'Guarda': 'Aguiar da Beira, Almeida, Celorico da Beira, Figueira de Castelo Rodrigo, Fornos de Algodres, Gouveia, Guarda, Manteigas, Mêda, Pinhel, Sabugal, Seia, Trancoso, Vila Nova de Foz Côa',
  'Leiria': 'Alcobaça, Alvaiázere, Ansião, Batalha, Bombarral, Caldas da Rainha, Castanheira de Pera, Figueiró dos Vinhos, Leiria, Marinha Grande, Nazaré, Óbidos, Pedrógão Grande, Peniche, Pombal, Porto de Mós',
  'Lisboa': 'Alenquer, Amadora, Arruda dos Vinhos, Azambuja, Cadaval, Cascais, Lisboa, Loures, Lourinhã, Mafra, Odivelas, Oeiras, Sintra, Sobral de Monte Agraço, Torres Vedras, Vila Franca de Xira',
  'Portalegre': 'Alter do Chão, Arronches, Avis, Campo Maior, Castelo de Vide, Crato, Elvas, Fronteira, Gavião, Marvão, Monforte, Nisa, Ponte de Sor, Portalegre, Sousel',
  'Porto': 'Amarante, Baião, Felgueiras, Gondomar, Lousada, Maia, Marco de Canaveses, Matosinhos, Paços de Ferreira, Paredes, Penafiel, Porto, Póvoa de Varzim, Santo Tirso, Trofa, Valongo, Vila do Conde, Vila Nova de Gaia',
  'Santarém': 'Abrantes, Alcanena, Almeirim, Alpiarça, Benavente, Cartaxo, Chamusca, Constância, Coruche, Entroncamento, Ferreira do Zêzere, Golegã, Mação, Ourém, Rio Maior, Salvaterra de Magos, Santarém, Sardoal, Tomar, Torres Novas, Vila Nova da Barquinha',
  'Setúbal': 'Alcácer do Sal, Alcochete, Almada, Barreiro, Grândola, Moita, Montijo, Palmela, Santiago do Cacém, Seixal, Sesimbra, Setúbal, Sines',
  'Viana do Castelo': 'Arcos de Valdevez, Caminha, Melgaço, Monção, Paredes de Coura, Ponte da Barca, Ponte de Lima, Valença, Viana do Castelo, Vila Nova de Cerveira',
  'Vila Real': 'Alijó, Boticas, Chaves, Mesão Frio, Mondim de Basto, Montalegre, Murça, Peso da Régua, Ribeira de Pena, Sabrosa, Santa Marta de Penaguião, Valpaços, Vila Pouca de Aguiar, Vila Real',
  'Viseu': 'Armamar, Carregal do Sal, Castro Daire, Cinfães, Lamego, Mangualde, Moimenta da Beira, Mortágua, Nelas, Oliveira de Frades, Penalva do Castelo, Penedono, Resende, Santa Comba Dão, São João da Pesqueira, São Pedro do Sul, Sátão, Sernancelhe, Tabuaço, Tarouca, Tondela, Vila Nova de Paiva, Viseu, Vouzela',
}

/** Each speciality with what a visit costs, its examinations and its treatments. */
const care: [name: string, price: number, exams: string, treatments: string][] = [
  ['Medicina dentária', 20, 'Ortopantomografia, Radiografia dentária',
    'Limpeza dentária, Branqueamento dentário, Restauração de um dente, Extração de um dente, Desvitalização, Coroa em cerâmica, Implante dentário, Goteira para bruxismo'],
  ['Ortodontia', 25, 'Estudo ortodôntico, Telerradiografia',
    'Aparelho fixo, Aparelho removível, Alinhadores transparentes, Aparelho de contenção'],
  ['Medicina geral e familiar', 25, 'Exame médico para carta de condução, Exame médico desportivo',
    'Atestado médico, Remoção de pontos, Vacinação'],
  ['Dermatologia', 35, 'Dermatoscopia digital, Biópsia cutânea, Mapa de sinais',
    'Crioterapia de verrugas, Remoção de sinais, Tratamento de acne, Peeling químico'],
  ['Fisioterapia', 20, 'Avaliação postural',
    'Sessão de fisioterapia, Drenagem linfática, Reabilitação do joelho, Reabilitação do ombro, Fisioterapia respiratória, Reeducação do pavimento pélvico'],
  ['Nutrição', 25, 'Bioimpedância', 'Plano alimentar, Plano alimentar desportivo, Acompanhamento de perda de peso'],
  ['Análises clínicas', 12,
    'Análises ao sangue, Hemograma, Colesterol total, Glicemia, Urina tipo II, Função da tiroide, Teste de gravidez, Teste de alergias',
    ''],
  ['Oftalmologia', 35, 'Retinografia, Campo visual, Tomografia da retina, Medição da tensão ocular',
    'Cirurgia às cataratas, Correção da miopia por laser'],
  ['Optometria', 15, 'Exame à visão, Topografia da córnea', 'Adaptação de lentes de contacto, Terapia visual'],
  ['Ginecologia', 35, 'Ecografia ginecológica, Citologia, Colposcopia', 'Colocação de DIU, Colocação de implante'],
  ['Obstetrícia', 38, 'Ecografia do 1.º trimestre, Ecografia morfológica, Ecografia 3D, Cardiotocografia', 'Preparação para o parto'],
  ['Pediatria', 35, 'Rastreio do desenvolvimento, Rastreio auditivo infantil', 'Nebulização infantil, Vacinação infantil'],
  ['Cardiologia', 40,
    'Eletrocardiograma, Ecocardiograma, Prova de esforço, Holter de 24 horas, Medição da tensão por 24 horas', 'Reabilitação cardíaca'],
  ['Ortopedia', 38, 'Avaliação da marcha',
    'Infiltração articular, Imobilização com gesso, Cirurgia ao túnel cárpico, Artroscopia do joelho'],
  ['Otorrinolaringologia', 36, 'Audiograma, Timpanograma, Endoscopia nasal', 'Lavagem dos ouvidos, Cirurgia às amígdalas'],
  ['Psicologia', 30, 'Avaliação psicológica', 'Psicoterapia individual, Terapia de casal, Terapia familiar, Psicologia infantil'],
  ['Psiquiatria', 42, 'Avaliação de défice de atenção', 'Consulta de insónia, Acompanhamento de ansiedade'],
  ['Neurologia', 42, 'Eletroencefalograma, Eletromiografia, Estudo do sono', 'Tratamento da enxaqueca'],
  ['Gastrenterologia', 40, 'Endoscopia digestiva, Colonoscopia, Teste respiratório', 'Remoção de pólipos, Tratamento de hemorroidas'],
  ['Urologia', 38, 'Ecografia prostática, Fluxometria, Cistoscopia', 'Vasectomia, Tratamento de cálculos renais'],
  ['Endocrinologia', 40, 'Ecografia da tiroide, Densitometria óssea', 'Acompanhamento da diabetes, Acompanhamento da tiroide'],
  ['Pneumologia', 38, 'Espirometria, Teste do sono em casa, Radiografia ao tórax', 'Cessação tabágica, Reabilitação respiratória'],
  ['Reumatologia', 38, 'Capilaroscopia, Ecografia articular', 'Infiltração do ombro, Tratamento da osteoporose'],
  ['Alergologia', 38, 'Testes cutâneos, Provocação alimentar', 'Vacina para alergias, Acompanhamento da asma'],
  ['Radiologia', 28,
    'Ecografia abdominal, Ecografia mamária, Mamografia, Radiografia à coluna, Radiografia ao joelho, Ressonância magnética, Tomografia computorizada',
    ''],
  ['Medicina dentária infantil', 18, 'Primeira visita ao dentista', 'Limpeza dentária infantil, Selante de fissuras, Aplicação de flúor'],
  ['Periodontologia', 28, 'Estudo periodontal', 'Raspagem e alisamento, Enxerto de gengiva'],
  ['Podologia', 22, 'Estudo da pisada', 'Tratamento de calosidades, Tratamento de unha encravada, Palmilhas por medida'],
  ['Osteopatia', 28, 'Avaliação osteopática', 'Sessão de osteopatia, Osteopatia para bebés'],
  ['Terapia da fala', 25, 'Avaliação da fala, Avaliação da deglutição', 'Sessão de terapia da fala, Treino da voz'],
  ['Terapia ocupacional', 25, 'Avaliação sensorial', 'Sessão de terapia ocupacional, Reabilitação da mão'],
  ['Acupuntura', 25, 'Avaliação energética', 'Sessão de acupuntura, Acupuntura para a dor, Ventosas'],
  ['Medicina estética', 35, 'Análise da pele', 'Ácido hialurónico, Depilação a laser, Mesoterapia, Tratamento de varizes'],
  ['Cirurgia geral', 42, 'Avaliação pré-operatória', 'Cirurgia à hérnia, Cirurgia à vesícula, Drenagem de abcesso'],
  ['Cirurgia vascular', 42, 'Ecodoppler das pernas, Ecodoppler das carótidas', 'Cirurgia às varizes, Escleroterapia'],
  ['Medicina interna', 38, 'Check-up geral, Check-up executivo', 'Acompanhamento da hipertensão'],
  ['Medicina do sono', 40, 'Polissonografia', 'Adaptação de CPAP, Acompanhamento da apneia'],
  ['Medicina desportiva', 35, 'Avaliação física, Teste de lactato', 'Plano de treino, Recuperação de lesão'],
  ['Enfermagem', 10, 'Medição da tensão arterial, Medição da glicemia', 'Penso simples, Injeção, Algaliação'],
  ['Audiologia', 18, 'Exame auditivo, Avaliação do equilíbrio', 'Adaptação de aparelho auditivo, Terapia do zumbido'],
]

const words = (line: string) => line.split(', ').filter(Boolean)
const codeOf = (place: number, digits: number) => String(place + 1).padStart(digits, '0')

export const districts = Object.keys(councilsOf).map((name, at) => ({ code: codeOf(at, 2), name }))
export const councils = districts.flatMap(district =>
  words(councilsOf[district.name]!).map((name, at) => ({ code: district.code + codeOf(at, 2), name, district: district.code })))
export const services = ['Consultas', 'Exames', 'Tratamentos'].map((name, at) => ({ code: codeOf(at, 1), name }))
export const specialities = care.map(([name, price], at) => ({ code: codeOf(at, 2), name, price }))

/** Roughly what an act costs: a small one less than a visit, an operation far more. */
function priceOf(name: string, visit: number) {
  if (/Cirurgia|Implante dentário|Artroscopia|Alinhadores|Aparelho (fixo|auditivo)|laser/.test(name)) return visit * 14
  if (/Ressonância|Tomografia|Colonoscopia|Coroa|Polissonografia|Estudo do sono/.test(name)) return visit * 4
  return visit * randomFrom(name).between(.7, 1.5)
}

export const acts = care.flatMap(([speciality, visit, exams, treatments], at) => {
  const named = [[`Consulta de ${speciality.toLowerCase()}`, `Consulta de seguimento de ${speciality.toLowerCase()}`,
    `Consulta online de ${speciality.toLowerCase()}`], words(exams), words(treatments)]
  return named.flatMap((names, kind) => names.map((name, place) => ({
    code: codeOf(at, 2) + services[kind]!.code + codeOf(place, 2), name, speciality: codeOf(at, 2), service: services[kind]!.code,
    price: kind ? priceOf(name, visit) : visit * [1, .7, .8][place]!,
  })))
})

const names = ['Clínica do Largo', 'Clínica da Ponte', 'Policlínica Central', 'Centro Médico da Praça', 'Clínica São Lucas',
  'Clínica do Jardim', 'Centro Clínico do Rossio', 'Policlínica Nova', 'Clínica Santa Luzia', 'Clínica da Estação']
const streets = ['Rua da Estação', 'Largo da Fonte', 'Avenida da República', 'Rua do Comércio', 'Praça do Município', 'Rua Nova',
  'Avenida do Parque', 'Rua da Ponte']

/** One or two a council, and more where a district has its capital. Each does some of the specialities. */
export const clinics = councils.flatMap(council => {
  const { whole, oneOf, chance } = randomFrom(`clinics ${council.name}`)
  const isCapital = districts.some(({ name }) => name === council.name)
  const first = whole(0, names.length - 1)
  return Array.from({ length: isCapital ? 6 : whole(1, 2) }, (_, at) => ({
    name: `${names[(first + at) % names.length]!} de ${council.name}`, council,
    address: `${oneOf(streets)}, ${whole(1, 180)}, ${council.name}`,
    phone: `200 ${whole(100, 999)} ${whole(100, 999)}`,
    specialities: specialities.filter((_, place) => chance(place < 8 ? .75 : .4)).map(({ code }) => code),
  }))
})

/** In euros, in steps of 50 cents. */
export const priceAt = (clinic: string, act: typeof acts[number]) =>
  Math.round(act.price * randomFrom(clinic + act.code).between(.85, 1.3) * 2) / 2

/** What most people look for at first. */
export const popular = ['Limpeza dentária', 'Sessão de fisioterapia', 'Consulta de dermatologia', 'Análises ao sangue', 'Exame à visão']

export const savings = (say: Say) => [
  { Name: say('Medicina dentária', 'Dentist'), PriceWithout: 60, PriceWith: 18 },
  { Name: say('Dermatologia', 'Dermatology'), PriceWithout: 80, PriceWith: 35 },
  { Name: say('Fisioterapia', 'Physiotherapy'), PriceWithout: 45, PriceWith: 20 },
  { Name: say('Nutrição', 'Nutrition'), PriceWithout: 50, PriceWith: 25 },
]
