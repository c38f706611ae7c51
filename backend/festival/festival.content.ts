/*
 * Supplies what the food festival consists of: the treasure hunt, the dishes with their cooks, the
 * ticket limit and the dates. The hunt and the dishes are written in short form and turned into
 * the app's records once, when the module loads, with ids taken from their places in the lists.
 * The dates are worked out anew at each call, so they move on while the content stays. Dates and
 * round count both rest on `last`, so a change to it moves them together.
 */
import { ChefDishesRec, FoodFest_Challenges_OptionsRec, FoodFest_ChallengesRec, FoodFestRec } from '../../src/contracts/records/VL_FoodFest'
import { addDays } from '../../src/runtime/dates'
import { countedFrom, lastDay, timesAgain } from '../programme/dates'
import type { Words } from '../runtime/sessions'

interface Challenge {
  /**
   * Such a pair has the Portuguese first: `challenges` takes it apart by position, so a swapped
   * pair would show the wrong language.
   */
  name: Words
  /** A picture of public/art/. */
  picture: string
  code: string
  question: Words
  /** The right one stands at `right`, from 0. */
  answers: Words[]
  /**
   * Has to be an index into `answers`, so 0 to 2 where there are three. With any other number no
   * option would be marked as correct.
   */
  right: number
}

/** In the order of their stalls on the map. */
const hunt: Challenge[] = [
  { name: ['Forno a lenha', 'Wood oven'], picture: 'coupons/pizza', code: 'forno-7QK4',
    question: ['O que faz crescer a massa?', 'What makes the dough rise?'],
    answers: [['O azeite', 'Olive oil'], ['O fermento', 'Yeast'], ['O sal', 'Salt']], right: 1 },
  { name: ['Banca dos queijos', 'Cheese stall'], picture: 'coupons/cheese', code: 'queijos-2MX9',
    question: ['Que flor coalha o queijo da serra?', 'Which flower curdles the mountain cheese?'],
    answers: [['A do cardo', 'The thistle’s'], ['A da laranjeira', 'The orange tree’s'], ['A do alecrim', 'The rosemary’s']], right: 0 },
  { name: ['Peixe na brasa', 'Grilled fish'], picture: 'coupons/fish', code: 'brasa-5TD3',
    question: ['Que peixe se assa nos Santos Populares?', 'Which fish is grilled at the June festivals?'],
    answers: [['Truta', 'Trout'], ['Bacalhau', 'Cod'], ['Sardinha', 'Sardines']], right: 2 },
  { name: ['A panela da avó Leonor', 'Grandma Leonor’s pot'], picture: 'festival/pot', code: 'panela-8RW6',
    question: ['Que ervas perfumam esta caldeirada?', 'Which herbs scent this fish stew?'],
    answers: [['Hortelã e coentros', 'Mint and coriander'], ['Alecrim e canela', 'Rosemary and cinnamon'],
      ['Salsa e louro', 'Parsley and bay leaf']], right: 2 },
  { name: ['Lagar de azeite', 'Olive press'], picture: 'coupons/olives', code: 'lagar-3HN8',
    question: ['Quantos quilos de azeitona dão um litro de azeite?', 'How many kilos of olives make a litre of oil?'],
    answers: [['Meio', 'Half a kilo'], ['Cerca de seis', 'About six'], ['Mais de vinte', 'More than twenty']], right: 1 },
  { name: ['Gelado secreto', 'Secret ice cream'], picture: 'coupons/gelado', code: 'gelado-6PV2',
    question: ['Prove: a que sabe o gelado?', 'Taste it: what flavour is the ice cream?'],
    answers: [['A figo', 'Fig'], ['A coco', 'Coconut'], ['A manga', 'Mango']], right: 0 },
]

/**
 * Ids come from the place in `hunt`. Grandma Leonor's pot stands fourth, so it gets id 4 and its
 * options 40, 41 and 42, with orders 1 to 3; `right` is 2, so 42 is the correct one. Moving a
 * stall changes its ids. An eleventh answer would take the first option id of the next stall.
 */
export const challenges = hunt.map(({ name: [Label, Label_EN], picture, code, question: [Question_PT, Question_EN], answers, right }, at) =>
  FoodFest_ChallengesRec({
    Id: at + 1,
    Label,
    Label_EN,
    ImagePath: `/art/${picture}.svg`,
    Code: `https://velmora.example/festival/${code}`,
    Question_PT,
    Question_EN,
    Options: answers.map(([Option_PT, Option_EN], place) => FoodFest_Challenges_OptionsRec({
      Id: (at + 1) * 10 + place, FoodFestChallengeId: at + 1, Option_PT, Option_EN, Order: place + 1, Is_Correct: place === right,
    })),
  }))

/**
 * The place in the list makes both ids: Rui Teles stands second and gets `Id` 2 and `FF-2`.
 * Reserved tickets are kept under the `ExternalId`, so a dish put in anywhere but at the end would
 * hand tickets already held to another dish. `ChefPhoto` is written without folder and ending,
 * which are added here.
 */
export const dishes = [
  { ChefName: 'Leonor Vilar', ChefDish: 'Caldeirada da avó', ChefDish_EN: 'Grandma’s fish stew',
    ChefPhoto: 'festival/leonor', IsChef: true },
  { ChefName: 'Rui Teles', ChefDish: 'Arroz de polvo com coentros e raspa de limão',
    ChefDish_EN: 'Octopus rice with coriander and lemon zest', ChefPhoto: 'festival/rui', IsChef: true },
  { ChefName: 'Amadeu Vasconcelos', ChefDish: 'Açorda de camarão', ChefDish_EN: 'Bread stew with prawns',
    ChefPhoto: 'festival/amadeu', IsChef: true },
  { ChefName: 'Inês Caldas', ChefDish: 'Legumes assados no forno a lenha', ChefDish_EN: 'Vegetables from the wood oven',
    ChefPhoto: 'festival/ines', IsChef: true },
  { ChefName: 'Forno da Praça', ChefDish: 'Pão com chouriço', ChefDish_EN: 'Chouriço bread', ChefPhoto: 'coupons/bread', IsChef: false },
].map((dish, at) => ChefDishesRec({ ...dish, Id: at + 1, ChefPhoto: `/art/${dish.ChefPhoto}.svg`, ExternalId: `FF-${at + 1}` }))

/** So many tickets for one dish. */
export const maxTickets = 6

/** It ends after so many days. */
const last = 13

/**
 * Has to count with the same `last` as `festival`, since challenge ids and kept tickets are told
 * apart by this number and should change along with the dates.
 */
export const festivalsBefore = () => timesAgain(last)

/** It has begun, and goes on for two weeks. */
export const festival = () => FoodFestRec({
  StartDate: addDays(countedFrom(last), -1), EndDate: lastDay(last), OpensAt: '12:00', ClosesAt: '20:00',
  Place: 'Lojas Brevanta', Place_EN: 'Brevanta stores',
})
