/*
 * Lists the purchases of the open store, narrowed by a delivery status picked in the toolbar. The
 * state holds the full list; the chosen status lives in this component and yields the `shown`
 * part. Tapping a card puts that purchase into the state and opens PurchaseScreen, which reads it
 * from there.
 */
import { useCallback, useMemo, useState } from 'react';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { useAppAccessControl } from '../../state/accessRights';
import { useOpenStore } from '../../state/openStore';
import type { Purchase } from '../../state/records';
import { setActivePurchase } from '../../state/slices/purchaseSlice';
import { store as appStore, useAppSelector } from '../../state/store';
import {
  EmptyState,
  FilterChips,
  RecordListScreen,
  tradeListSettings,
  useAppNavigation,
  useStoreMenu,
} from '../../ui';
import {
  matchesStatusFilter,
  STATUS_FILTERS,
  type StatusFilter,
} from '../deliveries/deliveryStatus';
import { PurchaseCard } from '../list/PurchaseCard';

/** What the store has bought, to be narrowed by what is still to come. */
export function PurchasesScreen() {
  const navigation = useAppNavigation();
  const { openMenu } = useStoreMenu();
  const { canUserDo } = useAppAccessControl();
  const { loadPurchases } = useAppDataLoader();
  const purchases = useAppSelector((state) => state.purchases.purchases);
  const store = useOpenStore();
  const storeId = store?.storeId;
  // Starts at 'all' and is held in this component alone. It also serves as `listKey`, so another
  // status means another key for the list.
  const [status, setStatus] = useState<StatusFilter>('all');

  // The full list still goes to `records` and the period cards, and only `items` is narrowed. With
  // five purchases and none of the chosen status, `shown` is empty while `records` has five, which
  // is the case for "No purchases with this status."
  const { shown, settings } = useMemo(() => {
    // One test for both uses: it filters the rows here and goes into the list settings, so both
    // follow the same status.
    const passes = ({ deliveryStatus }: Purchase) => matchesStatusFilter(deliveryStatus, status);
    return {
      shown: purchases.filter(passes),
      settings: tradeListSettings('purchases', storeId, passes),
    };
  }, [purchases, storeId, status]);
  // Kept the same between renders, as `renderItem` depends on it and would otherwise be a new
  // function each time.
  const open = useCallback(
    (purchase: Purchase) => {
      // Comes before the navigation because PurchaseScreen takes no parameter; the other way round
      // it could first draw the purchase opened before.
      appStore.dispatch(setActivePurchase(purchase));
      navigation.navigate('PurchaseScreen');
    },
    [navigation],
  );
  const renderItem = useCallback(
    ({ item }: { item: Purchase }) => <PurchaseCard purchase={item} onClick={open} />,
    [open],
  );
  // The list follows when the load lands; one that fails leaves it as it is.
  const refresh = () => {
    if (storeId !== undefined) loadPurchases(storeId).catch(() => {});
  };
  const makePurchase = () => navigation.navigate('NewPurchaseScreen');
  // Governs both ways to a new purchase, the button of the empty list and the floating one.
  const mayBuy = canUserDo('purchase.create');

  return (
    <RecordListScreen
      title="Purchases"
      onMenuPress={openMenu}
      mayList={canUserDo('purchase.list')}
      filledBy={loadPurchases}
      onRefresh={refresh}
      periodCards={{ list: 'purchases', records: purchases, currency: store?.storeCurrency }}
      records={purchases}
      empty={{
        icon: 'cart-arrow-down',
        text: "You don't have any Purchases",
        button: mayBuy
          ? { label: 'Make Purchase', icon: 'plus', onPress: makePurchase }
          : undefined,
      }}
      toolbar={
        <FilterChips
          options={STATUS_FILTERS}
          value={status}
          onChange={setStatus}
          style={{ marginHorizontal: 16, marginBottom: 10 }}
        />
      }
      list={{
        ...settings,
        items: shown,
        listKey: status,
        renderItem,
        ListEmptyComponent: <EmptyState icon="magnify" text="No purchases with this status." />,
      }}
      buttons={mayBuy ? [{ icon: 'plus', label: 'New purchase', onPress: makePurchase }] : []}
    />
  );
}
