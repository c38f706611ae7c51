import { RetailMediaAdsRec, Service_DecisionRequestRec, Service_DecisionResponseRec } from '../../contracts/records/Velmora_RetailMedia_BL'
import { fromJSON, toJSON } from '../../runtime'
import { FormatVideoXML } from './vast'

/** Asks the ad service. One that doesn't answer costs an ad, and nothing else. */
async function GetAds(Request: string, ServiceUrl: string) {
  try {
    const answer = await fetch(ServiceUrl, {
      method: 'POST',
      headers: { 'content-type': 'application/json' },
      body: Request,
      credentials: 'omit',
      referrerPolicy: 'no-referrer',
      signal: AbortSignal.timeout(10_000),
    })
    return { Response: await answer.text(), isSuccess: answer.ok }
  } catch {
    return { Response: '', isSuccess: false }
  }
}

/** Markup that is only read: none of it runs, and nothing of it is fetched. */
const GetImpressionPixelsUrl = (ImpressionPixels: string) =>
  new DOMParser().parseFromString(ImpressionPixels, 'text/html').querySelector('img')?.getAttribute('src') ?? ''

/** The service's numbers may be larger than JSON can read. As texts they come through whole. */
const withWholeNumbers = (json: string) =>
  json.replace(/"(?:[^"\\]|\\.)*"|(?<![\d.])-?\d{16,}(?![\d.eE])/g, found => (found.startsWith('"') ? found : `"${found}"`))

/** The ad for one place of the app, decided by the ad service. `EventId` names the address that is told when it has been in view. */
export async function GetAdsDisplay({ DecisionRequest = Service_DecisionRequestRec(), ServiceUrl = '', EventId = '', IsVideo = false }) {
  const { Response, isSuccess } = await GetAds(toJSON(Service_DecisionRequestRec, DecisionRequest), ServiceUrl)
  const {
    AdId,
    ClickUrl,
    ImpressionUrl,
    Contents: [content],
    Events,
  } = fromJSON(Service_DecisionResponseRec, isSuccess ? withWholeNumbers(Response) : '').Decisions.Displayappvl
  if (!AdId || !content) return { RetailMediaAds: RetailMediaAdsRec(), isSuccess: false }
  const { Result: VideoXML, VideoSRC, VideoType } = IsVideo ? FormatVideoXML(content.Body) : { Result: '', VideoSRC: '', VideoType: '' }
  const { Title, ImageUrl, ClickTrackers, ImpressionPixels } = content.Data
  return {
    RetailMediaAds: RetailMediaAdsRec({
      AdId,
      Title,
      ImageUrl,
      ClickUrl,
      ClickTrackers,
      ImpressionUrl,
      VideoXML,
      VideoSRC,
      VideoType,
      ImpressionPixelsUrl: GetImpressionPixelsUrl(ImpressionPixels),
      ImpressionScreenViewUrl: Events.find(({ Id }) => String(Id) === EventId)?.Url,
    }),
    isSuccess: true,
  }
}
