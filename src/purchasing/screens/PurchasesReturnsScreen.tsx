/*
 * Lists the purchases returns of the open store and offers the two ways to make a new one, from a
 * purchase or without. The records come from the state, which `loadPurchasesReturns` fills, and
 * RecordListScreen draws them through `renderItem`. The right to list and the right to return are
 * asked separately, so a user may see the list without being offered a new return.
 */
import { useMemo } from 'react';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { useAppAccessControl } from '../../state/accessRights';
import { useOpenStore } from '../../state/openStore';
import type { PurchasesReturn } from '../../state/records';
import { useAppSelector } from '../../state/store';
import {
  Button,
  type FloatingButton,
  RecordListScreen,
  tradeListSettings,
  useAppNavigation,
  useStoreMenu,
} from '../../ui';
import { PurchasesReturnCard } from '../list/PurchasesReturnCard';
import { useMayReturn } from '../returns/useMayReturn';

/**
 * Kept outside the component as it needs nothing from it, so the list gets the same function on
 * every render.
 */
const renderItem = ({ item }: { item: PurchasesReturn }) => (
  <PurchasesReturnCard purchasesReturn={item} />
);

/** What went back to suppliers. */
export function PurchasesReturnsScreen() {
  const navigation = useAppNavigation();
  const { openMenu } = useStoreMenu();
  const { canUserDo } = useAppAccessControl();
  const { loadPurchasesReturns } = useAppDataLoader();
  // Decides over the floating buttons and over both buttons of the empty list, so the two places
  // cannot disagree.
  const mayReturn = useMayReturn();
  const returns = useAppSelector((state) => state.purchasesReturnsSlice.purchasesReturns);
  const store = useOpenStore();
  // Undefined while no store is open; a refresh then loads nothing.
  const storeId = store?.storeId;
  // Built again only when the store changes, so other renders pass on the same settings.
  const settings = useMemo(() => tradeListSettings('purchasesReturns', storeId), [storeId]);

  // Used twice: as the button of the empty list, with its label, and as a floating button.
  const makeReturn = {
    icon: 'plus',
    label: 'Make Purchases Return',
    onPress: () => navigation.navigate('NewPurchasesReturnWizard'),
  } as const;
  const withoutPurchase = {
    icon: 'file-document-remove-outline',
    label: 'Return without a purchase',
    onPress: () => navigation.navigate('NewReturnWithoutPurchaseScreen'),
  } as const;
  // The copy adds `iconOnly` for the floating button alone; `makeReturn` itself stays without it
  // for the empty list.
  const buttons: FloatingButton[] = [{ ...makeReturn, iconOnly: true }, withoutPurchase];

  return (
    <RecordListScreen
      title="Purchases Returns"
      onMenuPress={openMenu}
      mayList={canUserDo('purchasesReturn.list')}
      filledBy={loadPurchasesReturns}
      onRefresh={() => {
        // The list follows when the load lands; one that fails leaves it as it is.
        if (storeId !== undefined) loadPurchasesReturns(storeId).catch(() => {});
      }}
      periodCards={{ list: 'purchasesReturns', records: returns, currency: store?.storeCurrency }}
      records={returns}
      empty={{
        icon: 'cart-arrow-up',
        text: "You don't have any Purchases Returns",
        button: mayReturn ? makeReturn : undefined,
        children: mayReturn && (
          <Button
            mode="outlined"
            icon={withoutPurchase.icon}
            onPress={withoutPurchase.onPress}
            style={{ marginTop: 4 }}
          >
            {withoutPurchase.label}
          </Button>
        ),
      }}
      list={{ ...settings, renderItem }}
      buttons={mayReturn ? buttons : []}
    />
  );
}
