import { readFileSync } from 'node:fs'
import { renderToString } from 'vue/server-renderer'
import { drawLegalText, type LegalText } from '../src/components/reading/legalText.ts'
import { privacyPolicy } from '../src/pages/login/legal/privacyPolicy.ts'
import { serviceAgreement } from '../src/pages/login/legal/serviceAgreement.ts'
import { guaranteeLetter } from '../src/pagesGuarantee/guarantee/letter.ts'
import { staticPages } from './staticPages.ts'

/**
 * The agreement and the policy as pages that stand by themselves, at /static/serviceRule and /static/privacyRule: users
 * read them before the app opens for the first time.
 */
export function legalPages(settings: { [name: string]: string }) {
  const operator = {
    platformCorpName: settings.APP_PLATFORM_CORP_NAME!,
    platformSiteUrl: settings.APP_PLATFORM_SITE_URL!,
    platformEmail: settings.APP_PLATFORM_EMAIL!,
    platformAddress: settings.APP_PLATFORM_ADDRESS!,
    serviceHotline: settings.APP_SERVICE_HOTLINE!,
  }
  return staticPages('legal-pages', {
    '/static/serviceRule': () => legalPage(serviceAgreement(operator, true)),
    '/static/privacyRule': () => legalPage(privacyPolicy(operator, true)),
  })
}

/** The real picture host has the guarantee letter as a page of its own; the sandbox's leads to this one. */
export const guaranteeLetterPage = (settings: { [name: string]: string }) =>
  staticPages('guarantee-letter', {
    '/static/guaranteeLetter': () => legalPage(guaranteeLetter(settings.APP_PLATFORM_CORP_NAME!)),
  })

const legalPage = async (text: LegalText) => ({
  title: text.title,
  style: readFileSync('src/components/reading/legalText.css', 'utf8'),
  body: await renderToString(drawLegalText(text)),
})
