/** Who runs the platform, as the texts name it. */
export interface Operator {
  platformCorpName: string
  platformSiteUrl: string
  platformEmail: string
  platformAddress: string
  serviceHotline: string
}

export const version = '版本：V3.2.1　生效日期：2021年8月10日'
