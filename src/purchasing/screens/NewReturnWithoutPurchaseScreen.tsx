import { useState } from 'react';
import { Keyboard, View } from 'react-native';
import { primaryOf } from '../../centers/centerRecords';
import { StorageCenterSelect } from '../../centers/picker/StorageCenterSelect';
import { useCenterPicker } from '../../centers/picker/useCenterPicker';
import { useItemAdding } from '../../items/picker/useItemAdding';
import { useIsStoreOwner } from '../../state/accessRights';
import { useCurrency, useOpenStore } from '../../state/openStore';
import type { BusinessItem } from '../../state/records';
import { useAppSelector } from '../../state/store';
import {
  ABOVE_BOTTOM_BAR,
  CartActionBar,
  column,
  EmptyState,
  FormScrollView,
  hideMessage,
  InfoBanner,
  Muted,
  Screen,
  SurfaceCard,
  showMessage,
  useAppNavigation,
  useStoreMenu,
} from '../../ui';
import { AmountHead } from '../AmountHead';
import { newLineId } from '../newLineId';
import { BlankReturnLineInput } from '../returns/BlankReturnLineInput';
import {
  addItemLine,
  type BlankReturnLine,
  blankReturnBody,
  blankReturnProblem,
  blankReturnTotal,
} from '../returns/blankReturn';
import { ReturnReasonTiles } from '../returns/ReturnReasonTiles';
import {
  purchasesReturnRefused,
  RETURN_FAILED,
  refusalTexts,
  showsReturn,
} from '../returns/returnAnswers';
import { NO_SUPPLIER } from '../returns/returnTexts';
import { useReturnSaving } from '../returns/useReturnSaving';
import { SupplierSelect } from '../suppliers/SupplierSelect';

export const RETURN_NEEDS_CONNECTION = "You're offline. A return needs the internet.";

/** Sends goods back that are on no recorded purchase. */
export function NewReturnWithoutPurchaseScreen() {
  const navigation = useAppNavigation();
  const { showMenuScreen } = useStoreMenu();
  const isOwner = useIsStoreOwner();
  const isOffline = useAppSelector((state) => state.offline.isOffline);
  const currency = useCurrency();
  const store = useOpenStore();
  const centers = useCenterPicker();
  const [lines, setLines] = useState<readonly BlankReturnLine[]>([]);
  const [supplierId, setSupplierId] = useState<number | string>(0);
  const [returnReason, setReturnReason] = useState('');
  const [refusals, setRefusals] = useState<string[]>([]);
  const { busy, save } = useReturnSaving({
    isMade: (answer) => !purchasesReturnRefused(answer) && showsReturn(answer),
    stay: 'Saving the return, please wait.',
  });
  const total = blankReturnTotal(lines).toFixed(2);

  const change = (next: readonly BlankReturnLine[]) => {
    hideMessage();
    setRefusals([]);
    setLines(next);
  };
  const { actions, picker } = useItemAdding((item: BusinessItem) => {
    if (item.businessItemDeletedAt) {
      return showMessage(`${item.businessItemName} was deleted. Pick another item.`);
    }
    const id = newLineId(lines.map(({ lineId }) => lineId));
    change(addItemLine(lines, item, id, isOwner));
  }, busy);

  const saveReturn = () => {
    if (busy || !store) return;
    const problem = isOffline
      ? RETURN_NEEDS_CONNECTION
      : centers.mustPick
        ? 'Pick where the goods are taken from.'
        : blankReturnProblem(lines, returnReason);
    if (problem) return showMessage(problem);
    Keyboard.dismiss();
    setRefusals([]);
    const { storeId } = store;
    const storageCenterId = centers.otherCenter?.storageCenterId;
    save(storeId, blankReturnBody({ storeId, supplierId, returnReason, storageCenterId, lines }), {
      made: () => {},
      refused: async (answer) => {
        setRefusals(refusalTexts(answer, RETURN_FAILED));
        if (storageCenterId !== undefined) await centers.recheck();
      },
      failed: (text) => setRefusals([text]),
      close: () => showMenuScreen('purchasesReturns'),
      closeAfterMs: 1500,
    });
  };

  return (
    <Screen title="Return without a purchase" onBackPress={navigation.goBack} backDisabled={busy}>
      <FormScrollView
        bottomOffset={ABOVE_BOTTOM_BAR}
        style={{ flex: 1 }}
        contentContainerStyle={[column, { paddingTop: 8, paddingBottom: 16 }]}
      >
        {isOffline ? <InfoBanner icon="wifi-off">{RETURN_NEEDS_CONNECTION}</InfoBanner> : null}
        <AmountHead
          label="Supplier will refund"
          amount={`${currency} ${total}`}
          note="For goods going back that are not on a recorded purchase."
        />
        <SupplierSelect value={supplierId} onChange={setSupplierId} placeholder={NO_SUPPLIER} />
        <ReturnReasonTiles value={returnReason} onChange={setReturnReason} disabled={busy} />
        {centers.showPicker ? (
          <SurfaceCard>
            <StorageCenterSelect
              label="Take from"
              centers={centers.centers}
              value={centers.value}
              onChange={(center) => {
                setRefusals([]);
                centers.pick(center);
              }}
              note={centers.note}
            />
            {centers.otherCenter ? (
              <Muted>
                {`The goods leave ${centers.otherCenter.storageCenterName}, not ${primaryOf(centers.centers)?.storageCenterName ?? 'Primary'}.`}
              </Muted>
            ) : null}
          </SurfaceCard>
        ) : null}
        {lines.length === 0 ? (
          <EmptyState
            icon="cart-outline"
            title="No items yet"
            text="Tap Item or Scan to add what goes back."
          />
        ) : (
          lines.map((line, index) => (
            <BlankReturnLineInput
              key={line.lineId}
              line={line}
              itemNumber={index + 1}
              currency={currency}
              disabled={busy}
              onChange={(changed) =>
                change(lines.map((other) => (other === line ? changed : other)))
              }
              onRemove={() => change(lines.filter((other) => other !== line))}
            />
          ))
        )}
      </FormScrollView>
      {/* Always in sight, wherever the form is scrolled to. */}
      {refusals.length > 0 ? (
        <View style={column}>
          <InfoBanner icon="alert-circle-outline" variant="danger">
            {refusals.join('\n')}
          </InfoBanner>
        </View>
      ) : null}
      <CartActionBar
        itemCount={lines.length}
        currency={currency}
        total={total}
        actions={[
          ...actions,
          busy
            ? { icon: 'progress-clock', label: 'Saving', onPress: saveReturn, primary: true }
            : {
                icon: 'content-save-check-outline',
                label: 'Save',
                onPress: saveReturn,
                primary: true,
              },
        ]}
      />
      {picker}
    </Screen>
  );
}
