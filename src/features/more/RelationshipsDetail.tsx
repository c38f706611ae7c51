/*
 * Shows one advantage or brand from the phone's data, picked by RelationshipId. The query answers
 * with a list, and both the view and Back take its first row. The story stays empty during the
 * reading, then holds either the entry or a notice that it no longer exists.
 */
import { Layout } from '../../app/frames/layouts'
import { Story, StoryTitle } from '../../app/frames/Story'
import { NavigationLog } from '../../logging/NavigationLog'
import { boolean, long, type Of, record, say, screen, Source } from '../../runtime'
import { EmptyState } from '../../ui/states'
import { MoreScreen } from './flow'
import { GetRelationshipshipById } from './queries'
import { StoredPage } from './StoredPage'

const Inputs = record({ RelationshipId: long(), IsFromHome: boolean() })

/** One advantage or one brand. */
class RelationshipsDetail extends MoreScreen<Of<typeof Inputs>> {
  GetRelationshipshipById = new Source(this, [], () => GetRelationshipshipById(this.inputs.RelationshipId))

  /**
   * The gesture or key that goes back takes the same path as the arrow in Story, so both return to
   * the same tab.
   */
  OnReady() {
    this.onBack(this.Back)
  }

  /** To the list, on the tab where this one stands. */
  Back() {
    // Before the reading ends, or when nothing was found, row is undefined. RelationshipTypeId is
    // then undefined too, and the list opens on advantages. For a brand, its type id reopens the
    // brands tab.
    const [row] = this.GetRelationshipshipById.answer
    return this.backTo('Relationships', {
      IsFromHome: this.inputs.IsFromHome,
      RelationshipTypeId: row?.LocalRelationship.RelationshipTypeId,
    })
  }
}

export default screen(Inputs, RelationshipsDetail, ({ GetRelationshipshipById: { answer, isReady }, Back }) => {
  // Undefined both while reading and when the entry is missing. The view needs isReady to tell the
  // two apart, or the notice would flash up at each opening.
  const row = answer[0]?.LocalRelationship
  return (
    <Layout>
      <NavigationLog Page="RelationshipsDetail" />
      <Story picture={row?.ImagePath} BackEvent={Back}>
        {row && (
          <>
            <StoryTitle label={row.Label} title={row.Title} lead={row.Subtitle} />
            <StoredPage text={row.Description} />
          </>
        )}
        {isReady && !row && (
          <EmptyState
            picture="/art/advantages/news.svg"
            title={say('Esta página já não existe', 'This page no longer exists')}
            text={say('Veja as outras vantagens e marcas.', 'See the other benefits and brands.')}
          />
        )}
      </Story>
    </Layout>
  )
})
