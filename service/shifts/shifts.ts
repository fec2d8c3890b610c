/*
 * Runs the shifts of cashiers: opening, closing, counting and listing them, and working out how
 * much cash a drawer should hold. No total is stored: expectedCash and shiftAnswer add up the
 * sales, customer payments, returns and drawer entries that carry the shift's id each time they
 * are asked. Shifts that ran past the store's closing time are closed by closeOverdue when
 * openShiftOf or the list looks at them, so those lookups change data. Sales find their shift
 * through shiftForSale, and the drawer routes share visibleShift, expectedCash and shiftAnswer.
 */
import { type Context, Hono } from 'hono';
import { may, needs, refuseWithoutRight } from '../access';
import { done, type Env, type Member, Refusal, refuseUnless } from '../answers';
import { HOUR, MINUTE, momentOf, timeText } from '../clock';
import { type Body, idOf, numberOf, readBody, textOrNull } from '../input';
import { moneyText, sum, toCents } from '../money';
import type { Sale, Shift, Store, User, World } from '../records';

const CASH = '01';
const PART_CREDIT = '03';
/**
 * In milliseconds, as getTime gives them. A fixed offset is enough, because Zambia has no summer
 * time.
 */
const ZAMBIA_OFFSET = 2 * HOUR;

export const SHIFT_CLOSED = 'This shift is closed.';

/** Why cash goes into a drawer or out of it, other than for sales. */
export const DRAWER_REASONS: Readonly<
  Record<string, { label: string; types: readonly ('in' | 'out')[] }>
> = {
  change: { label: 'Change for the drawer', types: ['in'] },
  shop_expense: { label: 'Shop expense', types: ['out'] },
  cash_drop: { label: 'Cash taken to the bank or owner', types: ['out'] },
  other: { label: 'Other', types: ['in', 'out'] },
};

/**
 * Besides telling whether a sale needs a shift, this stands in for a right: the open and close
 * routes let a member through who must have a shift to sell, even without shift.open or
 * shift.close. The owner is exempt.
 */
export const mustOpenShift = (store: Store, member: Member): boolean =>
  store.storeRequireShiftToSell === 1 && !member.isOwner;

/** The first close time of the store after a shift has run for 2 hours. */
const closesAt = (shift: Shift, closeAt: string): number => {
  const [hours = 0, minutes = 0] = closeAt.split(':').map(Number);
  // The 2 hours keep a shift that is opened shortly before closing time, or after it, from being
  // closed at once. With a close time of 22:00, a shift opened at 19:00 may close from 21:00 and
  // so ends at 22:00 that day; one opened at 21:00 may close from 23:00 and ends at 22:00 the next
  // day.
  const earliest = momentOf(shift.shiftOpenedAt).getTime() + 2 * HOUR;
  // Finds midnight in Zambia, not in UTC: the offset is added before rounding down to a whole day
  // and taken off again. For 23:00 UTC, which is 01:00 there on the next day, this gives 22:00
  // UTC, the start of that next day.
  const midnight = Math.floor((earliest + ZAMBIA_OFFSET) / (24 * HOUR)) * 24 * HOUR - ZAMBIA_OFFSET;
  const sameDay = midnight + hours * HOUR + minutes * MINUTE;
  return sameDay >= earliest ? sameDay : sameDay + 24 * HOUR;
};

/** Closes the shifts whose time has passed; done whenever someone looks, so no timer runs. */
const closeOverdue = (world: World, store: Store): void => {
  // A store without a close time never has its shifts closed here.
  if (!store.storeShiftAutoCloseAt) return;
  for (const shift of world.shifts.where(
    (row) => row.storeId === store.storeId && row.shiftStatus === 'open',
  )) {
    const due = closesAt(shift, store.storeShiftAutoCloseAt);
    if (due > Date.now()) continue;
    // The shift ends at the time it was due, not when someone happened to look, so its duration
    // doesn't grow with the delay. The closing cash stays null, and so does the variance, until a
    // manager counts the drawer.
    Object.assign(shift, {
      shiftStatus: 'closed',
      shiftAutoClosed: true,
      shiftClosedAt: timeText(new Date(due)),
    });
  }
};

/**
 * Overdue shifts are closed first, for everyone in the store, so what this finds is still running.
 * Callers that read the world's shifts afterwards see the new state as well.
 */
