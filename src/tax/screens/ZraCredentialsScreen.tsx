/*
 * Collects the TPIN, branch, device serial and tax registration of a store and sends them as one
 * request. The checks come first; then the outcome decides where the user goes. Success brings the
 * app's own state in line with the request and leads to the review screen. A refusal gives a text
 * to show, unless smart invoices are already on, in which case the status screen takes over.
 */
import { dispatchForStore } from '../../server/loader/openStore';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { ZraService } from '../../server/services/ZraService';
import { type RecordId, sameAsNumbers } from '../../state/ids';
import { useOpenStore, useOpenStoreId } from '../../state/openStore';
import { setActiveStore, updateStore } from '../../state/slices/deriziZudireSlice';
import { setZraStatusValueOnly } from '../../state/slices/zraSlice';
import { store, useAppSelector } from '../../state/store';
import {
  Caps,
  endingDraft,
  FormScreen,
  InfoBanner,
  Muted,
  SectionTitle,
  SoftActionButton,
  Strong,
  SurfaceCard,
  TextField,
  useAppNavigation,
  useForm,
  useSending,
} from '../../ui';
import { isAlreadyActive, newRequest, REQUEST_CHECKS, requestBody } from '../request/requestRules';
import { TitledTile } from '../TitledTile';
import { TaxProfileFields } from '../taxProfile/TaxProfileFields';

/** The service has written it into the store's record, which the app read before. */
function keepTpin(storeId: RecordId, storeTpin: string): void {
  // Read from the state at the time of the call, not from the render that started the request,
  // since the active store can change while the request is out.
  const { activeStore } = store.getState().deriziZudire;
  // If another store is active by now, nothing is written, or that store would get a TPIN that
  // isn't its own.
  if (!sameAsNumbers(activeStore?.storeId, storeId) || !activeStore) return;
  // A copy, because records in the Redux state mustn't be changed in place. Both dispatches below
  // carry this same object.
  const changed = { ...activeStore, storeTpin };
  store.dispatch(setActiveStore(changed));
  store.dispatch(updateStore(changed));
}

/** Asks for smart invoices; the service's team then reviews the request. */
export function ZraCredentialsScreen() {
  const navigation = useAppNavigation();
  const openStore = useOpenStore();
  const storeId = useOpenStoreId();
  const { loadZraStatus } = useAppDataLoader();
  const asked = useAppSelector((state) => state.zra.taxProfile);
  // The store's id is part of the name, so what was typed for one store doesn't turn up in the
  // form of another.
  const draft = { name: `zra-request:${storeId}` };
  const form = useForm(() => newRequest(openStore, asked), REQUEST_CHECKS, { draft });
  const sending = useSending({ things: [`zra-request:${storeId}`] });

  const submit = () => {
    if (!form.check()) return;
    // Keeps the values as they were when sent. The body, the TPIN that is stored and the
    // comparison in showsSent all use them, whatever is typed afterwards.
    const sent = form.values;
    // Prepared before the sending but called only on success, so a refused request doesn't end its
    // draft here.
    const endSent = endingDraft(draft.name);
    void sending.run(() => ZraService.request(storeId, requestBody(sent)), {
      done: () => {
        // Bound to the store that asked, and set without waiting for another reading of the
        // status.
        dispatchForStore(storeId, setZraStatusValueOnly('pending_review'));
        keepTpin(storeId, sent.storeTpin);
        endSent();
        // Replaces the form instead of covering it, so that going back doesn't lead to a request
        // already sent.
        return sending.leave(() => navigation.replace('ZraUnderReviewScreen'));
      },
      showsSent: () => form.shows(sent),
      refused: async ({ message }) => {
        // A refusal may come without a message, and the empty text then matches nothing.
        if (isAlreadyActive(message ?? '')) {
          // The status is read before the screen changes, so that the next one can show it. A
          // failed reading is swallowed, as it mustn't keep the user on a form that has no more
          // use.
          await loadZraStatus(storeId).catch(() => {});
          await sending.leave(() => navigation.replace('ZraSmartInvoiceScreen'));
        }
        // An empty message gets the default text too, which ?? would let through.
        return message || 'Could not submit your request.';
      },
      lost: {
        happened: 'Your request has been submitted',
        look: 'look at the ZRA Smart Invoice screen',
      },
      // Reading the status shows whether the request arrived, without sending it a second time.
      lookAgain: () => loadZraStatus(storeId),
      log: 'ZRA request failed',
    });
  };

  return (
    <FormScreen
      title="Enter ZRA Credentials"
      onBackPress={() => navigation.goBack()}
      sending={sending}
    >
      <SurfaceCard>
        <TitledTile icon="shield-key-outline">
          <Caps>Connecting</Caps>
          <Strong numberOfLines={2}>{openStore?.storeName}</Strong>
          <Muted>to ZRA Smart Invoice</Muted>
        </TitledTile>
      </SurfaceCard>
      <SurfaceCard>
        <TextField
          label="TPIN *"
          labelAbove
          keyboardType="numeric"
          maxLength={10}
          help="Your 10-digit Taxpayer Identification Number"
          {...form.field('storeTpin')}
        />
        <TextField
          label="Branch ID *"
          isCode
          labelAbove
          maxLength={3}
          help={'Use "000" for headquarters. Change only if ZRA issued a different ID.'}
          {...form.field('storeBhfId')}
        />
        <TextField
          label="Device Serial Number *"
          isCode
          labelAbove
          autoCapitalize="characters"
          help="From your ZRA Smart Invoice portal approval"
          {...form.field('storeZraDeviceSerial')}
        />
      </SurfaceCard>
      <SectionTitle>Tax registration</SectionTitle>
      <SurfaceCard>
        <TaxProfileFields
          value={form.values.taxProfile}
          onChange={(taxProfile) => form.change({ taxProfile })}
          error={form.errors.taxProfile}
        />
      </SurfaceCard>
      <InfoBanner icon="lock-outline">
        Your credentials are stored securely on Pembra Stores servers and used only to submit
        invoices to ZRA on your behalf.
      </InfoBanner>
      <SoftActionButton
        icon="send-outline"
        label={sending.busy ? 'Submitting...' : 'Submit ZRA Smart Invoice Request'}
        size="lg"
        busy={sending.busy}
        onPress={submit}
      />
    </FormScreen>
  );
}
