import { Keyboard } from 'react-native';
import { useCenterPicker } from '../../centers/picker/useCenterPicker';
import { useItemAdding } from '../../items/picker/useItemAdding';
import { ReturnReasonTiles } from '../../sales/returns/ReturnReasonTiles';
import { useIsStoreOwner } from '../../state/accessRights';
import { type RecordId, sameAsTexts } from '../../state/ids';
import { newLineId } from '../../state/newLineId';
import { useCurrency, useOpenStore } from '../../state/openStore';
import type { BusinessItem, StorageCenter } from '../../state/records';
import { draftsToWarnOf, endDraft } from '../../state/slices/draftsSlice';
import { store as appStore } from '../../state/store';
import {
  CartScreen,
  groupedMoney,
  hideMessage,
  InfoBanner,
  StaysOpen,
  showMessage,
  useAppNavigation,
  useDraft,
  useNetworkStatus,
  useSending,
  useStoreMenu,
} from '../../ui';
import { AmountHead } from '../AmountHead';
import { CenterChoice } from '../CenterChoice';
import { BlankReturnLineInput } from '../returns/BlankReturnLineInput';
import {
  addItemLine,
  type BlankReturnLine,
  blankReturnBody,
  blankReturnProblem,
  blankReturnTotal,
} from '../returns/blankReturn';
import { RETURN_FAILED, refusalTexts } from '../returns/returnAnswers';
import { NO_SUPPLIER } from '../returns/returnTexts';
import { TakenFrom } from '../returns/TakenFrom';
import { useReturnSaving } from '../returns/useReturnSaving';
import { SupplierSelect } from '../suppliers/SupplierSelect';

const RETURN_NEEDS_CONNECTION = "You're offline. A return needs the internet.";

const DRAFT = draftsToWarnOf.return;
const NOTHING_CHOSEN: {
  lines: readonly BlankReturnLine[];
  /** 0 for none. */
  supplierId: RecordId;
  returnReason: string;
  center: StorageCenter | null;
} = { lines: [], supplierId: 0, returnReason: '', center: null };

/** Sends goods back that are on no recorded purchase. */
export function NewReturnWithoutPurchaseScreen() {
  const navigation = useAppNavigation();
  const { showMenuScreen } = useStoreMenu();
  const isOwner = useIsStoreOwner();
  const { isOffline } = useNetworkStatus();
  const currency = useCurrency();
  const store = useOpenStore();
  const draft = useDraft(DRAFT, NOTHING_CHOSEN);
  const { lines, supplierId, returnReason, center } = draft.values;
  const centers = useCenterPicker(center);
  const sending = useSending({
    things: lines.map((line) => `return-without-purchase:${store?.storeId}:${line.businessItemId}`),
    stay: 'Saving the return, please wait.',
    inPlace: true,
  });
  const { busy, keepsUser, problem, closeProblem, leave } = sending;
  const save = useReturnSaving(sending);
  const total = blankReturnTotal(lines);

  const change = (next: readonly BlankReturnLine[]) => {
    hideMessage();
    closeProblem();
    draft.change({ lines: next });
  };
  const { actions, picker } = useItemAdding((item: BusinessItem) => {
    if (item.businessItemDeletedAt) {
      return showMessage(`${item.businessItemName} was deleted. Pick another item.`);
    }
    const id = newLineId(lines.map(({ lineId }) => lineId));
    change(addItemLine(lines, item, id, isOwner));
  });

  const pickCenter = (center: StorageCenter) => {
    closeProblem();
    centers.pick(center);
    draft.change({ center });
  };

  const saveReturn = () => {
    if (busy || !store) return;
    const problem = isOffline
      ? RETURN_NEEDS_CONNECTION
      : centers.mustPick
        ? 'Pick where the goods are taken from.'
        : blankReturnProblem(lines, returnReason);
    if (problem) return showMessage(problem);
    Keyboard.dismiss();
    const { storeId } = store;
    const storageCenterId = centers.otherCenter?.storageCenterId;
    const body = blankReturnBody({ storeId, supplierId, returnReason, storageCenterId, lines });
    save(storeId, body, {
      chosen: () => [appStore.getState().drafts.touched[DRAFT]],
      showsSent: () => sameAsTexts(draft.latest().supplierId, supplierId),
      made: async () => {
        if (sending.inFocus()) await leave(() => showMenuScreen('purchasesReturns'), 1500);
        // Whoever left while it was on its way may be at the next return.
        const shown = draft.latest().lines;
        const next = shown.filter((line) => !lines.includes(line));
        if (next.length === 0 && shown.length > 0) appStore.dispatch(endDraft(DRAFT));
        else if (next.length < shown.length) draft.change({ lines: next });
      },
      refused: (answer) => {
        if (storageCenterId !== undefined) void centers.recheck();
        return refusalTexts(answer, RETURN_FAILED).join('\n');
      },
    });
  };

  return (
    <CartScreen
      title="Return without a purchase"
      onBackPress={navigation.goBack}
      backDisabled={keepsUser}
      // For as long as it may take: what is changed meanwhile would not go back.
      sending={{ keepsUser: busy && !sending.heldByEarlier }}
      form={
        <>
          {isOffline ? <InfoBanner icon="wifi-off">{RETURN_NEEDS_CONNECTION}</InfoBanner> : null}
          <AmountHead
            label="Supplier will refund"
            amount={groupedMoney(total, currency)}
            note="For goods going back that are not on a recorded purchase."
          />
          <StaysOpen>
            <SupplierSelect
              value={supplierId}
              onChange={(chosen) => draft.change({ supplierId: chosen })}
              none={NO_SUPPLIER}
            />
          </StaysOpen>
          <ReturnReasonTiles
            value={returnReason}
            onChange={(reason) => draft.change({ returnReason: reason })}
          />
          {isOwner ? (
            <CenterChoice
              label="Take from"
              centers={{ ...centers, pick: pickCenter }}
              explain={(chosen, primary) => `The goods leave ${chosen}, not ${primary}.`}
            />
          ) : (
            <TakenFrom />
          )}
        </>
      }
      lines={lines}
      draft={DRAFT}
      renderLine={(line, number) => (
        <BlankReturnLineInput
          key={line.lineId}
          line={line}
          itemNumber={number}
          currency={currency}
          onChange={(changed) => change(lines.map((other) => (other === line ? changed : other)))}
          onRemove={() => change(lines.filter((other) => other !== line))}
        />
      )}
      emptyText="Tap Item or Scan to add what goes back."
      notice={
        problem && (
          <InfoBanner icon="alert-circle-outline" variant="danger">
            {problem.text}
          </InfoBanner>
        )
      }
      total={total}
      currency={currency}
      actions={[
        ...actions,
        {
          icon: busy ? 'progress-clock' : 'content-save-check-outline',
          label: busy ? 'Saving' : 'Save',
          onPress: saveReturn,
          primary: true,
        },
      ]}
    >
      {picker}
    </CartScreen>
  );
}
