import { existsSync, readdirSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { getRequestListener } from '@hono/node-server'
import { VantResolver } from '@vant/auto-import-resolver'
import vue from '@vitejs/plugin-vue'
import components from 'unplugin-vue-components/vite'
import type { Plugin, PreviewServer, ViteDevServer } from 'vite'
import { defineConfig } from 'vitest/config'
import { iconFont } from './build/iconFont.ts'
import { inlineStyles } from './build/inlineStyles.ts'
import { guaranteeLetterPage, legalPages } from './build/legalPages.ts'
import { mapPage } from './build/mapPage.ts'
import { oldStyles } from './build/oldStyles.ts'
import { readSettings } from './build/settings.ts'
import { webManifest } from './build/webManifest.ts'

/** The stand-in back-ends answer on the app's own address, in development and in `vite preview`. */
async function sandbox(): Promise<Plugin> {
  // Their moments carry no zone and are read as China's, wherever this machine stands. Seeds are dated on import.
  process.env.TZ = 'Asia/Shanghai'
  const { createSandbox } = await import('./sandbox/app.ts')
  const answer = getRequestListener(createSandbox().fetch)
  function mount({ middlewares, httpServer }: ViteDevServer | PreviewServer) {
    // Some forms are saved with all they hold in the address.
    if (httpServer) Object.assign(httpServer, { maxHeaderSize: 128 * 1024 })
    middlewares.use((req, res, next) => (req.url?.startsWith('/sandbox/') ? answer(req, res) : next()))
  }
  return { name: 'sandbox', configureServer: mount, configurePreviewServer: mount }
}

/** Prepared beforehand: found only when a screen needs them, they would reload the page while somebody uses it. */
const vantStyles = readdirSync('node_modules/vant/es')
  .filter((part) => existsSync(`node_modules/vant/es/${part}/style/index.mjs`))
  .map((part) => `vant/es/${part}/style/index`)

/**
 * What many screens share comes in two files in place of dozens, since on a slow line every file costs a round trip. What
 * the first load brings stays out of them.
 */
const sharedFiles = [
  { name: 'start', tags: ['$initial' as const], priority: 3 },
  { name: 'parts', minShareCount: 120, priority: 2 },
  { name: 'forms', minShareCount: 40, priority: 1 },
]

export default defineConfig(({ mode }) => {
  const settings = readSettings(mode === 'test' ? 'sandbox' : mode)
  return {
    plugins: [
      vue({ features: { optionsAPI: false } }),
      components({ dirs: [], resolvers: [VantResolver()], dts: 'src/components.d.ts' }),
      iconFont(),
      oldStyles(),
      inlineStyles(),
      webManifest(),
      legalPages(settings),
      mapPage(settings),
      mode === 'sandbox' && [sandbox(), guaranteeLetterPage(settings)],
    ],
    // build/size.js reads the manifest.
    build: {
      target: ['chrome80', 'safari14'],
      manifest: mode === 'sandbox',
      // Phones that don't know `modulepreload` get `preload` in its place.
      modulePreload: { polyfill: false },
      rolldownOptions: { output: { codeSplitting: { groups: sharedFiles } } },
    },
    // One by one: by a prefix, whatever else the build machine's environment holds would land in the public script.
    envPrefix: [],
    define: Object.fromEntries(
      Object.entries(settings).map(([name, value]) => [`import.meta.env.${name}`, JSON.stringify(value)]),
    ),
    optimizeDeps: { include: ['vant/es', 'dompurify', '@vant/area-data', 'zxing-wasm/reader', ...vantStyles] },
    resolve: { alias: { '@': fileURLToPath(new URL('src', import.meta.url)) } },
    test: {
      include: ['{src,sandbox}/**/*.test.ts'],
      environment: 'happy-dom',
      // A worker of its own for each file would take a third more time. Used ones hold on to memory, and are replaced.
      pool: 'vmThreads',
      vmMemoryLimit: '1GB',
      // Forms close seconds after they were sent, and machines may be busy.
      testTimeout: 60_000,
      // Vant gives every field the same id when NODE_ENV is "test".
      env: { NODE_ENV: 'development' },
      server: { deps: { inline: ['vant'] } },
    },
  }
})
