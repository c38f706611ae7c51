import { render, type VNode } from 'preact'

/**
 * Asks something over the page, maybe in the middle of a step: what stands after it in the page doesn't show meanwhile that it works.
 * What `draw` gives closes itself with its answer, and is seen to leave.
 */
export const ask = <T>(draw: (answer: (value: T) => void) => VNode) =>
  new Promise<T>(done => {
    const place = document.createElement('div')
    place.dataset.asks = ''
    document.body.prepend(place)
    const answer = (value: T) => {
      done(value)
      setTimeout(() => {
        render(null, place)
        place.remove()
      }, 400)
    }
    render(draw(answer), place)
  })
