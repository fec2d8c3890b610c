/*
 * Lists the suppliers of the open store, searchable by name, with buttons to add, import and
 * export them. The records come from the state, which `loadSuppliers` fills, on a refresh too.
 * Rights and connection together decide which buttons there are: adding needs the right to create,
 * importing also a connection, and exporting an owner with a connection.
 */
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { SupplierService } from '../../server/services/SupplierService';
import { useAppAccessControl, useIsStoreOwner } from '../../state/accessRights';
import { useOpenStore } from '../../state/openStore';
import type { Supplier } from '../../state/records';
import { useAppSelector } from '../../state/store';
import {
  type FloatingButton,
  RecordListScreen,
  showMessage,
  useAppNavigation,
  useNetworkStatus,
  useStoreMenu,
} from '../../ui';
import { useContactExport } from '../../ui/sheetImport';
import { SupplierCard } from '../list/SupplierCard';
import { useSupplierRights } from '../suppliers/supplierRights';

/**
 * Outside the component, so that the list gets the same function on every render.
 */
const renderItem = ({ item }: { item: Supplier }) => <SupplierCard supplier={item} />;

/** Whom the store buys from. */
export function SuppliersScreen() {
  const navigation = useAppNavigation();
  const { openMenu } = useStoreMenu();
  const { canUserDo } = useAppAccessControl();
  const { canCreate } = useSupplierRights();
  const isOwner = useIsStoreOwner();
  const { isOffline } = useNetworkStatus();
  const suppliers = useAppSelector((state) => state.suppliersSlice.suppliers);
  const storeId = useOpenStore()?.storeId;
  const { loadSuppliers } = useAppDataLoader();
  const { exporting, exportAll } = useContactExport('suppliers', SupplierService.exportSuppliers);

  // Leaves before the message when no store is open, so the message appears only if a load
  // follows. A failed load is caught and dropped here, which keeps it from ending as an unhandled
  // rejection.
  const refresh = () => {
    if (storeId === undefined) return;
    showMessage('Getting Suppliers...');
    loadSuppliers(storeId).catch(() => {});
  };
  // Shared by the floating button and the button of the empty list.
  const addSupplier = () => navigation.navigate('AddSupplierScreen');
  // A condition that does not hold leaves `false` in its place, and the filter at `buttons` below
  // takes those out. For an owner who may create but is offline, this is the new-supplier button
  // and two times `false`, so one button remains.
  const buttons: (FloatingButton | false)[] = [
    canCreate && { icon: 'plus', label: 'New supplier', iconOnly: true, onPress: addSupplier },
    canCreate &&
      !isOffline && {
        icon: 'database-import',
        label: 'Import Suppliers',
        onPress: () => navigation.navigate('ImportSuppliersScreen'),
      },
    isOwner &&
      !isOffline && {
        icon: 'database-export',
        label: 'Export',
        busy: exporting,
        onPress: exportAll,
      },
  ];

  return (
    <RecordListScreen
      title="Suppliers"
      onMenuPress={openMenu}
      mayList={canUserDo('supplier.list')}
      filledBy={loadSuppliers}
      onRefresh={refresh}
      records={suppliers}
      empty={{
        icon: 'account-group',
        text: "You don't have any Suppliers",
        button: canCreate
          ? { label: 'Add Supplier', icon: 'plus', onPress: addSupplier }
          : undefined,
      }}
      list={{
        searchableField: 'supplierName',
        createdAtField: 'supplierCreatedAt',
        renderItem,
      }}
      buttons={buttons.filter((button) => button !== false)}
    />
  );
}
