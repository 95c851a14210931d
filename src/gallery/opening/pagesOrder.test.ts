import { openEach } from '../../../tests/openEach'

await openEach('pagesOrder')
