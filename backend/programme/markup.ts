const codes: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;' }

/** Pages travel with their markup encoded; the screens that show them decode it. */
export const encoded = (markup: string) => markup.trim().replace(/\s*\n\s*/g, ' ').replace(/[&<>"]/g, sign => codes[sign]!)
