import { useMemo } from 'react';
import {
  MOST_CENTER_ITEMS,
  StorageCenterService,
} from '../../server/services/StorageCenterService';
import type { RecordId } from '../../state/ids';
import type { Amount } from '../../state/records/values';
import { useReading } from '../../ui';
import { readCenterStock } from '../readCenterStock';
import type { MoveLine } from './moveLines';

/** What the source of a move has in stock, and what it has of each line's item. */
export function useSourceItems(storeId: number, from: RecordId | null, lines: readonly MoveLine[]) {
  const asked = from === null ? null : `${storeId}:${from}`;
  const { data, loading, error, reload } = useReading({
    question: asked,
    read: async () => ({
      asked,
      at: Date.now(),
      items: await StorageCenterService.allItems(storeId, from ?? 0, true),
    }),
    failure: 'Failed to load the items to move',
    // Sales and deliveries change it meanwhile, and what has just come is often what is to be moved.
    onFocus: true,
  });
  const known = asked !== null && data?.asked === asked ? data : null;
  const hasMore = known !== null && known.items.length >= MOST_CENTER_ITEMS;
  const held = useMemo(
    () => new Map(known?.items.map((item) => [Number(item.businessItemId), item.quantity])),
    [known],
  );
  const more = useStockBeyond(
    storeId,
    from,
    known?.at,
    hasMore ? lines.filter(({ businessItemId }) => !held.has(businessItemId)) : [],
  );
  return {
    /** Null until they are known. */
    items: known?.items ?? null,
    /** It has so many that the rest is read one by one, once it stands on a line. */
    hasMore,
    /** Null until it is known. Items that the source has none of are not among its items. */
    stockOf: (line: MoveLine): Amount | null => {
      if (!known) return null;
      return held.get(line.businessItemId) ?? (hasMore ? more.stockOf(line) : '0');
    },
    reading: asked !== null && loading,
    error: asked && (error || more.error) ? 'Could not load what is in that storage center.' : null,
    reload,
  };
}

interface StockBeyond {
  from: RecordId | null;
  readAt: number | undefined;
  stock: ReadonlyMap<number, number | null>;
}

/** The stock of these lines' items, each read once for a reading of the source. */
function useStockBeyond(
  storeId: number,
  from: RecordId | null,
  readAt: number | undefined,
  lines: readonly MoveLine[],
) {
  const { data, error } = useReading<StockBeyond>({
    question: lines.length > 0 ? JSON.stringify([readAt, lines.map((line) => line.key)]) : null,
    read: async (): Promise<StockBeyond> => {
      const stock = new Map(data?.readAt === readAt ? data?.stock : []);
      const unread = lines.filter(({ businessItemId }) => !stock.has(businessItemId));
      await Promise.all(
        unread.map(async ({ businessItemId, name, sku }) => {
          const item = { businessItemId, businessItemName: name, businessItemSku: sku ?? '' };
          stock.set(businessItemId, await readCenterStock(storeId, from ?? 0, item));
        }),
      );
      return { from, readAt, stock };
    },
    failure: 'Failed to load the stock of the items to move',
  });
  return {
    error,
    stockOf: ({ businessItemId }: MoveLine) =>
      data?.from === from ? (data.stock.get(businessItemId) ?? null) : null,
  };
}
