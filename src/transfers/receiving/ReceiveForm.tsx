import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import type { IncomingTransfer } from '../../server/services/payloads';
import {
  FormScreen,
  InfoBanner,
  localDateTimeText,
  Muted,
  OptionPicker,
  SoftActionButton,
  Strong,
  showMessage,
  useAppNavigation,
} from '../../ui';
import { alreadyDoneText, IN_TRANSIT, THE_SENDING_STORE } from '../transferTexts';
import { ReceiveLineCard } from './ReceiveLineCard';
import { RejectDialog } from './RejectDialog';
import { RECEIVE_PICKERS, type ReceivePickerKind } from './receivePickers';
import { useReceiving } from './useReceiving';

interface ReceiveFormProps {
  incoming: IncomingTransfer;
  reload: () => Promise<void>;
}

/** An incoming transfer, line by line. */
export function ReceiveForm({ incoming, reload }: ReceiveFormProps) {
  const { stockTransfer, businessItems, taxProfile } = incoming;
  const { goBack } = useAppNavigation();
  const receiving = useReceiving(incoming, reload);
  const { lines, byId, saving } = receiving;
  const [picker, setPicker] = useState<{ kind: ReceivePickerKind; index: number } | null>(null);
  const [rejecting, setRejecting] = useState(false);
  // Read again after a lost answer, it may turn out to be handled.
  const isWaiting = stockTransfer.stockTransferStatus === IN_TRANSIT;
  const problem = isWaiting && !rejecting && saving.problem?.text;

  // The place above the lines is out of sight from the button under them.
  useEffect(() => (problem ? showMessage(problem, { ms: 8000 }) : undefined), [problem]);

  const { stockTransferReference: reference, transferredByName, notes } = stockTransfer;
  const sendingStore = stockTransfer.fromStoreName || THE_SENDING_STORE;
  const sentBy = transferredByName && `Sent by ${transferredByName}`;
  const picking = picker && RECEIVE_PICKERS[picker.kind];
  const pickedFor = picker && stockTransfer.lines[picker.index];

  return (
    <FormScreen
      title={`Receive ${reference} from ${sendingStore}`}
      onBackPress={goBack}
      backDisabled={saving.keepsUser}
      // For as long as it may take: what is changed meanwhile would not be received.
      sending={{ keepsUser: isWaiting && !rejecting && saving.busy }}
    >
      <Muted style={styles.about}>
        {[sentBy, localDateTimeText(stockTransfer.createdAt)].filter(Boolean).join(', ')}
      </Muted>
      {notes ? (
        <Muted style={styles.about}>
          <Strong style={styles.notes}>Notes: </Strong>
          {notes}
        </Muted>
      ) : null}
      {!isWaiting ? (
        <>
          <InfoBanner icon="information-outline">
            {alreadyDoneText(stockTransfer.stockTransferStatus)}
          </InfoBanner>
          <SoftActionButton icon="arrow-left" label="Back" variant="ghost" onPress={goBack} />
        </>
      ) : (
        <>
          {problem ? (
            <InfoBanner icon="alert-circle-outline" variant="danger">
              {problem}
            </InfoBanner>
          ) : null}
          {stockTransfer.lines.map((sent, index) => {
            const line = lines[index];
            if (!line) return null;
            return (
              <ReceiveLineCard
                key={sent.stockTransferItemId}
                number={index + 1}
                line={line}
                sent={sent}
                picked={
                  typeof line.destination === 'number' ? byId.get(line.destination) : undefined
                }
                taxProfile={taxProfile}
                problems={receiving.problemsOf(index)}
                serverTexts={receiving.serverTextsOf(index)}
                onReceived={(received) => receiving.change(index, { received })}
                onNote={(shortNote) => receiving.change(index, { shortNote })}
                onPick={(kind) => setPicker({ kind, index })}
              />
            );
          })}
          <SoftActionButton
            icon="check-circle-outline"
            size="lg"
            label={receiving.accepting ? 'Accepting…' : 'Accept'}
            loading={receiving.accepting}
            onPress={receiving.accept}
            style={styles.accept}
          />
          <SoftActionButton
            icon="close-circle-outline"
            variant="danger"
            label="Reject"
            onPress={() => {
              saving.closeProblem();
              setRejecting(true);
            }}
          />
        </>
      )}
      {picker && picking && pickedFor ? (
        <OptionPicker
          title={picking.title}
          emptyText={picking.emptyText}
          searchPlaceholder={picking.searchPlaceholder}
          options={picking.options({
            lines,
            index: picker.index,
            sent: pickedFor,
            items: businessItems,
            taxProfile,
          })}
          onPick={(key) => {
            setPicker(null);
            receiving.change(picker.index, picking.pick(key));
          }}
          onClose={() => setPicker(null)}
        />
      ) : null}
      {rejecting && isWaiting ? (
        <RejectDialog
          reference={reference}
          sendingStore={sendingStore}
          saving={saving}
          onReject={receiving.reject}
          onClose={() => setRejecting(false)}
        />
      ) : null}
    </FormScreen>
  );
}

const styles = StyleSheet.create({
  about: { marginBottom: 8 },
  notes: { fontSize: 14 },
  accept: { marginBottom: 10 },
});
