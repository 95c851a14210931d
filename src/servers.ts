// What the first load needs of this build's settings; `settings.ts` has the rest. Each name is written out, so that the
// build puts in its value and no other.

const address = (written: string) => new URL(written, location.origin).href

export const servers = {
  isFormal: Number(import.meta.env.APP_IS_FORMAL),

  procServerBase: address(import.meta.env.APP_PROC_SERVER_BASE),
  zoralServerBase: address(import.meta.env.APP_ZORAL_SERVER_BASE),
  dispatchServerBase: address(import.meta.env.APP_DISPATCH_SERVER_BASE),
  pavexServerBase: address(import.meta.env.APP_PAVEX_SERVER_BASE),
  logisticServerBase: address(import.meta.env.APP_LOGISTIC_SERVER_BASE),
  uploadServerBase: address(import.meta.env.APP_UPLOAD_SERVER_BASE),
  uploadServerTestBase: address(import.meta.env.APP_UPLOAD_SERVER_TEST_BASE),
  imageUploadBase: address(import.meta.env.APP_IMAGE_UPLOAD_BASE),
  payServerBase: address(import.meta.env.APP_PAY_SERVER_BASE),

  platformSiteLabel: String(import.meta.env.APP_PLATFORM_SITE_LABEL),
  versionUrl: String(import.meta.env.APP_VERSION_URL ?? ''),
}
