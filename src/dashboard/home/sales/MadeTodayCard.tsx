/*
 * Shows what the store made today, product by product, with the number of runs in the heading. The
 * reading waits until there is a store and a first reload, and is asked again when the reload
 * count changes. Data wins over an error: products that are at hand stay on show, then comes the
 * failure note, and the spinner is left for when there is neither.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { StoreService } from '../../../server/services/StoreService';
import { Muted, NOT_REACHED, readData, Spinner, Strong, SurfaceCard, useGlass } from '../../../ui';
import { CardNote } from '../CardNote';
import { DashboardCardHeader } from '../DashboardCardHeader';
import { useReadingOfToday } from '../useReadingOfToday';
import {
  MADE_TODAY_EMPTY,
  type MadeProduct,
  madeAmountText,
  readMadeToday,
  runsText,
} from './madeToday';

interface MadeTodayCardProps {
  storeId: number;
  /** Counts the reloads of the home; 0 before the first. */
  refreshKey: number;
  style?: StyleProp<ViewStyle>;
}

const FAILED = 'Could not load what was made today.';

/**
 * Passes on only these three fields, so a message in the answer is dropped and FAILED is the text
 * given to readData instead. readMadeToday runs before success is looked at, so it must also cope
 * with the data of a failed answer.
 */
async function askWhatWasMade(storeId: number) {
  const { success, data, httpStatus } = await StoreService.getMadeToday(storeId);
  // The service's own texts are not for this card.
  return readData({ success, data: readMadeToday(data), httpStatus }, FAILED);
}

/**
 * The key makes React build a new StoreCard for another store, so the products of the one before
 * can't linger under the new one.
 */
export const MadeTodayCard = (props: MadeTodayCardProps) => (
  <StoreCard key={props.storeId} {...props} />
);

function StoreCard({ storeId, refreshKey, style }: MadeTodayCardProps) {
  const glass = useGlass();
  // A null question stands for "not yet", while storeId or refreshKey is 0. After that the count
  // itself is the question, so going from 1 to 2 turns "1" into "2" and makes it a new one.
  const { data: made, error } = useReadingOfToday({
    question: storeId && refreshKey ? String(refreshKey) : null,
    read: () => askWhatWasMade(storeId),
    failure: 'Could not load what was made today',
  });
  return (
    <SurfaceCard style={style}>
      <DashboardCardHeader title="Made today" subtitle={made ? runsText(made.runs) : undefined} />
      {made ? (
        <Products products={made.products} />
      ) : error ? (
        <CardNote color={glass.dangerSoftFg}>
          {error === NOT_REACHED ? `${FAILED} Check the connection and try again.` : error}
        </CardNote>
      ) : (
        <Spinner />
      )}
    </SurfaceCard>
  );
}

/**
 * Tells an empty day apart from one still loading: this is reached only once there is an answer.
 */
function Products({ products }: { products: MadeProduct[] }) {
  const glass = useGlass();
  if (products.length === 0) return <CardNote>{MADE_TODAY_EMPTY}</CardNote>;
  // The unit is part of the key because one item may be listed in more than one unit, and the id
  // alone would then clash. The dividing line is drawn above each row but the first.
  return products.map(({ businessItemId, businessItemName, unit, quantity }, place) => (
    <View
      key={`${businessItemId}:${unit}`}
      style={[styles.line, place > 0 && { borderTopWidth: 1, borderTopColor: glass.divider }]}
    >
      <Muted color={glass.titleColor} style={styles.name}>
        {businessItemName}
      </Muted>
      <Strong>{madeAmountText(quantity, unit)}</Strong>
    </View>
  ));
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 10, paddingVertical: 10 },
  name: { flex: 1 },
});
