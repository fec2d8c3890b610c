/*
 * Shows the purchase held in the state as `activePurchase` and reads it again while there is a
 * connection. PurchaseScreen picks the record and the network state, and DetailScreen hands the
 * record on to PurchaseDetails, which draws the summary, the receive button, the item rows and the
 * delivery rows. The rows work from their props alone. The way on to ReceiveGoodsScreen carries no
 * parameters, since that screen reads the same `activePurchase`.
 */
import { View } from 'react-native';
import { useCurrency } from '../../state/openStore';
import type { Purchase, PurchaseItem, PurchaseReceipt } from '../../state/records';
import { useAppSelector } from '../../state/store';
import {
  DetailScreen,
  dayMonthYear,
  getPaymentMethodLabel,
  joined,
  Muted,
  paddedId,
  plainQuantity,
  RecordLine,
  RecordSummary,
  SectionTitle,
  SoftActionButton,
  saleDateTime,
  shortRecordTotal,
  useAppNavigation,
  useNetworkStatus,
  useReading,
} from '../../ui';
import { DeliveryStatusPill } from '../deliveries/DeliveryStatusPill';
import { isWaiting } from '../deliveries/deliveryStatus';
import {
  deliveryLineText,
  RECEIVE_GOODS_OFFLINE,
  receivedLineText,
} from '../deliveries/deliveryTexts';
import { hasOutstanding } from '../deliveries/receivedQuantities';
import { useActivePurchaseReload } from '../deliveries/useActivePurchaseReload';
import { costPriceUpdateText } from '../priceTexts';

/** One purchase, with what has come of it. */
export function PurchaseScreen() {
  const purchase = useAppSelector((state) => state.purchases.activePurchase);
  const { isOffline } = useNetworkStatus();
  // The question is the id as text, so a reloaded object of purchase 12 still asks "12". Without a
  // purchase, or offline, it is null and there is nothing to ask for.
  useReading({
    question: purchase && !isOffline ? String(purchase.purchaseId) : null,
    read: useActivePurchaseReload(),
    failure: 'Could not reload the purchase',
    onFocus: true,
  });
  return (
    <DetailScreen title="Purchase" kind="purchase" record={purchase}>
      {(shown) => <PurchaseDetails purchase={shown} isOffline={isOffline} />}
    </DetailScreen>
  );
}

function PurchaseDetails({ purchase, isOffline }: { purchase: Purchase; isOffline: boolean }) {
  const navigation = useAppNavigation();
  const currency = useCurrency();
  // `receipts` may be missing, which is not the same as empty. Missing shows neither the
  // deliveries nor the hint below; an empty list shows the hint, but only while
  // `isWaiting(status)` holds.
  const { deliveryStatus: status, receipts } = purchase;
  // A purchase without its items counts as one with none, so the summary says "Items • 0" and no
  // row is drawn.
  const lines = purchase.purchaseItems ?? [];
  // The receive button is there only while `hasOutstanding` finds something left to come. Offline
  // it keeps its place but is disabled, and its label and icon give the reason.
  return (
    <>
      <RecordSummary
        icon="account-cash-outline"
        code={`Purchase • ${paddedId(purchase.purchaseId)}`}
        codeNote={`Items • ${lines.length}`}
        amount={shortRecordTotal(lines, currency)}
        facts={[
          `Discount • ${currency} ${purchase.overallDiscount}`,
          `Recorded • ${dayMonthYear(purchase.purchaseCreatedAt)}`,
        ]}
      >
        <View style={{ flexDirection: 'row', alignItems: 'center', gap: 8 }}>
          <DeliveryStatusPill status={status} />
          <Muted>{`• ${getPaymentMethodLabel(purchase.paymentMethod)}`}</Muted>
        </View>
      </RecordSummary>
      {hasOutstanding(lines, status) ? (
        <SoftActionButton
          icon={isOffline ? 'wifi-off' : 'truck-delivery-outline'}
          label={isOffline ? RECEIVE_GOODS_OFFLINE : 'Receive goods'}
          size="lg"
          disabled={isOffline}
          onPress={() => navigation.navigate('ReceiveGoodsScreen')}
          style={{ marginBottom: 16 }}
        />
      ) : null}
      <SectionTitle>Purchased Items</SectionTitle>
      {lines.map((line) => (
        <PurchasedItem key={line.purchaseItemId} line={line} status={status} currency={currency} />
      ))}
      {receipts?.length ? (
        <>
          <SectionTitle style={{ marginTop: 8 }}>Deliveries</SectionTitle>
          {receipts.map((receipt) => (
            <Delivery key={receipt.purchaseReceiptId} receipt={receipt} />
          ))}
        </>
      ) : receipts && isWaiting(status) ? (
        <Muted>No goods received yet. Press Receive goods when they arrive.</Muted>
      ) : null}
    </>
  );
}

interface PurchasedItemProps {
  line: PurchaseItem;
  /**
   * The delivery status of the whole purchase, the same for all its lines; `receivedLineText`
   * takes it together with the line.
   */
  status: string | undefined;
  currency: string;
}

/**
 * The total comes from the function that also sums the whole purchase, here given a list of one,
 * so row and summary follow the same rules.
 */
const PurchasedItem = ({ line, status, currency }: PurchasedItemProps) => (
  <RecordLine
    code={`POI • ${paddedId(line.purchaseItemId)}`}
    name={line.businessItemName}
    facts={[
      `Price • ${currency} ${line.itemPrice}`,
      `Qty • ${plainQuantity(line.itemQuantity)} ${line.businessItemMeasurementUnit ?? ''}`,
      receivedLineText(line, status),
      costPriceUpdateText(line),
    ]}
    lastFact={`Discount • ${currency} ${line.itemDiscount}`}
    total={shortRecordTotal([line], currency)}
  />
);

const Delivery = ({ receipt }: { receipt: PurchaseReceipt }) => {
  // A name of blanks trims to an empty text, which is falsy, so no "Into" appears without a center
  // behind it.
  const center = receipt.storageCenterName?.trim();
  return (
    <RecordLine
      name={saleDateTime(receipt.purchaseReceiptCreatedAt) || '—'}
      facts={[
        joined(receipt.receivedByName?.trim(), center && `Into ${center}`),
        ...receipt.lines.map(deliveryLineText),
      ]}
    />
  );
};
