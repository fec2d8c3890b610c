/*
 * Serves a store's storage centers: listing, adding, renaming, archiving and restoring them,
 * showing their items and changing stock by hand. Routes that change a center or its stock look it
 * up with `activeCenterOf`, except restore, which has to reach archived ones. `centerForm` checks
 * the details for both adding and updating, and `centerAnswer` shapes the record for answers.
 * Quantities are read through `stockIn`, so the primary center and the others are treated alike.
 */
import { type Context, Hono } from 'hono';
import { may, needs, refuseWithoutRight } from '../access';
import { done, type Env, Refusal, refuseUnless } from '../answers';
import { idOf, isOn, numberOf, readBody, textOf, textOrNull } from '../input';
import { itemOf, itemsOf } from '../items/items';
import { countsStock, manualChange, moveStock, runsLow, stockValueOf } from '../items/stock';
import { moneyText, quantityText, sum } from '../money';
import type { StorageCenter } from '../records';
import { activeCenterOf, centerOf, centersOf, newCenter, stockIn } from './centerStock';

/** What stock cost and is worth is the owner's alone to see. */
const centerAnswer = (c: Context<Env>, center: StorageCenter) => {
  // Figures cover only items that count stock, and are worked out anew for each center in an
  // answer.
  const items = itemsOf(c.get('world'), c.get('store')).filter(countsStock);
  const { stock: _stock, stockMovements: _moved, storeId: _storeId, ...record } = center;
  // For anyone but the owner, `stockValue` is missing rather than null, as spreading `false` adds
  // nothing. The low-stock count is 0 outside the primary center, because `runsLow` looks at the
  // item alone and not at a center.
  return {
    ...record,
    itemsInStock: items.filter((item) => stockIn(center, item) > 0).length,
    lowStockCount: center.storageCenterIsPrimary ? items.filter((item) => runsLow(item)).length : 0,
    ...(c.get('member').isOwner && {
      stockValue: moneyText(sum(items, (item) => stockValueOf(item, stockIn(center, item)))),
    }),
  };
};

/**
 * Reads and checks the details of a new center, or of `current` when one is being changed. It
 * throws before returning anything, so a refused form changes no record.
 */
const centerForm = async (c: Context<Env>, current?: StorageCenter) => {
  const body = await readBody(c);
  const storageCenterName = textOf(body.storageCenterName);
  refuseUnless(storageCenterName, 422, 'Enter a name.');
  // Names are compared without regard to case, so `North` and `north` clash. Archived centers
  // count too, which keeps names distinct when one is restored. `current` is skipped, or a center
  // couldn't be saved under its own name.
  const twin = centersOf(c.get('world'), c.get('store')).find(
    (center) =>
      center !== current &&
      center.storageCenterName.toLowerCase() === storageCenterName.toLowerCase(),
  );
  refuseUnless(!twin, 422, `There is a storage center called ${storageCenterName} already.`);
  return {
    storageCenterName,
    storageCenterLocation: textOrNull(body.storageCenterLocation),
    storageCenterNotes: textOrNull(body.storageCenterNotes),
  };
};

