/*
 * Guards routes in steps: the bearer token leads to a session and user, the store id in the path
 * leads to that user's place in the store, and then single rights are weighed. The steps pass
 * results on through the request context, so their order matters. `signedIn` sets `user`,
 * `insideStore` reads it and sets `store` and `member`, and `needs` and `ownerOnly` read `member`.
 * A failed check ends the request with a refusal.
 */
import { createMiddleware } from 'hono/factory';
import { type Env, type Member, Refusal, refuseUnless } from './answers';
import { idOf } from './input';
import type { Store, User, World } from './records';
import { type Feature, roleLabel } from './stores/features';

export const ownName = (user: User): string => `${user.firstName} ${user.lastName}`.trim();

/**
 * Ownership is tested first, so an owner who also has an assistant row still counts as the owner.
 * The owner's feature set can stay empty because `may` looks at `isOwner` before it looks at
 * features. Null means the user has no place in this store.
 */
export const memberOf = (world: World, store: Store, user: User): Member | null => {
  if (store.userId === user.id) {
    return {
      isOwner: true,
      role: 'Store Owner',
      roleKey: 'owner',
      name: ownName(user),
      features: new Set(),
    };
  }
  const place = world.assistants.find(
    (row) => row.storeId === store.storeId && row.personnelId === user.id,
  );
  return place
    ? {
        isOwner: false,
        role: roleLabel(place.roleKey),
        roleKey: place.roleKey,
        name: place.personnelName ?? ownName(user),
        features: new Set(place.features),
      }
    : null;
};

export const may = (member: Member, feature: string): boolean =>
  member.isOwner || member.features.has(feature);

export const signedIn = createMiddleware<Env>(async (c, next) => {
  const world = c.get('world');
  const token = /^Bearer (.+)$/.exec(c.req.header('Authorization') ?? '')?.[1];
  const session = token && world.sessions.find((row) => row.token === token);
  const user = session && world.users.get(session.userId);
  // One answer covers a missing header, an unknown token and a session whose user is gone.
  if (!session || !user) throw new Refusal(401, 'Please sign in again.');
  session.lastActiveAt = new Date().toISOString();
  c.set('session', session);
  c.set('user', user);
  await next();
});

export const deviceOf = (request: { header(name: string): string | undefined }): string =>
  request.header('X-Device-Id') ?? '';

export const passName = (store: Store, user: User, device: string): string =>
  `${store.storeId}:${user.id}:${device}`;

/** The end of the running pass of an assistant's device, or null when a code is needed or none ever is. */
export const passUntil = (
  world: World,
  store: Store,
  user: User,
  device: string,
): number | null => {
  // A missing pass counts as 0, a time long past, so it gives null just as an expired one does.
  const until = world.storePasses.get(passName(store, user, device)) ?? 0;
  return until > Date.now() ? until : null;
};

/** For every path of one store: finds the store, the user's place in it, and asks for the access code. */
export const insideStore = createMiddleware<Env>(async (c, next) => {
  const world = c.get('world');
  const user = c.get('user');
  const store = world.stores.get(idOf(c.req.param('storeId')));
  const member = store && memberOf(world, store, user);
  if (!store || !member) throw new Refusal(403, "You don't work in this store.");
  refuseUnless(store.storeStatus !== 'archived', 403, 'This store is archived.');

  // These paths must work without a pass, or an assistant could never get one. The ending matches
  // a whole segment: `/api/v3/store/7/access-code/x` fits, `/api/v3/store/7/access-codes` does
  // not.
  const asksForCode = /^\/api\/v3\/store\/[^/]+\/access-code(\/|$)/.test(c.req.path);
  if (
    !member.isOwner &&
    store.storeRequireAssistantCode === 1 &&
    !asksForCode &&
    passUntil(world, store, user, deviceOf(c.req)) === null
  ) {
    throw new Refusal(403, 'This store asks for a code from your email.', {
      errorCode: 'store_code_required',
      storeId: store.storeId,
    });
  }
  c.set('store', store);
  c.set('member', member);
  await next();
});

export const refuseWithoutRight = (allowed: boolean): void =>
  refuseUnless(allowed, 403, "You can't do this. Ask the store owner.");

export const needs = (feature: Feature) =>
  createMiddleware<Env>(async (c, next) => {
    refuseWithoutRight(may(c.get('member'), feature));
    await next();
  });

export const ownerOnly = createMiddleware<Env>(async (c, next) => {
  refuseUnless(c.get('member').isOwner, 403, 'Only the store owner can do this.');
  await next();
});
