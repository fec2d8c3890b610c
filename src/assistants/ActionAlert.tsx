import type { ComponentProps } from 'react';
import { ConfirmDialog } from '../ui';

type ActionAlertProps = Pick<
  ComponentProps<typeof ConfirmDialog>,
  'visible' | 'message' | 'sending' | 'onConfirm' | 'onCancel'
>;

/** Asks before an invitation is answered or called back. */
export const ActionAlert = (props: ActionAlertProps) => (
  <ConfirmDialog title="Action Alert" confirmLabel="Yes, I'm sure" cancelLabel="No" {...props} />
);
