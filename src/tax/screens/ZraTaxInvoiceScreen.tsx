/*
 * Reads the fiscal receipt of the sale named in the route and shows one of four things: a spinner,
 * an error, the reason why there is no receipt, or the receipt itself.
 */
import { StyleSheet, View } from 'react-native';
import { ZraReferenceService } from '../../server/services/ZraReferenceService';
import { useOpenStoreId } from '../../state/openStore';
import {
  FormScreen,
  Muted,
  NOT_REACHED,
  readData,
  Spinner,
  useAppNavigation,
  useReading,
  useRouteParams,
} from '../../ui';
import { FiscalReceipt } from '../taxInvoice/FiscalReceipt';
import { NoticeCard } from '../taxInvoice/NoticeCard';
import { notFiscalisedText } from '../taxInvoice/notFiscalised';

const NOT_LOADED = 'Could not load the tax invoice. Please try again.';

/** The fiscal receipt of one sale, or why it has none. */
export function ZraTaxInvoiceScreen() {
  const navigation = useAppNavigation();
  const { saleId } = useRouteParams('ZraTaxInvoiceScreen');
  const storeId = useOpenStoreId();
  // Store and sale together make the question: store 7 and sale 42 give "7/42", so a change of
  // either asks anew.
  const { data, error, loading } = useReading({
    question: storeId ? `${storeId}/${saleId}` : null,
    read: async () => readData(await ZraReferenceService.getReceipt(storeId, saleId), NOT_LOADED),
    failure: 'Could not load the tax invoice',
  });
  // Dropped during loading and after an error, so that data from an earlier reading can't stand
  // beside the spinner or the error.
  const receipt = loading || error ? null : data;
  const problem = notFiscalisedText(receipt);

  // An empty label falls back to the default title as well. The general text for an unreached
  // service gives way to this screen's own.
  return (
    <FormScreen title={receipt?.label || 'Tax Invoice'} onBackPress={() => navigation.goBack()}>
      {loading ? (
        <View style={styles.loading}>
          <Spinner />
          <Muted>Loading tax invoice...</Muted>
        </View>
      ) : null}
      {error ? <NoticeCard tone="error" text={error === NOT_REACHED ? NOT_LOADED : error} /> : null}
      {problem ? <NoticeCard tone="info" text={problem} /> : null}
      {receipt?.fiscalised ? <FiscalReceipt receipt={receipt} /> : null}
    </FormScreen>
  );
}

const styles = StyleSheet.create({ loading: { alignItems: 'center', gap: 12, padding: 48 } });
