/*
 * Tells a store which mobile money providers it can use, together with the country that decided
 * it. The list is a constant outside the world, so a practice reset does not touch it.
 */
import { Hono } from 'hono';
import { done, type Env } from './answers';
import type { MobileMoneyProvider } from './records';

export const PROVIDERS: readonly MobileMoneyProvider[] = [
  {
    mobileMoneyProviderId: 1,
    providerName: 'Airtel Money',
    providerStatus: 'active',
    providerSortOrder: 1,
  },
  {
    mobileMoneyProviderId: 2,
    providerName: 'MTN MoMo',
    providerStatus: 'active',
    providerSortOrder: 2,
  },
  {
    mobileMoneyProviderId: 3,
    providerName: 'Zamtel Money',
    providerStatus: 'active',
    providerSortOrder: 3,
  },
];

/** The samples trade in Zambia; stores elsewhere have no providers here. */
export const providerRoutes = new Hono<Env>().get('/store/:storeId/mobile-money-providers', (c) => {
  // Compared exactly: a country other than 'ZM' gets an empty list, not an error.
  const country = c.get('store').storeCountry;
  return done(c, { country, providers: country === 'ZM' ? PROVIDERS : [] });
});
