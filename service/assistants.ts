/*
 * Lists a store's assistants by joining each row of `world.assistants` with the user it names, and
 * answers for invitations and roles. Invitations come back as an empty list, roles as the fixed
 * `ROLES`.
 */
import { Hono } from 'hono';
import { ownName } from './access';
import { done, type Env } from './answers';
import { featureRecord, ROLES, roleLabel } from './features';

/** The people who assist in a store. */
export const assistantRoutes = new Hono<Env>()
  .get('/store/:storeId/assistants', (c) => {
    const world = c.get('world');
    const places = world.assistants.where((row) => row.storeId === c.get('store').storeId);
    const assistants = places.flatMap((place) => {
      const user = world.users.get(place.personnelId);
      // A place whose user is gone is dropped from the list, as an empty array adds nothing in
      // `flatMap`.
      if (!user) return [];
      const { storePersonnelId, personnelId, personnelName, personnelExclusive, roleKey } = place;
      // `displayName` falls back to the user's own name, while `personnelName` is sent as stored,
      // so a client can tell whether the store set one.
      return {
        storePersonnelId,
        personnelId,
        firstName: user.firstName,
        lastName: user.lastName,
        email: user.email,
        avatar: user.avatar ?? '',
        displayName: personnelName ?? ownName(user),
        personnelName,
        role: roleLabel(roleKey),
        roleKey,
        personnelExclusive,
        assignedFeatures: place.features.map(featureRecord),
      };
    });
    return done(c, assistants);
  })
  .get('/store/:storeId/assistants/invitations', (c) => done(c, []))
  .get('/store/:storeId/assistants/roles', (c) => done(c, { roles: ROLES }));
