import { sameAsNumbers } from '../../state/ids';
import { parseQuantity } from './draftRules';
import type { TransferDraft } from './transferDraft';

/**
 * Whether the transfer is the one that the draft describes. After a lost answer a changed draft goes out
 * under its old reference, and the service answers with the transfer it had already made.
 */
export function isAsDrafted({ result, lines, destination }: TransferDraft): boolean {
  if (!result?.lines) return true;
  const isElsewhere =
    destination && result.toStoreName && result.toStoreName !== destination.storeName;
  return (
    !isElsewhere &&
    result.lines.length === lines.length &&
    lines.every((line) =>
      result.lines.some(
        (sent) =>
          sameAsNumbers(sent.sourceBusinessItemId, line.sourceBusinessItemId) &&
          Number(sent.quantity) === parseQuantity(line.quantity),
      ),
    )
  );
}
