/*
 * Gives the journeys time limits that suit tests driving a real browser.
 */
import { defineConfig } from 'vitest/config'

export default defineConfig({
  test: {
    include: ['journeys/*.test.ts'],
    globalSetup: 'journeys/findBrowser.ts',
    testTimeout: 60_000,
    hookTimeout: 60_000,
    expect: { poll: { timeout: 10_000 } },
    // A journey mostly waits.
    maxWorkers: 6,
  },
})
