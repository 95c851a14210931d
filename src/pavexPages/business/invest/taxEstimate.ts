import { computed, ref, type Ref } from 'vue'
import { sumTotalinterest } from '@/api/pavexApi/business'
import { read, sum, type Figure } from '@/common/decimal'
import { newestOnly } from '@/composables/newest'
import { quietly } from '@/shell/request'
import { taxOn } from './rules'

/**
 * The tax on what a month has earned so far, together with a dividend. It is 0 until somebody asks, and undefined while
 * the month's earnings aren't known.
 */
export function useTaxEstimate(dividend: Ref<number>) {
  const asked = ref(false)
  const earned = ref<Figure>()
  const start = newestOnly()

  async function askMonth(date: string) {
    const isNewest = start()
    asked.value = true
    const reply = await quietly(() => sumTotalinterest(date))
    if (isNewest()) earned.value = reply?.sumTotalinterest
  }
  const tax = computed(() => {
    if (!asked.value) return 0
    return read(earned.value) && taxOn(sum([earned.value, dividend.value]))
  })
  return { tax, askMonth }
}
