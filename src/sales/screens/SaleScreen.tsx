import { useFocusEffect, useNavigation } from '@react-navigation/native';
import { useCallback } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button, Text } from 'react-native-paper';
import { offlineRef } from '../../offline/offlineSales';
import { runSync } from '../../offline/sender';
import { waitingList } from '../../offline/waitingList';
import { logFailure } from '../../platform/log';
import { clearActiveLater, keepActive } from '../../state/activeRecord';
import { finiteNumber, roundToCents } from '../../state/money';
import type { Sale, SaleItem } from '../../state/records';
import { useAppSelector } from '../../state/store';
import {
  FieldError,
  FormScreen,
  fonts,
  IconTile,
  paddedId,
  SectionTitle,
  SurfaceCard,
  saleCustomerName,
  saleDateTime,
  showMessage,
  useGlass,
} from '../../ui';
import { salePaymentText } from '../list/SaleCard';
import { SaleStatusPills } from '../list/SaleStatusPills';
import { saleTotal } from '../money';

/** One sale with its lines. */
export function SaleScreen() {
  const navigation = useNavigation();
  const sale = useAppSelector((state) => state.sales.activeSale);
  useFocusEffect(useCallback(() => keepActive('sale'), []));
  const leave = () => {
    navigation.goBack();
    clearActiveLater('sale');
  };
  return (
    <FormScreen title="Sale" onBackPress={leave}>
      {sale ? <SaleDetails sale={sale} onSentAgain={navigation.goBack} /> : null}
    </FormScreen>
  );
}

function SaleDetails({ sale, onSentAgain }: { sale: Sale; onSentAgain: () => void }) {
  const glass = useGlass();
  const currency = useAppSelector((state) => state.deriziZudire.activeStore?.storeCurrency ?? '');
  const lines = sale.saleItems ?? [];
  const isSent = !sale.offlineStatus;
  const madeOffline = isSent && Number(sale.saleMadeOffline) === 1;
  const facts = [
    `Customer • ${saleCustomerName(sale)}`,
    `Sold by • ${sale.saleMadeByPerson ?? ''}`,
    salePaymentText(sale),
    `Sold on • ${saleDateTime(sale.saleCreatedAt)}`,
  ];
  return (
    <>
      <SurfaceCard style={styles.card}>
        <View style={styles.ends}>
          <IconTile icon="cash-100" size={42} iconSize={22} />
          <Text style={[styles.code, styles.start, { color: glass.mutedFg }]}>
            Sale • {paddedId(sale.saleId)}
          </Text>
          <Text style={[styles.code, { color: glass.mutedFg }]}>Items • {lines.length}</Text>
        </View>
        {sale.offlineStatus === 'failed' || sale.offlineStatus === 'waiting' ? (
          <SaleStatusPills sale={sale} />
        ) : null}
        {sale.offlineStatus === 'failed' ? <SendAgain sale={sale} onDone={onSentAgain} /> : null}
        {madeOffline && sale.saleClientId ? (
          <Text style={{ color: glass.mutedFg }}>
            Offline ref {offlineRef(sale.saleClientId).replace('OFF-', '')}
          </Text>
        ) : null}
        <Text style={[styles.total, { color: glass.titleColor }]}>
          {currency} {saleTotal(lines)}
        </Text>
        {facts.map((fact) =>
          fact ? (
            <Text key={fact} style={{ color: glass.mutedFg }}>
              {fact}
            </Text>
          ) : null,
        )}
      </SurfaceCard>
      <SectionTitle style={styles.heading}>Sold Items</SectionTitle>
      {lines.map((line) => (
        <SoldItem key={line.saleItemId} line={line} currency={currency} />
      ))}
    </>
  );
}

function SendAgain({ sale, onDone }: { sale: Sale; onDone: () => void }) {
  const tryAgain = async () => {
    if (!sale.saleClientId) return;
    try {
      await waitingList.retryFailed(sale.saleClientId);
    } catch (error) {
      logFailure('Could not queue the sale again', error);
      showMessage('Phone storage problem. Please try again.');
      return;
    }
    void runSync(true);
    onDone();
  };
  return (
    <>
      {sale.offlineError ? <FieldError>{sale.offlineError}</FieldError> : null}
      <Button mode="outlined" icon="refresh" onPress={() => void tryAgain()}>
        Try again
      </Button>
    </>
  );
}

function SoldItem({ line, currency }: { line: SaleItem; currency: string }) {
  const glass = useGlass();
  const muted = { color: glass.mutedFg };
  const quantity = roundToCents(finiteNumber(line.itemQuantity));
  return (
    <SurfaceCard style={styles.card}>
      <Text style={[styles.code, muted]}>SOI • {paddedId(line.saleItemId)}</Text>
      <Text numberOfLines={2} style={[styles.name, { color: glass.titleColor }]}>
        {line.businessItemName}
      </Text>
      <Text style={muted}>
        Price • {currency} {line.itemPrice}
      </Text>
      <Text style={muted}>
        Qty • {quantity} {line.businessItemMeasurementUnit}
      </Text>
      <View style={styles.ends}>
        <Text style={[styles.start, muted]}>
          Discount • {currency} {line.itemDiscount}
        </Text>
        <Text style={[styles.lineTotal, { color: glass.titleColor }]}>
          {currency} {line.itemTotal}
        </Text>
      </View>
    </SurfaceCard>
  );
}

const styles = StyleSheet.create({
  card: { gap: 4 },
  ends: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  start: { flex: 1 },
  code: {
    fontFamily: fonts.semiBold,
    fontSize: 11,
    letterSpacing: 0.4,
    textTransform: 'uppercase',
  },
  total: { fontFamily: fonts.headingBold, fontSize: 26, marginVertical: 4 },
  heading: { marginTop: 8 },
  name: { fontFamily: fonts.bold, fontSize: 15 },
  lineTotal: { fontFamily: fonts.bold, fontSize: 16 },
});
