import { useCallback, useEffect, useRef } from 'react';
import { MovedStockRow } from '../../centers/MovedStockRow';
import { StockTransferService } from '../../server/services/StockTransferService';
import { counted } from '../../state/counted';
import type { StockTransferRow } from '../../state/records';
import {
  EmptyState,
  joined,
  localDateTimeText,
  PagedList,
  quantityOrDash,
  useAppNavigation,
} from '../../ui';
import { IN_TRANSIT, INCOMING_EMPTY_TEXT } from '../transferTexts';
import { transferId, useTransferPages } from '../useTransferPages';
import { endHandledCounts } from './handledCounts';

interface IncomingTransfersListProps {
  storeId: number;
  /** Told how many there are after every page that was read. */
  onCountChange: (count: number) => void;
}

/** What other stores have sent here, until somebody accepts or rejects it. */
export function IncomingTransfersList({ storeId, onCountChange }: IncomingTransfersListProps) {
  const navigation = useAppNavigation();
  const list = useTransferPages({
    storeId,
    ask: (page) => StockTransferService.incoming(storeId, IN_TRANSIT, page),
    refused: 'Could not load the incoming transfers.',
    failure: 'Failed to load incoming stock transfers',
  });

  const tell = useRef(onCountChange);
  tell.current = onCountChange;
  const { rows, page, total } = list;
  // Each answer brings new rows, even one that names the same total.
  useEffect(() => {
    if (page === 0 || !rows) return;
    tell.current(total);
    // Between two pages, others may have handled one, and the next would be missing.
    if (page === 1 && rows.length === total) endHandledCounts(rows);
  }, [rows, page, total]);

  const renderRow = useCallback(
    (row: StockTransferRow) => (
      <MovedStockRow
        icon="truck-delivery-outline"
        title={row.stockTransferReference}
        route={`From ${row.otherStoreName || 'another store'}`}
        facts={[
          joined(
            counted(row.lineCount, 'item'),
            `${quantityOrDash(row.totalQuantity)} units`,
            row.transferredByName && `Sent by ${row.transferredByName}`,
          ),
          localDateTimeText(row.createdAt),
        ]}
        onPress={() =>
          navigation.navigate('StockTransferReceiveScreen', {
            stockTransferId: row.stockTransferId,
          })
        }
      />
    ),
    [navigation],
  );
  return (
    <PagedList
      list={list}
      idOf={transferId}
      renderRow={renderRow}
      empty={<EmptyState icon="inbox-outline" text={INCOMING_EMPTY_TEXT} />}
    />
  );
}
