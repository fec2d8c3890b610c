import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { useItemRights } from '../../state/accessRights';
import { sameAsNumbers } from '../../state/ids';
import { useOpenStoreId } from '../../state/openStore';
import { useAppSelector } from '../../state/store';
import { DetailScreen, type HeaderAction, useAppNavigation, useNetworkStatus } from '../../ui';
import { stockTrackingOn } from '../businessItem';
import { ItemDetails } from '../details/ItemDetails';
import { useDeleteItem } from '../details/useDeleteItem';
import { StockActions } from '../stock/StockActions';
import { useBusinessItemLabels } from '../useBusinessItemLabels';

/** One item with all that can be done to it. */
export function BusinessItemScreen() {
  const navigation = useAppNavigation();
  const { singularTitle } = useBusinessItemLabels();
  const { canUpdate, canDelete } = useItemRights();
  const { loadBusinessItem, loadBusinessItems, refreshStock } = useAppDataLoader();
  const { isOffline } = useNetworkStatus();
  const storeId = useOpenStoreId();
  const item = useAppSelector((state) => state.businessItems.activeBusinessItem);
  const stockRow = useAppSelector((state) =>
    state.businessItemsInventory.businessItemsInventory.find((row) =>
      sameAsNumbers(row.businessItemId, item?.businessItemId),
    ),
  );
  const { askToDelete, dialog } = useDeleteItem(item);

  const actions: (HeaderAction | false)[] = [
    canDelete && { icon: 'trash-can-outline', label: 'Delete', onPress: askToDelete },
    canUpdate &&
      item !== null && {
        icon: 'pencil',
        label: 'Edit',
        onPress: () =>
          navigation.navigate('EditBusinessItemScreen', { businessItemId: item.businessItemId }),
      },
  ];
  return (
    <DetailScreen
      title={`${singularTitle} Details`}
      kind="businessItem"
      record={item}
      filledBy={loadBusinessItems}
      actions={isOffline ? [] : actions.filter((action) => action !== false)}
      dialogs={dialog}
    >
      {(shown) => (
        <>
          <ItemDetails item={shown} />
          <StockActions
            title="Stock Actions"
            item={stockRow ?? shown}
            tracksStock={stockTrackingOn(shown.businessItemStockTrackingEnabled)}
            onClosed={() => {
              void loadBusinessItem(storeId, shown.businessItemId);
              // What was done in it is read by the dialog itself.
              void refreshStock(storeId, { mayRest: true });
            }}
          />
        </>
      )}
    </DetailScreen>
  );
}
