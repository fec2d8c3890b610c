/*
 * Manages who assists in a store. The owner finds a person by email and invites them; the
 * invitation already holds the role, name and features, and when the person accepts, it becomes
 * their place in the store. From then on the owner changes or removes that place. The routes that
 * change a store's people are for the owner, while invitations are answered by the person they are
 * for. Both kinds of row are looked up by store and person together.
 */
import { type Context, Hono } from 'hono';
import { ownerOnly, ownName } from '../access';
import { done, type Env, Refusal, refuseUnless } from '../answers';
import { type Body, flagOf, idOf, isOn, readBody, textOf, textOrNull } from '../input';
import { sendMail } from '../mail';
import type { Assistant, AssistantInvitation, Store, User, World } from '../records';
import { ALL_FEATURES, featureRecord, ROLES, roleLabel } from './features';

const MAX_NAME = 100;

/** What the store's records say of a person in it, with the person's own names. */
const personAnswer = (user: User, personnelName: string | null) => ({
  personnelId: user.id,
  firstName: user.firstName,
  lastName: user.lastName,
  email: user.email,
  avatar: user.avatar ?? '',
  displayName: personnelName ?? ownName(user),
});

/**
 * Joins the place with the account behind it, which must still exist, or the answer is a 404.
 * Stored features are names; featureRecord turns them into what the answer shows.
 */
const assistantAnswer = (world: World, place: Assistant) => {
  const user = world.users.get(place.personnelId);
  if (!user) throw new Refusal(404, 'This account is gone.');
  const { storePersonnelId, personnelName, personnelExclusive, roleKey } = place;
  return {
    ...personAnswer(user, personnelName),
    storePersonnelId,
    personnelName,
    role: roleLabel(roleKey),
    roleKey,
    personnelExclusive,
    assignedFeatures: place.features.map(featureRecord),
  };
};

/**
 * The store's name is included because invited people read this outside any store, in a list that
 * can span several.
 */
const invitationAnswer = (world: World, invitation: AssistantInvitation) => {
  const user = world.users.get(invitation.personnelId);
  if (!user) throw new Refusal(404, 'This account is gone.');
  return {
    ...personAnswer(user, invitation.personnelName),
    storePersonnelRequestId: invitation.storePersonnelRequestId,
    prospectiveRole: roleLabel(invitation.roleKey),
    prospectiveExclusive: invitation.personnelExclusive,
    storeName: world.stores.get(invitation.storeId)?.storeName ?? '',
  };
};

/**
 * The same person can work in several stores, so the user id alone doesn't pick out a place.
 */
const placeIn = (world: World, store: Store, userId: number): Assistant | undefined =>
  world.assistants.find((row) => row.storeId === store.storeId && row.personnelId === userId);

const invitationTo = (world: World, store: Store, userId: number) =>
  world.assistantInvitations.find(
    (row) => row.storeId === store.storeId && row.personnelId === userId,
  );

/** The assistant that the path names. */
const assistantOf = (c: Context<Env>): Assistant => {
  // The path holds the person's user id, not storePersonnelId, the id of the row itself.
  const place = placeIn(c.get('world'), c.get('store'), idOf(c.req.param('personnelId')));
  if (!place) throw new Refusal(404, "This person doesn't work here any more.");
  return place;
};

const featuresFrom = (body: Body): string[] => {
  const ids = Array.isArray(body.featureIds) ? body.featureIds.map(idOf) : [];
  // Filtering the known features, not the ids sent, drops unknown and repeated ids and keeps the
  // order of ALL_FEATURES. Anything but a list counts as empty and is refused below.
  const features = ALL_FEATURES.filter((name) => ids.includes(featureRecord(name).featureId));
  refuseUnless(features.length > 0, 422, 'Tick at least one feature.');
  return features;
};

/**
 * The usual role applies when the body names none: cashier for an invitation, the present role
 * when permissions change. So features can be changed without sending the role again.
 */
const roleFrom = (body: Body, usual: string): string => {
  const key = textOf(body.role) || usual;
  refuseUnless(
    ROLES.some((role) => role.key === key),
    422,
    'This role is not known.',
  );
  return key;
};

/**
 * Null is allowed and clears the store's name for the person, after which displayName falls back
 * to their own. A name of 100 characters still fits.
 */
const nameFrom = (body: Body): string | null => {
  const name = textOrNull(body.name);
  refuseUnless((name ?? '').length <= MAX_NAME, 422, 'This name is too long.');
  return name;
};

/**
 * This writes straight into the stored row and touches just the fields in the change. Callers must
 * check the values before they pass them, as nothing is checked here.
 */
const changed = (c: Context<Env>, place: Assistant, change: Partial<Assistant>) => {
  Object.assign(place, change);
  return done(c, { assistant: assistantAnswer(c.get('world'), place) }, 'Assistant changed');
};

