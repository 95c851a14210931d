/*
 * Holds the choices for finishing and packing goods as plain data: colours, protective films,
 * seals and packs. The lists keep their written order. Films hang as a second level under two of
 * the laminations, while packs are looked up by the name of their group.
 */
import type { Branch } from '@/shell/layers/PathPicker.vue'

export const colors =
  '请选择 绯红色 砖红色 海蓝色 瓷蓝色 棕褐色 橘黄色 牛津蓝色 铁青灰色 白灰色 米黄色 深豆绿色 银色 中灰色 珠白色 阔叶绿色 深天蓝色 银灰色 丝绸灰色 云白色 咖啡色 雪白色 黄绿色 鹭白色 红色 红色 橙色 黄色 绿色 青色 蓝色 紫色 白色'.split(
    ' ',
  )

/**
 * Both branches below hold this same array, so a change made through one shows in the other.
 */
const films = ['白膜', '4S', '5S', '8S', '蓝膜'].map((text) => ({ text }))
/** The blank behind the first one is part of its name. */
export const laminations: Branch[] = [
  { text: '无 ' },
  { text: '不贴膜' },
  { text: '客户自备膜', children: films },
  { text: '贴膜', children: films },
]

/**
 * The last entry stands for no seal and is a text like the others, not an empty value.
 */
export const seals = ['喷标', '打钢印', '喷标+打钢印', '无']

/** Ways of packing, with pictures of them on the picture host. */
export const packs: { [name: string]: { name: string; file: string }[] } = {
  裸包装: [
    { name: '带钢裸包装', file: 'pack1_1.jpg' },
    { name: '钢板裸包装', file: 'pack1_2.jpg' },
  ],
  '裸包装+木架': [{ name: '裸包装+木架', file: 'pack6_1.jpg' }],
  油纸包装: [
    { name: '带钢油纸包装', file: 'pack2_1.jpg' },
    { name: '钢板油纸包装', file: 'pack2_2.jpg' },
  ],
  '油纸+木架': [
    { name: '立式包装', file: 'pack7_1.png' },
    { name: '卧式包装', file: 'pack7_2.png' },
  ],
  简包装: [
    { name: '带钢简包装', file: 'pack3_1.jpg' },
    { name: '钢板简包装', file: 'pack3_2.jpg' },
  ],
  精包装: [
    { name: '带钢精包装', file: 'pack4_1.jpg' },
    { name: '钢板精包装', file: 'pack4_2.jpg' },
  ],
  缠绕包装: [],
}
