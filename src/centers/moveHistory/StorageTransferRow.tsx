/*
 * Draws one CenterTransfer through MovedStockRow, with quantities from formatQuantity and the time
 * from formatTransferDate. A purchaseId picks the truck icon, and a missing line count reads as 0.
 */
import { counted } from '../../state/counted';
import type { CenterTransfer } from '../../state/records';
import { formatQuantity } from '../centerTexts';
import { joined } from '../choosing/options';
import { MovedStockRow } from '../MovedStockRow';
import { formatTransferDate } from '../transfers/transferTexts';
import { deliveredWithText } from './moveTexts';

interface StorageTransferRowProps {
  move: CenterTransfer;
  onPress: (move: CenterTransfer) => void;
}

/**
 * The move is handed to deliveredWithText, which takes a CenterMove, so CenterTransfer has to stay
 * compatible with that type. Without a purchase that fact is null.
 */
export const StorageTransferRow = ({ move, onPress }: StorageTransferRowProps) => (
  <MovedStockRow
    icon={move.purchaseId ? 'truck-delivery-outline' : 'transfer-right'}
    title={move.fromStorageCenterName}
    route={`→ ${move.toStorageCenterName}`}
    facts={[
      joined(
        counted(move.lineCount ?? 0, 'item'),
        `${formatQuantity(move.totalQuantity)} units`,
        move.userName,
      ),
      deliveredWithText(move),
      move.notes,
      formatTransferDate(move.createdAt),
    ]}
    onPress={() => onPress(move)}
  />
);
