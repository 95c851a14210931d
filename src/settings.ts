/** The addresses and keys that this build works with; `.env.example` tells what each is for. */
const env = import.meta.env
const text = (name: string) => String(env[`APP_${name}`] ?? '')
const list = (name: string) => text(name).split(',').filter(Boolean)
const address = (name: string) => new URL(text(name), location.origin).href

const picture = (name: string) => new URL(text(name), address('RESOURCE_BASE')).href

export const settings = {
  isFormal: Number(text('IS_FORMAL')),

  procServerBase: address('PROC_SERVER_BASE'),
  zoralServerBase: address('ZORAL_SERVER_BASE'),
  dispatchServerBase: address('DISPATCH_SERVER_BASE'),
  pavexServerBase: address('PAVEX_SERVER_BASE'),
  logisticServerBase: address('LOGISTIC_SERVER_BASE'),
  uploadServerBase: address('UPLOAD_SERVER_BASE'),
  uploadServerTestBase: address('UPLOAD_SERVER_TEST_BASE'),
  adminServerBase: address('ADMIN_SERVER_BASE'),
  adminServerTestBase: address('ADMIN_SERVER_TEST_BASE'),
  payServerBase: address('PAY_SERVER_BASE'),
  fileServerBase: address('FILE_SERVER_BASE'),
  resourceBase: address('RESOURCE_BASE'),

  ocrServerBase: address('OCR_SERVER_BASE'),
  ocrClientId: text('OCR_CLIENT_ID'),
  ocrClientSecret: text('OCR_CLIENT_SECRET'),
  mapServerBase: address('MAP_SERVER_BASE'),
  mapKey: text('MAP_KEY'),

  versionUrl: text('VERSION_URL'),

  keptOrderIDs: list('KEPT_ORDER_IDS'),
  blockedOrderUserIDs: list('BLOCKED_ORDER_USER_IDS'),
  consultCustomerIDs: list('CONSULT_CUSTOMER_IDS'),
  exemptSupplierIds: list('EXEMPT_SUPPLIER_IDS'),
  hideRechargeCorps: list('HIDE_RECHARGE_CORPS'),
  creditThreshold: Number(text('CREDIT_THRESHOLD')),

  platformSiteUrl: address('PLATFORM_SITE_URL'),
  platformSiteLabel: text('PLATFORM_SITE_LABEL'),
  creditSiteUrl: text('CREDIT_SITE_URL'),
  creditSitePicture: picture('CREDIT_SITE_PICTURE'),
  creditReportPicture: picture('CREDIT_REPORT_PICTURE'),
  platformCorpName: text('PLATFORM_CORP_NAME'),
  serviceHotline: text('SERVICE_HOTLINE'),
  platformEmail: text('PLATFORM_EMAIL'),
  platformAddress: text('PLATFORM_ADDRESS'),
  complianceAddress: text('COMPLIANCE_ADDRESS'),
  rememberedPasswordMark: text('REMEMBERED_PASSWORD_MARK'),
  sampleCardName: text('SAMPLE_CARD_NAME'),
  sampleCardNumber: text('SAMPLE_CARD_NUMBER'),
}
