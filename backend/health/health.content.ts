/*
 * Builds the plan's catalogue once, when the module loads, out of two compact tables: councils
 * listed under their districts, and specialities with a price and bilingual lists. Small helpers
 * split the lists and number the entries, and the exported lists then refer to one another through
 * those codes. A code comes from an entry's place, so inserting or reordering a row renumbers what
 * follows it. Later constants read earlier ones while they are built: councils need districts,
 * acts need services, and clinics need councils and specialities. Only the price at a given clinic
 * and the savings table are worked out on request.
 */
import { randomFrom } from '../programme/random'
import type { Say, Words } from '../runtime/sessions'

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

/** Each speciality with what a visit costs, its examinations and its treatments, each in both languages. */
const care: [name: Words, price: number, exams: string, treatments: string][] = [
  [['Medicina dentária', 'Dentistry'], 20,
    `Ortopantomografia = Panoramic dental X-ray, Radiografia dentária = Dental X-ray`,
    `Limpeza dentária = Dental cleaning, Branqueamento dentário = Teeth whitening, Restauração de um dente = Filling,
     Extração de um dente = Tooth extraction, Desvitalização = Root canal treatment, Coroa em cerâmica = Ceramic crown,
     Implante dentário = Dental implant, Goteira para bruxismo = Night guard for tooth grinding`],
  [['Ortodontia', 'Orthodontics'], 25,
    `Estudo ortodôntico = Orthodontic assessment, Telerradiografia = Skull X-ray for braces`,
    `Aparelho fixo = Fixed braces, Aparelho removível = Removable braces, Alinhadores transparentes = Clear aligners,
     Aparelho de contenção = Retainer`],
  [['Medicina geral e familiar', 'General practice'], 25,
    `Exame médico para carta de condução = Medical for a driving licence, Exame médico desportivo = Medical for sports`,
    `Atestado médico = Medical certificate, Remoção de pontos = Stitch removal, Vacinação = Vaccination`],
  [['Dermatologia', 'Dermatology'], 35,
    `Dermatoscopia digital = Digital dermoscopy, Biópsia cutânea = Skin biopsy, Mapa de sinais = Mole mapping`,
    `Crioterapia de verrugas = Wart freezing, Remoção de sinais = Mole removal, Tratamento de acne = Acne treatment,
     Peeling químico = Chemical peel`],
  [['Fisioterapia', 'Physiotherapy'], 20,
    `Avaliação postural = Posture assessment`,
    `Sessão de fisioterapia = Physiotherapy session, Drenagem linfática = Lymphatic drainage,
     Reabilitação do joelho = Knee rehabilitation, Reabilitação do ombro = Shoulder rehabilitation,
     Fisioterapia respiratória = Chest physiotherapy, Reeducação do pavimento pélvico = Pelvic floor training`],
  [['Nutrição', 'Nutrition'], 25,
    `Bioimpedância = Body composition test`,
    `Plano alimentar = Eating plan, Plano alimentar desportivo = Eating plan for sports,
     Acompanhamento de perda de peso = Weight loss support`],
  [['Análises clínicas', 'Laboratory tests'], 12,
    `Análises ao sangue = Blood tests, Hemograma = Full blood count, Colesterol total = Total cholesterol,
     Glicemia = Blood sugar test, Urina tipo II = Urine test, Função da tiroide = Thyroid function test,
     Teste de gravidez = Pregnancy test, Teste de alergias = Allergy blood test`,
    ''],
  [['Oftalmologia', 'Ophthalmology'], 35,
    `Retinografia = Retinal photograph, Campo visual = Visual field test, Tomografia da retina = Retinal scan,
     Medição da tensão ocular = Eye pressure test`,
    `Cirurgia às cataratas = Cataract surgery, Correção da miopia por laser = Laser eye surgery`],
  [['Optometria', 'Optometry'], 15,
    `Exame à visão = Eye test, Topografia da córnea = Corneal mapping`,
    `Adaptação de lentes de contacto = Contact lens fitting, Terapia visual = Vision therapy`],
  [['Ginecologia', 'Gynaecology'], 35,
    `Ecografia ginecológica = Gynaecological ultrasound, Citologia = Smear test, Colposcopia = Colposcopy`,
    `Colocação de DIU = IUD fitting, Colocação de implante = Contraceptive implant fitting`],
  [['Obstetrícia', 'Obstetrics'], 38,
    `Ecografia do 1.º trimestre = First trimester ultrasound, Ecografia morfológica = Anomaly scan, Ecografia 3D = 3D ultrasound,
     Cardiotocografia = Cardiotocography`,
    `Preparação para o parto = Antenatal classes`],
  [['Pediatria', 'Paediatrics'], 35,
    `Rastreio do desenvolvimento = Development check, Rastreio auditivo infantil = Children’s hearing screening`,
    `Nebulização infantil = Children’s nebuliser treatment, Vacinação infantil = Children’s vaccination`],
  [['Cardiologia', 'Cardiology'], 40,
    `Eletrocardiograma = Electrocardiogram (ECG), Ecocardiograma = Echocardiogram, Prova de esforço = Cardiac stress test,
     Holter de 24 horas = 24-hour heart monitor, Medição da tensão por 24 horas = 24-hour blood pressure monitor`,
    `Reabilitação cardíaca = Cardiac rehabilitation`],
  [['Ortopedia', 'Orthopaedics'], 38,
    `Avaliação da marcha = Gait assessment`,
    `Infiltração articular = Joint injection, Imobilização com gesso = Plaster cast,
     Cirurgia ao túnel cárpico = Carpal tunnel surgery, Artroscopia do joelho = Knee arthroscopy`],
  [['Otorrinolaringologia', 'Ear, nose and throat'], 36,
    `Audiograma = Audiogram, Timpanograma = Tympanogram, Endoscopia nasal = Nasal endoscopy`,
    `Lavagem dos ouvidos = Ear wax removal, Cirurgia às amígdalas = Tonsil surgery`],
  [['Psicologia', 'Psychology'], 30,
    `Avaliação psicológica = Psychological assessment`,
    `Psicoterapia individual = Individual psychotherapy, Terapia de casal = Couples therapy, Terapia familiar = Family therapy,
     Psicologia infantil = Child psychology`],
  [['Psiquiatria', 'Psychiatry'], 42,
    `Avaliação de défice de atenção = Attention deficit assessment`,
    `Consulta de insónia = Insomnia appointment, Acompanhamento de ansiedade = Anxiety care`],
  [['Neurologia', 'Neurology'], 42,
    `Eletroencefalograma = Electroencephalogram (EEG), Eletromiografia = Electromyography, Estudo do sono = Sleep study`,
    `Tratamento da enxaqueca = Migraine treatment`],
  [['Gastrenterologia', 'Gastroenterology'], 40,
    `Endoscopia digestiva = Gastroscopy, Colonoscopia = Colonoscopy, Teste respiratório = Breath test`,
    `Remoção de pólipos = Polyp removal, Tratamento de hemorroidas = Haemorrhoid treatment`],
  [['Urologia', 'Urology'], 38,
    `Ecografia prostática = Prostate ultrasound, Fluxometria = Urine flow test, Cistoscopia = Cystoscopy`,
    `Vasectomia = Vasectomy, Tratamento de cálculos renais = Kidney stone treatment`],
  [['Endocrinologia', 'Endocrinology'], 40,
    `Ecografia da tiroide = Thyroid ultrasound, Densitometria óssea = Bone density scan`,
    `Acompanhamento da diabetes = Diabetes care, Acompanhamento da tiroide = Thyroid care`],
  [['Pneumologia', 'Respiratory medicine'], 38,
    `Espirometria = Spirometry, Teste do sono em casa = Sleep test at home, Radiografia ao tórax = Chest X-ray`,
    `Cessação tabágica = Help to stop smoking, Reabilitação respiratória = Lung rehabilitation`],
  [['Reumatologia', 'Rheumatology'], 38,
    `Capilaroscopia = Capillaroscopy, Ecografia articular = Joint ultrasound`,
    `Infiltração do ombro = Shoulder injection, Tratamento da osteoporose = Osteoporosis treatment`],
  [['Alergologia', 'Allergy care'], 38,
    `Testes cutâneos = Skin prick tests, Provocação alimentar = Food challenge test`,
    `Vacina para alergias = Allergy vaccine, Acompanhamento da asma = Asthma care`],
  [['Radiologia', 'Radiology'], 28,
    `Ecografia abdominal = Abdominal ultrasound, Ecografia mamária = Breast ultrasound, Mamografia = Mammogram,
     Radiografia à coluna = Spine X-ray, Radiografia ao joelho = Knee X-ray, Ressonância magnética = MRI scan,
     Tomografia computorizada = CT scan`,
    ''],
  [['Medicina dentária infantil', 'Children’s dentistry'], 18,
    `Primeira visita ao dentista = First visit to the dentist`,
    `Limpeza dentária infantil = Children’s dental cleaning, Selante de fissuras = Fissure sealant,
     Aplicação de flúor = Fluoride treatment`],
  [['Periodontologia', 'Periodontics'], 28,
    `Estudo periodontal = Gum assessment`,
    `Raspagem e alisamento = Deep gum cleaning, Enxerto de gengiva = Gum graft`],
  [['Podologia', 'Podiatry'], 22,
    `Estudo da pisada = Footprint study`,
    `Tratamento de calosidades = Corn and callus treatment, Tratamento de unha encravada = Ingrown toenail treatment,
     Palmilhas por medida = Custom insoles`],
  [['Osteopatia', 'Osteopathy'], 28,
    `Avaliação osteopática = Osteopathic assessment`,
    `Sessão de osteopatia = Osteopathy session, Osteopatia para bebés = Osteopathy for babies`],
  [['Terapia da fala', 'Speech therapy'], 25,
    `Avaliação da fala = Speech assessment, Avaliação da deglutição = Swallowing assessment`,
    `Sessão de terapia da fala = Speech therapy session, Treino da voz = Voice training`],
  [['Terapia ocupacional', 'Occupational therapy'], 25,
    `Avaliação sensorial = Sensory assessment`,
    `Sessão de terapia ocupacional = Occupational therapy session, Reabilitação da mão = Hand rehabilitation`],
  [['Acupuntura', 'Acupuncture'], 25,
    `Avaliação energética = Energy assessment`,
    `Sessão de acupuntura = Acupuncture session, Acupuntura para a dor = Acupuncture for pain, Ventosas = Cupping`],
  [['Medicina estética', 'Aesthetic medicine'], 35,
    `Análise da pele = Skin analysis`,
    `Ácido hialurónico = Hyaluronic acid filler, Depilação a laser = Laser hair removal, Mesoterapia = Mesotherapy,
     Tratamento de varizes = Spider vein treatment`],
  [['Cirurgia geral', 'General surgery'], 42,
    `Avaliação pré-operatória = Pre-surgery assessment`,
    `Cirurgia à hérnia = Hernia surgery, Cirurgia à vesícula = Gallbladder surgery, Drenagem de abcesso = Abscess drainage`],
  [['Cirurgia vascular', 'Vascular surgery'], 42,
    `Ecodoppler das pernas = Leg vein ultrasound, Ecodoppler das carótidas = Neck artery ultrasound`,
    `Cirurgia às varizes = Varicose vein surgery, Escleroterapia = Sclerotherapy`],
  [['Medicina interna', 'Internal medicine'], 38,
    `Check-up geral = General check-up, Check-up executivo = Executive check-up`,
    `Acompanhamento da hipertensão = High blood pressure care`],
  [['Medicina do sono', 'Sleep medicine'], 40,
    `Polissonografia = Overnight sleep study`,
    `Adaptação de CPAP = CPAP fitting, Acompanhamento da apneia = Sleep apnoea care`],
  [['Medicina desportiva', 'Sports medicine'], 35,
    `Avaliação física = Fitness assessment, Teste de lactato = Lactate test`,
    `Plano de treino = Training plan, Recuperação de lesão = Injury recovery`],
  [['Enfermagem', 'Nursing'], 10,
    `Medição da tensão arterial = Blood pressure check, Medição da glicemia = Blood sugar check`,
    `Penso simples = Simple dressing, Injeção = Injection, Algaliação = Urinary catheter`],
  [['Audiologia', 'Audiology'], 18,
    `Exame auditivo = Hearing test, Avaliação do equilíbrio = Balance assessment`,
    `Adaptação de aparelho auditivo = Hearing aid fitting, Terapia do zumbido = Tinnitus therapy`],
]

