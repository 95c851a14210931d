/** The cities that score as a place to live, without their 市, by their points. */
const tiers = {
  5: `北京 上海 广州 深圳`,
  4: `杭州 济南 天津 重庆 青岛 大连 宁波 厦门 南京 武汉 哈尔滨 沈阳 西安 成都 长春 长沙
    福州 郑州 石家庄 苏州 烟台 佛山 东莞 太原 合肥 南昌 南宁 昆明 温州 无锡 淄博 呼和浩特
    兰州 乌鲁木齐 泉州 南通 常州 潍坊 唐山`,
  3: `海口 绍兴 大庆 邯郸 包头 台州 鞍山 中山 珠海 汕头 威海 泰安 吉林 柳州 东营 镇江
    济宁 徐州 洛阳 拉萨 临沂 银川 西宁 保定 秦皇岛 沧州 鄂尔多斯 扬州 德州 泰州 赣州 九江
    滨州 湖州 嘉兴 金华 桂林 惠州 湛江 江门 茂名 株洲 岳阳 衡阳 宜昌 襄阳 开封 许昌
    平顶山 萍乡 宜春 上饶 新余 景德镇 商丘 绵阳 齐齐哈尔 牡丹江 抚顺 荆州 日照 盐城 本溪 丹东
    芜湖 辽阳 锦州 营口 宝鸡 咸阳 葫芦岛 承德 邢台 张家口 连云港 大同 榆林 延安 克拉玛依 喀什
    石河子 南阳 濮阳 安阳 焦作 新乡 枣庄 聊城 蚌埠 淮南 马鞍山 丽水 衢州 安庆 抚州 天水
    吉安 鹰潭 湘潭 常德 郴州 漳州 淮安 清远 揭阳 梅州 肇庆 玉林 北海 菏泽 德阳 宜宾
    遵义 大理`,
}

/** The points of a home: by its province, city and district, else by whether its street address names a town. */
export function domicileTier([province = '', city = '']: string[], street: string) {
  // Some of Chongqing's counties are filed under the heading 县.
  const name = (city === '县' ? province : city).replace('市', '').replace('地区', '')
  const listed = ([5, 4, 3] as const).find((tier) => tiers[tier].split(/\s+/).includes(name))
  return listed ?? (street.includes('镇') ? 2 : 1)
}
