import { useState } from 'react';
import type { ApiEnvelope } from '../../server/envelope';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import type { CustomerForm } from '../../server/services/payloads';
import type { RecordId } from '../../state/ids';
import { useOpenStore } from '../../state/openStore';
import type { Customer } from '../../state/records';
import {
  doneWhen,
  FormScreen,
  InfoBanner,
  MessageDialog,
  SoftActionButton,
  SurfaceCard,
  tellFailure,
  useAppNavigation,
  useForm,
  useHardwareBack,
  useNetworkStatus,
  useWrite,
} from '../../ui';
import { CustomerFormFields } from '../form/CustomerFormFields';
import { customerFormChecks, customerFormValues } from '../form/customerFormRules';

type SavedCustomer = ApiEnvelope<{ customer: Customer }>;

interface Props {
  title: string;
  /** The customer to change; none for a new one. */
  customer: Customer | null;
  /** Why nothing can be changed here. */
  locked?: string | null;
  offlineText: string;
  saveLabel: string;
  /** "add", "update": for what to say when it fails. */
  action: 'add' | 'update';
  send: (storeId: RecordId, form: CustomerForm) => Promise<SavedCustomer>;
  /** Takes the saved customer into the state, also when the user has left by then. */
  onSaved: (customer: Customer, storeId: RecordId) => void;
}

const ENDED = { add: 'added', update: 'updated' };

/** The form of a new or an existing customer. */
export function CustomerFormScreen(props: Props) {
  const { title, customer, locked, offlineText, saveLabel, action, send, onSaved } = props;
  const navigation = useAppNavigation();
  const storeId = useOpenStore()?.storeId;
  const { isOffline } = useNetworkStatus();
  const { loadCustomers } = useAppDataLoader();
  const { busy, run, leave } = useWrite();
  const form = useForm(() => customerFormValues(customer), customerFormChecks);
  const [failure, setFailure] = useState<string | null>(null);
  useHardwareBack(navigation.goBack);

  const save = () => {
    if (locked || storeId === undefined || !form.check()) return;
    const keep = ({ data }: SavedCustomer) => {
      if (data) onSaved(data.customer, storeId);
      loadCustomers(storeId).catch(() => {});
    };
    void run(() => send(storeId, form.values), {
      judge: doneWhen(({ success, data }) => success === true && Boolean(data?.customer)),
      done: (answer) => {
        keep(answer);
        void leave(navigation.goBack);
      },
      ...tellFailure({
        refused: `Could not ${action} the customer. Please try again.`,
        unknown: 'An error occurred. Please try again.',
        log: `Could not ${action} the customer`,
        tell: setFailure,
      }),
      late: keep,
    });
  };

  return (
    <FormScreen title={title} onBackPress={navigation.goBack}>
      {locked ? (
        <InfoBanner icon="lock-outline">{locked}</InfoBanner>
      ) : isOffline ? (
        <InfoBanner icon="wifi-off">{offlineText}</InfoBanner>
      ) : null}
      <SurfaceCard>
        <CustomerFormFields form={form} disabled={busy || Boolean(locked)} />
      </SurfaceCard>
      <SoftActionButton
        icon="check-bold"
        label={saveLabel}
        size="lg"
        loading={busy}
        disabled={busy || isOffline || Boolean(locked)}
        onPress={save}
      />
      <MessageDialog
        visible={failure !== null}
        title={`Customer not ${ENDED[action]}`}
        text={failure ?? undefined}
        onClose={() => setFailure(null)}
      />
    </FormScreen>
  );
}
