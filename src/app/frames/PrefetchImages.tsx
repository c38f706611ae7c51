/*
 * Draws nothing; after `settled` it reads helps, banners and brands together and has the browser
 * load their pictures.
 */
import { Block, block } from '../../runtime'
import { settled } from '../../ui/Later'
import { GetLocalCarouselBanners, GetLocalContextualHelps, everyBrand } from './queries'

/** Fetches pictures that the next screens show, while the cardholder is still busy with this one. */
export const PrefetchImages = block(
  class extends Block {
    OnReady() {
      this.after(settled, this.Fetch)
    }

    async Fetch() {
      // If one of the reads fails, no picture is fetched.
      const [helps, banners, brands] = await Promise.all([GetLocalContextualHelps(), GetLocalCarouselBanners(), everyBrand()])
      const pictures = [
        ...helps.map(({ LocalContextualHelp }) => LocalContextualHelp.ImagePath),
        ...banners.map(({ LocalCarouselBanner }) => LocalCarouselBanner.ImagePath),
        ...brands.flatMap(({ LocalInsignia }) => [LocalInsignia.ImagePath, LocalInsignia.DarkImagePath]),
      ]
      // Setting `src` starts the download without a place in the page; the set drops repeated
      // paths.
      for (const picture of new Set(pictures)) if (picture) new Image().src = picture
    }
  },
  () => null,
)
