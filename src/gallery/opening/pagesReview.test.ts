import { openEach } from '../../../tests/openEach'

await openEach('pagesReview')
