import { useMemo } from 'react';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { useAppAccessControl, useIsStoreOwner } from '../../state/accessRights';
import { useOpenStore } from '../../state/openStore';
import type { SalesReturn } from '../../state/records';
import { useAppSelector } from '../../state/store';
import { RecordListScreen, tradeListSettings, useAppNavigation, useStoreMenu } from '../../ui';
import { SalesReturnCard } from '../returns/SalesReturnCard';

const renderItem = ({ item }: { item: SalesReturn }) => <SalesReturnCard salesReturn={item} />;

/** What customers have brought back. */
export function SalesReturnsScreen() {
  const navigation = useAppNavigation();
  const { openMenu } = useStoreMenu();
  const { canUserDo } = useAppAccessControl();
  const isOwner = useIsStoreOwner();
  const records = useAppSelector((state) => state.salesReturns.salesReturns);
  const activeStore = useOpenStore();
  const storeId = activeStore?.storeId;
  const { loadSalesReturns } = useAppDataLoader();
  const settings = useMemo(() => tradeListSettings('salesReturns', storeId), [storeId]);
  const mayReturn = canUserDo('salesReturn.create');
  const makeReturn = () => navigation.navigate('NewSalesReturnWizard');

  return (
    <RecordListScreen
      title="Sales Returns"
      onMenuPress={openMenu}
      mayList={canUserDo('salesReturn.list')}
      filledBy={loadSalesReturns}
      // The loader logs a failure, and the list stays as it was.
      onRefresh={() => void (storeId && loadSalesReturns(storeId).catch(() => {}))}
      periodCards={
        isOwner && { list: 'salesReturns', records, currency: activeStore?.storeCurrency }
      }
      records={records}
      empty={{
        icon: 'keyboard-return',
        text: "You don't have any sales returns",
        button: mayReturn
          ? { label: 'Make Sales Return', icon: 'plus', onPress: makeReturn }
          : undefined,
      }}
      list={{ ...settings, renderItem }}
      buttons={
        mayReturn
          ? [{ icon: 'plus', label: 'Make Sales Return', iconOnly: true, onPress: makeReturn }]
          : []
      }
    />
  );
}
