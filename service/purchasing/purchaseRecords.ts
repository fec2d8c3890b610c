/*
 * Writes down purchases, their deliveries and returns, and keeps stock in step with them.
 * recordPurchase moves no stock; goods count once recordDelivery books them in, and recordReturn
 * takes them out again. Both also update the received and returned counts on the purchase lines,
 * from which purchaseAnswer derives the delivery status and open quantities. The input is expected
 * to be checked already, since these functions refuse nothing themselves.
 */
import { moveBetweenCenters } from '../centers/centerMoves';
import { primaryOf } from '../centers/centerStock';
import { timeText } from '../clock';
import { countsStock, moveStock } from '../items/stock';
import { sum, toCents } from '../money';
import type {
  Item,
  Purchase,
  PurchaseReceipt,
  PurchasesReturn,
  StorageCenter,
  Store,
  Supplier,
  User,
  World,
} from '../records';

const BOUGHT = '02';
/**
 * The number gives the direction in moveStock: '02' is below 10 and adds stock, '12' takes it out.
 */
const SENT_BACK = '12';

const PAID_IN_CASH = '01';

/** A purchase that has passed every check and only needs writing down. */
export interface CheckedPurchase {
  store: Store;
  buyer: User;
  buyerName: string;
  supplier: Supplier | null;
  /**
   * The total is stored as given and not worked out again from quantity, price and discount.
   */
  lines: { item: Item; quantity: number; price: number; discount: number; total: number }[];
  /**
   * When the optional fields are left out, the purchase has no overall discount, is paid in full
   * with code '01' and is made now.
   */
  overallDiscount?: number;
  paid?: number;
  method?: string;
  madeAt?: string;
}

export const recordPurchase = (world: World, purchase: CheckedPurchase): Purchase => {
  const { store, supplier, overallDiscount = 0, madeAt = timeText() } = purchase;
  // The id is needed while the record is built, because line ids derive from it: the second line
  // of purchase 7 gets 702. They stay distinct for up to 100 lines in a purchase.
  return world.purchases.add((purchaseId): Purchase => {
    const purchaseItems = purchase.lines.map((line, place) => ({
      purchaseItemId: purchaseId * 100 + place + 1,
      purchaseId,
      businessItemId: line.item.businessItemId,
      businessItemName: line.item.businessItemName,
      businessItemMeasurementUnit: line.item.businessItemMeasurementUnit,
      itemQuantity: line.quantity,
      itemPrice: line.price,
      itemDiscount: line.discount,
      itemTotal: line.total,
      itemCostPriceBefore: null,
      itemCostPriceAfter: null,
      received: 0,
      returned: 0,
    }));
    // Line totals of 40 and 22.50 with an overall discount of 2.50 give 60.
    const grandTotal = toCents(sum(purchaseItems, (line) => line.itemTotal) - overallDiscount);
    return {
      purchaseId,
      storeId: store.storeId,
      supplierId: supplier?.supplierId ?? null,
      supplierName: supplier?.supplierName ?? '',
      overallDiscount,
      amountPaid: purchase.paid ?? grandTotal,
      paymentMethod: purchase.method ?? PAID_IN_CASH,
      purchaseMadeBy: purchase.buyer.id,
      purchaseMadeByPerson: purchase.buyerName,
      grandTotal,
      purchaseItems,
      receipts: [],
      purchaseCreatedAt: madeAt,
      purchaseUpdatedAt: madeAt,
      purchaseDeletedAt: null,
    };
  });
};

interface CheckedDelivery {
  lines: { purchaseItemId: number; quantity: number }[];
  clientReceiptId: string;
  receivedByName: string;
  center: StorageCenter;
  receivedAt?: string;
}

/** Goods always come in at the primary center, and go straight on to another one that was chosen. */
const sendOn = (
  world: World,
  { storeId, purchaseId }: Purchase,
  receipt: PurchaseReceipt,
  center: StorageCenter,
): void => {
  // The delivery has already booked the goods in at the primary center, so there is nothing left
  // to move.
  if (center.storageCenterIsPrimary) return;
  const store = world.stores.get(storeId);
  if (!store) return;
  moveBetweenCenters(world, {
    storeId,
    from: primaryOf(world, store),
    to: center,
    lines: receipt.lines.flatMap(({ businessItemId, quantity }) => {
      const item = world.items.get(businessItemId);
      // Items that do not count stock were not booked in at the primary center, so they must not
      // be taken out of it either.
      return item && countsStock(item) ? [{ item, quantity }] : [];
    }),
    userName: receipt.receivedByName,
    purchaseId,
    createdAt: receipt.purchaseReceiptCreatedAt,
  });
};

