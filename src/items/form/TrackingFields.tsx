/*
 * Draws the switch for stock tracking and, while it is on, the warning level and the caller's
 * further fields; the switch for accounting follows where it applies. Values are read from the
 * form and each switch writes its own flag back through `change`, so no state is held here.
 */
import type { ReactNode } from 'react';
import type { BusinessItem } from '../../state/records';
import {
  ACCOUNTING_SYNC_HELP,
  ACCOUNTING_SYNC_LABEL,
  syncsToAccounting,
  useShowAccountingSync,
} from '../../tax/accountingSync';
import { type Form, SwitchRow, TextField } from '../../ui';
import { stockTrackingOn } from '../businessItem';
import { textOf } from './textOf';

interface TrackingFieldsProps {
  form: Form<BusinessItem>;
  /** Between the switch and the level to warn at. */
  hint?: ReactNode;
  /** Further fields while the stock is tracked. */
  children?: ReactNode;
}

/** Whether an item's stock is counted, and whether it goes to the accounting package. */
export function TrackingFields({
  form: { values, change },
  form,
  hint,
  children,
}: TrackingFieldsProps) {
  const showsSync = useShowAccountingSync();
  // The switch and the fields below it both follow this one reading. Turning it off changes the
  // flag alone: a warning level that was typed stays in the form's values and shows again when the
  // switch is turned back on.
  const tracks = stockTrackingOn(values.businessItemStockTrackingEnabled);
  return (
    <>
      <SwitchRow
        title="Track stock for this item"
        subtitle="Enable to monitor stock levels and movements"
        value={tracks}
        onValueChange={(on) => change({ businessItemStockTrackingEnabled: on })}
      />
      {hint}
      {tracks ? (
        <>
          <TextField
            label="Stock Level Warning Qty"
            keyboardType="numeric"
            style={{ marginTop: 8 }}
            {...textOf(form, 'businessItemStockLevelWarningQty')}
          />
          {children}
        </>
      ) : null}
      {showsSync ? (
        <SwitchRow
          title={ACCOUNTING_SYNC_LABEL}
          subtitle={ACCOUNTING_SYNC_HELP}
          value={syncsToAccounting(values.businessItemAccountingSyncEnabled)}
          onValueChange={(on) => change({ businessItemAccountingSyncEnabled: on })}
        />
      ) : null}
    </>
  );
}
