import { isZraStore } from '../../offline/offlineSales';
import {
  mustOpenShiftToSell,
  offlineShiftBlock,
  SHIFT_REQUIRED_ERROR,
  type ShiftCheckInput,
} from '../../shifts/shiftBeforeSale';
import { useAppAccessControl } from '../../state/accessRights';
import type { Store } from '../../state/records';
import { InfoBanner, SoftActionButton } from '../../ui';

interface Props {
  store: Store;
  shiftCheck: ShiftCheckInput;
  onOpenShift: () => void;
}

/** What the cashier should know before taking money: the connection, and the shift. */
export function CheckoutBanners({ store, shiftCheck, onOpenShift }: Props) {
  const { canUserDo } = useAppAccessControl();
  const { isOffline, deviceShift } = shiftCheck;
  const zraOffline = isOffline && isZraStore(store);
  const offlineBlock = zraOffline ? null : offlineShiftBlock(shiftCheck);

  if (mustOpenShiftToSell(shiftCheck)) {
    return (
      <>
        <InfoBanner icon="clock-alert-outline" variant="danger">
          {SHIFT_REQUIRED_ERROR}.
        </InfoBanner>
        <SoftActionButton
          icon="clock-start"
          label="Open shift"
          onPress={onOpenShift}
          style={{ marginBottom: 12 }}
        />
      </>
    );
  }
  return (
    <>
      {zraOffline ? (
        <InfoBanner icon="wifi-off" variant="danger">
          ZRA stores can't sell offline. Connect to finish this sale.
        </InfoBanner>
      ) : isOffline && !offlineBlock ? (
        <InfoBanner icon="wifi-off">
          You're offline. This sale will be sent when the network is back.
        </InfoBanner>
      ) : null}
      {offlineBlock ? (
        <InfoBanner icon="clock-alert-outline" variant="danger">
          {offlineBlock}
        </InfoBanner>
      ) : canUserDo('shift.open') && deviceShift && !deviceShift.shift ? (
        <InfoBanner icon="clock-outline">
          No open shift. This sale will not be counted in a shift.
        </InfoBanner>
      ) : null}
    </>
  );
}
