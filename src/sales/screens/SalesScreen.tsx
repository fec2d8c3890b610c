import { useMemo } from 'react';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { ShiftStatusBar } from '../../shifts/ShiftStatusBar';
import { useAppAccessControl, useIsStoreOwner } from '../../state/accessRights';
import { useOpenStore } from '../../state/openStore';
import type { Sale } from '../../state/records';
import { useAppSelector } from '../../state/store';
import {
  RecordListScreen,
  tradeListSettings,
  useAppNavigation,
  useRefresh,
  useStoreMenu,
} from '../../ui';
import { SaleCard } from '../list/SaleCard';
import { withUnsentSales } from '../list/unsentSales';

const renderItem = ({ item }: { item: Sale }) => <SaleCard sale={item} />;

/** The store's sales, with those that this phone still has to send. */
export function SalesScreen() {
  const navigation = useAppNavigation();
  const { openMenu } = useStoreMenu();
  const { canUserDo } = useAppAccessControl();
  const isOwner = useIsStoreOwner();
  const sales = useAppSelector((state) => state.sales.sales);
  const rows = useAppSelector((state) => state.offline.rows);
  const activeStore = useOpenStore();
  const storeId = activeStore?.storeId;
  const { loadSales } = useAppDataLoader();
  const { refreshing, refresh } = useRefresh(async () => {
    if (storeId !== undefined) await loadSales(storeId);
  });
  const records = useMemo(() => withUnsentSales(sales, rows, storeId), [sales, rows, storeId]);
  const settings = useMemo(() => tradeListSettings('sales', storeId), [storeId]);
  const makeSale = () => navigation.navigate('NewSaleScreen');
  const maySell = canUserDo('sale.create');

  return (
    <RecordListScreen
      title="Sales"
      onMenuPress={openMenu}
      // Nobody else can send what the service has refused this user.
      mayList={canUserDo('sale.list') || records.length > sales.length}
      filledBy={loadSales}
      onRefresh={refresh}
      refreshing={refreshing}
      banner={<ShiftStatusBar />}
      periodCards={
        isOwner &&
        sales.length > 0 && { list: 'sales', records, currency: activeStore?.storeCurrency }
      }
      records={records}
      empty={{
        icon: 'cash-register',
        text: "You don't have any sales",
        button: maySell ? { label: 'Make Sale', icon: 'plus', onPress: makeSale } : undefined,
      }}
      list={{ ...settings, renderItem }}
      buttons={maySell ? [{ icon: 'plus', label: 'New sale', onPress: makeSale }] : []}
    />
  );
}
