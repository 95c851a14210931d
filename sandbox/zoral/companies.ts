/**
 * Describes a trading company and builds the list to start from out of short rows of name, contact
 * and address. Each call makes new objects, so a caller may change its list without touching
 * another's.
 */
export interface Company {
  corpID: number
  corpName: string
  contact: string
  mobile: string
  address: string
  bank: string
  accountNo: string
  taxNo: string
  /** What its account holds to begin with. */
  balance: number
}

/**
 * The position of a row decides its ID, the ends of its numbers and its balance: the first gets
 * 3001 and 860000, the second 3002 and 0, and from the fourth on it is 12800. A new row belongs at
 * the end.
 */
const seeds: [corpName: string, contact: string, address: string][] = [
  ['江苏澜沣金属材料有限公司', '顾明远', '江苏省无锡市澜沣路18号'],
  ['A&B钢铁#1厂', '宋知夏', '江苏省苏州市1&2路#3'],
  ['上海稷川供应链管理有限公司', '韩叙', '上海市宝山区蕴川路2000号'],
  ['内蒙古呼伦贝尔澜沣昱衡重型装备制造与钢结构工程集团有限责任公司', '巴图', '内蒙古呼伦贝尔市昱衡大道1号'],
  ['无锡祁衡板材加工厂', '祁安', '江苏省无锡市祁衡路66号'],
  ['浙江岑岱钢结构有限公司', '岑岱', '浙江省湖州市岑岱路9号'],
  ['昆山沣南精密机械有限公司', '陆时雨', '江苏省昆山市千灯镇石浦中节路18号'],
  ['南通昱泽船舶配套有限公司', '姜北辰', '江苏省南通市昱泽路300号'],
  ['安徽祁门塔吊制造有限公司', '方砚', '安徽省黄山市祁门县新兴路5号'],
  ['常州稷安汽车零部件有限公司', '白露', '江苏省常州市稷安路77号'],
  ['宁波岑海集装箱有限公司', '江予安', '浙江省宁波市岑海路12号'],
  ['山东沣泰石油装备有限公司', '于景行', '山东省东营市沣泰路101号'],
  ['湖州澜庭门窗有限公司', '沈清和', '浙江省湖州市澜庭路8号'],
]

/** The companies that merchants trade with. */
export const seededCompanies = (): Company[] =>
  seeds.map(([corpName, contact, address], at) => ({
    corpID: 3001 + at,
    corpName,
    contact,
    mobile: `139000000${10 + at}`,
    address,
    bank: '中国工商银行无锡分行',
    accountNo: `62220211030012345${10 + at}`,
    taxNo: `913202000000012${10 + at}X`,
    balance: [860_000, 0, 5200][at] ?? 12_800,
  }))
