import { useCallback, useMemo } from 'react';
import { View } from 'react-native';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { useAppAccessControl } from '../../state/accessRights';
import { useOpenStore } from '../../state/openStore';
import type { Purchase } from '../../state/records';
import { setActivePurchase } from '../../state/slices/purchaseSlice';
import { store, useAppSelector } from '../../state/store';
import {
  EmptyState,
  FilterablePaginatedList,
  Muted,
  NoAccess,
  Screen,
  SoftActionButton,
  tradeListSettings,
  UnreadNotice,
  useAppNavigation,
  useRefresh,
} from '../../ui';
import { PurchaseCard } from '../list/PurchaseCard';
import { canBeReturned } from '../returns/returnLimits';
import { useMayReturn } from '../returns/useMayReturn';

/** Picks the purchase that the goods going back came on. */
export function NewPurchasesReturnWizard() {
  const navigation = useAppNavigation();
  const { canUserDo } = useAppAccessControl();
  const mayReturn = useMayReturn();
  const { loadPurchases } = useAppDataLoader();
  const storeId = useOpenStore()?.storeId;
  const purchases = useAppSelector((state) => state.purchases.purchases);
  const mayList = canUserDo('purchase.list');
  const returnable = useMemo(() => purchases.filter(canBeReturned), [purchases]);
  const settings = useMemo(() => tradeListSettings('purchases', storeId, canBeReturned), [storeId]);
  const { refreshing, refresh } = useRefresh(async () => {
    if (storeId !== undefined) await loadPurchases(storeId).catch(() => {});
  });
  const pick = useCallback(
    (purchase: Purchase) => {
      store.dispatch(setActivePurchase(purchase));
      navigation.navigate('NewPurchasesReturnScreen');
    },
    [navigation],
  );
  const renderItem = useCallback(
    ({ item }: { item: Purchase }) => <PurchaseCard purchase={item} onClick={pick} />,
    [pick],
  );

  return (
    <Screen aboveKeyboard title="Select a Purchase" onBackPress={navigation.goBack}>
      <UnreadNotice load={loadPurchases} />
      {mayReturn ? (
        <View style={{ marginHorizontal: 16, marginBottom: 12, gap: 8 }}>
          <SoftActionButton
            icon="file-document-remove-outline"
            label="New return without a purchase"
            variant="ghost"
            onPress={() => navigation.navigate('NewReturnWithoutPurchaseScreen')}
          />
          {mayList ? <Muted>Or pick the purchase the goods came on.</Muted> : null}
        </View>
      ) : null}
      {!mayList ? (
        <NoAccess />
      ) : purchases.length === 0 ? (
        <EmptyState
          filledBy={loadPurchases}
          icon="cart-arrow-down"
          text="You don't have any Purchases"
          button={
            canUserDo('purchase.create')
              ? {
                  label: 'Make Purchase',
                  icon: 'plus',
                  onPress: () => navigation.navigate('NewPurchaseScreen'),
                }
              : undefined
          }
          style={{ flex: 1 }}
        />
      ) : returnable.length === 0 ? (
        <EmptyState
          icon="truck-delivery-outline"
          title="No purchase has goods that can go back."
          text="Goods can be returned once they are received."
          style={{ flex: 1 }}
        />
      ) : (
        <FilterablePaginatedList
          {...settings}
          items={returnable}
          renderItem={renderItem}
          leftOut="Purchases show here while some of their goods can go back."
          onRefresh={refresh}
          refreshing={refreshing}
        />
      )}
    </Screen>
  );
}
