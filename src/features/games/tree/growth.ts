import { grownTree } from '../../../contracts/endpoints/tree'

/** The night look stands from nine in the evening until eight in the morning. */
export const isNight = (hour: number) => hour >= 21 || hour < 8

/** The tree grows by each habit, and by each watering. */
export const stageOf = (habits: number, waterings: number) => Math.min(grownTree, habits + waterings)
