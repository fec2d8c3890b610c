import type { ImportAnswer } from '../../server/services/payloads';
import { counted } from '../../state/counted';
import { readNumber } from '../../state/readNumber';
import type { ItemImportRow } from './itemImportRow';

/** How many an answer speaks of: it holds the records themselves, or their number. */
export const countOf = (value: unknown): number | null =>
  Array.isArray(value) ? value.length : readNumber(value);

/** "Added 3 items and updated 2 items. 1 stock level changed." */
export function importedText(added: number, updated: number, recounted = 0): string {
  const done =
    added > 0 && updated > 0
      ? `Added ${counted(added, 'item')} and updated ${counted(updated, 'item')}.`
      : updated > 0
        ? `Updated ${counted(updated, 'item')}.`
        : `Added ${counted(added, 'item')}.`;
  if (recounted <= 0) return done;
  return `${done} ${counted(recounted, 'stock level')} changed.`;
}

/** What an import did. A service that doesn't tell has imported what was sent. */
export function importResult(
  data: ImportAnswer | null | undefined,
  sent: readonly ItemImportRow[],
): string {
  const created = sent.filter(({ action }) => action === 'create').length;
  return importedText(
    countOf(data?.created) ?? countOf(data?.businessItems) ?? created,
    countOf(data?.updated) ?? sent.length - created,
    countOf(data?.stockAdjusted) ?? 0,
  );
}
