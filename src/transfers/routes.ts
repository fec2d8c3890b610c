import { screen } from '../ui/navigation/routeEntry';
import { StockTransferDetailScreen } from './screens/StockTransferDetailScreen';
import { StockTransferDoneScreen } from './screens/StockTransferDoneScreen';
import { StockTransferHistoryScreen } from './screens/StockTransferHistoryScreen';
import { StockTransferLinesScreen } from './screens/StockTransferLinesScreen';
import { StockTransferReceiveScreen } from './screens/StockTransferReceiveScreen';
import { StockTransferReviewScreen } from './screens/StockTransferReviewScreen';

/** The screens over an open store. */
export const transfersRoutes = [
  screen('StockTransferLinesScreen', () => StockTransferLinesScreen),
  screen('StockTransferReviewScreen', () => StockTransferReviewScreen),
  screen('StockTransferDoneScreen', () => StockTransferDoneScreen),
  screen('StockTransferDetailScreen', () => StockTransferDetailScreen),
  screen('StockTransferHistoryScreen', () => StockTransferHistoryScreen),
  screen('StockTransferReceiveScreen', () => StockTransferReceiveScreen),
];
