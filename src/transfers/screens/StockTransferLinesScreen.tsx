import { useMemo, useState } from 'react';
import { View } from 'react-native';
import { holdsStock, itemsById } from '../../items/businessItem';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { StockTransferService } from '../../server/services/StockTransferService';
import { useOpenStore, useOpenStoreId } from '../../state/openStore';
import { useAppSelector } from '../../state/store';
import {
  FormScreen,
  InfoBanner,
  judgeSent,
  Muted,
  NOT_REACHED,
  NotesField,
  refusals,
  SoftActionButton,
  showMessage,
  useAppNavigation,
  useDoubleTapGuard,
  useHardwareBack,
  useIsInDoubt,
  useSending,
} from '../../ui';
import { addLine, pickItem, removeLine, typeNotes, typeQuantity } from '../sending/draftLines';
import {
  buildPayload,
  checkDraft,
  hasProblems,
  isSentAgain,
  mapApiErrors,
  SOME_LINES_NEED_FIXING,
  STOCK_TRANSFER_MAX_LINES,
  STOCK_TRANSFER_MAX_NOTES,
} from '../sending/draftRules';
import { SendItemPicker } from '../sending/SendItemPicker';
import { StepCaption, TransferRouteStrip } from '../sending/stepParts';
import { TransferLineCard } from '../sending/TransferLineCard';
import {
  getDraft,
  isSameTransfer,
  NO_PROBLEMS,
  setDraft,
  useTransferDraft,
} from '../sending/transferDraft';
import { useStep } from '../sending/useStep';

const NOT_CHECKED = 'The transfer could not be checked.';

/** Step 2 of sending stock: what goes, and how much of it. */
export function StockTransferLinesScreen() {
  const navigation = useAppNavigation();
  const storeName = useOpenStore()?.storeName ?? '';
  const storeId = useOpenStoreId();
  const draft = useTransferDraft();
  const businessItems = useAppSelector((state) => state.businessItems.businessItems);
  const items = useMemo(() => businessItems.filter(holdsStock), [businessItems]);
  const byId = useMemo(() => itemsById(items), [items]);
  const isUnread = useIsInDoubt(useAppDataLoader().loadBusinessItems);
  const [picking, setPicking] = useState<string | null>(null);
  const checking = useSending();
  // The button lies where Next was, and an empty line keeps the transfer from being sent.
  const tapGuard = useDoubleTapGuard();
  useHardwareBack(navigation.goBack);
  useStep(draft.destination !== null && draft.result === null);

  const next = () => {
    const sent = getDraft();
    if (isSentAgain(sent)) {
      setDraft((current) => ({ ...current, ...NO_PROBLEMS, ...current.tried }));
      navigation.navigate('StockTransferReviewScreen');
      return;
    }
    const found = checkDraft(sent, byId);
    if (hasProblems(found)) {
      setDraft((current) => ({ ...current, ...found }));
      refusals.tell();
      showMessage(SOME_LINES_NEED_FIXING);
      return;
    }
    // An answer about a draft that has changed, or whose screen was left, says nothing any more.
    const isWanted = () => checking.inFocus() && isSameTransfer(getDraft(), sent);
    void checking.run(() => StockTransferService.preview(storeId, buildPayload(sent, false)), {
      judge: (answer) => judgeSent(answer, Boolean(answer.data)),
      done: ({ data }) => {
        if (!data || !isWanted()) return;
        setDraft((current) => ({ ...current, ...NO_PROBLEMS, preview: data }));
        navigation.navigate('StockTransferReviewScreen');
      },
      refused: (answer) => {
        if (!isWanted()) return null;
        const problems = mapApiErrors(answer, sent.lines, NOT_CHECKED);
        setDraft((current) => ({ ...current, ...problems, preview: null }));
        return answer.httpStatus === 400
          ? SOME_LINES_NEED_FIXING
          : (problems.generalErrors[0] ?? NOT_CHECKED);
      },
      lost: NOT_REACHED,
      log: 'Failed to check the transfer',
    });
  };

  const { lines } = draft;
  const showStock = !isSentAgain(draft);
  const isFull = lines.length >= STOCK_TRANSFER_MAX_LINES;
  return (
    <FormScreen title="Items to send" onBackPress={navigation.goBack}>
      <TransferRouteStrip from={storeName} to={draft.destination?.storeName ?? null} />
      <StepCaption step={2} text="Pick each item and how many to send" />
      {draft.generalErrors.map((error) => (
        <InfoBanner key={error} icon="alert-circle-outline" variant="danger">
          {error}
        </InfoBanner>
      ))}
      {items.length === 0 && !isUnread ? (
        <InfoBanner icon="information-outline">
          {storeName} has no items that track stock, so there is nothing to transfer.
        </InfoBanner>
      ) : null}
      {lines.map((line, index) => (
        <TransferLineCard
          key={line.key}
          line={line}
          number={index + 1}
          canRemove={lines.length > 1}
          source={byId.get(line.sourceBusinessItemId ?? 0)}
          errors={draft.lineErrors[line.key] ?? {}}
          showStock={showStock}
          onPickSource={() => setPicking(line.key)}
          onQuantity={(typed) => setDraft(typeQuantity(line.key, typed))}
          onRemove={() => setDraft(removeLine(line.key))}
        />
      ))}
      <View style={tapGuard}>
        <SoftActionButton
          icon="plus"
          variant="ghost"
          label={isFull ? `${STOCK_TRANSFER_MAX_LINES} lines is the most` : 'Add line'}
          disabled={isFull}
          onPress={() => setDraft(addLine)}
        />
      </View>
      <Muted style={{ textAlign: 'center', fontSize: 12, marginTop: 4, marginBottom: 16 }}>
        {lines.length} of {STOCK_TRANSFER_MAX_LINES} lines
      </Muted>
      <NotesField
        value={draft.notes}
        maxLength={STOCK_TRANSFER_MAX_NOTES}
        placeholder="e.g. Weekly restock"
        onChangeText={(notes) => setDraft(typeNotes(notes))}
      />
      <SoftActionButton
        icon="arrow-right"
        size="lg"
        label={checking.busy ? 'Checking…' : 'Next'}
        busy={checking.busy}
        disabled={lines.length === 0}
        onPress={next}
      />
      {picking ? (
        <SendItemPicker
          storeName={storeName}
          items={items}
          lines={lines}
          lineKey={picking}
          onPick={(itemId) => {
            setPicking(null);
            setDraft(pickItem(picking, itemId));
          }}
          onClose={() => setPicking(null)}
        />
      ) : null}
    </FormScreen>
  );
}
