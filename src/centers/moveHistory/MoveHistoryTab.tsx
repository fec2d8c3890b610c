/*
 * Lists a store's earlier stock moves page by page, narrowed by one center and a range of days.
 * The filters live in local state and go both into the list's question and into the request, so
 * the two have to be changed together. The paged list holds rows, page and loading, and PagedList
 * draws them with the filters as its header. A press on a row goes out through onOpen.
 */
import { useCallback, useState } from 'react';
import { StyleSheet } from 'react-native';
import { StorageCenterService } from '../../server/services/StorageCenterService';
import type { CenterMove, StorageCenter } from '../../state/records';
import {
  Button,
  type DayRange,
  DayRangePicker,
  EmptyState,
  Field,
  PagedList,
  readData,
  ThemedDropdown,
  useNetworkStatus,
  useOnReturn,
  usePagedList,
} from '../../ui';
import { centerLabel, isArchivedCenter } from '../centerRecords';
import { NO_MOVES_YET } from '../centerTexts';
import { MoveRow } from './MoveRow';

const PER_PAGE = 25;
/**
 * One shared object serves as the starting range and as what clearing the filters puts back.
 */
const ANY_DAY: DayRange = { first: null, last: null };
/**
 * Stands first in the dropdown, ahead of the store's own centers, as the choice that narrows
 * nothing.
 */
const EVERY_CENTER = { key: '', label: 'All storage centers' };

/**
 * The hook and PagedList both get this function, so they agree on what makes a row the same move.
 */
const moveId = (move: CenterMove) => move.storageCenterTransferId;

interface MoveHistoryTabProps {
  storeId: number;
  /** Archived ones too: their moves are still here. */
  centers: readonly StorageCenter[];
  /** Another number reads the first page again. */
  round: number;
  onOpen: (move: CenterMove) => void;
}

/** Earlier moves between the store's centers. */
export function MoveHistoryTab({ storeId, centers, round, onOpen }: MoveHistoryTabProps) {
  const { isOffline } = useNetworkStatus();
  const [centerId, setCenterId] = useState('');
  const [days, setDays] = useState(ANY_DAY);
  // Tells an empty result of the filters from a store without moves, and decides whether the clear
  // button shows.
  const isFiltered = Boolean(centerId || days.first || days.last);

  // While offline there is no question. The round is part of the question but isn't sent to the
  // service: going from [7,"3",days,1] to [7,"3",days,2] changes the question while the filters
  // stay the same.
  const list = usePagedList<CenterMove>({
    question: isOffline ? null : JSON.stringify([storeId, centerId, days, round]),
    readPage: async (page) => {
      const answer = await StorageCenterService.getTransfers(storeId, {
        storageCenterId: centerId,
        startDate: days.first,
        endDate: days.last,
        page,
        perPage: PER_PAGE,
      });
      const data = readData(answer, 'Could not load the moves.');
      // An answer without transfers counts as an empty page.
      return { rows: data.transfers ?? [], total: data.total };
    },
    idOf: moveId,
    failure: 'Failed to load storage center transfers',
  });
  // Coming back with list.page at 1 loads again; at 2 it doesn't, and neither does it while
  // offline.
  useOnReturn(() => {
    // Deliveries make moves too. Whoever has gone further down the list keeps their place.
    if (!isOffline && list.page <= 1) void list.load();
  });
  // Keeps its identity for as long as onOpen does, so a parent that passes a new onOpen on each
  // render undoes the memo.
  const renderRow = useCallback(
    (move: CenterMove) => <MoveRow move={move} onPress={onOpen} />,
    [onOpen],
  );

  // The keys are texts because centerId is kept as text and is matched against them.
  const options = centers.map((center) => ({
    key: String(center.storageCenterId),
    label: `${centerLabel(center)}${isArchivedCenter(center) ? ' (archived)' : ''}`,
  }));
  return (
    <PagedList
      list={list}
      idOf={moveId}
      renderRow={renderRow}
      empty={
        <EmptyState
          icon="swap-horizontal"
          title={isFiltered ? undefined : NO_MOVES_YET}
          text={
            isFiltered
              ? 'No moves match these filters.'
              : 'Stock moved between your storage centers shows here.'
          }
        />
      }
      header={
        <>
          <Field label="Storage center">
            <ThemedDropdown
              data={[EVERY_CENTER, ...options]}
              labelField="label"
              valueField="key"
              value={centerId}
              maxHeight={300}
              accessibilityLabel="Storage center"
              onChange={({ key }) => setCenterId(key)}
            />
          </Field>
          <DayRangePicker range={days} onChange={setDays} style={styles.days} />
          {isFiltered ? (
            <Button
              style={styles.clear}
              onPress={() => {
                // React batches both changes of one press, so the list goes to the cleared
                // question in one step, not by way of a half-cleared one.
                setCenterId('');
                setDays(ANY_DAY);
              }}
            >
              Clear filters
            </Button>
          ) : null}
        </>
      }
    />
  );
}

const styles = StyleSheet.create({ days: { marginBottom: 12 }, clear: { alignSelf: 'flex-end' } });
