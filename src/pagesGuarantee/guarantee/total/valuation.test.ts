/*
 * Checks the valuation at the edges of its steps and the points of a home. Each case changes a few
 * of the lowest answers, so its sum can be worked out from the score list.
 */
import { expect, test } from 'vitest'
import { domicileTier } from './domicile'
import { getValuationAmount, type Answers, type Proofs } from './valuation'

/**
 * Worth 25 for income, 20 for work and 5 for the home: 50 hundredths, which leaves the base of two
 * million.
 */
const lowest: Answers = {
  incomeAve: '<3000',
  workAge: '<1年',
  steelWorkAge: '<1年',
  maritalStatus: '离异',
  region: ['江苏省', '宿迁市', '宿城区'],
  street: '幸福路8号',
  sesameScore: '',
  isEstateName: '',
  estateAddress: '',
  estateArea: '',
  isHaveCarName: '',
  carValuation: '',
}
/**
 * With three files: 150 for the address, 20 for the area and 30 for the score make exactly 200.
 */
const flat = { isEstateName: '有', estateAddress: '直辖市', estateArea: '<50平', sesameScore: '600-650分' }
/**
 * 100 and 75 make 175, so it takes the 50 of other proof to pass 200.
 */
const car = { isHaveCarName: '有', carValuation: '>50万', sesameScore: '>750分' }
const rich = { ...flat, ...car, estateArea: '100-150平' }
/**
 * Adds up to 185: the home's 15 points in the first case reach 200, the 10 of a town stop at 195.
 */
const middling = { incomeAve: '5000-8000', workAge: '5-10年', steelWorkAge: '1-2年' }
/**
 * 375, and 380 with the lowest home; being married adds 25 and passes 400.
 */
const veteran = { incomeAve: '>10000', workAge: '>10年', steelWorkAge: '>20年' }
const all = { estate: 3, car: 3, other: 3 }

test.each<[string, Partial<Answers>, Partial<Proofs>, number]>([
  ['the lowest answers', {}, {}, 2],
  ['the highest', { ...rich, ...veteran, maritalStatus: '已婚', region: ['广东省', '广州市'] }, all, 8],
  ['assets of exactly 2', flat, { estate: 3 }, 3],
  ['a flat with two files', flat, { estate: 2 }, 2],
  ['a car and other proof', car, { car: 3, other: 3 }, 3],
  ['two files of other proof', car, { car: 3, other: 2 }, 2],
  ['a car with two files', car, { car: 2, other: 3 }, 2],
  ['possessions taken back', { ...rich, isEstateName: '无', isHaveCarName: '无' }, all, 2],
  ['the largest flat, assets of exactly 3', { ...flat, estateArea: '>150平', sesameScore: '' }, all, 4],
  ['a person of exactly 2', { ...middling, region: ['辽宁省', '鞍山市'] }, {}, 3],
  ['a person of 1.95', { ...middling, street: '洋河镇' }, {}, 2],
  ['a person of 3.80', veteran, {}, 4],
  ['a person of 4.05', { ...veteran, maritalStatus: '已婚' }, {}, 5],
])('the valuation of %s', (_, answers, proofs, millions) => {
  expect(getValuationAmount({ ...lowest, ...answers }, { estate: 0, car: 0, other: 0, ...proofs })).toBe(millions * 1e6)
})

// 山市 guards the match by whole names: 山 is part of several listed cities but not one itself.
test.each([
  ['上海市/上海市', '罗店镇', 5],
  ['重庆市/县', '', 4],
  ['河北省/唐山市', '', 4],
  ['安徽省/马鞍山市', '', 3],
  ['新疆维吾尔自治区/喀什地区', '', 3],
  ['云南省/大理白族自治州', '', 1],
  ['某省/山市', '', 1],
  ['江苏省/宿迁市', '洋河镇', 2],
  ['江苏省/宿迁市', '张圩村三组', 1],
])('a home in %s %s has %i points', (region, street, points) => {
  expect(domicileTier(region.split('/'), street)).toBe(points)
})
