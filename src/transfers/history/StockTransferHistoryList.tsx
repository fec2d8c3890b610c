import { useCallback, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { MovedStockRow } from '../../centers/MovedStockRow';
import { StockTransferService } from '../../server/services/StockTransferService';
import { counted } from '../../state/counted';
import type { StockTransferRow } from '../../state/records';
import {
  column,
  EmptyState,
  joined,
  localDateTimeText,
  PagedList,
  quantityOrDash,
  Segments,
  StatusPill,
  useAppNavigation,
  useGlass,
} from '../../ui';
import { historyReceivedText } from '../transferFigures';
import { transferDirectionLabel, transferStatusChip } from '../transferTexts';
import { transferId, useTransferPages } from '../useTransferPages';

type Direction = 'all' | 'out' | 'in';

const DIRECTIONS = [
  { value: 'all', label: 'All' },
  { value: 'out', label: transferDirectionLabel('out'), icon: 'arrow-top-right' },
  { value: 'in', label: transferDirectionLabel('in'), icon: 'arrow-bottom-left' },
] as const;

const EMPTY_TEXTS: Record<Direction, string> = {
  all: 'Stock sent to or from this store shows here.',
  out: 'Nothing has been sent from this store.',
  in: 'Nothing has been sent to this store.',
};

/** All transfers of a store, sent and received. */
export function StockTransferHistoryList({ storeId }: { storeId: number }) {
  const [direction, setDirection] = useState<Direction>('all');
  return (
    <>
      <View style={[column, styles.filter]}>
        <Segments wide segments={DIRECTIONS} value={direction} onChange={setDirection} />
      </View>
      {/* A list of its own for each direction, so that no row of another one stays in sight. */}
      <TransfersOfDirection key={direction} storeId={storeId} direction={direction} />
    </>
  );
}

function TransfersOfDirection({ storeId, direction }: { storeId: number; direction: Direction }) {
  const navigation = useAppNavigation();
  const list = useTransferPages({
    storeId,
    ask: (page) => StockTransferService.getTransfers(storeId, direction, page),
    refused: 'Could not load the transfers.',
    failure: 'Failed to load stock transfers',
  });
  const renderRow = useCallback(
    (row: StockTransferRow) => (
      <HistoryRow
        row={row}
        onPress={() =>
          navigation.navigate('StockTransferDetailScreen', { stockTransferId: row.stockTransferId })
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
      empty={
        <EmptyState
          icon="swap-horizontal"
          title={direction === 'all' ? 'No transfers yet' : undefined}
          text={EMPTY_TEXTS[direction]}
        />
      }
    />
  );
}

function HistoryRow({ row, onPress }: { row: StockTransferRow; onPress: () => void }) {
  const glass = useGlass();
  const isOut = row.direction === 'out';
  return (
    <MovedStockRow
      icon={isOut ? 'arrow-top-right' : 'arrow-bottom-left'}
      iconColor={isOut ? glass.dangerSoftFg : glass.primarySoftFg}
      title={row.stockTransferReference}
      tag={<StatusPill {...transferStatusChip(row.stockTransferStatus)} />}
      route={`${isOut ? 'To' : 'From'} ${row.otherStoreName || 'another store'}`}
      facts={[
        joined(
          counted(row.lineCount, 'item'),
          `${quantityOrDash(row.totalQuantity)} units`,
          historyReceivedText(row),
          row.transferredByName,
        ),
        localDateTimeText(row.createdAt),
      ]}
      onPress={onPress}
    />
  );
}

const styles = StyleSheet.create({ filter: { marginBottom: 12 } });
