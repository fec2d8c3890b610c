import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { RETURN_OWES_FIRST, saleCanOwe } from '../../customers/returnSplit';
import { useCurrency, useOpenStore } from '../../state/openStore';
import { useAppSelector } from '../../state/store';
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
  SurfaceCard,
  showMessage,
  useAppNavigation,
  useDoubleTapGuard,
  useGlass,
} from '../../ui';
import { ReturnReasonTiles } from '../returns/ReturnReasonTiles';
import { ReturnSavedDialog } from '../returns/ReturnSavedDialog';
import { useReturnCompletion } from '../returns/useReturnCompletion';

/** Saves the return and tells how the money goes back. */
export function CompleteSalesReturnScreen() {
  const navigation = useAppNavigation();
  const store = useOpenStore();
  const currency = useCurrency();
  const glass = useGlass();
  const draft = useAppSelector((state) => state.newSalesReturnDataSlice);
  // The draft is emptied once the return is saved, but its outcome still stands over this screen.
  const opened = useRef(draft).current;
  const { referenceSale: sale, salesReturnItems: lines } = draft.referenceSale ? draft : opened;
  const [reason, setReason] = useState('');
  const { save, busy, outcome, closeOutcome } = useReturnCompletion(sale);
  // The button lies where Finish was.
  const tapGuard = useDoubleTapGuard();

  const choose = (code: string) => {
    setReason(code);
    hideMessage();
  };
  const complete = () => {
    if (!reason) showMessage('Please select a return reason');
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
          <Muted>Customer will receive</Muted>
          <FittingText style={[styles.total, { color: glass.titleColor }]}>
            {groupedMoney(recordTotal(lines), currency)}
          </FittingText>
          <Muted>in money or goods of equivalent value</Muted>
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
  total: {
    alignSelf: 'stretch',
    textAlign: 'center',
    fontFamily: fonts.bold,
    fontSize: 32,
    lineHeight: 40,
  },
});
