/** The addresses and keys that this build works with, besides those of `servers.ts`; `.env.example` tells what each is for. */
const env = import.meta.env
/**
 * A variable that isn't set gives an empty string, not the word "undefined". The prefix is added
 * here, so callers leave it out.
 */
const text = (name: string) => String(env[`APP_${name}`] ?? '')
/**
 * Empty parts are dropped: "a,,b," gives a and b, and a variable that isn't set gives an empty
 * list. Spaces are kept, so "a, b" gives a second entry that begins with one.
 */
const list = (name: string) => text(name).split(',').filter(Boolean)
/**
 * A relative value is completed with the origin of the page, an absolute one stays on its own
 * host. A value that can't be read as a URL throws while this module loads.
 */
const address = (name: string) => new URL(text(name), location.origin).href

/**
 * The usual rules for relative URLs apply: with a base path of /res/ the name a.png gives
 * /res/a.png, but with /res it gives /a.png. A name that begins with a slash leaves the base's
 * path out altogether.
 */
const resource = (name: string) => new URL(text(name), address('RESOURCE_BASE')).href

/**
 * Worked out once, when the module is first loaded. `webHostBase` is brought to exactly one slash
 * at its end, so a path can be added to it without one; the other addresses end as `URL` writes
 * them.
 */
export const settings = {
  adminServerBase: address('ADMIN_SERVER_BASE'),
  adminServerTestBase: address('ADMIN_SERVER_TEST_BASE'),
  fileServerBase: address('FILE_SERVER_BASE'),
  resourceBase: address('RESOURCE_BASE'),
  webHostBase: address('WEB_HOST_BASE').replace(/\/*$/, '/'),

  ocrServerBase: address('OCR_SERVER_BASE'),
  ocrClientId: text('OCR_CLIENT_ID'),
  ocrClientSecret: text('OCR_CLIENT_SECRET'),
  mapServerBase: address('MAP_SERVER_BASE'),
  mapKey: text('MAP_KEY'),

  keptOrderIDs: list('KEPT_ORDER_IDS'),
  blockedOrderUserIDs: list('BLOCKED_ORDER_USER_IDS'),
  consultCustomerIDs: list('CONSULT_CUSTOMER_IDS'),
  exemptSupplierIds: list('EXEMPT_SUPPLIER_IDS'),
  hideRechargeCorps: list('HIDE_RECHARGE_CORPS'),
  bundleMatchDepots: list('BUNDLE_MATCH_DEPOTS'),
  penaltyExemptOrders: list('PENALTY_EXEMPT_ORDERS'),
  behalfLogisticsPayer: { name: text('BEHALF_LOGISTICS_PAYER_NAME'), userID: text('BEHALF_LOGISTICS_PAYER_ID') },
  zeroCapitalExemptCorps: list('ZERO_CAPITAL_EXEMPT_CORPS'),
  creditThreshold: Number(text('CREDIT_THRESHOLD')),

  platformSiteUrl: address('PLATFORM_SITE_URL'),
  platformWebAddresses: list('PLATFORM_WEB_ADDRESSES'),
  creditSiteUrl: text('CREDIT_SITE_URL'),
  creditSitePicture: resource('CREDIT_SITE_PICTURE'),
  creditReportPicture: resource('CREDIT_REPORT_PICTURE'),
  sampleSignVideo: resource('SAMPLE_SIGN_VIDEO'),
  companyInfoSites: list('COMPANY_INFO_SITES').map((site) => new URL(site, location.origin).href),
  reviewExampleVideos: {
    vip: resource('REVIEW_VIDEO_VIP'),
    supplier: resource('REVIEW_VIDEO_SUPPLIER'),
    construction: resource('REVIEW_VIDEO_CONSTRUCTION'),
  },
  platformCorpName: text('PLATFORM_CORP_NAME'),
  platformCorpID: text('PLATFORM_CORP_ID'),
  serviceHotline: text('SERVICE_HOTLINE'),
  platformEmail: text('PLATFORM_EMAIL'),
  contractEmail: text('CONTRACT_EMAIL'),
  platformAddress: text('PLATFORM_ADDRESS'),
  complianceAddress: text('COMPLIANCE_ADDRESS'),
  platformInvoiceInfo: {
    custName: text('INVOICE_CORP_NAME'),
    custAddress: text('INVOICE_CORP_ADDRESS'),
    bank: text('INVOICE_BANK'),
    account: text('INVOICE_ACCOUNT'),
    taxNo: text('INVOICE_TAX_NO'),
    mailAddress: text('INVOICE_MAIL_ADDRESS'),
    name: text('PLATFORM_REPRESENTATIVE'),
  },
  agreementSigningPlace: text('AGREEMENT_SIGNING_PLACE'),
  platformSealPicture: resource('PLATFORM_SEAL_PICTURE'),
  invoicePickupAddress: text('INVOICE_PICKUP_ADDRESS'),
  invoiceSubmitBlockedUsers: list('INVOICE_SUBMIT_BLOCKED_USERS').map((entry) => {
    // The first part is the user and the rest are orders: "li:7:9" gives li with 7 and 9, and "li"
    // alone gives an empty list of orders.
    const [userName = '', ...orderIDs] = entry.split(':')
    return { userName, orderIDs }
  }),
  platformReceivingAccount: {
    number: text('RECEIVING_ACCOUNT_NUMBER'),
    bank: text('RECEIVING_ACCOUNT_BANK'),
    bankShort: text('RECEIVING_ACCOUNT_BANK_SHORT'),
  },
  rechargeServiceLine: { number: text('RECHARGE_SERVICE_NUMBER'), extension: text('RECHARGE_SERVICE_EXTENSION') },
  paymentDetails: { bank: text('PAYMENT_BANK'), cardNumber: text('PAYMENT_CARD_NUMBER') },
  /** By the zone's id. */
  signZoneAddresses: Object.fromEntries(list('SIGN_ZONE_ADDRESSES').map((entry) => entry.split(/:(.*)/, 2))) as {
    /**
     * An entry is cut at its first colon only, so "3:Dock 2: north" gives "Dock 2: north" for zone
     * 3. A comma would end the entry, and of two entries for one zone the later counts. A zone
     * that isn't listed gives undefined, which callers have to handle.
     */
    [zoneID: string]: string | undefined
  },
  guaranteeEntityNames: list('GUARANTEE_ENTITY_NAMES'),
  exemptPlatformNames: list('EXEMPT_PLATFORM_NAMES'),
  guaranteeBankAccount: text('GUARANTEE_BANK_ACCOUNT'),
  guaranteeTemplatePage: resource('GUARANTEE_TEMPLATE_PAGE'),
  guaranteeSampleVideo: resource('GUARANTEE_SAMPLE_VIDEO'),
  guaranteeSamplePicture: resource('GUARANTEE_SAMPLE_PICTURE'),
  rememberedPasswordMark: text('REMEMBERED_PASSWORD_MARK'),
  sampleCardName: text('SAMPLE_CARD_NAME'),
  sampleCardNumber: text('SAMPLE_CARD_NUMBER'),
}
