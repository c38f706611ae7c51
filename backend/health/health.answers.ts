/*
 * Answers the calls of a search for medical acts and their prices at clinics, from fixed content.
 * Filters narrow the acts, the clinics that offer them are joined on, and the resulting pairs are
 * searched, priced and sorted. Beside that it counts which acts are searched for, in a list in
 * memory that is shared by all accounts. A row of that list is shown only once its count reaches a
 * minimum, so that rare searches stay hidden.
 */
import * as server from '../../src/contracts/endpoints/health'
import { healthPlanPage } from '../../src/contracts/origins'
import { MedicalActRec, SpecialityRec, StatisticRec } from '../../src/contracts/records/Salvenor_CS/catalogue'
import { DropdownItemWAddOnRec, PriceCardRec } from '../../src/contracts/records/VelmoraSalvenor'
import { search } from '../../src/contracts/search'
import { answer } from '../runtime/answer'
import { allows } from '../runtime/limits'
import { digest, newSecret } from '../runtime/secrets'
import type { Say } from '../runtime/sessions'
import { acts, clinics, councils, districts, popular, priceAt, savings, services, specialities } from './health.content'

/** Rows know no person, and begin anew with the programme. What few have searched for is nobody else's business. */
const listed = 10
const isListed = ({ SearchNumber }: { SearchNumber: number }) => SearchNumber >= listed
/**
 * The starting counts fall by five from 50: the ninth name would start at 10 and still be listed,
 * a tenth at 5 and be hidden. Every name in `popular` has to be the exact name of an act, or
 * reading `act.code` throws while the module loads.
 */
const statistics = popular.map((name, at) => {
  const act = acts.find(act => act.name === name)!
  return StatisticRec({ Id: at + 1, MedicalActCode: act.code, SpecialityCode: act.speciality, SearchNumber: 50 - at * 5 })
})

type Act = (typeof acts)[number]
const actRow = ({ code, name, english, speciality }: Act, say: Say) =>
  MedicalActRec({ Id: Number(code), MedicalCode: code, Name: say(name, english), SpecialityCode: speciality })
/**
 * The code has to belong to a known act, since an unknown one would throw in `actRow`. The rows of
 * `statistics` meet this: they come from `acts` or are checked against it before they are added.
 */
const actOf = (code: string, say: Say) =>
  actRow(
    acts.find(act => act.code === code)!,
    say,
  )
const specialityRow = ({ code, name, english }: (typeof specialities)[number], say: Say) =>
  SpecialityRec({ Id: Number(code), SpecialityCode: code, Description: say(name, english) })

/**
 * A `MaxRecords` of 0 means no limit. With a `StartIndex` of 20 and a `MaxRecords` of 10, rows 20
 * to 29 are returned; a start beyond the end gives an empty list.
 */
const page = <T>(rows: T[], { MaxRecords, StartIndex }: { MaxRecords: number; StartIndex: number }) =>
  rows.slice(StartIndex, MaxRecords ? StartIndex + MaxRecords : undefined)
/**
 * Both languages are searched, whichever one the answer is in.
 */
const textsOf = ({ name, english, words }: Act) => [name, english, words]

answer(server.Halvesta, () => ({ HalvestaURL: healthPlanPage }))
answer(server.GetSavingExamples, (_, { say }) => ({ Examples: savings(say) }))
/** Only invoices, which are the second subject, are about the tax number. */
answer(server.CheckNIF, ({ SubjectId }) => ({ IsMandatory: SubjectId === 2 }))

// `filter` makes a new array, so sorting it leaves the order of the shared `statistics` alone.
// Hidden rows are dropped before paging and take up no places on a page.
answer(server.GetMedicalActsMostSearched, (inputs, { say }) => ({
  List: page(
    statistics.filter(isListed).sort((a, b) => b.SearchNumber - a.SearchNumber),
    inputs,
  ).map(Statistic => ({ MedicalAct: actOf(Statistic.MedicalActCode, say), Statistic })),
}))
// A row that is still hidden gives the same empty list as an id that doesn't exist, so its
// existence isn't given away.
answer(server.GetStatisticById, ({ StatisticId }, { say }) => ({
  List: statistics
    .filter(row => row.Id === StatisticId && isListed(row))
    .map(Statistic => ({
      Speciality: specialityRow(
        specialities.find(({ code }) => code === Statistic.SpecialityCode)!,
        say,
      ),
      MedicalAct: actOf(Statistic.MedicalActCode, say),
      Statistic,
    })),
}))
answer(server.GetSpecialitiesBySpecialityCode, (inputs, { say }) => ({
  List: page(
    specialities.filter(({ code }) => !inputs.SpecialityCode || code === inputs.SpecialityCode),
    inputs,
  ).map(row => ({ Speciality: specialityRow(row, say) })),
}))
answer(server.GetMedicalActsByMedicalCode, (inputs, { say }) => ({
  List: page(
    search(inputs.Search, acts, act => [act.code, ...textsOf(act)]),
    inputs,
  ).map(act => ({ MedicalAct: actRow(act, say) })),
}))

