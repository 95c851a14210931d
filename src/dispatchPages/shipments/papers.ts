/** What was photographed, and the numbers as they were read or typed. */
export interface Papers {
  hasIdCard: boolean
  hasLicence: boolean
  idCardNo: string
  travelCardNo: string
}
/** Who may pick the goods up, as the bill has it. */
export interface Expected {
  transCarNo: string
  pickCardNo: string
}

const isComparable = ({ idCardNo }: Papers, { transCarNo }: Expected) =>
  idCardNo.length === 18 && transCarNo.length === 7

/** A licence that couldn't be read passes. */
export const isMismatch = (papers: Papers, bill: Expected) =>
  isComparable(papers, bill) &&
  !(bill.pickCardNo.includes(papers.idCardNo) && bill.transCarNo.includes(papers.travelCardNo))

/** The first thing that keeps the papers from being accepted. */
export function obstacleOf(papers: Papers, bill: Expected) {
  if (bill.transCarNo.length !== 7) return '只能核对7位车号的证件'
  if (isMismatch(papers, bill)) return '证件号与提单不一致'
  if (!papers.hasIdCard) return '还需上传身份证'
  if (!papers.hasLicence) return '还需上传行驶证'
  if (!isComparable(papers, bill)) return '身份证号应为18位'
}
