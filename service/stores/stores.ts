/*
 * Lists, creates and changes stores, and answers each time with the store as the asking user sees
 * it. The create and update forms go through the same checks before anything is written. A new
 * store gets its walk-in customer and primary storage center along with it. Changes are made on
 * the record held in the world, so later requests see them at once.
 */
import { type Context, Hono } from 'hono';
import { memberOf, ownerOnly } from '../access';
import { done, type Env, Refusal, refuseUnless } from '../answers';
import { primaryCenter } from '../centers/centerStock';
import { timeText } from '../clock';
import { type Body, flagOf, idOf, isOn, readBody, textOf, textOrNull } from '../input';
import type { Store, User, World } from '../records';
import { fullAddress, keepPicture } from '../uploads';

/** A store as one user sees it: with their role in it. */
const storeAnswer = (c: Context<Env>, store: Store) => {
  const world = c.get('world');
  const user = c.get('user');
  const member = memberOf(world, store, user);
  // Only a user who assists this store has such a row. Without one, the spread below adds nothing,
  // and the answer has no displayName or personnelExclusive.
  const place = world.assistants.find(
    (row) => row.storeId === store.storeId && row.personnelId === user.id,
  );
  // The overrides must follow the spread of the store, or the stored values would win. Setting
  // taxAccount to undefined keeps the account out of the JSON.
  return {
    ...store,
    taxAccount: undefined,
    storeLogo: store.storeLogo && fullAddress(c, store.storeLogo),
    role: member?.role ?? '',
    ...(place && { displayName: member?.name, personnelExclusive: place.personnelExclusive }),
  };
};

/**
 * Guards the routes that take the store from the address. Ownership is tested before the status,
 * so a non-owner gets the same 403 for a missing, archived or active store. An archived store
 * can't be edited or archived again through here.
 */
const ownStore = (c: Context<Env>): Store => {
  const store = c.get('world').stores.get(idOf(c.req.param('storeId')));
  if (store?.userId !== c.get('user').id)
    throw new Refusal(403, 'Only the store owner can do this.');
  refuseUnless(store.storeStatus !== 'archived', 422, 'This store is archived.');
  return store;
};

/**
 * Problems are reported in this order. The store type is checked apart from these, since its id
 * has to match a known type.
 */
const REQUIRED: readonly (readonly [field: string, problem: string])[] = [
  ['storeName', 'Store name is required'],
  ['storeDescription', 'Store description is required'],
  ['storeCountry', 'Store country is required'],
  ['storeCurrency', 'Store currency is required'],
  ['storeAddress', 'Store address is required'],
];

/** The fields that both the new-store and the edit form send. */
const detailsFrom = (world: World, body: Body) => {
  // Problems are collected and thrown together, so the form can show them all at once. TPIN and
  // SKU prefix are optional and are tested only when given: 'AB1' passes as a prefix, while 'ab'
  // and 'A' are refused.
  const errors = REQUIRED.filter(([field]) => !textOf(body[field])).map(([, problem]) => problem);
  const storeType = world.storeTypes.find((type) => type.storeTypeId === idOf(body.storeTypeId));
  if (!storeType) errors.push('Store type is required');
  const storeTpin = textOrNull(body.storeTpin);
  if (storeTpin && !/^\d{10}$/.test(storeTpin)) errors.push('TPIN must be exactly 10 digits');
  const prefix = textOf(body.storeSkuPrefix);
  if (prefix && !/^[A-Z0-9]{2,6}$/.test(prefix)) errors.push('Use 2 to 6 letters or digits');
  // A missing type has already added an error; testing it again tells the compiler that storeType
  // is set from here on.
  if (errors.length > 0 || !storeType)
    throw new Refusal(422, 'Check the store details', { errors });
  // The prefix key is left out when the field is empty. That way a new store keeps the prefix made
  // from its name, and an edited store keeps the one it has; an empty value would overwrite both.
  return {
    storeName: textOf(body.storeName),
    storeDescription: textOf(body.storeDescription),
    storeCountry: textOf(body.storeCountry),
    storeCurrency: textOf(body.storeCurrency),
    storeAddress: textOf(body.storeAddress),
    storeTpin,
    storeType,
    storeAllowNegativeStock: flagOf(body.storeAllowNegativeStock),
    ...(prefix && { storeSkuPrefix: prefix }),
  };
};

/**
 * Upper case must come first, or small letters would be stripped. "Joe's Shop" becomes JOESSHOP
 * and then JOE; a name of just "A" becomes AX, and one without Latin letters or digits becomes XX.
 * The result has 2 or 3 characters, which fits the form's own rule.
 */