const openShiftOf = (world: World, store: Store, user: User): Shift | undefined => {
  closeOverdue(world, store);
  return world.shifts.find(
    (row) => row.storeId === store.storeId && row.userId === user.id && row.shiftStatus === 'open',
  );
};

/** The shift a sale counts in. One made offline belongs to the shift that ran when it was made. */
export const shiftForSale = (
  world: World,
  store: Store,
  user: User,
  madeOfflineAt: string | null,
): Shift | undefined => {
  // The times are compared as text, so madeOfflineAt must have the same form as the shift's own
  // times. Both ends count as inside the shift. A shift closed since then can still match, and its
  // expected cash then changes with the late sale; when none matches, the sale goes to the shift
  // open now.
  const ranThen =
    madeOfflineAt !== null &&
    world.shifts.find(
      (row) =>
        row.storeId === store.storeId &&
        row.userId === user.id &&
        row.shiftOpenedAt <= madeOfflineAt &&
        (row.shiftClosedAt === null || row.shiftClosedAt >= madeOfflineAt),
    );
  return ranThen || openShiftOf(world, store, user);
};

/** Money that went into the drawer; change has already gone back out of it. */
const cashFrom = (sale: Sale): number => {
  // Only the part paid at the sale counts for part credit: 40 paid on a total of 100 adds 40. What
  // the customer pays later comes in through customerPayments, and other methods add nothing.
  if (sale.paymentMethod === CASH) return sale.total;
  return sale.paymentMethod === PART_CREDIT ? Number(sale.amountPaid) : 0;
};

/** A shift that begins, with a full drawer and nothing sold. */
export const beginShift = (
  world: World,
  about: Pick<Shift, 'storeId' | 'userId' | 'cashierName' | 'shiftOpenedAt' | 'shiftOpeningCash'> &
    Partial<Shift>,
): Shift =>
  world.shifts.add((shiftId) => ({
    shiftStatus: 'open',
    shiftClosedAt: null,
    shiftClosedByName: null,
    shiftOpeningNote: null,
    shiftClosingNote: null,
    shiftClosingCash: null,
    shiftAutoClosed: false,
    shiftCountedAt: null,
    shiftCountedByName: null,
    drawerTransactions: [],
    ...about,
    shiftId,
  }));

/** What a return may take out of the drawer: the cash that the sale brought in, and that is still there. */
export const cashLeftOf = (world: World, sale: Sale): number => {
  // One payment can be spread over several sales, so only the part allocated to this sale is
  // taken. Deleted payments are left out.
  const paidLater = sum(
    world.customerPayments.where((row) => row.method === CASH && !row.deletedAt),
    ({ allocations }) =>
      sum(allocations, ({ saleId, amount }) => (saleId === sale.saleId ? amount : 0)),
  );
  const wentBack = sum(
    world.salesReturns.where((row) => row.saleId === sale.saleId),
    (row) => Number(row.drawerCashBack),
  );
  // For a part credit sale with 40 paid at once, 25 paid later in cash and 10 already given back,
  // 55 is left. The result never falls below 0.
  return Math.max(0, toCents(cashFrom(sale) + paidLater - wentBack));
};

const salesIn = (world: World, shift: Shift): Sale[] =>
  world.sales.where((sale) => sale.shiftId === shift.shiftId);

/**
 * A payment counts in the shift that took it, whichever shift made the sale it pays for.
 */
const customerCashIn = (world: World, shift: Shift): number =>
  sum(
    world.customerPayments.where(
      (row) => row.shiftId === shift.shiftId && row.method === CASH && !row.deletedAt,
    ),
    (row) => row.amount,
  );

const cashRefunds = (world: World, shift: Shift): number =>
  sum(
    world.salesReturns.where((row) => row.shiftId === shift.shiftId),
    (row) => Number(row.drawerCashBack),
  );

const paid = (shift: Shift, type: 'in' | 'out'): number =>
  sum(
    shift.drawerTransactions.filter((row) => row.drawerTransactionType === type),
    (row) => row.drawerTransactionAmount,
  );

/**
 * An opening cash of 200, cash sales of 500, customer payments of 50, refunds of 30, 20 paid in
 * and 100 paid out give 640. A new kind of cash movement has to be added here, as both the limit
 * on cash out and the variance rest on this sum.
 */