/**
 * An empty choice lets everything through; where both are given, an act has to meet both.
 */
const within =
  ({ Specialities, Service }: { Specialities: string; Service: string }) =>
  (act: Act) =>
    (!Specialities || act.speciality === Specialities) && (!Service || act.service === Service)
const option = (Value: string, Text: string, ParentId = '', Words = '') => DropdownItemWAddOnRec({ Value, Text, ParentId, Words })

// Each service is tested in place of the chosen one, so the list offers all services that go with
// the chosen speciality and choosing one doesn't remove the others. The acts do follow both
// choices. `ParentId` ties a council to its district and an act to its speciality.
answer(server.GetSearchFilters, ({ PriceSearch: chosen }, { say }) => ({
  Districts: districts.map(({ code, name }) => option(code, name)),
  Councils: councils.map(({ code, name, district }) => option(code, name, district)),
  Services: services
    .filter(({ code }) => acts.some(within({ ...chosen, Service: code })))
    .map(({ code, name, english }) => option(code, say(name, english))),
  MedicalActs: acts
    .filter(within(chosen))
    .map(({ code, name, english, speciality, words }) => option(code, say(name, english), speciality, words)),
}))

/** More than anybody reads. */
const mostPrices = 100

answer(server.GetPrices, ({ PriceSearch: chosen }, { say }) => {
  // Whoever names an act has said enough.
  const wanted = acts.filter(chosen.MedicalAct ? ({ code }) => code === chosen.MedicalAct : within(chosen))
  // One entry for each pair of clinic and act: two clinics that both cover the specialities of
  // three wanted acts give six.
  const offered = clinics
    .filter(
      ({ council }) => (!chosen.District || council.district === chosen.District) && (!chosen.Council || council.code === chosen.Council),
    )
    .flatMap(clinic => wanted.filter(act => clinic.specialities.includes(act.speciality)).map(act => ({ clinic, act })))
  // Prices are worked out only for what the search has left, and the cheapest come first.
  const found = search(chosen.Search, offered, ({ clinic, act }) => [...textsOf(act), clinic.name])
    .map(({ clinic, act }) => ({ clinic, act, price: priceAt(clinic.name, act) }))
    .sort((a, b) => a.price - b.price)
  // `Count` is taken before the cut: with 250 finds it says 250, while the list holds the 100
  // cheapest.
  return {
    Count: found.length,
    PriceCardList: found.slice(0, mostPrices).map(({ clinic, act, price }) =>
      PriceCardRec({
        HospitalName: clinic.name,
        MedicalCodeName: say(act.name, act.english),
        Phone: clinic.phone,
        Address: clinic.address,
        Price: say(`${price.toFixed(2).replace('.', ',')}\u00A0€`, `€${price.toFixed(2)}`),
      }),
    ),
  }
})

/** Who has searched for what can't be read from it. */
const key = newSecret()

/** Somebody who searches for the same again and again counts once a day. */
answer(server.IncrementStatistic, ({ MedicalActCode, SpecialityCode }, { account }) => {
  // Act and speciality have to belong together. This keeps made-up codes out of the statistics,
  // where `actOf` couldn't resolve them.
  const isKnown = acts.some(act => act.code === MedicalActCode && act.speciality === SpecialityCode)
  // The check for a known act comes first, so an unknown one doesn't use up the day's allowance.
  // The digest leaves the speciality out, so the limit is for each cardholder and act.
  if (!isKnown || !allows(digest(`${key} ${account.CardNumber} ${MedicalActCode}`), 1, 24 * 60)) return {}
  const row = statistics.find(row => row.MedicalActCode === MedicalActCode && row.SpecialityCode === SpecialityCode)
  // An act without a row starts at 1 and stays out of the lists until its tenth count. Ids follow
  // the length of the list, which works as long as no row is removed.
  if (row) row.SearchNumber++
  else statistics.push(StatisticRec({ Id: statistics.length + 1, MedicalActCode, SpecialityCode, SearchNumber: 1 }))
  return {}
})