const prefixFromName = (name: string): string =>
  name
    .toUpperCase()
    .replace(/[^A-Z0-9]/g, '')
    .slice(0, 3)
    .padEnd(2, 'X');

/** Every store has one customer that stands for sales to nobody in particular. */
const walkInCustomer = (customerId: number, storeId: number) => ({
  customerId,
  storeId,
  customerName: 'Walk-in Customer',
  customerPhone: null,
  customerEmail: null,
  customerTpin: null,
  customerAddress: null,
  customerIsDefault: true,
  customerCreatedAt: timeText(),
});

export const addStore = (
  world: World,
  owner: User,
  about: Partial<Store> & { storeName: string },
): Store => {
  // What the caller gives overrides the defaults, and storeId comes last so that nothing in it can
  // replace the table's id. The store is added first because the customer and the center below
  // need that id.
  const store = world.stores.add((storeId) => ({
    userId: owner.id,
    storeDescription: '',
    storeCountry: 'ZM',
    storeCurrency: 'ZMW',
    storeTpin: null,
    storeAddress: '',
    storeType: null,
    storeAllowNegativeStock: 1,
    storeRequireShiftToSell: 0,
    storeShiftAutoCloseAt: null,
    storeSkuPrefix: prefixFromName(about.storeName),
    storeRequireAssistantCode: 0,
    storeLogo: null,
    storeStatus: 'active',
    storeZraStatus: 'not_requested',
    taxAccount: null,
    ...about,
    storeId,
  }));
  world.customers.add((customerId) => walkInCustomer(customerId, store.storeId));
  world.centers.add((storageCenterId) => primaryCenter(storageCenterId, store));
  return store;
};

/** The user's stores and what an owner changes about them. */
export const storeRoutes = new Hono<Env>()
  .get('/store-types', (c) => done(c, { storeTypes: c.get('world').storeTypes }))
  .get('/stores/mine', (c) => {
    const stores = c.get('world').stores.where((store) => store.userId === c.get('user').id);
    return done(c, { stores: stores.map((store) => storeAnswer(c, store)) });
  })
  .get('/stores/im-assisting', (c) => {
    const world = c.get('world');
    const places = world.assistants.where((row) => row.personnelId === c.get('user').id);
    // A place whose store no longer exists yields an empty list, which flatMap drops.
    const stores = places.flatMap((row) => world.stores.get(row.storeId) ?? []);
    return done(c, { stores: stores.map((store) => storeAnswer(c, store)) });
  })
  .post('/stores/create', async (c) => {
    const world = c.get('world');
    const userId = c.get('user').id;
    // Someone bound exclusively to any store may not open their own. This is settled before the
    // form is read.
    refuseUnless(
      !world.assistants.find((row) => row.personnelId === userId && isOn(row.personnelExclusive)),
      403,
      'This account works only for the stores you assist.',
    );
    const details = detailsFrom(world, await readBody(c));
    const store = addStore(world, c.get('user'), details);
    return done(c, { store: storeAnswer(c, store) }, 'Store created');
  })
  .put('/stores/update/:storeId', async (c) => {
    const store = ownStore(c);
    const body = await readBody(c);
    const closeAt = textOrNull(body.storeShiftAutoCloseAt);
    // An empty time is allowed and switches the setting to null. 23:59 passes; 24:00 and 7:30
    // don't, as two digits are needed for the hour.
    refuseUnless(
      closeAt === null || /^([01]\d|2[0-3]):[0-5]\d$/.test(closeAt),
      422,
      'Enter the close time as HH:MM, for example 23:00.',
    );
    // The details are checked before Object.assign starts to write, so a refused form leaves the
    // store as it was.
    Object.assign(store, detailsFrom(c.get('world'), body), {
      storeRequireShiftToSell: flagOf(body.storeRequireShiftToSell),
      storeShiftAutoCloseAt: closeAt,
    });
    return done(c, { store: storeAnswer(c, store) }, 'Store updated');
  })
  .post('/stores/:storeId/logo', async (c) => {
    const store = ownStore(c);
    store.storeLogo = await keepPicture(c, 'logo');
    return done(c, { store: storeAnswer(c, store) }, 'Logo saved');
  })
  .put('/stores/archive/:storeId', (c) => {
    const store = ownStore(c);
    // Archiving only changes the status: the record stays in the table and in the owner's list.
    store.storeStatus = 'archived';
    return done(c, { store: storeAnswer(c, store) }, 'Store archived');
  })
  .put('/store/:storeId/security', ownerOnly, async (c) => {
    const store = c.get('store');
    store.storeRequireAssistantCode = flagOf((await readBody(c)).storeRequireAssistantCode);
    return done(c, { store: storeAnswer(c, store) }, 'Setting saved');
  });
