import type { Plugin, Rolldown } from 'vite'

/**
 * A style sheet in the head holds up the start screen. This writes the entry page's styles into the end of the page,
 * from where they move to the head, so that the styles of later screens still come after them.
 */
export function inlineStyles(): Plugin {
  let styles = ''
  return {
    name: 'inline-styles',
    apply: 'build',
    generateBundle(_, bundle) {
      const chunks = Object.values(bundle).filter((file) => file.type === 'chunk')
      const first = new Set<string>()
      function collect(chunk: Rolldown.OutputChunk) {
        for (const part of chunks) if (chunk.imports.includes(part.fileName)) collect(part)
        for (const sheet of chunk.viteMetadata!.importedCss) first.add(sheet)
      }
      chunks.filter(({ isEntry }) => isEntry).forEach(collect)

      styles = [...first].map((sheet) => (bundle[sheet] as Rolldown.OutputAsset).source).join('')
      for (const sheet of first) {
        delete bundle[sheet]
        for (const chunk of chunks) chunk.viteMetadata!.importedCss.delete(sheet)
      }
    },
    transformIndexHtml: () => [
      { tag: 'style', attrs: { id: 'styles' }, children: styles, injectTo: 'body' },
      { tag: 'script', children: "document.head.appendChild(document.getElementById('styles'))", injectTo: 'body' },
    ],
  }
}
