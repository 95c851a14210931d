/*
 * Answers place searches, looks up the address of a position and shifts coordinates, all from the
 * fixed tables below and without keeping state. A request without a `key` is turned away before it
 * reaches a route.
 */
import { Hono } from 'hono'

const places = [
  ['宝山钢材仓储园', '上海市宝山区蕴川路2000号', 31.4131, 121.4365],
  ['吴淞码头三号库', '上海市宝山区淞浦路18号', 31.3786, 121.5042],
  ['昱衡仓储园', '江苏省无锡市澜沣路18号', 31.5747, 120.2954],
  ['西城钢材市场', '江苏省无锡市锡山区东港大道5号', 31.6362, 120.4471],
  ['乐从钢铁世界', '广东省佛山市顺德区乐从镇西线路10号', 22.9527, 113.0921],
] as const

/** Any address in one of these cities is found there, so that distances can be worked out. */
const cities: { [name: string]: [number, number] } = {
  上海: [31.2304, 121.4737],
  无锡: [31.4912, 120.3119],
  苏州: [31.2989, 120.5853],
  南京: [32.0603, 118.7969],
  常州: [31.8107, 119.9741],
  杭州: [30.2741, 120.1551],
  宁波: [29.8683, 121.544],
  武汉: [30.5928, 114.3055],
  天津: [39.3434, 117.3616],
  北京: [39.9042, 116.4074],
  唐山: [39.6309, 118.1802],
  广州: [23.1291, 113.2644],
  佛山: [23.0215, 113.1214],
  成都: [30.5728, 104.0668],
}

/**
 * Known places come first, matched anywhere in title and address joined; an empty keyword matches
 * them all. Only when none fits is a city sought inside the keyword: "北京市朝阳区" becomes a place of
 * that title at the coordinates listed for 北京.
 */
function search(keyword: string) {
  const known = places.filter(([title, address]) => (title + address).includes(keyword))
  if (known.length) return known.map(([title, address, lat, lng]) => ({ title, address, location: { lat, lng } }))
  const city = Object.keys(cities).find((name) => keyword.includes(name))
  if (!city) return []
  const [lat, lng] = cities[city]!
  return [{ title: keyword, address: `${city}市`, location: { lat, lng } }]
}

/**
 * Expects a single "lat,lng" pair, latitude first, as in the tables.
 */
const asNumbers = (point = '') => point.split(',').map(Number) as [number, number]

/** Places, addresses of positions, and the phone's coordinates turned into those of the map. */
export const map = () =>
  new Hono()
    .use((c, next) => (c.req.query('key') ? next() : Promise.resolve(c.json({ status: 311, message: 'key格式错误' }))))
    .get('/ws/place/v1/suggestion', (c) => {
      const { keyword = '', region = '' } = c.req.query()
      // The region is looked for in the address, which is why `search` gives a city hit an address
      // such as "无锡市". An empty region lets everything through.
      const data = search(keyword).filter(({ address }) => address.includes(region))
      return c.json({ status: 0, message: 'query ok', count: data.length, data })
    })
    .get('/ws/geocoder/v1/', (c) => {
      const [lat, lng] = asNumbers(c.req.query('location'))
      // Measured in plain degrees, which serves to rank the places but is no distance in metres.
      // The nearest one is given however far away it is.
      const away = ([, , placeLat, placeLng]: (typeof places)[number]) => Math.hypot(placeLat - lat, placeLng - lng)
      const [nearest] = places.toSorted((a, b) => away(a) - away(b))
      return c.json({ status: 0, message: 'query ok', result: { address: nearest![1] } })
    })
    .get('/ws/coord/v1/translate', (c) => {
      const [lat, lng] = asNumbers(c.req.query('locations'))
      // A fixed shift: 31.2,121.4 becomes 31.198,121.4045.
      return c.json({ status: 0, message: 'ok', locations: [{ lat: lat - 0.002, lng: lng + 0.0045 }] })
    })