/** The people who assist in a store, and those who are asked to. Only the owner changes anything. */
export const assistantRoutes = new Hono<Env>()
  .get('/store/:storeId/assistants', (c) => {
    const world = c.get('world');
    const places = world.assistants.where((row) => row.storeId === c.get('store').storeId);
    return done(
      c,
      places.map((place) => assistantAnswer(world, place)),
    );
  })
  .get('/store/:storeId/assistants/roles', (c) =>
    done(c, { roles: ROLES, features: ALL_FEATURES.map(featureRecord) }),
  )
  .get('/store/:storeId/assistants/invitations', (c) => {
    const world = c.get('world');
    const invitations = world.assistantInvitations.where(
      (row) => row.storeId === c.get('store').storeId,
    );
    return done(
      c,
      invitations.map((row) => invitationAnswer(world, row)),
    );
  })
  .post('/store/:storeId/assistants/search', ownerOnly, async (c) => {
    const world = c.get('world');
    const query = textOf((await readBody(c)).query).toLowerCase();
    // Every email includes an empty text, so without the first test an empty search would list all
    // users. People already invited do show up here; the invite route is what refuses them.
    const found = world.users.where(
      (user) =>
        query !== '' &&
        user.email.includes(query) &&
        user.id !== c.get('user').id &&
        !placeIn(world, c.get('store'), user.id),
    );
    // Picks the fields one by one, so the rest of the user's record stays out of the answer.
    return done(
      c,
      found.map(({ id, firstName, lastName, email, avatar }) => ({
        id,
        firstName,
        lastName,
        email,
        avatar: avatar ?? '',
      })),
    );
  })
  .post('/store/:storeId/assistants/invite/:personnelId', ownerOnly, async (c) => {
    const world = c.get('world');
    const store = c.get('store');
    const user = world.users.get(idOf(c.req.param('personnelId')));
    // The owner has no place among the assistants of their own store.
    if (!user || user.id === store.userId) throw new Refusal(422, 'This person cannot be invited.');
    // Places and invitations are looked up by person and the first match is used, so a second one
    // for the same person would be out of reach of the routes that change or cancel it.
    refuseUnless(!placeIn(world, store, user.id), 422, 'This person works here already.');
    refuseUnless(!invitationTo(world, store, user.id), 422, 'This person is invited already.');
    const body = await readBody(c);
    // Built in full before it is added, so a bad role, name or feature list leaves no invitation
    // behind. The fields carry the names a place uses, because accepting copies them over as they
    // are.
    const invitation = {
      storeId: store.storeId,
      personnelId: user.id,
      roleKey: roleFrom(body, 'cashier'),
      personnelName: nameFrom(body),
      personnelExclusive: flagOf(body.exclusive),
      features: featuresFrom(body),
    };
    const row = world.assistantInvitations.add((storePersonnelRequestId) => ({
      storePersonnelRequestId,
      ...invitation,
    }));
    return done(c, { storePersonnelRequest: invitationAnswer(world, row) }, 'Invite sent');
  })
  // A GET that changes something, as the real service has it.
  .get('/store/:storeId/assistants/cancel-invite/:personnelId', ownerOnly, (c) => {
    const world = c.get('world');
    const invitation = invitationTo(world, c.get('store'), idOf(c.req.param('personnelId')));
    // Both accepting and declining remove the invitation, so after an answer there is nothing left
    // to cancel.
    if (!invitation) throw new Refusal(404, 'This invitation has been answered.');
    world.assistantInvitations.remove(invitation.storePersonnelRequestId);
    return done(c, {}, 'Invitation cancelled');
  })
  .put('/store/:storeId/assistants/:personnelId/name', ownerOnly, async (c) =>
    changed(c, assistantOf(c), { personnelName: nameFrom(await readBody(c)) }),
  )
  .put('/store/:storeId/assistants/:personnelId/exclusive', ownerOnly, async (c) =>
    changed(c, assistantOf(c), { personnelExclusive: flagOf((await readBody(c)).exclusive) }),
  )
  .put('/store/:storeId/assistants/:personnelId/permissions', ownerOnly, async (c) => {
    const place = assistantOf(c);
    const body = await readBody(c);
    // Both values are checked before the mail goes out, so a refused change tells nobody that
    // something changed. Without an email address the change is still made, just without the mail.
    const change = { features: featuresFrom(body), roleKey: roleFrom(body, place.roleKey) };
    const to = c.get('world').users.get(place.personnelId)?.email;
    if (to) {
      const store = c.get('store').storeName;
      sendMail(c, { to, subject: `Your work in ${store}`, text: 'What you may do there changed.' });
    }
    return changed(c, place, change);
  })
  .delete('/store/:storeId/assistants/remove/:personnelId', ownerOnly, (c) => {
    // Only the place in this store goes; the person's account stays, and they can be invited
    // again.
    c.get('world').assistants.remove(assistantOf(c).storePersonnelId);
    return done(c, {}, 'Assistant removed');
  })

  .get('/stores/invitations', (c) => {
    const world = c.get('world');
    // Goes by the signed-in user across all stores, so it needs no store in the path.
    const mine = world.assistantInvitations.where((row) => row.personnelId === c.get('user').id);
    return done(
      c,
      mine.map((row) => invitationAnswer(world, row)),
    );
  })
  .post('/stores/action-invite', async (c) => {
    const world = c.get('world');
    const body = await readBody(c);
    const invitation = world.assistantInvitations.get(idOf(body.storePersonnelRequestId));
    // An unknown id and an invitation meant for someone else get the same answer, so no one can
    // act on or learn of another person's invitation.
    if (invitation?.personnelId !== c.get('user').id) {
      throw new Refusal(404, 'This invitation has been called back.');
    }
    const answer = textOf(body.requestStatus);
    refuseUnless(['accepted', 'declined'].includes(answer), 422, 'Accept or decline.');
    // Everything but the invitation's own id becomes the place, which gets a new id when it is
    // added.
    const { storePersonnelRequestId, ...place } = invitation;
    // An exclusive place can't be accepted by someone who owns a store, whatever the status of
    // that store. Declining is possible in any case.
    const ownsStore = world.stores.find((row) => row.userId === place.personnelId);
    refuseUnless(
      answer === 'declined' || !isOn(place.personnelExclusive) || !ownsStore,
      422,
      'This account has a store of its own.',
    );
    // Removed for either answer, but only after the checks, so a refused acceptance leaves the
    // invitation there to be declined or tried again.
    world.assistantInvitations.remove(storePersonnelRequestId);
    if (answer === 'accepted') {
      world.assistants.add((storePersonnelId) => ({ storePersonnelId, ...place }));
    }
    return done(c, {}, 'Answer sent');
  });
