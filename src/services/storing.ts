import type { Source } from '../runtime'

/** Shows at once what a tap stores on the phone. Where that fails, as on a full disk, the source shows what is there. */
export async function showStoring<T>(source: Source<T, any>, answer: T, store: () => Promise<unknown>) {
  const before = source.answer
  source.answer = answer
  try {
    await store()
  } catch (error) {
    if (source.answer === answer) source.answer = before
    else await source.again()
    throw error
  }
}