/**
 * The separator is a comma with whitespace after it, and that whitespace may be a line break, so
 * the lists in care can wrap over several lines. A name must therefore not contain a comma
 * followed by a space. Splitting an empty string gives one empty entry; the filter drops it, so a
 * speciality without treatments yields no acts instead of a nameless one.
 */
const words = (line: string) => line.split(/,\s+/).filter(Boolean)
/**
 * 'Hemograma = Full blood count' becomes ['Hemograma', 'Full blood count'], Portuguese first. The
 * cast isn't checked: an entry without ' = ', spaces included, would compile and leave its English
 * name undefined.
 */
const named = (line: string) => words(line).map(both => both.split(' = ') as Words)
/**
 * Turns a zero-based place into a one-based code: codeOf(0, 2) is '01' and codeOf(11, 2) is '12'.
 * Padding never shortens, so a hundredth entry would become '100' and break the fixed width that
 * the joined codes rely on. Two digits have room for 99 entries, one digit for 9.
 */
const codeOf = (place: number, digits: number) => String(place + 1).padStart(digits, '0')

/**
 * Object.keys keeps the order in which the names are written, so Aveiro is '01', Beja '02' and
 * Viseu, the last, '18'. A new district placed in the middle changes the codes of those after it,
 * and with them the codes of their councils.
 */
