/** Where the company's goods lie, each with the firm that processes there. */
export const depots = [
  {
    depotID: 21,
    depot: '宝山钢材仓储园',
    province: '上海市',
    city: '上海市',
    area: '宝山区',
    depotAddress: '蕴川路2000号3号门',
    procCorpID: 601,
    procCorp: '上海蕴川钢材加工有限公司',
  },
  {
    depotID: 22,
    depot: '昆山板材加工配送中心',
    province: '江苏省',
    city: '苏州市',
    area: '昆山市',
    depotAddress: '千灯镇石浦中节路18号',
    procCorpID: 602,
    procCorp: '昆山石浦板材加工有限公司',
  },
]
export const depotOf = ({ depotID }: { depotID: number }) => depots.find((one) => one.depotID === depotID)!

/** Where goods can be delivered to. */
export const destinations = [
  ...depots.map(({ depotID, depot, province, city, area, depotAddress }) => ({
    id: depotID,
    depotName: depot,
    addr: province + city + area + depotAddress,
  })),
  { id: 23, depotName: '昱衡仓储园3号库', addr: '江苏省无锡市惠山区钱桥街道金岸路66号' },
  { id: 24, depotName: '沣南库', addr: '浙江省杭州市临平区崇贤街道港区路9号' },
]
