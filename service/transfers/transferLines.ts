/*
 * Checks the lines of a stock transfer at both ends: what a store wants to send, and what the
 * other store says has arrived. Both checks gather the errors of all lines before refusing, so a
 * form can show them together. Neither moves stock: sendTransfer and endTransfer do that with the
 * results, which receiveLines leaves on the transfer's own lines.
 */
import type { Context } from 'hono';
import { type Env, Refusal } from '../answers';
import { timeText } from '../clock';
import { type Body, idOf, isOn, numberOf, textOf, textOrNull } from '../input';
import { itemsOf, skuFor } from '../items/items';
import { countsStock } from '../items/stock';
import { quantityText, toCents } from '../money';
import type { Item, StockTransfer, StockTransferLine, Store, World } from '../records';
import { taxProfileOf } from '../tax/taxAccount';

/**
 * Anything but an array counts as no lines. The entries themselves are unchecked, which is why the
 * callers read them with `?.`.
 */
const linesOf = (body: Body): Body[] => (Array.isArray(body.lines) ? (body.lines as Body[]) : []);

/** The items and quantities of a transfer to be sent, or what is wrong with each line. */
export const linesToSend = (c: Context<Env>, body: Body): { item: Item; quantity: number }[] => {
  // An item that doesn't count stock is missing from this list, and so is refused like an unknown
  // one.
  const items = itemsOf(c.get('world'), c.get('store')).filter(countsStock);
  // An object points to one line by its index; a plain string is about the whole transfer.
  const errors: (string | object)[] = [];
  const lines = linesOf(body).flatMap((line, index) => {
    const item = items.find((row) => row.businessItemId === idOf(line?.sourceBusinessItemId));
    // A quantity that can't be read becomes 0 and fails the check below.
    const quantity = numberOf(line?.quantity) ?? 0;
    const refuse = (field: string, message: string) => errors.push({ index, field, message });
    if (!item) {
      refuse('sourceBusinessItemId', 'Pick the item to send.');
      return [];
    }
    const onHand = Number(item.stockLevel);
    // Sending everything is allowed: with 5 on hand, 5 passes and 6 is refused.
    if (quantity <= 0) refuse('quantity', 'Quantity must be more than zero.');
    else if (quantity > onHand)
      refuse('quantity', `Only ${quantityText(onHand)} left of ${item.businessItemName}.`);
    return [{ item, quantity }];
  });
  if (linesOf(body).length === 0) errors.push('Add at least one item to transfer.');
  if (errors.length > 0) throw new Refusal(400, 'Check the transfer.', { errors });
  return lines;
};

/** The item of the receiving store that a line most likely is. */
export const twinOf = (items: readonly Item[], source: Item): Item | undefined =>
  items.find(
    (item) =>
      countsStock(item) &&
      item.businessItemName.toLowerCase() === source.businessItemName.toLowerCase(),
  );

/**
 * The overrides must follow the spread. Stock starts at '0' because endTransfer books the received
 * quantity afterwards; keeping the source's level would add the sender's stock to it.
 */
const copyInto = (world: World, store: Store, source: Item, taxCode: string): Item =>
  world.items.add((businessItemId) => ({
    ...source,
    storeId: store.storeId,
    businessItemId,
    businessItemSku: skuFor(store, businessItemId),
    businessItemApplicableTax: taxCode || source.businessItemApplicableTax,
    stockLevel: '0',
    businessItemCreatedAt: timeText(),
    businessItemUpdatedAt: timeText(),
  }));

/** Fills in what the receiving store says of each line; changes nothing unless all of them are right. */
export const receiveLines = (world: World, transfer: StockTransfer, body: Body): void => {
  const items = itemsOf(world, transfer.to).filter(countsStock);
  const errors: object[] = [];
  const answers = transfer.lines.map((line, index) => {
    // Matched by id, so the order of the answers doesn't matter.
    const said = linesOf(body).find(
      (row) => idOf(row?.stockTransferItemId) === line.stockTransferItemId,
    );
    // A line without an answer becomes -1 and is refused, while an explicit 0 is valid and means
    // that nothing arrived.
    const received = numberOf(said?.receivedQuantity) ?? -1;
    const short = toCents(line.quantity - received);
    const creates = isOn(said?.createInDestination);
    const destination = items.find(
      (row) => row.businessItemId === idOf(said?.destinationBusinessItemId),
    );
    const taxCode = textOf(said?.newItemTaxCode) || line.item.businessItemApplicableTax;
    const profile = taxProfileOf(transfer.to);
    const refuse = (message: string) => errors.push({ index, message });
    // Only the first problem of a line is reported. With 10 sent, 12 is refused as too many, and 8
    // needs a reason for the missing 2.
    if (received < 0 || short < 0) refuse(`Only ${quantityText(line.quantity)} were sent.`);
    else if (received > 0 && !creates && !destination)
      refuse('Pick the item in this store, or create it.');
    else if (creates && profile && !profile.allowedTaxCodes.includes(taxCode))
      refuse('This store may not use that tax type.');
    else if (short > 0 && !textOf(said?.shortReason)) refuse('Say why it did not all arrive.');
    return { line, said, received, short, creates, destination, taxCode };
  });
  if (errors.length > 0) throw new Refusal(422, 'Check the lines.', { errors });
  // A second pass, because copyInto adds items to the world: doing that while checking would leave
  // copies behind when a later line is refused.
  for (const { line, said, received, short, creates, destination, taxCode } of answers) {
    // When a line both asks for a new item and names an existing one, the new item wins. With 0
    // received there is no destination, so no empty copy is made.
    Object.assign(line, {
      receivedQuantity: received,
      shortQuantity: short,
      shortReason: short > 0 ? textOrNull(said?.shortReason) : null,
      shortNote: short > 0 ? textOrNull(said?.shortNote) : null,
      destination:
        received === 0
          ? null
          : creates
            ? copyInto(world, transfer.to, line.item, taxCode)
            : (destination ?? null),
      destinationCreated: received > 0 && creates,
    } satisfies Partial<StockTransferLine>);
  }
};