export const districts = Object.keys(councilsOf).map((name, at) => ({ code: codeOf(at, 2), name }))
/**
 * Numbering starts again in each district and the district's code goes in front, which keeps the
 * four digits unique: Águeda is '0101' and Aljustrel '0201'. The lookup can't miss, because the
 * district names are the keys of the same table.
 */
export const councils = districts.flatMap(district =>
  words(councilsOf[district.name]!).map((name, at) => ({ code: district.code + codeOf(at, 2), name, district: district.code })))
/**
 * The order is fixed by acts, which picks a service by index: 0 for visits, 1 for examinations, 2
 * for treatments. Swapping two names here would file the acts under the wrong service without any
 * error. Their codes are '1', '2' and '3'.
 */
export const services = named('Consultas = Appointments, Exames = Tests, Tratamentos = Treatments')
  .map(([name, english], at) => ({ code: codeOf(at, 1), name, english }))
/**
 * The code is the row's place in care. Acts works out the same code from the same place, so the
 * two agree as long as both go through the whole table in its own order. Filtering or sorting care
 * in just one of them would attach acts to the wrong speciality.
 */
export const specialities = care.map(([[name, english], price], at) => ({ code: codeOf(at, 2), name, english, price }))

/** Roughly what an act costs: a small one less than a visit, an operation far more. */
function priceOf(name: string, visit: number) {
  // The first pattern that matches decides, so the dearest group is tested first. Patterns match
  // anywhere in the Portuguese name: 'Implante dentário' at a visit price of 20 comes to 280, and
  // 'Depilação a laser' at 35 to 490. 'Aparelho fixo' belongs here, while 'Aparelho removível'
  // falls through to the last line.
  if (/Cirurgia|Implante dentário|Artroscopia|Alinhadores|Aparelho (fixo|auditivo)|laser/.test(name)) return visit * 14
  // The middle group costs four visits: 'Ressonância magnética' at 28 comes to 112. The capital in
  // 'Tomografia' matters, since 'Ortopantomografia' holds the same letters in lower case and would
  // otherwise be charged as a scan.
  if (/Ressonância|Tomografia|Colonoscopia|Coroa|Polissonografia|Estudo do sono/.test(name)) return visit * 4
  // Everything else gets a factor between .7 and 1.5, so a visit price of 20 gives something from
  // 14 to 30. The key is the act's name alone, without its speciality. The result stays unrounded
  // here: priceAt applies the clinic's own factor first and then rounds to half euros, so 35 with
  // a factor of 1.1 becomes 38.5.
  return visit * randomFrom(name).between(.7, 1.5)
}

