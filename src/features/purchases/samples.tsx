import { Block, block } from '../../runtime'
import { RatingScale10 } from './ratings/RatingScale10'

/** How purchases are rated where five faces are too few. */
export default block(
  class extends Block {
    Rating = 8
  },
  page => (
    <RatingScale10
      Rating={page.Rating}
      ScaleMaximumRating={10}
      OnRatingChange={({ NewRating }) => {
        page.Rating = NewRating
      }}
    />
  ),
)
