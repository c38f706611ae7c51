/**
 * Runs in the page: waits until nothing moves. What moves in a row that has left the screen rests there and never ends: nobody waits
 * long for it.
 */
export async function stand() {
  const moves = () =>
    document.getAnimations().some(({ effect, playState }) => playState !== 'finished' && effect?.getComputedTiming().endTime !== Infinity)
  for (const late = Date.now() + 3000; moves() && Date.now() < late;) await new Promise(requestAnimationFrame)
}

/**
 * Runs in the page: the texts that are cut, covered, broken or wider than their place. What can be scrolled into view isn't cut, nor is
 * what only a screen reader says.
 */
export function misfits() {
  const found = new Set<string>()
  const lines: { text: string; holder: Element; moves: Element; line: DOMRect }[] = []
  /** Only what scrolls together can lie over each other for good. */
  const movesWith = (element: Element): Element => {
    const { overflowY, position } = getComputedStyle(element)
    if (/auto|scroll/.test(overflowY) || /fixed|sticky/.test(position) || element.matches('dialog, body')) return element
    return movesWith((position === 'absolute' && (element as HTMLElement).offsetParent) || element.parentElement!)
  }
  const texts = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT)
  while (texts.nextNode()) {
    const node = texts.currentNode as Text,
      text = node.data.trim(),
      holder = node.parentElement!
    if (
      !text ||
      holder.closest('.spoken, [data-way-past]:not(:focus-within), [inert], [hidden], [role=img], script, style') ||
      !holder.checkVisibility({ visibilityProperty: true, opacityProperty: true }) ||
      getComputedStyle(holder).webkitLineClamp !== 'none'
    )
      continue
    const range = document.createRange()
    range.selectNodeContents(node)
    const { left, right, top, bottom } = range.getBoundingClientRect()
    if (right === left) continue
    const rows = [...range.getClientRects()].filter(({ width }) => width),
      slack = rows[0]!.height * 0.12

    let scrollsX = false,
      scrollsY = false
    for (let box: Element | null = holder; box; box = box.parentElement) {
      const { overflowX, overflowY, display, position, touchAction } = getComputedStyle(box)
      scrollsX ||= /auto|scroll/.test(overflowX)
      scrollsY ||= /auto|scroll/.test(overflowY)
      if (touchAction === 'none' && holder.matches('button') && bottom > innerHeight) found.add(`${text}: below, where no finger scrolls`)
      if (display === 'inline' || display === 'contents') continue
      const edge = box.getBoundingClientRect()
      if (!scrollsX && (left < edge.left - 1 || right > edge.right + 1))
        found.add(`${text}: ${Math.round(Math.max(edge.left - left, right - edge.right))} wider than its place`)
      if (!scrollsY && (overflowY !== 'visible' || box.matches('button')) && (top < edge.top - slack || bottom > edge.bottom + slack))
        found.add(`${text}: cut by ${Math.round(Math.max(edge.top - top, bottom - edge.bottom))}`)
      if (position === 'absolute' || position === 'fixed') break
    }
    for (const { 0: word, index } of node.data.matchAll(/[\p{L}\p{N}]+/gu)) {
      // The hyphen of a word that may be parted belongs to the part behind it.
      range.setStart(node, node.data[index - 1] === '\u00AD' ? index + 1 : index)
      range.setEnd(node, index + word.length)
      if (new Set([...range.getClientRects()].filter(({ width }) => width).map(({ top }) => Math.round(top))).size > 1)
        found.add(`${word}: broken`)
    }
    const moves = movesWith(holder)
    lines.push(...rows.map(line => ({ text, holder, moves, line })))
  }
  const pen = document.createElement('canvas').getContext('2d')!
  for (const field of document.querySelectorAll<HTMLInputElement>('input:placeholder-shown')) {
    pen.font = getComputedStyle(field).font
    if (field.clientWidth && pen.measureText(field.placeholder).width > field.clientWidth - (field.type === 'search' ? 20 : 0))
      found.add(`${field.placeholder}: cut`)
  }
  for (const [at, one] of lines.entries())
    for (const other of lines.slice(at + 1)) {
      if (one.holder === other.holder || one.moves !== other.moves) continue
      const [a, b] = [one.line, other.line]
      const wide = Math.min(a.right, b.right) - Math.max(a.left, b.left),
        high = Math.min(a.bottom, b.bottom) - Math.max(a.top, b.top)
      if (wide > 2 && high > Math.max(0.35 * Math.min(a.height, b.height), 0.2 * Math.max(a.height, b.height)))
        found.add(`${one.text} / ${other.text}: over each other`)
    }
  return [...found]
}