export const expectedCash = (world: World, shift: Shift): number =>
  toCents(
    shift.shiftOpeningCash +
      sum(salesIn(world, shift), cashFrom) +
      customerCashIn(world, shift) -
      cashRefunds(world, shift) +
      paid(shift, 'in') -
      paid(shift, 'out'),
  );

export const shiftAnswer = (world: World, shift: Shift) => {
  const sales = salesIn(world, shift);
  // These totals hold the full amount of each sale by its method, so a part credit sale counts in
  // full here, but only with the part paid in the cash total below.
  const totals: Record<string, number> = {};
  for (const sale of sales)
    totals[sale.paymentMethod] = toCents((totals[sale.paymentMethod] ?? 0) + sale.total);
  const expected = expectedCash(world, shift);
  const counted = shift.shiftClosingCash;
  const end = shift.shiftClosedAt ? momentOf(shift.shiftClosedAt).getTime() : Date.now();
  // The spread comes first, so the fields after it replace the stored numbers with text for the
  // answer and leave the shift itself as it was. The variance is counted minus expected: 480
  // counted where 500 was expected gives -20. A shift still open lasts until now.
  return {
    ...shift,
    shiftOpeningCash: moneyText(shift.shiftOpeningCash),
    shiftCashSalesTotal: moneyText(sum(sales, cashFrom)),
    shiftCashRefunds: moneyText(cashRefunds(world, shift)),
    shiftCustomerPayments: moneyText(customerCashIn(world, shift)),
    shiftPaidIn: moneyText(paid(shift, 'in')),
    shiftPaidOut: moneyText(paid(shift, 'out')),
    shiftExpectedCash: moneyText(expected),
    shiftClosingCash: counted === null ? null : moneyText(counted),
    shiftVariance: counted === null ? null : moneyText(counted - expected),
    shiftSalesCount: sales.length,
    shiftSalesTotal: moneyText(sum(sales, (sale) => sale.total)),
    shiftPaymentTotals: totals,
    durationMinutes: Math.floor((end - momentOf(shift.shiftOpenedAt).getTime()) / MINUTE),
    cashHidden: false,
    drawerTransactions: shift.drawerTransactions.map((row) => ({
      ...row,
      reasonLabel: DRAWER_REASONS[row.drawerTransactionReason]?.label ?? '',
      drawerTransactionAmount: moneyText(row.drawerTransactionAmount),
    })),
  };
};

const cashFromBody = (body: Body, field: string): number => {
  const cash = numberOf(body[field]);
  // An empty drawer is a valid count, so 0 passes, and only a missing or negative number is
  // refused.
  if (cash === null || cash < 0)
    throw new Refusal(422, 'Enter the cash in the drawer (0 or more).');
  return toCents(cash);
};

/** A cashier sees their own shifts, a manager all of them. */
export const visibleShift = (c: Context<Env>): Shift => {
  const shift = c.get('world').shifts.get(idOf(c.req.param('shiftId')));
  // The store has to match as well, or the id of a shift in another store would work under this
  // path. A missing shift and a hidden one get the same 404, so the answer doesn't tell them
  // apart.
  const visible =
    shift?.storeId === c.get('store').storeId &&
    (shift.userId === c.get('user').id || may(c.get('member'), 'shift.manage'));
  if (!shift || !visible) throw new Refusal(404, 'This shift is not here.');
  return shift;
};

