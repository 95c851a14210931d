import type { Plugin } from 'vite'

/** What Chromium 80 or iOS 14 drops without a word, and the build can't write otherwise for them. */
const tooNew = /:(is|where|has)\(|:not\([^)]*,|[{;](aspect-ratio|inset|(inset|margin|padding)-(block|inline)):/

export const oldStyles = (): Plugin => ({
  name: 'old-styles',
  apply: 'build',
  generateBundle(_, bundle) {
    for (const file of Object.values(bundle)) {
      const found = file.type === 'asset' && file.fileName.endsWith('.css') && tooNew.exec(String(file.source))
      if (found) this.error(`${file.fileName}: old phones don't know ${found[0]}`)
    }
  },
})
