/*
 * Keeps the items of a store: lists, lookups, checks, saving, and the routes for items and their
 * pictures. Creating and updating both go through changesFrom, which refuses a body with problems
 * before any record is touched; the spreadsheet import uses the same functions. Deleting an item
 * just marks it with a time, so lookups have to go through itemsOf or itemOf to pass over deleted
 * ones. Route answers pass items through itemAnswer, which hides the cost price from everyone but
 * the owner.
 */
import { type Context, Hono } from 'hono';
import { needs } from '../access';
import { done, type Env, Refusal } from '../answers';
import { timeText } from '../clock';
import { type Body, flagOf, idOf, numberOf, readBody, textOf, textOrNull } from '../input';
import { moneyText, quantityText } from '../money';
import type { Item, Store, World } from '../records';
import { fullAddress, keepPicture } from '../uploads';

export const itemsOf = (world: World, store: Store): Item[] =>
  world.items.where(
    (item) => item.storeId === store.storeId && item.businessItemDeletedAt === null,
  );

export const itemOf = (c: Context<Env>, id: number): Item => {
  const item = c.get('world').items.get(id);
  // An unknown id gives undefined, which differs from the store's id, so unknown items, items of
  // another store and deleted ones all end in the same refusal.
  if (item?.storeId !== c.get('store').storeId || item.businessItemDeletedAt !== null) {
    throw new Refusal(404, 'This item is no longer in the store.');
  }
  return item;
};

/** What an item costs the store is the owner's alone to see. */
export const itemAnswer = (c: Context<Env>, item: Item): Item =>
  c.get('member').isOwner ? item : { ...item, businessItemCostPrice: null };

/**
 * For amounts that may be left blank. Text that is no number becomes -1 and so fails like a
 * negative: "" and "0" pass, "abc" and "-2" don't.
 */
const isBadAmount = (value: unknown): boolean =>
  textOf(value) !== '' && !((numberOf(value) ?? -1) >= 0);

/** What keeps an item from being saved, by field. */
export const itemProblems = (c: Context<Env>, body: Body, current?: Item) => {
  const problems: Partial<Record<keyof Item, string>> = {};
  if (!textOf(body.businessItemName)) problems.businessItemName = 'Name is required';
  // Unlike the cost price, this one can't be blank: no number counts as -1 and is a problem, while
  // a price of 0 is allowed.
  if (!((numberOf(body.businessItemSellingPrice) ?? -1) >= 0))
    problems.businessItemSellingPrice = 'Selling price must be a number of 0 or more';
  if (!textOf(body.businessItemMeasurementUnit))
    problems.businessItemMeasurementUnit = 'Measurement unit is required';
  if (!textOf(body.businessItemApplicableTax))
    problems.businessItemApplicableTax = 'Applicable tax is required';
  if (isBadAmount(body.businessItemCostPrice))
    problems.businessItemCostPrice = 'Cost price must be a number of 0 or more';
  if (isBadAmount(body.businessItemStockLevelWarningQty))
    problems.businessItemStockLevelWarningQty = 'Reorder quantity must be a number';
  const barcode = textOf(body.businessItemBarcode);
  // An item may keep its own barcode. The comparison is by identity, so `current` must be the
  // record itself; a copy would be reported as its own twin.
  const twin =
    barcode &&
    itemsOf(c.get('world'), c.get('store')).find(
      (item) => item.businessItemBarcode === barcode && item !== current,
    );
  if (twin) problems.businessItemBarcode = `${twin.businessItemName} has this barcode already`;
  return problems;
};

/**
 * Builds the full set of saved fields, not just those in the body. A caller that leaves out an
 * optional field resets it: no barcode becomes blank, and no warning quantity becomes "0". The
 * import therefore merges the existing item in first.
 */
const changesFrom = (c: Context<Env>, body: Body, current?: Item) => {
  const errors = Object.values(itemProblems(c, body, current));
  if (errors.length > 0) throw new Refusal(422, 'Check the item', { errors });
  const cost = numberOf(body.businessItemCostPrice);
  // For anyone but the owner the cost price is left out altogether, not set to null. An update
  // then keeps the old cost, which such a user was never shown.
  return {
    businessItemName: textOf(body.businessItemName),
    businessItemSellingPrice: moneyText(numberOf(body.businessItemSellingPrice) ?? 0),
    ...(c.get('member').isOwner && {
      businessItemCostPrice: cost === null ? null : moneyText(cost),
    }),
    businessItemMeasurementUnit: textOf(body.businessItemMeasurementUnit),
    businessItemBarcode: textOf(body.businessItemBarcode),
    businessItemStockLevelWarningQty: textOf(body.businessItemStockLevelWarningQty) || '0',
    businessItemClassCode: textOf(body.businessItemClassCode),
    businessItemType: idOf(body.businessItemType) || 2,
    businessItemApplicableTax: textOf(body.businessItemApplicableTax),
    businessItemStockTrackingEnabled: flagOf(body.businessItemStockTrackingEnabled),
    businessItemAccountingSyncEnabled: flagOf(body.businessItemAccountingSyncEnabled ?? 1),
    businessItemUpdatedAt: timeText(),
  };
};

