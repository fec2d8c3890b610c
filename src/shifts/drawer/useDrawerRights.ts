import { useAppAccessControl } from '../../state/accessRights';
import { sameAsTexts } from '../../state/ids';
import type { DrawerTransaction, Shift } from '../../state/records';
import { useAppSelector } from '../../state/store';
import { isShiftOpen } from '../shiftRules';
import { drawerPermissions, mayDeleteDrawerTransaction } from './drawerRules';

/** Whether the user manages every cashier's shifts of the open store. */
export function useManagesShifts(): boolean {
  const listSaysSo = useAppSelector((state) => state.shifts.canManage);
  const { canUserDo } = useAppAccessControl();
  return listSaysSo || canUserDo('shift.manage');
}

export function useDrawerRights(shift: Shift | null) {
  const userId = useAppSelector((state) => state.auth.user?.id);
  const online = useAppSelector((state) => !state.offline.isOffline);
  const canManage = useManagesShifts();
  const { canUserDo } = useAppAccessControl();
  const rights = {
    isOwnShift: sameAsTexts(shift?.userId, userId),
    canManage,
    canOpen: canUserDo('shift.open'),
    canPayOut: canUserDo('shift.payOut'),
    shiftOpen: isShiftOpen(shift),
    online,
  };
  return {
    ...drawerPermissions(rights),
    /** What an entry may be that is typed now, and saved as soon as the app is online. */
    onceOnline: drawerPermissions({ ...rights, online: true }),
    canDelete: (row: DrawerTransaction) =>
      mayDeleteDrawerTransaction({
        ...rights,
        isOwnTransaction: sameAsTexts(row.userId, userId),
        type: row.drawerTransactionType,
      }),
  };
}
