import { useOpenStoreId } from '../../state/openStore';
import { Screen, useAppNavigation, useHardwareBack } from '../../ui';
import { StockTransferHistoryList } from '../history/StockTransferHistoryList';

export function StockTransferHistoryScreen() {
  const { goBack } = useAppNavigation();
  const storeId = useOpenStoreId();
  useHardwareBack(goBack);
  return (
    <Screen title="Transfer history" onBackPress={goBack}>
      {storeId > 0 ? <StockTransferHistoryList storeId={storeId} /> : null}
    </Screen>
  );
}
