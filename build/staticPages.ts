/*
 * Serves and builds pages from one table of functions. The dev and preview servers call a page's
 * function at each request, the build calls it once and writes the result to a file, and all of
 * them wrap it in the same frame.
 */
import { readFileSync } from 'node:fs'
import type { Connect, Plugin } from 'vite'

interface StaticPage {
  title: string
  style: string
  body: string
}

/** Pages that stand by themselves outside of the app, each at an address of its own, such as /static/map. */
export function staticPages(
  name: string,
  pages: { [address: string]: () => StaticPage | Promise<StaticPage> },
): Plugin {
  const serve = ({ middlewares }: { middlewares: Connect.Server }) =>
    void middlewares.use(async (req, res, next) => {
      // A query and one slash before it are cut off: `/static/map/?addr=x` finds `/static/map`.
      const page = pages[req.url!.replace(/\/?(\?.*)?$/, '')]
      if (!page) return next()
      res.setHeader('Content-Type', 'text/html; charset=utf-8').end(frame(await page()))
    })
  return {
    name,
    configureServer: serve,
    configurePreviewServer: serve,
    async generateBundle() {
      for (const [address, page] of Object.entries(pages)) {
        // Emitted names can't begin with a slash, so `/static/map` becomes
        // `static/map/index.html`.
        this.emitFile({ type: 'asset', fileName: `${address.slice(1)}/index.html`, source: frame(await page()) })
      }
    },
  }
}

/**
 * The page's own style comes after the theme, so it wins between equal selectors.
 */
const frame = ({ title, style, body }: StaticPage) => `<!doctype html>
<html lang="zh-CN">
  <head>
    <meta charset="utf-8" />
    <meta name="viewport" content="width=device-width,initial-scale=1" />
    <title>${title}</title>
    <style>
${readFileSync('src/styles/theme.css', 'utf8')}
body { margin: 0; background: var(--card); font-family: var(--van-base-font); }
${style}
    </style>
  </head>
  <body>${body}</body>
</html>
`
