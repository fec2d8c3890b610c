import { dispatchForStore } from '../../server/loader/openStore';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { ZraService } from '../../server/services/ZraService';
import { useOpenStore, useOpenStoreId } from '../../state/openStore';
import { setZraStatusValueOnly } from '../../state/slices/zraSlice';
import {
  Caps,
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

/** Asks for smart invoices; the service's team then reviews the request. */
export function ZraCredentialsScreen() {
  const navigation = useAppNavigation();
  const store = useOpenStore();
  const storeId = useOpenStoreId();
  const { loadZraStatus } = useAppDataLoader();
  const form = useForm(() => newRequest(store), REQUEST_CHECKS);
  const sending = useSending({ things: [`zra-request:${storeId}`] });

  const submit = () => {
    if (!form.check()) return;
    void sending.run(() => ZraService.request(storeId, requestBody(form.values)), {
      done: () => {
        dispatchForStore(storeId, setZraStatusValueOnly('pending_review'));
        return sending.leave(() => navigation.replace('ZraUnderReviewScreen'));
      },
      refused: async ({ message }) => {
        if (isAlreadyActive(message ?? '')) {
          await loadZraStatus(storeId).catch(() => {});
          await sending.leave(() => navigation.replace('ZraSmartInvoiceScreen'));
        }
        return message || 'Could not submit your request.';
      },
      lost: {
        happened: 'Your request has been submitted',
        look: 'look at the ZRA Smart Invoice screen',
      },
      lookAgain: () => loadZraStatus(storeId),
      log: 'ZRA request failed',
    });
  };

  return (
    <FormScreen title="Enter ZRA Credentials" onBackPress={() => navigation.goBack()}>
      <SurfaceCard>
        <TitledTile icon="shield-key-outline">
          <Caps>Connecting</Caps>
          <Strong numberOfLines={2}>{store?.storeName}</Strong>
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
          labelAbove
          maxLength={3}
          help={'Use "000" for headquarters. Change only if ZRA issued a different ID.'}
          {...form.field('storeBhfId')}
        />
        <TextField
          label="Device Serial Number *"
          labelAbove
          autoCapitalize="characters"
          autoCorrect={false}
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
          disabled={sending.busy}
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
