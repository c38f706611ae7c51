import type { Examples } from '../../runtime/router'

export default { StampBookDetail: { StampBookId: 1, IsFromStampBookList: true } } satisfies Examples
