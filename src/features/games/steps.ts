/*
 * Turns the endpoints that close a game into steps, each holding what it keeps, what it is called
 * and what is said once it is done. Turns that can win a prize are built by `play`; the missed
 * memory game and the snake have steps of their own. A caller hands its endpoint group to `playOf`
 * or `catchOf` and gets back the step already made here, found by comparing endpoints by identity.
 */
import { step, type Step } from '../../app/steps/step'
import { seeCoupon, type WonCoupon } from '../../app/wonCoupon'
import * as memory from '../../contracts/endpoints/memory'
import { Roulette, Roulette_QRCode, RedeemAwardWithVoucher, SpinDaBottle } from '../../contracts/endpoints/games'
import { HatTrick, LuckyCard, ScratchCard_GamePlay } from '../../contracts/endpoints/scratch'
import { Snake_Arena, Snake_Arena_Swipe } from '../../contracts/endpoints/snake'
import { boolean, countOf, go, integer, long, type OnceEndpoint, say, type Shape, text, type Values } from '../../runtime'

/** What a prize is called; nothing where the play won none. */
const prize = { Title: text(), Title_EN: text() }

const inSentence = (words: string) => words.charAt(0).toLowerCase() + words.slice(1)

/**
 * An empty Title comes back as it is, so a play without a prize has no sentence. Where only
 * Title_EN is empty, Title stands in the English sentence too.
 */
const won = ({ Title, Title_EN }: Values<typeof prize>) =>
  Title &&
  say(
    `Ganhou ${inSentence(Title)}: o prémio está nos seus cupões.`,
    `You’ve won ${inSentence(Title_EN || Title)}: the prize is in your coupons.`,
  )

export const noLongerCounts = () => say('Esta jogada já não conta. Veja os seus cupões.', 'This turn no longer counts. See your coupons.')

/** A play ends with what was drawn for it. */
const play = <I, S extends Shape>(endpoint: OnceEndpoint<I, { Success: boolean } & WonCoupon>, sent: S) =>
  step(endpoint, {
    isClaim: true,
    keeps: { ...sent, ...prize },
    name: () => say('Prémio de um jogo', 'Prize of a game'),
    // The type of `kept` is generic in what was sent, so the cast is needed to reach the prize
    // fields that `keeps` adds.
    done: kept => won(kept as Values<typeof prize>),
    undone: noLongerCounts,
    brings: ['Vouchers'],
    see: (_, coupon) => seeCoupon(coupon),
  })

/**
 * These six keep the same two fields, so one map makes them. `playOf` searches this list alone: a
 * game left out of it would give undefined there, in spite of the `!`.
 */
const drawn = [Roulette, Roulette_QRCode, SpinDaBottle, ScratchCard_GamePlay, LuckyCard, HatTrick].map(({ ReceiveAward }) =>
  play(ReceiveAward, { GamingCampaignId: long(), IsOver18: boolean() }),
)
/** How the play of such a game ends. */
export const playOf = ({ ReceiveAward }: Pick<typeof Roulette, 'ReceiveAward'>) => drawn.find(({ endpoint }) => endpoint === ReceiveAward)!

export const PlaySlots = play(RedeemAwardWithVoucher, {
  GamingCampaignId: long(),
  GamingCampaignTypeId: integer(),
  LastSyncHashCoupons: text(),
})
export const PlayMemory = play(memory.MG_RedeemAward, { GamingCampaignId: long(), AwardGuid: text() })

/** A game of memory that took too many turns. */
export const MissMemory = step(memory.MG_RedeemAward_TryAgain, {
  isClaim: true,
  keeps: { GamingCampaignId: long(), AwardGuid: text(), NoAwardGuid: text() },
  name: () => say('Jogo da Memória', 'Memory game'),
  // AllreadyPlay comes from the answer and not from what was kept. When it is true there is no
  // other try to promise, so nothing is said.
  done: (_, { AllreadyPlay }) =>
    AllreadyPlay
      ? undefined
      : say('Jogo da Memória: foi por pouco, e tem outra tentativa hoje.', 'Memory game: so close, and you have another try today.'),
  /** Whether there is a game for the prize left today. */
  brings: ['Vouchers'],
  see: () => go('MemoryGame'),
})

/** What ends a game's turn of the day. */
export const plays: Step[] = [...drawn, PlaySlots, PlayMemory]

export const pointsOf = (points: number) => countOf(points, ['ponto', 'pontos'], ['point', 'points'])

/** What ends a game of the snake. */
export const catches = [Snake_Arena, Snake_Arena_Swipe].map(({ AddPointAndLog }) =>
  step(AddPointAndLog, {
    isClaim: true,
    keeps: { Points: integer(), Campaign: text(), GamingCampaignId: long() },
    name: ({ Points }) => pointsOf(Points),
    done: ({ Points, Campaign }) =>
      say(`${Campaign}: juntou ${pointsOf(Points)} aos seus.`, `${Campaign}: ${pointsOf(Points)} added to yours.`),
    untouched: () => say('Os que já tinha continuam cá.', 'Those that you had are still here.'),
    see: () => go('Snake'),
  }),
)
/**
 * Only the endpoint objects of Snake_Arena and Snake_Arena_Swipe are found; another object of the
 * same shape would give undefined behind the `!`.
 */
export const catchOf = (server: Pick<typeof Snake_Arena, 'AddPointAndLog'>) =>
  catches.find(({ endpoint }) => endpoint === server.AddPointAndLog)!
