/*
 * Gives a store a tax account with a log of submitted sales, and a link to an accounting package
 * with failed updates. The tax part works on sales that are already in the world and writes the
 * outcome onto each of them. The account has to be on the store before sales are submitted,
 * because the submission is worked out from the store and the sale's lines.
 */
import { daysAgo, HOUR, MINUTE, timeText } from '../clock';
import type { IntegrationFailure, Store, World } from '../records';
import { linkName } from '../tax/integrations';
import { submitSale } from '../tax/taxSubmissions';

/** Registers a store since before its first sale; its log holds a refused sale and two unanswered ones. */
export const addTaxAccount = (world: World, store: Store): void => {
  const sales = world.sales.where((sale) => sale.storeId === store.storeId);
  // Asked for 63 days ago and active for 61, well before the sample's sales begin.
  store.taxAccount = {
    tpin: store.storeTpin ?? '',
    bhfId: '000',
    registration: 'vat',
    tourismLevy: false,
    insuranceLevy: false,
    excise: false,
    requestedAt: timeText(daysAgo(63)),
    activeSince: timeText(daysAgo(61)),
    rejectionReason: null,
  };
  // The fifth sale from the end gets another tax code on its first line, and must get it before
  // the loop below reads the lines. It lies outside the last two, whose outcome is replaced. With
  // fewer than five sales nothing is changed.
  const line = sales.at(-5)?.saleItems[0];
  if (line) line.itemTaxCode = 'TL';
  for (const sale of sales)
    sale.taxSubmission = submitSale(store, sale.saleCreatedAt, sale.saleItems);
  // Overwrites the outcome of the last two, so they look sent but not yet answered.
  for (const sale of sales.slice(-2))
    sale.taxSubmission = { status: 'pending', resultCode: '', resultMessage: '' };
};

/**
 * The id also sets the age: failure 1 was last tried 25 minutes ago, failure 2 50 minutes ago. An
 * abandoned one has no next try; others are due in an hour.
 */
const failure = (
  integrationDispatchFailureId: number,
  about: Pick<IntegrationFailure, 'action' | 'status' | 'error' | 'attempts'>,
): IntegrationFailure => ({
  integrationDispatchFailureId,
  ...about,
  lastAttemptAt: timeText(new Date(Date.now() - integrationDispatchFailureId * 25 * MINUTE)),
  nextRetryAt: about.status === 'abandoned' ? null : timeText(new Date(Date.now() + HOUR)),
});

/** Links a store to its accounting package, with some updates that did not get through. */
export const addIntegrationLink = (world: World, store: Store): void => {
  // Stored under a key made of store and package, so setting it again replaces the link with its
  // failures.
  world.integrationLinks.set(linkName(store.storeId, 'odoo'), {
    status: 'active',
    credentials: {
      url: 'https://books.example.com',
      database: 'kamwala',
      apiKey: 'practice',
      postInvoices: true,
    },
    failures: [
      failure(1, {
        action: 'Send sale',
        status: 'queued',
        error: 'The accounting package did not answer within 30 seconds.',
        attempts: 1,
      }),
      failure(2, {
        action: 'Send purchase',
        status: 'abandoned',
        error: 'The supplier Lusaka Steel has no account for purchases.',
        attempts: 8,
      }),
    ],
  });
};
