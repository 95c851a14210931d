import type { Examples } from './example'

export default {
  '/components/update/update': {
    release: { version: '11.0.0', versionCode: 1100, note: '订单列表打开更快，修复了发票照片上传失败的问题。' },
  },
} satisfies Examples<'components'>