export const recordDelivery = (
  world: World,
  purchase: Purchase,
  { lines, center, receivedAt = timeText(), ...delivery }: CheckedDelivery,
): PurchaseReceipt => {
  // Numbered by the receipts so far: the second delivery of purchase 7 gets 702. The new receipt
  // therefore may only be added to the purchase after this.
  const purchaseReceiptId = purchase.purchaseId * 100 + purchase.receipts.length + 1;
  const receipt: PurchaseReceipt = {
    ...delivery,
    storageCenterName: center.storageCenterName,
    purchaseReceiptId,
    purchaseReceiptCreatedAt: receivedAt,
    lines: lines.flatMap(({ purchaseItemId, quantity }, place) => {
      const line = purchase.purchaseItems.find((row) => row.purchaseItemId === purchaseItemId);
      // A line id that is not in this purchase is left out of the receipt and moves no stock.
      if (!line) return [];
      line.received = toCents(line.received + quantity);
      const item = world.items.get(line.businessItemId);
      if (item && countsStock(item)) {
        // No center is passed, so the goods go to the store's own stock even if another center was
        // chosen; sendOn moves them afterwards.
        moveStock(world, item, BOUGHT, quantity, { createdAt: receivedAt });
      }
      return [
        {
          purchaseReceiptLineId: purchaseReceiptId * 100 + place + 1,
          businessItemId: line.businessItemId,
          businessItemName: line.businessItemName,
          quantity,
        },
      ];
    }),
  };
  // Has to follow the booking above, because it takes the goods out of the primary center and
  // reads what to move from the finished receipt.
  sendOn(world, purchase, receipt, center);
  purchase.receipts.push(receipt);
  purchase.purchaseUpdatedAt = receivedAt;
  return receipt;
};

const statusOf = ({ purchaseItems }: Purchase): string => {
  // Receiving more than was ordered also counts as delivered, and so does a purchase without
  // lines.
  if (purchaseItems.every((line) => line.received >= line.itemQuantity)) return 'delivered';
  return purchaseItems.some((line) => line.received > 0) ? 'part_received' : 'pending';
};

/**
 * Replaces the internal counts with the quantities a client needs: with 10 ordered, 6 received and
 * 1 returned, 4 are outstanding and 5 can go back. The stored purchase is not changed.
 */
export const purchaseAnswer = (purchase: Purchase) => ({
  ...purchase,
  deliveryStatus: statusOf(purchase),
  purchaseItems: purchase.purchaseItems.map(({ received, returned, ...line }) => ({
    ...line,
    itemReceivedQuantity: received,
    itemOutstandingQuantity: toCents(line.itemQuantity - received),
    itemReturnableQuantity: toCents(received - returned),
  })),
});

interface CheckedReturn {
  store: Store;
  purchase: Purchase | null;
  supplier: Supplier | null;
  madeBy: User;
  madeByName: string;
  reason: string;
  lines: { item: Item; quantity: number; price: number; total: number }[];
  center: StorageCenter;
  madeAt?: string;
}

export const recordReturn = (world: World, made: CheckedReturn): PurchasesReturn => {
  const { purchase, supplier, madeAt = timeText() } = made;
  for (const { item, quantity } of made.lines) {
    if (countsStock(item)) {
      // Unlike a delivery, a return leaves directly from the chosen center, without passing
      // through the primary one.
      moveStock(world, item, SENT_BACK, quantity, { createdAt: madeAt }, made.center);
    }
    let left = quantity;
    // An item may stand on several lines of the purchase, so the returned quantity fills them in
    // order: returning 5 against lines with 3 and 4 received marks 3 on the first and 2 on the
    // second. A return without a purchase has no lines to mark.
    for (const line of purchase?.purchaseItems ?? []) {
      if (line.businessItemId !== item.businessItemId) continue;
      const taken = Math.min(left, toCents(line.received - line.returned));
      line.returned = toCents(line.returned + taken);
      left = toCents(left - taken);
    }
  }
  return world.purchasesReturns.add((purchasesReturnId) => ({
    purchasesReturnId,
    storeId: made.store.storeId,
    purchaseId: purchase?.purchaseId ?? null,
    supplierId: supplier?.supplierId ?? null,
    supplierName: supplier?.supplierName ?? '',
    returnMadeBy: made.madeBy.id,
    returnMadeByPerson: made.madeByName,
    returnReason: made.reason,
    storageCenterName: made.center.storageCenterName,
    purchasesReturnItems: made.lines.map((line, place) => ({
      purchasesReturnItemId: purchasesReturnId * 100 + place + 1,
      purchasesReturnId,
      businessItemId: line.item.businessItemId,
      businessItemName: line.item.businessItemName,
      businessItemMeasurementUnit: line.item.businessItemMeasurementUnit,
      itemQuantity: line.quantity,
      itemPrice: line.price,
      itemDiscount: 0,
      itemTotal: line.total,
    })),
    returnCreatedAt: madeAt,
    returnUpdatedAt: madeAt,
    returnDeletedAt: null,
  }));
};
