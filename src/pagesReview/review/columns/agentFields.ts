import { formFields } from '@/common/formMap'
import type { Draft } from '../../shared/draft'

/** The company's people, which the saves of other kinds take under the customer's prefix too. */
export function agentFields({ realName, company }: Draft) {
  const { agentUserName, agentMobile, realControl, businessDirector, directorPosition, directorPhone } = realName
  return formFields('applySale', {
    condition: company.isGoodcompany,
    agentUserName,
    agentMobile,
    realControl,
    businessDirector,
    directorPosition,
    directotrPhone: directorPhone,
  })
}
