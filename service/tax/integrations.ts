/*
 * Links a store to outside systems from a fixed list and keeps each link in the world's
 * integrationLinks under store and key. Testing and linking run the same check of the typed
 * details, but only linking saves them. A link that needs approval starts as pending and turns
 * active by a timer. Failed deliveries live on the link itself, where they can be listed and
 * retried.
 */
import { type Context, Hono } from 'hono';
import { ownerOnly } from '../access';
import { done, type Env, Refusal, refuseUnless } from '../answers';
import { timeText } from '../clock';
import { type Body, idOf, readBody, textOf } from '../input';
import type { IntegrationLink } from '../records';
import { INTEGRATIONS, type OfferedIntegration } from './integrationsOffered';
import { REVIEW_MS } from './taxAccount';

/**
 * Store 7 and 'odoo' give '7:odoo'. Saving, reading and deleting must all use this name, or a link
 * would not be found again.
 */
export const linkName = (storeId: number, key: string): string => `${storeId}:${key}`;

const linkOf = (c: Context<Env>, key: string): IntegrationLink | undefined =>
  c.get('world').integrationLinks.get(linkName(c.get('store').storeId, key));

/**
 * An unknown key is refused with 404 before a route reads or changes anything.
 */
const offered = (c: Context<Env>): OfferedIntegration => {
  const found = INTEGRATIONS.find(({ key }) => key === c.req.param('key'));
  if (!found) throw new Refusal(404, 'There is no such integration.');
  return found;
};

/** The integration with what the store has saved of its form. */
const answerFor = (c: Context<Env>, integration: OfferedIntegration) => {
  const link = linkOf(c, integration.key);
  const fields = integration.fields.map((field) => {
    const saved = link?.credentials[field.key];
    // Only a missing or empty value counts as unset. A checkbox saved as false is set, and is
    // shown as the text 'false'.
    const valueSet = saved !== undefined && saved !== '';
    // A secret is never sent back: the form learns from valueSet that one is saved, while its
    // value stays null.
    const shown = valueSet && !field.secret ? String(saved) : null;
    return { ...field, valueSet, value: shown };
  });
  return { ...integration, fields, status: link?.status ?? null };
};

/** The typed credentials; the outside system refuses a secret that reads "wrong". */
const credentialsFrom = ({ name, fields }: OfferedIntegration, body: Body) => {
  const errors = fields
    .filter(({ key, required }) => required && !textOf(body[key]))
    .map(({ label }) => `${label} is required.`);
  // The first problem doubles as the main message; the full list goes along for the form.
  if (errors[0]) throw new Refusal(422, errors[0], { errors });
  const wrong = fields.some(({ key, secret }) => secret && textOf(body[key]) === 'wrong');
  refuseUnless(!wrong, 422, `${name} did not accept these details.`);
  // Only keys of the integration's own fields are kept, so anything else in the body is dropped.
  // Booleans keep their type so that a checkbox stays true or false.
  return Object.fromEntries(
    fields.map(({ key }) => {
      const value = body[key];
      return [key, typeof value === 'boolean' ? value : textOf(value)];
    }),
  );
};

export const integrationRoutes = new Hono<Env>()
  .get('/store/:storeId/integrations', (c) =>
    done(c, { integrations: INTEGRATIONS.map((integration) => answerFor(c, integration)) }),
  )
  .get('/store/:storeId/integrations/events', (c) =>
    done(c, {
      events: Object.fromEntries(
        INTEGRATIONS.flatMap(({ events }) => events).map((event) => [event, event]),
      ),
    }),
  )
  .post('/store/:storeId/integrations/:key/test', ownerOnly, async (c) => {
    const integration = offered(c);
    // The result is thrown away on purpose: the call is made for its refusals.
    credentialsFrom(integration, await readBody(c));
    return done(c, {}, `${integration.name} answered. These details work.`);
  })
  .post('/store/:storeId/integrations/:key/link', ownerOnly, async (c) => {
    const integration = offered(c);
    const { key, name, requiresApproval } = integration;
    // Linking again replaces the status and credentials but carries the earlier failures over. A
    // system that needs approval goes back to pending, even if it was active.
    const link: IntegrationLink = {
      status: requiresApproval ? 'pending_review' : 'active',
      credentials: credentialsFrom(integration, await readBody(c)),
      failures: linkOf(c, key)?.failures ?? [],
    };
    c.get('world').integrationLinks.set(linkName(c.get('store').storeId, key), link);
    if (!requiresApproval) return done(c, {}, `${name} is connected.`);
    // The timer holds this link object, not its name. If the store unlinks or links again in the
    // meantime, only the discarded object changes. unref lets the process end without waiting for
    // the timer.
    setTimeout(() => {
      link.status = 'active';
    }, REVIEW_MS).unref();
    return done(c, {}, `Your details for ${name} are being reviewed.`);
  })
  .post('/store/:storeId/integrations/:key/unlink', ownerOnly, (c) => {
    const { key, name } = offered(c);
    // The failures are part of the link, so they go with it.
    c.get('world').integrationLinks.delete(linkName(c.get('store').storeId, key));
    return done(c, {}, `${name} is disconnected.`);
  })
  .get('/store/:storeId/integrations/:key/failures', (c) => {
    const failures = linkOf(c, offered(c).key)?.failures ?? [];
    const page = idOf(c.req.query('page')) || 1;
    const perPage = idOf(c.req.query('perPage')) || 20;
    return done(c, {
      failures: failures.slice((page - 1) * perPage, page * perPage),
      total: failures.length,
    });
  })
  .post('/store/:storeId/integrations/:key/failures/:failureId/retry', (c) => {
    // A store without a link and an unknown failure id both end in the 404 below.
    const failure = linkOf(c, offered(c).key)?.failures.find(
      ({ integrationDispatchFailureId }) =>
        integrationDispatchFailureId === idOf(c.req.param('failureId')),
    );
    if (!failure) throw new Refusal(404, 'This is no longer waiting to be sent.');
    // What was given up needs mending in the other system first.
    refuseUnless(failure.status !== 'abandoned', 422, failure.error);
    // This changes the entry inside the saved link, so the failures list shows the new state. An
    // entry with 2 attempts now has 3.
    Object.assign(failure, {
      attempts: failure.attempts + 1,
      lastAttemptAt: timeText(),
      status: 'succeeded',
      nextRetryAt: null,
    });
    return done(c, { failure }, 'Sent.');
  });
