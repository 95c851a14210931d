import { defineConfig } from 'vitest/config'

export default defineConfig({
  test: {
    include: ['journeys/*.test.ts'],
    testTimeout: 60_000,
    hookTimeout: 60_000,
    maxWorkers: 4,
    // Some forms are saved with all they hold in the address.
    execArgv: ['--max-http-header-size=131072'],
  },
})
