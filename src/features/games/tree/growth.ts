/** The night look stands from nine in the evening until eight in the morning. */
export const isNight = (hour: number) => hour >= 21 || hour < 8

/** The tree grows in ten steps: by each task done, and by each watering. */
export const stageOf = (tasks: number, waterings: number) => Math.min(10, tasks + waterings)