export const centerRoutes = new Hono<Env>()
  .get('/store/:storeId/storage-centers', needs('storageCenter.list'), (c) => {
    // Without a status only active centers are listed; `all` turns the filter off.
    const status = c.req.query('status') ?? 'active';
    const centers = centersOf(c.get('world'), c.get('store')).filter(
      ({ storageCenterStatus }) => status === 'all' || storageCenterStatus === status,
    );
    return done(c, { storageCenters: centers.map((center) => centerAnswer(c, center)) });
  })
  .post('/store/:storeId/storage-centers/add', needs('storageCenter.create'), async (c) => {
    const form = await centerForm(c);
    const center = c.get('world').centers.add((id) => newCenter(id, c.get('store'), form));
    return done(c, { storageCenter: centerAnswer(c, center) }, 'Storage center added');
  })
  .put('/store/:storeId/storage-centers/update/:id', needs('storageCenter.update'), async (c) => {
    const center = activeCenterOf(c, c.req.param('id'));
    // The form carries all three fields, so a location or note left out of the request is
    // overwritten, not kept.
    Object.assign(center, await centerForm(c, center));
    return done(c, { storageCenter: centerAnswer(c, center) }, 'Storage center saved');
  })
  .post('/store/:storeId/storage-centers/:id/archive', needs('storageCenter.archive'), (c) => {
    const center = activeCenterOf(c, c.req.param('id'));
    refuseUnless(
      !center.storageCenterIsPrimary,
      422,
      'The primary center can be renamed, never archived.',
    );
    // Tests for anything other than 0, so a negative level also blocks archiving. Once archived, a
    // center is refused by the move and stock routes, and what it held would be stuck there.
    refuseUnless(
      !itemsOf(c.get('world'), c.get('store')).some(
        (item) => countsStock(item) && stockIn(center, item) !== 0,
      ),
      422,
      `${center.storageCenterName} still holds stock. Move it out first.`,
    );
    center.storageCenterStatus = 'archived';
    return done(c, {}, 'Storage center archived');
  })
  .post('/store/:storeId/storage-centers/:id/restore', needs('storageCenter.archive'), (c) => {
    // Uses `centerOf` because `activeCenterOf` would refuse the archived center that is to be
    // restored.
    centerOf(c, c.req.param('id')).storageCenterStatus = 'active';
    return done(c, {}, 'Storage center restored');
  })
  .get('/store/:storeId/storage-centers/:id/items', needs('storageCenter.list'), (c) => {
    const center = centerOf(c, c.req.param('id'));
    // Without a search this is an empty string, which every text includes, so the filter below
    // lets all items through.
    const search = c.req.query('search')?.trim().toLowerCase() ?? '';
    const itemId = idOf(c.req.query('businessItemId'));
    const page = idOf(c.req.query('page')) || 1;
    const perPage = idOf(c.req.query('perPage')) || 50;
    const { isOwner } = c.get('member');
    // The conditions add up: an item has to count stock, match the id if one is given, be in stock
    // if that is asked for, and hold the search text in its name, SKU or barcode.
    const found = itemsOf(c.get('world'), c.get('store')).filter(
      (item) =>
        countsStock(item) &&
        (!itemId || item.businessItemId === itemId) &&
        (!isOn(c.req.query('inStock')) || stockIn(center, item) > 0) &&
        [item.businessItemName, item.businessItemSku, item.businessItemBarcode].some((text) =>
          text.toLowerCase().includes(search),
        ),
    );
    // Cost and value are null for anyone but the owner, so the fields stay in place but tell
    // nothing. `total` is the number of matches before paging.
    return done(c, {
      storageCenter: centerAnswer(c, center),
      items: found.slice((page - 1) * perPage, page * perPage).map((item) => ({
        businessItemId: item.businessItemId,
        businessItemName: item.businessItemName,
        businessItemSku: item.businessItemSku,
        businessItemBarcode: item.businessItemBarcode,
        businessItemMeasurementUnit: item.businessItemMeasurementUnit,
        quantity: quantityText(stockIn(center, item)),
        costPrice: isOwner ? item.businessItemCostPrice : null,
        value: isOwner ? moneyText(stockValueOf(item, stockIn(center, item))) : null,
      })),
      total: found.length,
    });
  })
  .post('/store/:storeId/storage-centers/:id/stock', async (c) => {
    const center = activeCenterOf(c, c.req.param('id'));
    const body = await readBody(c);
    const code = textOf(body.inventoryTypeCode);
    const change = manualChange(code);
    // The right can't be named on the route, as it depends on the request: in the primary center
    // each kind of change has its own feature, while elsewhere `storageCenter.manageStock` covers
    // them all.
    refuseWithoutRight(
      may(
        c.get('member'),
        center.storageCenterIsPrimary ? change.feature : 'storageCenter.manageStock',
      ),
    );
    // A missing or unreadable quantity becomes 0 and is refused below. The amount is always
    // positive; the type code carries the direction.
    const quantity = numberOf(body.quantity) ?? 0;
    refuseUnless(quantity > 0, 422, 'Enter a quantity above 0.');
    const item = itemOf(c, idOf(body.businessItemId));
    const held = stockIn(center, item);
    // Only removals are held to the stock at hand: with 3 held, taking 4 is refused, while adding
    // 4 passes.
    if (change.feature === 'inventory.removeStock' && quantity > held) {
      throw new Refusal(
        422,
        `Only ${quantityText(held)} of ${item.businessItemName} at ${center.storageCenterName}.`,
      );
    }
    const inventoryComment = textOf(body.inventoryComment);
    moveStock(c.get('world'), item, code, quantity, { inventoryComment }, center);
    return done(c, {}, 'Stock changed');
  });
