import type { Examples } from '../../runtime'

export default {
  StampBookDetail: { StampBookId: 1, IsFromStampBookList: true },
  ChristmasMission_Detail: { OrganizationId: 5 },
  // Without its conditions the door's code gives way to them.
  BrevantaLabsHome: null,
} satisfies Examples
