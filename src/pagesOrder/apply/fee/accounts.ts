/*
 * Looks up the bank account of the chosen payee or payer and writes it into the fee form that is
 * passed in. The account is marked as loading until the reply comes, and fill then either
 * completes it or marks it as failed, which the form can tell from the field missing.
 */
import {
  loadPayAccountNo,
  loadPayAccountNoByUserId,
  loadPayeeAccount,
  type CompanyAccount,
  type PayeeRow,
} from '@/api/pay/fees'
import { sameCode } from '@/common/codes'
import { getDate } from '@/common/dates'
import { settings } from '@/settings'
import { showToast } from '@/shell/toast'
import type { Account, FeeInput, Payer } from './rules'

export const logisticsPayer = { name: settings.behalfLogisticsPayer.name, id: settings.behalfLogisticsPayer.userID }

// Each choice puts a new, empty account into the form. The late reply to an earlier choice fills one that is gone.

const awaited = (locked: boolean): Account => ({ bank: '', number: '', locked, missing: 'loading' })

/**
 * The reply's msg is an account or a text. A text is shown, while null or no reply at all fails
 * silently.
 */
function fill<Found extends object>(
  account: Account,
  reply: { msg?: Found | string | null } | undefined,
  read: (found: Found) => Partial<Account>,
) {
  const found = reply?.msg
  if (found && typeof found === 'object') {
    Object.assign(account, read(found), { missing: undefined })
    return
  }
  account.missing = 'failed'
  if (found) showToast(found)
}

function ofCompany({ payBankAccount, payAccountNo, leftMoney, verID }: CompanyAccount) {
  const account: Partial<Account> = {
    bank: payBankAccount ?? '',
    number: String(payAccountNo ?? ''),
    balance: leftMoney,
  }
  // Any other verID leaves the lock as it was set before the request.
  if (sameCode(verID, 1)) account.locked = true
  if (sameCode(verID, 0)) account.locked = false
  return account
}

export async function choosePayee(input: FeeInput, { corpID, corp }: PayeeRow) {
  input.payeeAccount = awaited(true)
  // Read back from the input, because a reactive form hands out a wrapper here, and writing past
  // it would go unnoticed.
  const account = input.payeeAccount
  fill(account, await loadPayeeAccount({ corpID, corpName: corp }), ofCompany)
}

export async function choosePayer(input: FeeInput, payer: Payer) {
  input.payer = payer
  // The fields keep their lock while loading, so they don't flicker between two payers of the same
  // kind.
  input.payerAccount = awaited(input.payerAccount.locked)
  const account = input.payerAccount
  if (payer.kind === 'company')
    return fill(account, await loadPayAccountNo({ corpID: payer.id, corpName: payer.name }), ofCompany)

  fill(account, await loadPayAccountNoByUserId(payer.id), ({ selfBankAccount, selfAccountNo, cardNO }) => ({
    bank: selfBankAccount ?? '',
    number: String(selfAccountNo ?? ''),
    locked: false,
    cardNO,
    date: getDate(),
  }))
}
