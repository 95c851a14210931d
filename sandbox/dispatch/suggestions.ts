/*
 * Answers the searches behind the clerk's input form from fixed lists of people, depots, owners
 * and steel words. Each search filters its list by a text from the body or the query, and a blank
 * text lets the whole list through. Everything chained after basePath answers below
 * /wareHouseInPut, so the search for persons has to come before it.
 */
import { Hono, type Handler } from 'hono'
import { fileAddress } from '../fileAddress.ts'
import { answer, has } from '../forms.ts'
import { steelWords } from '../zoral/dictionary.ts'
import { ok } from './replies.ts'
import { owners, persons } from './seeds/people.ts'
import { depots } from './state.ts'

/**
 * Ids of two kinds stay apart as long as a kind has at most 100 words.
 */
const firstIDs = { steName: 1101, steSpec: 1201, steArea: 1301, quality: 1401 }

/** The words of a kind that hold the text under the query key `asked`, or all of them. */
const words =
  (kind: keyof typeof firstIDs, nameKey: string, idKey: string, asked = ''): Handler =>
  (c) => {
    // Ids are given before filtering, so a word keeps its id whatever is searched: the second
    // steName is 1102 in each answer.
    const all = steelWords[kind].map((word, at) => ({
      name: word.replace(/\/.+类$|\/不锈钢$/, ''),
      id: firstIDs[kind] + at,
    }))
    const found = all.filter(({ name }) => has(name, c.req.query()[asked]))
    return c.json(ok(found.map(({ name, id }) => ({ [nameKey]: name, [idKey]: id }))))
  }

const findPersons = answer(({ userNameTemp, firstNum, secondNum }, c) => {
  // firstNum counts from 0 and secondNum is exclusive: 0 and 50 give the first 50 matches.
  const found = persons.filter(({ custName }) => has(custName, userNameTemp)).slice(firstNum, secondNum)
  const picture = fileAddress(c, 'sample/人员.jpg')
  return ok(found.map((person) => ({ ...person, imagePathBig: person.id % 4 ? picture : '' })))
})

/** What the clerk chooses from: workers, depots, owners and the words for steel. */
export const suggestions = () =>
  new Hono()
    .post('/person/searchProcCommonPersonMore', findPersons)
    .basePath('/wareHouseInPut')
    .post('/searchAllDepotByCorp', (c) => c.json(ok(depots.map(({ depot, depotID }) => ({ depot, depotID })))))
    .post('/searchCorpForInPut', (c) => {
      const text = c.req.query('searchCode')
      return c.json(ok(owners.filter(({ corpName, initials }) => has(corpName, text) || has(initials, text))))
    })
    .post('/querySteSpec', words('steSpec', 'steSpec', 'steSpecID'))
    .post('/listSteSpec', words('steSpec', 'specName', 'id', 'gg'))
    .post('/querySteNameInfo1', words('steName', 'steName', 'id'))
    .post('/querySteNameInfoTop', words('steName', 'steName', 'id', 'searchCode'))
    .post('/querySteAreaInfo', words('steArea', 'areaName', 'id', 'searchCode'))
    .post('/querySteQualityInfo', words('quality', 'qualityName', 'qualityID', 'searchCode'))