/** What people call it. */
const everyday: [official: RegExp, words: string][] = [
  [/dentári|Ortodontia|Periodontologia/, 'dentes dentista teeth dentist'],
  [/radiografia|Ortopantomografia/i, 'raio raios x RX'],
  [/Tomografia computorizada/, 'TAC cabeça'],
  [/Nutrição/, 'nutricionista dietista dietitian'],
  [/Consulta/, 'médico doctor'],
  [/Medicina geral/, 'GP'],
  [/Análises ao sangue|Hemograma/, 'exame exames sangue'],
  [/Extração de um dente/, 'tirar arrancar'],
  [/Oftalmologia|Optometria/, 'olhos vista oculista eyes'],
  [/Eletrocardiograma/, 'ECG'],
  [/Citologia/, 'papanicolau'],
]

/**
 * Flattens the specialities into one list of acts. An act's code has five digits: two for the
 * speciality, one for the service and two for the place within that service. The first dental
 * examination is '01' + '2' + '01' = '01201', and the first dental treatment, 'Limpeza dentária',
 * is '01301'.
 */
export const acts = care.flatMap(([[speciality, english], visit, exams, treatments], at) => {
  // The order of these visits is also their price list: the factors 1, .7 and .8 below are picked
  // by place. The speciality goes to lower case because it stands inside the Portuguese phrase, as
  // in 'Consulta de dermatologia', a spelling that popular repeats. The English name opens its
  // phrase and keeps its capital.
  const visits: Words[] = [
    [`Consulta de ${speciality.toLowerCase()}`, `${english} appointment`],
    [`Consulta de seguimento de ${speciality.toLowerCase()}`, `${english} follow-up`],
  ]
  // Laboratory tests and radiology get no online visit. For the others it has to be added last,
  // since place 2 is what gives it the factor .8: dermatology at 35 costs 28 online.
  if (!/^(Análises|Radiologia)/.test(speciality)) visits.push([`Consulta online de ${speciality.toLowerCase()}`, `${english} appointment online`])
  // The three lists stand in the order of services, so kind serves both as index into services and
  // as test for a visit, where it is 0. A dental visit at 20 thus costs 20, then 14 for the
  // follow-up and 16 online. Everyday words are matched against speciality and name together:
  // 'Medicina dentária Ortopantomografia' collects the words for teeth as well as those for
  // X-rays. An act that matches no pattern gets an empty string.
  return [visits, named(exams), named(treatments)].flatMap((names, kind) => names.map(([name, english], place) => ({
    code: codeOf(at, 2) + services[kind]!.code + codeOf(place, 2), name, english, speciality: codeOf(at, 2), service: services[kind]!.code,
    price: kind ? priceOf(name, visit) : visit * [1, .7, .8][place]!,
    words: everyday.filter(([official]) => official.test(`${speciality} ${name}`)).map(([, words]) => words).join(' '),
  })))
})

