import { webAddress } from './tracking'

// The documents of video ads come from outside. All that is taken out of them are addresses of clips and pictures, and those to be told.

function parse(XML: string): Document | undefined {
  const document = new DOMParser().parseFromString(XML.trim(), 'application/xml')
  return document.querySelector('parsererror') ? undefined : document
}

const textOf = (element?: Element | null) => element?.textContent ?? ''

/** The clip of the smallest height. One without a height gives way to whatever follows. What isn't a film is no clip. */
function chooseMediaFile(document: Document) {
  let chosen: { height: number; VideoSRC: string; VideoType: string } | undefined
  for (const file of document.querySelector('MediaFiles')?.children ?? []) {
    const VideoType = file.getAttribute('type') ?? '',
      height = Number.parseInt(file.getAttribute('height') ?? '') || 0
    if (!/^video\//i.test(VideoType) || file.hasAttribute('apiFramework')) continue
    if (!chosen?.height || chosen.height > height) chosen = { height, VideoSRC: textOf(file), VideoType }
  }
  return { VideoSRC: chosen?.VideoSRC ?? '', VideoType: chosen?.VideoType ?? '' }
}

/** The document for a player that shows no duration, and its clip. */
export function FormatVideoXML(XML: string) {
  const document = parse(XML)
  if (!document) return { Result: XML, VideoSRC: '', VideoType: '' }
  const duration = document.querySelector('Duration')
  if (duration) duration.textContent = '00:00:00'
  return { Result: duration ? new XMLSerializer().serializeToString(document) : XML, ...chooseMediaFile(document) }
}

/** Where a tap leads, and the document without it: the player opens nothing by itself. */
export function takeClickThrough(ServerXML: string) {
  const document = parse(ServerXML),
    element = document?.querySelector('ClickThrough')
  if (!document || !element) return { ClickThrough: '', newXML: '' }
  element.remove()
  return { ClickThrough: textOf(element).trim(), newXML: new XMLSerializer().serializeToString(document) }
}

/** What a player needs of a document; nothing where there is no clip that may be played. */
export function clipOf(XML: string) {
  const document = parse(XML),
    VideoSRC = document && webAddress(chooseMediaFile(document).VideoSRC)
  if (!VideoSRC) return
  const addresses = (selector: string) => [...document.querySelectorAll(selector)].map(textOf)
  const pictures = [...document.querySelectorAll('Companion > StaticResource[creativeType^="image/"]')]
  const fits = ({ parentElement: frame }: Element) =>
    Number(frame!.getAttribute('width')) <= 500 && Number(frame!.getAttribute('height')) <= 250
  return {
    VideoSRC,
    /** A picture that stands by the clip. */
    Companion: webAddress(textOf(pictures.find(fits))),
    /** Who is told of 'start', 'midpoint', 'skip' and the like. */
    told: (event: string) =>
      addresses(
        event === 'start'
          ? 'Impression, Tracking[event="start"]'
          : event === 'click'
            ? 'ClickTracking'
            : event === 'error'
              ? 'Error'
              : `Tracking[event="${event}"]`,
      ),
  }
}
