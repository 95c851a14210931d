/*
 * Looks up words for goods, mills, grades, sizes and depots, and takes in new ones. All words lie
 * in one list, `known`, made anew by each call of `dictionary`; what is saved there turns up in
 * later look-ups. Two tables translate the last part of a path into the kind of word and the field
 * names of the answer, so a further look-up needs only a row there.
 */
import { Hono } from 'hono'
import { byID } from '../forms.ts'

/**
 * The keys must match what follows the slash in the `steName` seeds, or a sort is answered without
 * its ID.
 */
const sorts: { [name: string]: number } = {
  涂镀类: 101,
  不锈钢: 102,
  板材类: 103,
  建材类: 104,
  优钢类: 105,
  管材类: 106,
  卷板类: 107,
  型材类: 108,
}

type Kind = 'steName' | 'steSpec' | 'steArea' | 'quality' | 'depot'
const words = (text: string) => text.split(' ')
const seeds: { [kind in Kind]: string[] } = {
  steName: words(
    '热轧卷板/卷板类 冷轧卷板/卷板类 镀锌板卷/涂镀类 彩涂板卷/涂镀类 中厚板/板材类 花纹板/板材类 H型钢/型材类 角钢/型材类 螺纹钢/建材类 线材/建材类 不锈钢卷/不锈钢 圆钢/优钢类 无缝管/管材类 焊管/管材类',
  ),
  steSpec: words(
    '3.0*1250*C 4.75*1500*C 5.75*1500*C 2.75*1250*C 1.2*1250*C 0.8*1000*C 16*2200*10000 20*2500*12000 300*300*10*15 50*50*5 Φ20*9000',
  ),
  steArea: words('岑北钢厂 沣南钢铁 昱衡钢铁 稷山特钢 祁门钢管 岱北不锈'),
  quality: words('Q235B Q355B SPHC SS400 SPCC DX51D+Z HRB400E 304/2B Q345R Q420C 45# 20# 16Mn'),
  depot: words('昱衡仓储园3号库 沣南库 岑北钢厂成品库'),
}

export { seeds as steelWords }

/** A list: what its names are, under which key a typed text comes, and what a record calls its name. */
const lists: { [list: string]: [kind: Kind, asked: string, field: string] } = {
  listSteName: ['steName', 'steName.memoCode', 'steName'],
  listSteSpec: ['steSpec', 'steSpec.specName', 'specName'],
  listSteAreaNew: ['steArea', 'steArea.memoCode', 'areaName'],
  listSteArea: ['steArea', 'steArea.memoCode', 'areaName'],
  listSteAreaTop: ['steArea', '', 'areaName'],
  listSteQualityBySteName: ['quality', 'steNameQuality.qualityName', 'qualityName'],
  listDepot: ['depot', 'depot.memoCode', 'depotName'],
  listDepotNewTop: ['depot', '', 'depotName'],
}
/** What a new name is compared with before it is added. */
const checks: { [check: string]: [kind: Kind, field: string] } = {
  'searchSteName.html': ['steName', 'steName'],
  'searchQuality.html': ['quality', 'qualityName'],
  'searchAreaName.html': ['steArea', 'areaName'],
}

/** The goods dictionary, to which every merchant may add. */
export const dictionary = () => {
  let lastID = 1000
  // IDs count on through all kinds: the fourteen goods get 1001 to 1014 and the sizes start at
  // 1015. A word inserted among the seeds shifts every ID after it.
  const known = Object.entries(seeds).flatMap(([kind, names]) =>
    names.map((seed) => {
      // Only goods carry a sort after a slash. Other kinds aren't split, because in a grade such
      // as '304/2B' the slash belongs to the name.
      const [name, sort] = kind === 'steName' ? seed.split('/') : [seed]
      return { id: ++lastID, kind, name: name!, sort }
    }),
  )
  // Finds a text anywhere in a name, whatever its case, so 'h型' finds 'H型钢'. An empty text finds
  // all words of the kind.
  const find = (kind: Kind, text: string, field: string) =>
    known
      .filter((one) => one.kind === kind && one.name.toUpperCase().includes(text.toUpperCase()))
      .map(({ id, name }) => ({ id, [field]: name }))

  return new Hono()
    .get('/data/selectKsbSteSpec', (c) =>
      c.json(seeds.quality.slice(0, 8).map((dataName, at) => ({ dataID: 15101 + at, dataName }))),
    )
    .post('/data/loadSteSortBySteName', (c) => {
      const sort = byID(known, c.req.query('steName.id'))?.sort
      // An unknown ID, or a name saved without a sort, gets an empty object.
      return c.json(sort ? { steSortID: sorts[sort], steSort: sort } : {})
    })
    .on(['GET', 'POST'], '/data/:list', (c, next) => {
      const list = lists[c.req.param('list')]
      // Hands other paths on. The carriers' '/data/searchCustTrans' is mounted after the
      // dictionary and would never be reached if this answered itself.
      if (!list) return next()
      const [kind, asked, field] = list
      // Typed texts come escaped once more than others.
      return c.json(find(kind, decodeURI(c.req.query()[asked] ?? ''), field))
    })
    .post('/depot/saveSteNameInfo.html', async (c) => {
      const form = await c.req.json<{ [field: string]: string }>()
      const sort = form['steName.steSort']
      // One form can bring up to three words. Empty ones and those already known under the same
      // kind drop out; here the whole name must be equal, case included, unlike in a search.
      const added = [
        { kind: 'steName', name: form['steName.steName'], sort },
        { kind: 'quality', name: form['steName.qualityName'], sort: undefined },
        { kind: 'steArea', name: form['steName.areaName'], sort: undefined },
      ].filter(({ kind, name }) => name && !known.some((one) => one.kind === kind && one.name === name))
      // Goes to the front, so that new words come first in the look-ups.
      for (const { kind, name, sort: sortOf } of added) known.unshift({ id: ++lastID, kind, name: name!, sort: sortOf })
      // 0 says that at least one word was new, 1 that nothing was added.
      return c.json({ msg: added.length ? 0 : 1 })
    })
    .post('/depot/:check', (c, next) => {
      const check = checks[c.req.param('check')]
      if (!check) return next()
      return c.json({ code: '0', data: find(check[0], c.req.query('searchCode') ?? '', check[1]) })
    })
}
