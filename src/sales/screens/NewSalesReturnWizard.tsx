import { useCallback, useMemo, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { useAppAccessControl } from '../../state/accessRights';
import { useOpenStore } from '../../state/openStore';
import type { Sale } from '../../state/records';
import { store, useAppSelector } from '../../state/store';
import { Muted, RecordListScreen, tradeListSettings, useAppNavigation } from '../../ui';
import { SaleCard } from '../list/SaleCard';
import { OpenSaleItems } from '../returns/OpenSaleItems';
import { isOpenSale, toggleOpenSale } from '../returns/openSale';
import { startReturnFromSale } from '../returns/returnLines';

/** Finds the sale that a customer brings something back from. */
export function NewSalesReturnWizard() {
  const navigation = useAppNavigation();
  const { canUserDo } = useAppAccessControl();
  const { loadSales } = useAppDataLoader();
  const sales = useAppSelector((state) => state.sales.sales);
  const storeId = useOpenStore()?.storeId;
  const settings = useMemo(() => tradeListSettings('sales', storeId), [storeId]);
  const mayListAll = canUserDo('sale.list');
  const [open, setOpen] = useState<string | null>(null);

  const toggle = useCallback(
    ({ saleId }: Sale) => setOpen((current) => toggleOpenSale(current, saleId)),
    [],
  );
  const startReturn = useCallback(
    (sale: Sale) => {
      startReturnFromSale(store, sale);
      // Another one under this screen would be left without a sale once this return is saved.
      navigation.navigate('NewSalesReturnScreen', undefined, { pop: true });
    },
    [navigation],
  );
  const renderItem = useCallback(
    ({ item }: { item: Sale }) => {
      const isOpen = isOpenSale(open, item.saleId);
      return (
        <SaleCard sale={item} open={isOpen} onPress={toggle}>
          {isOpen ? <OpenSaleItems sale={item} onReturn={startReturn} /> : null}
        </SaleCard>
      );
    },
    [open, toggle, startReturn],
  );

  return (
    <RecordListScreen
      title="Select the sale being returned"
      onBackPress={navigation.goBack}
      // Whoever may not see all sales can still take back what was sold just now, until the list is read again.
      mayList={mayListAll || sales.length > 0}
      filledBy={mayListAll ? loadSales : undefined}
      records={sales}
      empty={{
        icon: 'cash-register',
        text: "You don't have any Sales",
        button: canUserDo('sale.create')
          ? {
              label: 'Make Sale',
              icon: 'plus',
              onPress: () => navigation.navigate('NewSaleScreen'),
            }
          : undefined,
      }}
      toolbar={
        <Muted style={styles.hint}>Open a sale to see its items, then return items from it.</Muted>
      }
      list={{ ...settings, renderItem, extraData: open }}
    />
  );
}

const styles = StyleSheet.create({ hint: { paddingHorizontal: 16, paddingBottom: 8 } });
