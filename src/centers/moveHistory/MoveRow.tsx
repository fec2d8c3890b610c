/*
 * Turns one CenterMove into the icon, title, route and facts that MovedStockRow draws. A
 * purchaseId picks the truck icon and a missing line count reads as 0.
 */
import { counted } from '../../state/counted';
import type { CenterMove } from '../../state/records';
import { joined, localDateTimeText, plainQuantity } from '../../ui';
import { MovedStockRow } from '../MovedStockRow';
import { deliveredWithText } from './moveTexts';

interface MoveRowProps {
  move: CenterMove;
  onPress: (move: CenterMove) => void;
}

/**
 * The facts can hold a null: deliveredWithText gives one for a move without a purchase.
 */
export const MoveRow = ({ move, onPress }: MoveRowProps) => (
  <MovedStockRow
    icon={move.purchaseId ? 'truck-delivery-outline' : 'transfer-right'}
    title={move.fromStorageCenterName}
    route={`→ ${move.toStorageCenterName}`}
    facts={[
      joined(
        counted(move.lineCount ?? 0, 'item'),
        `${plainQuantity(move.totalQuantity)} units`,
        move.userName,
      ),
      deliveredWithText(move),
      move.notes,
      localDateTimeText(move.createdAt),
    ]}
    onPress={() => onPress(move)}
  />
);