export const createItem = (c: Context<Env>, body: Body): Item => {
  const store = c.get('store');
  const changes = changesFrom(c, body);
  // Blank means 0, but text that is no number is refused instead of being taken for 0.
  const stock = textOf(body.stockLevel) === '' ? 0 : numberOf(body.stockLevel);
  if (stock === null) throw new Refusal(422, 'Stock level must be a number');
  // The record is built in a callback because the default SKU needs the new id. The null cost
  // stands before the changes, so it holds unless an owner's body brings a cost.
  return c.get('world').items.add((businessItemId) => ({
    businessItemCostPrice: null,
    ...changes,
    storeId: store.storeId,
    businessItemId,
    businessItemSku: textOf(body.businessItemSku) || skuFor(store, businessItemId),
    businessItemStatus: 'active',
    businessItemZraSyncStatus: store.storeZraStatus === 'approved' ? 'pending' : null,
    businessItemZraSyncedAt: null,
    stockLevel: quantityText(stock),
    businessItemCreatedAt: timeText(),
    businessItemDeletedAt: null,
  }));
};

/**
 * Changes the record in place and returns it. changesFrom runs before anything is assigned, so a
 * refused body leaves the item untouched. A blank SKU keeps the old one, and a stock level in the
 * body is ignored.
 */
export const updateItem = (c: Context<Env>, item: Item, body: Body): Item =>
  Object.assign(item, changesFrom(c, body, item), {
    businessItemSku: textOrNull(body.businessItemSku) ?? item.businessItemSku,
  });

/**
 * With the prefix ABC, item 42 gets ABC-000042. An id of more than six digits is written in full.
 */
export const skuFor = (store: Store, itemId: number): string =>
  `${store.storeSkuPrefix}-${String(itemId).padStart(6, '0')}`;

/**
 * Adds up quantities by item id over all sales of the store: 2 in one sale and 3 in another make
 * 5. Items never sold have no entry.
 */
export const soldQuantities = (world: World, store: Store): Map<number, number> => {
  const sold = new Map<number, number>();
  for (const sale of world.sales.where((row) => row.storeId === store.storeId)) {
    for (const line of sale.saleItems) {
      sold.set(line.businessItemId, (sold.get(line.businessItemId) ?? 0) + line.itemQuantity);
    }
  }
  return sold;
};

export const itemRoutes = new Hono<Env>()
  .get('/store/:storeId/business-items', (c) => {
    const classCode = c.req.query('classCode');
    // The filter makes a new array, so reversing it leaves the order of the records alone.
    const items = itemsOf(c.get('world'), c.get('store'))
      .filter((item) => !classCode || item.businessItemClassCode === classCode)
      .reverse();
    return done(c, { businessItems: items.map((item) => itemAnswer(c, item)) });
  })
  .get('/store/:storeId/business-items/top-selling', (c) => {
    const sold = [...soldQuantities(c.get('world'), c.get('store'))].sort((a, b) => b[1] - a[1]);
    // The ten are chosen before the items are looked up, so an id without a record makes the list
    // shorter instead of letting the next one in.
    const businessItems = sold.slice(0, 10).flatMap(([id, quantity]) => {
      const item = c.get('world').items.get(id);
      return item ? { ...itemAnswer(c, item), totalQuantitySold: quantityText(quantity) } : [];
    });
    return done(c, { businessItems });
  })
  .post('/store/:storeId/business-items/create', needs('businessItem.create'), async (c) => {
    const item = createItem(c, await readBody(c));
    return done(c, { businessItem: itemAnswer(c, item) }, 'Item created');
  })
  .put('/store/:storeId/business-items/update/:itemId', needs('businessItem.update'), async (c) => {
    // Looked up before the body is read, so a missing item is reported even if the body is
    // unreadable.
    const item = itemOf(c, idOf(c.req.param('itemId')));
    return done(
      c,
      { businessItem: itemAnswer(c, updateItem(c, item, await readBody(c))) },
      'Item updated',
    );
  })
  .delete('/store/:storeId/business-items/delete/:itemId', needs('businessItem.delete'), (c) => {
    // The record stays, so sales and reports that refer to the item by id can still find it.
    itemOf(c, idOf(c.req.param('itemId'))).businessItemDeletedAt = timeText();
    return done(c, {}, 'Item deleted');
  })
  .delete('/store/:storeId/business-items/images/:pictureId', needs('businessItem.update'), (c) => {
    const { pictures } = c.get('world');
    const picture = pictures.get(idOf(c.req.param('pictureId')));
    if (!picture) throw new Refusal(404, 'This picture is gone already.');
    // Called for its refusal alone: pictures are found by id across all stores, and this stops the
    // removal when the item belongs to another store or is deleted.
    itemOf(c, picture.businessItemId);
    pictures.remove(picture.businessItemImageId);
    return done(c, {}, 'Picture deleted');
  })
  .get('/store/:storeId/business-items/:itemId{\\d+}', (c) =>
    done(c, { businessItem: itemAnswer(c, itemOf(c, idOf(c.req.param('itemId')))) }),
  )
  .get('/store/:storeId/business-items/:itemId{\\d+}/images', (c) => {
    const { businessItemId } = itemOf(c, idOf(c.req.param('itemId')));
    const pictures = c.get('world').pictures.where((row) => row.businessItemId === businessItemId);
    return done(c, {
      businessItemImages: pictures.map(({ businessItemImageId, path }) => ({
        businessItemImageId,
        businessItemId,
        businessItemImageUrl: fullAddress(c, path),
      })),
    });
  })
  .post(
    '/store/:storeId/business-items/:itemId{\\d+}/images',
    needs('businessItem.update'),
    async (c) => {
      // Comes before the upload is kept, so no picture is stored for an item that can't be found.
      const { businessItemId } = itemOf(c, idOf(c.req.param('itemId')));
      const path = await keepPicture(c, 'image');
      c.get('world').pictures.add((businessItemImageId) => ({
        businessItemImageId,
        businessItemId,
        path,
      }));
      return done(c, {}, 'Picture added');
    },
  );
