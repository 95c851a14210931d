import type { Bill, Trade } from '../model.ts'

export type Slot = readonly [tabletdID: string, nodeID: string]
export const slots = {
  /** The depot's proof of an entry, or of the goods' leaving. */
  proof: ['0', '0'],
  /** Where an arrival's proof is uploaded, under the purchase. */
  arrivalProof: ['1', '1'],
  signOffSheet: ['2', '2'],
  pickUpLetter: ['31', '1'],
  bankReceipt: ['78', '1'],
  /** What a guarantor who signs from afar sends in, and the letter as the platform files it. */
  signingVideo: ['62', '1'],
  guaranteeLetter: ['6', '1'],
  signedGuarantee: ['7', '1'],
} as const

export const filesOf = ({ files }: Trade, id: unknown, slot?: Slot) =>
  files.filter(
    ({ applyID, tabletdID, nodeID }) =>
      applyID === String(id) && (!slot || (tabletdID === slot[0] && nodeID === slot[1])),
  )

/** Stores a sample as a file in a slot of a record. */
export function attachSample({ files }: Trade, { id }: { id: number }, [tabletdID, nodeID]: Slot, fileName: string) {
  const filePath = `sample/${fileName}`
  const slot = { applyID: String(id), tabletdID, nodeID }
  files.push({ id: 10_000 + files.length, ...slot, fileName, filePath, fileUrl: filePath })
}

/** A proof is uploaded under the purchase, before its bill has an id. The next bill needs one of its own. */
export function takeProof(trade: Trade, purID: unknown, slot: Slot, bill: Bill) {
  const [tabletdID, nodeID] = slots.proof
  for (const file of filesOf(trade, purID, slot)) Object.assign(file, { applyID: String(bill.id), tabletdID, nodeID })
}