export const shiftRoutes = new Hono<Env>()
  .get('/shifts/mine/open', (c) => {
    const world = c.get('world');
    const shifts = world.stores
      .where(() => true)
      .flatMap((store) => {
        // This looks through all stores, and the empty list drops those where the user has no open
        // shift.
        const shift = openShiftOf(world, store, c.get('user'));
        return shift
          ? { storeId: store.storeId, storeName: store.storeName, shift: shiftAnswer(world, shift) }
          : [];
      });
    return done(c, { shifts });
  })
  .get('/store/:storeId/shifts/current', (c) => {
    const world = c.get('world');
    const shift = openShiftOf(world, c.get('store'), c.get('user'));
    // Read after openShiftOf, so a shift that was closed by that very call is found here too.
    const closed = world.shifts
      .where(
        (row) =>
          row.storeId === c.get('store').storeId &&
          row.userId === c.get('user').id &&
          row.shiftAutoClosed,
      )
      .at(-1);
    return done(c, {
      shift: shift ? shiftAnswer(world, shift) : null,
      mustOpenShift: mustOpenShift(c.get('store'), c.get('member')),
      lastAutoClosed: closed ? shiftAnswer(world, closed) : null,
    });
  })
  .post('/store/:storeId/shifts/open', async (c) => {
    const world = c.get('world');
    const store = c.get('store');
    const member = c.get('member');
    refuseWithoutRight(may(member, 'shift.open') || mustOpenShift(store, member));
    const body = await readBody(c);
    const shiftOpeningCash = cashFromBody(body, 'openingCash');
    // A shift past its time is closed by this lookup and doesn't block a new one. Nothing awaits
    // between the check and beginShift, so two requests at once can't both open a shift.
    refuseUnless(!openShiftOf(world, store, c.get('user')), 422, 'You have an open shift already.');
    const shift = beginShift(world, {
      storeId: store.storeId,
      userId: c.get('user').id,
      cashierName: member.name,
      shiftOpenedAt: timeText(),
      shiftOpeningNote: textOrNull(body.note),
      shiftOpeningCash,
    });
    return done(c, { shift: shiftAnswer(world, shift) }, 'Shift opened');
  })
  .post('/store/:storeId/shifts/:shiftId/close', async (c) => {
    const body = await readBody(c);
    const shift = visibleShift(c);
    const member = c.get('member');
    refuseWithoutRight(
      may(member, 'shift.manage') ||
        may(member, 'shift.close') ||
        mustOpenShift(c.get('store'), member),
    );
    refuseUnless(shift.shiftStatus === 'open', 422, SHIFT_CLOSED);
    // cashFromBody is worked out before anything is assigned, so a bad amount leaves the shift
    // open and unchanged.
    Object.assign(shift, {
      shiftClosingCash: cashFromBody(body, 'closingCash'),
      shiftClosingNote: textOrNull(body.note),
      shiftStatus: 'closed',
      shiftClosedAt: timeText(),
      shiftClosedByName: member.name,
    });
    return done(c, { shift: shiftAnswer(c.get('world'), shift) }, 'Shift closed');
  })
  .post('/store/:storeId/shifts/:shiftId/count', needs('shift.manage'), async (c) => {
    const body = await readBody(c);
    const shift = visibleShift(c);
    // Only a shift that was closed by its time awaits a count, and only once; one closed by hand
    // got its closing cash then. The closing time stays as it was, and the count has a time and
    // name of its own.
    const awaitsCount = shift.shiftAutoClosed && shift.shiftCountedAt === null;
    refuseUnless(awaitsCount, 422, 'The cash of this shift has been counted.');
    Object.assign(shift, {
      shiftClosingCash: cashFromBody(body, 'closingCash'),
      shiftClosingNote: textOrNull(body.note),
      shiftCountedAt: timeText(),
      shiftCountedByName: c.get('member').name,
    });
    return done(c, { shift: shiftAnswer(c.get('world'), shift) }, 'Cash counted');
  })
  .get('/store/:storeId/shifts', needs('shift.list'), (c) => {
    const world = c.get('world');
    const canManage = may(c.get('member'), 'shift.manage');
    // Done before the filter, so that a search by status doesn't list overdue shifts as open.
    closeOverdue(world, c.get('store'));
    const { status, userId, startDate, endDate } = c.req.query();
    const shifts = world.shifts
      .where(
        (row) =>
          row.storeId === c.get('store').storeId &&
          (canManage || row.userId === c.get('user').id) &&
          (!status || row.shiftStatus === status) &&
          (!userId || String(row.userId) === userId) &&
          (!startDate || row.shiftOpenedAt >= startDate) &&
          (!endDate || row.shiftOpenedAt <= endDate),
      )
      .reverse();
    return done(c, { shifts: shifts.map((row) => shiftAnswer(world, row)), canManage });
  })
  .get('/store/:storeId/shifts/:shiftId{\\d+}', (c) => {
    // The path takes digits only, so a word such as "current" can't be read as a shift id.
    const world = c.get('world');
    const shift = visibleShift(c);
    const sales = salesIn(world, shift).map((sale) => ({
      saleId: sale.saleId,
      saleCreatedAt: sale.saleCreatedAt,
      paymentMethod: sale.paymentMethod,
      saleMobileMoneyProvider: sale.saleMobileMoneyProvider,
      customerName: world.customers.get(sale.customerId ?? 0)?.customerName ?? '',
      saleTotal: moneyText(sale.total),
    }));
    return done(c, { shift: shiftAnswer(world, shift), sales });
  });
