/*
 * Creates the sample users and gives them places in stores. The users must exist first, since a
 * place refers to a user by id. A place is either an assistant's or still an invitation; both are
 * built from the same fields and differ in their id and in the list they go to.
 */
import { hashPassword } from '../account/secrets';
import { timeText } from '../clock';
import type { Store, User, World } from '../records';
import { ROLES } from '../stores/features';

/** Sample accounts exist only in the memory of this practice service, so everyone may know this. */
export const SAMPLE_PASSWORD = 'Practice1';

/**
 * The text in `is` only describes a person; rights come from the role passed to employ or invite.
 */
export const SAMPLE_PEOPLE = [
  { firstName: 'Mwansa', lastName: 'Phiri', email: 'owner@pembra.test', is: 'owns the stores' },
  { firstName: 'Grace', lastName: 'Banda', email: 'grace@pembra.test', is: 'cashier' },
  { firstName: 'Joseph', lastName: 'Mulenga', email: 'joseph@pembra.test', is: 'stock keeper' },
  {
    firstName: 'Ruth',
    lastName: 'Zulu',
    email: 'ruth@pembra.test',
    is: 'invited to a store, two-step sign-in',
  },
] as const;

export const addPeople = (world: World) => {
  // Hashed once for all, so the four accounts share one password and one hash.
  const passwordHash = hashPassword(SAMPLE_PASSWORD);
  // The names on the left go by position and the cast hides that from the type checker: reordering
  // SAMPLE_PEOPLE would make someone else the owner. The place also ends the phone number, 1 to 4.
  const [owner, cashier, stockKeeper, newcomer] = SAMPLE_PEOPLE.map((person, place) =>
    world.users.add(
      (id): User => ({
        id,
        firstName: person.firstName,
        lastName: person.lastName,
        phone: `+26097700000${place + 1}`,
        email: person.email,
        passwordHash,
        emailConfirmed: true,
        twoStep: person.email === 'ruth@pembra.test',
        trustedDevices: [],
        avatar: null,
        createdAt: timeText(),
      }),
    ),
  ) as [User, User, User, User];
  return { owner, cashier, stockKeeper, newcomer };
};

/**
 * Features are the defaults of the role, and an unknown role key gives an empty list without an
 * error. The list is the role's own array, not a copy, so replace it rather than change it in
 * place.
 */
const placeOf = (store: Store, user: User, roleKey: string) => ({
  storeId: store.storeId,
  personnelId: user.id,
  roleKey,
  personnelName: null,
  personnelExclusive: 0 as const,
  features: ROLES.find((role) => role.key === roleKey)?.defaultFeatures ?? [],
});

export const employ = (world: World, store: Store, user: User, roleKey: string): void => {
  world.assistants.add((storePersonnelId) => ({
    storePersonnelId,
    ...placeOf(store, user, roleKey),
  }));
};

export const invite = (world: World, store: Store, user: User, roleKey: string): void => {
  world.assistantInvitations.add((storePersonnelRequestId) => ({
    storePersonnelRequestId,
    ...placeOf(store, user, roleKey),
  }));
};
