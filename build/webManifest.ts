/*
 * Makes the web manifest once, when the module loads, from a few fields of the app's own manifest.
 * The servers answer with that same string and the build emits it under the same file name, which
 * the link in the head points to.
 */
import type { Connect, Plugin } from 'vite'
import manifest from '../manifest.json' with { type: 'json' }

const { name, description, version, orientation, icons } = manifest
const file = 'app.webmanifest'
const content = JSON.stringify({
  name,
  short_name: name,
  description,
  version,
  lang: 'zh-CN',
  start_url: '/',
  display: 'standalone',
  orientation,
  icons,
})

/** Tells browsers what `manifest.json` says of the app: in the page's head, and for phones that install it. */
export function webManifest(): Plugin {
  const serve = ({ middlewares }: { middlewares: Connect.Server }) =>
    void middlewares.use(`/${file}`, (_, res) =>
      res.setHeader('Content-Type', 'application/manifest+json').end(content),
    )
  return {
    name: 'web-manifest',
    configureServer: serve,
    generateBundle() {
      this.emitFile({ type: 'asset', fileName: file, source: content })
    },
    // The order of `icons` counts: the first becomes the browser's icon, the second the one for
    // Apple's home screen.
    transformIndexHtml: () => [
      { tag: 'title', children: name },
      { tag: 'meta', attrs: { name: 'screen-orientation', content: orientation } },
      { tag: 'link', attrs: { rel: 'manifest', href: `/${file}` } },
      { tag: 'link', attrs: { rel: 'icon', href: icons[0]!.src } },
      { tag: 'link', attrs: { rel: 'apple-touch-icon', href: icons[1]!.src } },
    ],
  }
}
