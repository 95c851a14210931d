import { Hono } from 'hono'

const rates = {
  fifteenDayMain: '.005',
  thirtyDayMain: '.01',
  thirtyupperDayMain: '0.02',
  capitalinterestMain: '.0003',
}

/** What a trade has to yield, and what its capital costs. */
export const profit = () =>
  new Hono().get('/profitCalculation', (c) =>
    c.json({ code: 200, data: { gcmJson: JSON.stringify(rates), gcmListJson: JSON.stringify([rates]) } }),
  )
