/*
 * Holds the fixed choices for ordering a processing: its types, the requirements with their trees
 * of options, and the remark a new form starts with. The field names are derived from the
 * requirements object, and the form's type and the fields sent are built from them, so an entry
 * added there reaches both.
 */
import type { Branch } from '@/shell/layers/PathPicker.vue'

/**
 * The values are numbers, and the name sent along is looked up with strict equality: a chosen
 * '162' as text would find none.
 */
export const procTypes = [
  { value: 162, text: '横切' },
  { value: 163, text: '纵剪' },
  { value: 175, text: '切边开平' },
  { value: 170, text: '纵转横' },
  { value: 165, text: '分卷' },
  { value: 1117, text: '重卷' },
  { value: 1120, text: '校平' },
  { value: 1118, text: '切割' },
  { value: 1119, text: '去钢印' },
  { value: -999, text: '换包装' },
  { value: -998, text: '涂漆' },
  { value: 20008, text: '酸洗' },
  { value: 20009, text: '纵剪+横切' },
  { value: 20010, text: '开平' },
]

const oneOf = (...texts: string[]): Branch[] => texts.map((text) => ({ text }))

/**
 * One list shared by three colours, so a change to it shows under each of them.
 */
const filmThicknesses = oneOf('3S', '4S', '5S', '6S', '7S', '8S')
const filmColours = [
  ...['白膜', '字膜', '蓝膜'].map((text) => ({ text, children: filmThicknesses })),
  { text: '黑白膜', children: oneOf('3S', '4S') },
]
/**
 * The branches differ in depth: the first is a choice by itself, while the last can take four
 * steps, such as 仓库供膜, 双面贴膜, 白膜, 3S.
 */
const films = [
  { text: '不贴膜' },
  { text: '自行备膜', children: oneOf('单面贴膜', '双面贴膜') },
  { text: '仓库供膜', children: [{ text: '单面贴膜' }, { text: '双面贴膜', children: filmColours }] },
]
const frames = [
  { text: '仓库标准' },
  { text: '木架', children: oneOf('自备木架', '仓库木架') },
  { text: '铁架', children: oneOf('自备铁架', '仓库铁架') },
]

export interface Requirement {
  group: string
  label: string
  branches: Branch[]
  placeholder?: string
}
/** What the plant is asked for, by the field in which it is sent as text. */
export const requirements = {
  productPackage: {
    group: '加工要求',
    label: '包装要求',
    placeholder: '请输入',
    branches: oneOf('裸包装', '油纸包装', '油纸包装+木架', '简包装', '简包装+木架', '精包装', '缠绕包装'),
  },
  notice: {
    group: '加工要求',
    label: '质量监督',
    placeholder: '请输入（选填）',
    branches: oneOf('加工前通知看加工', '加工异常时通知', '测量规格时通知', '人到现场后拆包'),
  },
  ybqDeal: {
    group: '出库要求',
    label: '原标签处理',
    branches: oneOf('剪下带走', '不保留', '保留在成品上', '剪下留库'),
  },
  ckjLabel: {
    group: '出库要求',
    label: '出库机打标签',
    branches: oneOf('原进原出', '不显示单位', '不显示牌号', '不显示单位+牌号'),
  },
  ckzlRequire: { group: '出库要求', label: '出库重量要求', branches: oneOf('原进原出', '理重出库', '磅重出库') },
  ylDeal: { group: '出库要求', label: '余料处理', branches: oneOf('单放带走', '留库', '打入包内') },
  tmRequire: { group: '其他要求', label: '贴膜要求', branches: films },
  mjOrtj: { group: '其他要求', label: '木架/铁架', branches: frames },
  noGoodproduct: { group: '其他要求', label: '不良品', branches: oneOf('挑出单放', '打入包内') },
  corpIsShow: { group: '其他要求', label: '公司抬头', branches: oneOf('加工单上显示', '加工单上不显示') },
} satisfies Record<string, Requirement>
export type RequirementField = keyof typeof requirements
/**
 * Object.keys is typed as plain strings, hence the cast.
 */
export const requirementFields = Object.keys(requirements) as RequirementField[]

/**
 * Goes out with every order as outRequireMent, even when the user has rewritten the remark in the
 * form.
 */
export const usualRemark = [
  '1.上机前核对原料标签信息与加工单是否一致，如不符请电联；',
  '2.加工前裸卷过磅，测量原料实际规格，如公差超过国标请电联；',
  '3.板面平整，无划伤、无波浪、无翻边、无折印；',
  '4.打包牢固，包装整齐；',
].join('\n')
