import type { CenterMove } from '../../state/records';
import { paddedId } from '../../ui';

/** Goods that went on to another center as they were delivered; null for any other move. */
export const deliveredWithText = ({ purchaseId }: CenterMove): string | null =>
  purchaseId ? `Delivered with purchase ${paddedId(purchaseId)}` : null;
