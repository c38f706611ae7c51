import type { LocalInsignia } from '../localdb/entities'
import { type Of, Velmora } from '../runtime'
import { StoreIcon } from '../ui/icons'
import { ImageControl } from '../ui/ImageControl'
import css from './BrandSign.module.css'

type Brand = Pick<Of<typeof LocalInsignia>, 'ThumbnailPath'> & Partial<Pick<Of<typeof LocalInsignia>, 'DarkThumbnailPath'>>

/** A brand may have another sign on dark ground. */
export const signOf = ({ ThumbnailPath, DarkThumbnailPath }: Brand) => (Velmora.IsThemeDark && DarkThumbnailPath) || ThumbnailPath

interface BrandSignProps {
  /** A row of a brand; none yet while it is read. */
  brand?: Brand
  /** 44 in rows, 56 on a receipt, 28 beside a title. */
  size?: number
}

/** Whose store, purchase or coupon it is. The words beside it name the brand. */
export const BrandSign = ({ brand, size = 44 }: BrandSignProps) => (
  <span class={css.size} style={{ width: `${size}px`, height: `${size}px` }}>
    <ImageControl class={css.sign} src={brand ? signOf(brand) : ''}>
      <StoreIcon size={size / 2} />
    </ImageControl>
  </span>
)
