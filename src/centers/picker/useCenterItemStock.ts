import { useEffect, useState } from 'react';
import { StorageCenterService } from '../../server/services/StorageCenterService';
import { useOpenStoreId } from '../../state/openStore';
import type { BusinessItemInventory, StorageCenter } from '../../state/records';
import { centerStockOf } from '../centerStock';

const PER_PAGE = 10;

type Item = Pick<BusinessItemInventory, 'businessItemId' | 'businessItemName' | 'businessItemSku'>;

interface ItemStock {
  /** Null until the answer comes. */
  stock: string | null;
  failed: boolean;
}

const UNKNOWN: ItemStock = { stock: null, failed: false };

/** How much of one item a center holds. */
export function useCenterItemStock(center: StorageCenter | null, item: Item | null): ItemStock {
  const storeId = useOpenStoreId();
  const [answer, setAnswer] = useState(UNKNOWN);
  const centerId = center?.storageCenterId;
  const itemId = item?.businessItemId;
  const search = item?.businessItemSku || item?.businessItemName || '';

  useEffect(() => {
    setAnswer(UNKNOWN);
    if (centerId === undefined || itemId === undefined || !storeId) return;
    let wanted = true;
    const wantedItems = {
      search,
      inStock: false,
      businessItemId: Number(itemId),
      page: 1,
      perPage: PER_PAGE,
    };
    StorageCenterService.items(storeId, centerId, wantedItems)
      .then(({ success, data }) =>
        success === true && data
          ? { stock: centerStockOf(data.items ?? [], itemId), failed: false }
          : { stock: null, failed: true },
      )
      .catch(() => ({ stock: null, failed: true }))
      .then((next) => wanted && setAnswer(next));
    return () => {
      wanted = false;
    };
  }, [storeId, centerId, itemId, search]);

  return answer;
}
