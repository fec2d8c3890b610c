import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { expectedSplit, RETURN_OWES_FIRST, saleCanOwe } from '../../customers/returnSplit';
import { useCurrency, useOpenStore } from '../../state/openStore';
import { store as appStore, useAppSelector } from '../../state/store';
import {
  ABOVE_BOTTOM_BAR,
  BottomBar,
  column,
  FittingText,
  FormScrollView,
  fonts,
  groupedMoney,
  hideMessage,
  InfoBanner,
  Muted,
  recordTotal,
  Screen,
  SoftActionButton,
  Strong,
  SurfaceCard,
  showMessage,
  useAppNavigation,
  useDoubleTapGuard,
  useDraft,
  useGlass,
} from '../../ui';
import { ReturnReasonTiles } from '../returns/ReturnReasonTiles';
import { ReturnSavedDialog } from '../returns/ReturnSavedDialog';
import { nothingLeftText, SALES_RETURN_DRAFT } from '../returns/returnLines';
import { customerOf, useReturnCompletion } from '../returns/useReturnCompletion';
import { useSaleDebt } from '../returns/useSaleDebt';

/** Saves the return and tells how the money goes back. */
export function CompleteSalesReturnScreen() {
  const navigation = useAppNavigation();
  const store = useOpenStore();
  const currency = useCurrency();
  const glass = useGlass();
  const draft = useAppSelector((state) => state.newSalesReturnDataSlice);
  const { values, change } = useDraft(SALES_RETURN_DRAFT, { reason: '' });
  // Both drafts end once the return is saved, but its outcome still stands over this screen.
  const shown = useRef({ ...draft, ...values });
  if (draft.referenceSale) shown.current = { ...draft, ...values };
  const { referenceSale: sale, salesReturnItems: lines, reason } = shown.current;
  const value = recordTotal(lines);
  const debt = useSaleDebt(sale);
  const { onAccount, cashBack } = expectedSplit(value, debt ?? 0);
  const { save, busy, outcome, closeOutcome } = useReturnCompletion(sale);
  // The button lies where Finish was.
  const tapGuard = useDoubleTapGuard();

  const choose = (code: string) => {
    change({ reason: code });
    hideMessage();
  };
  const complete = () => {
    const { salesReturns } = appStore.getState().salesReturns;
    const nothingLeft = lines.length === 0 && nothingLeftText(sale, salesReturns);
    if (nothingLeft) showMessage(nothingLeft);
    else if (!reason) showMessage('Please select a return reason');
    else if (!draft.referenceSale || !store) showMessage('Pick the sale being returned first');
    else {
      hideMessage();
      void save({ sale: draft.referenceSale, lines, reason, store });
    }
  };

  return (
    <Screen
      title="Complete Sales Return"
      onBackPress={navigation.goBack}
      sending={{ keepsUser: busy }}
    >
      <FormScrollView
        bottomOffset={ABOVE_BOTTOM_BAR}
        style={styles.fill}
        contentContainerStyle={[column, styles.content]}
      >
        <SurfaceCard style={styles.money}>
          <Muted>{debt === null ? 'Customer will receive at most' : 'Customer will receive'}</Muted>
          <FittingText style={[styles.total, { color: glass.titleColor }]}>
            {groupedMoney(cashBack, currency)}
          </FittingText>
          <Muted>in money or goods of equivalent value</Muted>
          {onAccount > 0 || debt === null ? (
            <Strong style={styles.centred}>
              {debt === null
                ? 'The exact amount shows once the return is saved.'
                : `${groupedMoney(onAccount, currency)} comes off what ${customerOf(sale)} owes.`}
            </Strong>
          ) : null}
        </SurfaceCard>
        {saleCanOwe(sale) ? <InfoBanner icon="cash-clock">{RETURN_OWES_FIRST}</InfoBanner> : null}
        <ReturnReasonTiles value={reason} onChange={choose} />
      </FormScrollView>
      <BottomBar>
        <View style={tapGuard}>
          <SoftActionButton
            icon="check-circle-outline"
            label="Complete Sales Return"
            size="lg"
            busy={busy}
            onPress={complete}
          />
        </View>
      </BottomBar>
      <ReturnSavedDialog text={outcome} onClose={closeOutcome} />
    </Screen>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  content: { paddingTop: 4, paddingBottom: 16 },
  money: { alignItems: 'center', gap: 4 },
  centred: { textAlign: 'center' },
  total: {
    alignSelf: 'stretch',
    textAlign: 'center',
    fontFamily: fonts.bold,
    fontSize: 32,
    lineHeight: 40,
  },
});
