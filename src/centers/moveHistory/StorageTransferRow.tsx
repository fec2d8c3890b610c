import type { CenterTransfer } from '../../state/records';
import { formatQuantity } from '../centerTexts';
import { joined } from '../choosing/options';
import { MovedStockRow } from '../MovedStockRow';
import { itemCount } from '../transfers/transferFigures';
import { formatTransferDate } from '../transfers/transferTexts';
import { deliveredWithText } from './moveTexts';

interface StorageTransferRowProps {
  move: CenterTransfer;
  onPress: (move: CenterTransfer) => void;
}

export const StorageTransferRow = ({ move, onPress }: StorageTransferRowProps) => (
  <MovedStockRow
    icon={move.purchaseId ? 'truck-delivery-outline' : 'transfer-right'}
    title={`${move.fromStorageCenterName} → ${move.toStorageCenterName}`}
    facts={[
      joined(
        itemCount(move.lineCount ?? 0),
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