/**
 * A council takes consecutive names from this list, so it must hold at least as many as the
 * largest number of clinics in one council, now six. With fewer, the wrap-around would give two
 * clinics of a capital the same name.
 */
const names = ['Clínica do Largo', 'Clínica da Ponte', 'Policlínica Central', 'Centro Médico da Praça', 'Clínica São Lucas',
  'Clínica do Jardim', 'Centro Clínico do Rossio', 'Policlínica Nova', 'Clínica Santa Luzia', 'Clínica da Estação']
/**
 * Streets are drawn separately for each clinic, so unlike the names they may repeat within a
 * council.
 */
const streets = ['Rua da Estação', 'Largo da Fonte', 'Avenida da República', 'Rua do Comércio', 'Praça do Município', 'Rua Nova',
  'Avenida do Parque', 'Rua da Ponte']

/** One or two a council, and more where a district has its capital. Each does some of the specialities. */
export const clinics = councils.flatMap(council => {
  // One source, keyed by the council's name, supplies the choices for all of its clinics. The key
  // leaves the code out, so it stays the same when councils are reordered and renumbered.
  const { whole, oneOf, chance } = randomFrom(`clinics ${council.name}`)
  // A council counts as a capital when it bears the name of a district, as Faro or Viseu does. A
  // change in the spelling of only one of the two tables would cost that council its extra
  // clinics.
  const isCapital = districts.some(({ name }) => name === council.name)
  // Where to start in the list of names. A capital that starts at 8 takes places 8, 9, 0, 1, 2 and
  // 3, because the index below wraps at the end of the list.
  const first = whole(0, names.length - 1)
  // Capitals get six clinics, other councils one or two. The first eight specialities in care,
  // down to ophthalmology, have a chance of .75 at each clinic and the rest .4, so moving a row of
  // care across that boundary changes how widely it is offered. Each speciality is drawn for
  // itself, so the number varies between clinics. The clinic keeps its council as an object but
  // its specialities only as codes.
  return Array.from({ length: isCapital ? 6 : whole(1, 2) }, (_, at) => ({
    name: `${names[(first + at) % names.length]!}, ${council.name}`, council,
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

/**
 * Takes say because the names depend on who asks, so the rows are made anew at each call. The
 * prices are written by hand: changing a visit's price in care doesn't carry over to this table.
 */
export const savings = (say: Say) => [
  { Name: say('Medicina dentária', 'Dentist'), PriceWithout: 60, PriceWith: 18 },
  { Name: say('Dermatologia', 'Dermatology'), PriceWithout: 80, PriceWith: 35 },
  { Name: say('Fisioterapia', 'Physiotherapy'), PriceWithout: 45, PriceWith: 20 },
  { Name: say('Nutrição', 'Nutrition'), PriceWithout: 50, PriceWith: 25 },
]
