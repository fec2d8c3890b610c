import { useEffect, useState } from 'react';
import { asRecord } from '../server/envelope';
import { BusinessItemService } from '../server/services/BusinessItemService';
import { idAsNumber, type RecordId } from '../state/ids';
import { listeners } from '../state/listeners';
import type { BusinessItemImage } from '../state/records';
import { readData, useReading } from '../ui';

/** An item's pictures out of any form of the service's answer. Those without an address are left out. */
function readItemPictures(answer: unknown): BusinessItemImage[] {
  const data = asRecord(answer)?.data;
  const list = Array.isArray(data)
    ? data
    : (asRecord(data)?.businessItemImages ?? asRecord(data)?.images);
  if (!Array.isArray(list)) return [];
  return list.flatMap((entry) => {
    const picture = asRecord(entry);
    const address = [picture?.businessItemUrl, picture?.businessItemImageUrl].find(
      (value): value is string => typeof value === 'string' && value.trim() !== '',
    );
    if (!picture || !address) return [];
    const businessItemImageId = picture.businessItemImageId as RecordId;
    return { businessItemImageId, businessItemImageUrl: address.trim() };
  });
}

export const firstPictureUrl = (answer: unknown): string | undefined =>
  readItemPictures(answer)[0]?.businessItemImageUrl;

const NO_PICTURES: BusinessItemImage[] = [];

/** Each item's first picture, asked for once and shared by all of its cards. */
const lookups = new Map<string, Promise<string | undefined>>();

export const forgetItemPictures = (): void => lookups.clear();

function lookUp(key: string, storeId: number, itemId: number): Promise<string | undefined> {
  const known = lookups.get(key);
  if (known) return known;
  const lookup = BusinessItemService.getBusinessItemImages(storeId, itemId).then(
    firstPictureUrl,
    () => undefined,
  );
  lookups.set(key, lookup);
  return lookup;
}

/** The address of an item's first picture; none without a store. A new `round` looks again. */
export function useItemPicture(
  storeId: RecordId | null | undefined,
  itemId: RecordId,
  round: number,
): string | undefined {
  const store = idAsNumber(storeId);
  const item = idAsNumber(itemId);
  const key = `${store}:${item}`;
  const [found, setFound] = useState<{ key: string; address?: string }>({ key });

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new round looks the same picture up again.
  useEffect(() => {
    if (!store || !item) return;
    let wanted = true;
    lookUp(key, store, item).then((address) => {
      if (wanted) setFound({ key, address });
    });
    return () => {
      wanted = false;
    };
  }, [key, store, item, round]);

  return found.key === key ? found.address : undefined;
}

const changes = listeners();

/** A picture was added or deleted, perhaps from a screen that the user has left since. */
export const itemPicturesChanged = changes.tell;

/** All pictures of one item, for the screens that show or change them. */
export function useItemPictures(
  storeId: RecordId,
  itemId: RecordId,
): { pictures: BusinessItemImage[]; reload: () => Promise<void> } {
  const { data, reload } = useReading({
    question: `${storeId}:${itemId}`,
    read: async () => {
      const answer = await BusinessItemService.getBusinessItemImages(storeId, itemId);
      readData(answer, 'The pictures could not be loaded.');
      return readItemPictures(answer);
    },
    failure: 'Failed to load business item images',
    // They may have been changed on the screen the user comes back from.
    onFocus: true,
  });
  useEffect(() => changes.listen(() => void reload()), [reload]);
  return { pictures: data ?? NO_PICTURES, reload };
}
