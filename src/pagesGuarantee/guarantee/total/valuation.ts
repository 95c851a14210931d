import { domicileTier } from './domicile'

/** The scored questions: the weight in hundredths, and the answers as they are offered, each with its points. */
const scoreList = {
  estateAddress: { qz: 30, score: { 直辖市: 5, 副省市: 4, 地级市: 3, 县级市: 2, 其他: 1 } },
  estateArea: { qz: 20, score: { '<50平': 1, '50-80平': 2, '80-100平': 3, '>100平': 4, '100-150平': 5, '>150平': 5 } },
  carValuation: { qz: 25, score: { '<10万': 1, '10-20万': 2, '20-50万': 3, '>50万': 4 } },
  sesameScore: { qz: 15, score: { '<600分': 1, '600-650分': 2, '650-700分': 3, '700-750分': 4, '>750分': 5 } },
  incomeAve: { qz: 25, score: { '<3000': 1, '3000-5000': 2, '5000-8000': 3, '8000-10000': 4, '>10000': 5 } },
  workAge: { qz: 20, score: { '<1年': 1, '1-2年': 2, '2-5年': 3, '5-10年': 4, '>10年': 5 } },
  steelWorkAge: { qz: 30, score: { '<1年': 0, '1-2年': 1, '2-5年': 2, '5-10年': 3, '10-20年': 4, '>20年': 5 } },
  maritalStatus: { qz: 5, score: { 未婚: 2, 已婚: 5, 离异: 0 } },
}
const domicileWeight = 5
const otherProofScore = 50
/** With fewer files a possession doesn't count. */
const filesNeeded = 3

export type Question = keyof typeof scoreList
export type Answers = Record<Question, string> & {
  isEstateName: string
  isHaveCarName: string
  /** Province, city and district of the applicant's home. */
  region: string[]
  street: string
}
/** How many files prove each kind of possession. */
export interface Proofs {
  estate: number
  car: number
  other: number
}

export const optionsOf = (question: Question) => Object.keys(scoreList[question].score)
export const hasEstate = ({ isEstateName }: Pick<Answers, 'isEstateName'>) => isEstateName === '有'
export const hasCar = ({ isHaveCarName }: Pick<Answers, 'isHaveCarName'>) => isHaveCarName === '有'

/** In hundredths; 0 without an answer. */
function getSelectScore(question: Question, answer: string) {
  const { qz, score } = scoreList[question]
  return qz * ((score as Record<string, number>)[answer] ?? 0)
}

/** A million yuan for each of the scores 2, 3 and 4 that a group reaches. */
const earnedBy = (hundredths: number) => [200, 300, 400].filter((step) => hundredths >= step).length * 1_000_000

/** What the applicant is good for as a guarantor, in yuan: from two to eight million. */
export function getValuationAmount(answers: Answers, proofs: Proofs) {
  const scoreOf = (...questions: Question[]) =>
    questions.reduce((total, question) => total + getSelectScore(question, answers[question]), 0)

  let assets = scoreOf('sesameScore')
  if (hasCar(answers) && proofs.car >= filesNeeded) assets += scoreOf('carValuation')
  if (hasEstate(answers) && proofs.estate >= filesNeeded) assets += scoreOf('estateAddress', 'estateArea')
  if (proofs.other >= filesNeeded) assets += otherProofScore

  const person =
    scoreOf('incomeAve', 'workAge', 'steelWorkAge', 'maritalStatus') +
    domicileWeight * domicileTier(answers.region, answers.street)

  return 2_000_000 + earnedBy(assets) + earnedBy(person)
}
