/*
 * Takes down what has arrived of the active purchase and saves it as a delivery.
 * ReceiveGoodsScreen makes sure that there is a purchase and an open store; Receiving then calls
 * `useReceiveGoods` once and draws everything from the object it returns. Typing goes back through
 * `goods.type`, the two quick buttons and Save through their own functions on it. Once `result` is
 * set, DeliveryDone takes the place of the form and the bottom bar goes.
 */
import { StyleSheet, View } from 'react-native';
import type { RecordId } from '../../state/ids';
import { useOpenStore } from '../../state/openStore';
import type { Purchase } from '../../state/records';
import { useAppSelector } from '../../state/store';
import {
  ABOVE_BOTTOM_BAR,
  BottomBar,
  Caps,
  column,
  FormScrollView,
  InfoBanner,
  joined,
  Muted,
  paddedId,
  RetryBanner,
  Screen,
  Shut,
  SoftActionButton,
  useAppNavigation,
} from '../../ui';
import { CenterChoice } from '../CenterChoice';
import { DeliveryDone } from '../deliveries/DeliveryDone';
import {
  KEPT_RECEIPT_CHECK_FAILED,
  KEPT_RECEIPT_CHECKING,
  RECEIVE_NEEDS_CONNECTION,
} from '../deliveries/deliveryTexts';
import { ReceiveLine } from '../deliveries/ReceiveLine';
import { typedFor } from '../deliveries/receivedQuantities';
import { type ReceiveGoods, useReceiveGoods } from '../deliveries/useReceiveGoods';

/**
 * Shared by the bare screen and the full one, so the header reads the same in both cases.
 */
const TITLE = 'Receive goods';

/** Records what has arrived of a purchase. */
export function ReceiveGoodsScreen() {
  const navigation = useAppNavigation();
  const purchase = useAppSelector((state) => state.purchases.activePurchase);
  const store = useOpenStore();
  // The reason for two components: `useReceiveGoods` needs a store and a purchase, and a hook may
  // not be called after an early return. Without either one there is just the title and the way
  // back.
  if (!purchase || !store) return <Screen title={TITLE} onBackPress={navigation.goBack} />;
  return <Receiving storeId={store.storeId} purchase={purchase} />;
}

/**
 * The quick buttons and the lines sit in Shut until `kept.check` is 'done', that is, while an
 * earlier receipt is still being checked or its check has failed. The center choice and Save stand
 * outside it; Save goes by `goods.canSave` instead.
 */
function Receiving({ storeId, purchase }: { storeId: RecordId; purchase: Purchase }) {
  const navigation = useAppNavigation();
  const goods = useReceiveGoods(storeId, purchase);
  // `busy` and `keepsUser` are two separate things: `keepsUser` disables the way back, while
  // `busy` marks the screen as sending and the Save button as at work.
  const { lines, status, texts, busy, keepsUser, result } = goods;
  return (
    <Screen
      title={TITLE}
      onBackPress={navigation.goBack}
      backDisabled={keepsUser}
      // For as long as it may take: what is typed meanwhile would not be received.
      sending={{ keepsUser: busy }}
    >
      <FormScrollView
        bottomOffset={ABOVE_BOTTOM_BAR}
        style={styles.fill}
        contentContainerStyle={styles.content}
      >
        {result ? (
          <DeliveryDone result={result} onDone={navigation.goBack} />
        ) : (
          <>
            <DeliveryNotes goods={goods} />
            <Caps>
              {joined(`Purchase • ${paddedId(purchase.purchaseId)}`, purchase.supplierName)}
            </Caps>
            <Muted style={styles.hint}>
              Enter what arrived. What has not arrived stays on the purchase, to receive later.
            </Muted>
            <Shut when={goods.kept.check !== 'done'}>
              <View style={styles.buttons}>
                <SoftActionButton
                  icon="check-all"
                  label="Receive all"
                  onPress={goods.receiveAll}
                  style={styles.fill}
                />
                <SoftActionButton
                  icon="close"
                  label="Nothing"
                  variant="ghost"
                  onPress={goods.receiveNothing}
                  style={styles.fill}
                />
              </View>
              {lines.map((line) => (
                <ReceiveLine
                  key={line.purchaseItemId}
                  line={line}
                  status={status}
                  text={typedFor(line, texts)}
                  onType={(typed) => goods.type(line, typed)}
                />
              ))}
            </Shut>
            <CenterChoice
              label="Deliver into"
              centers={goods.centers}
              explain={(chosen, primary) =>
                `The goods go into ${primary} and straight on to ${chosen}. Move them back to sell them.`
              }
            />
          </>
        )}
      </FormScrollView>
      {result ? null : (
        <BottomBar>
          {/* Over the button, as a long purchase has scrolled it out of sight anywhere else. */}
          {goods.error ? (
            <InfoBanner icon="alert-circle-outline" variant="danger">
              {goods.error}
            </InfoBanner>
          ) : null}
          <SoftActionButton
            icon="content-save-check-outline"
            label="Save"
            size="lg"
            busy={busy}
            disabled={!goods.canSave}
            onPress={goods.save}
          />
        </BottomBar>
      )}
    </Screen>
  );
}

/** What stands in the way of this delivery, or happened to the one before. */
function DeliveryNotes({ goods: { kept, isOffline } }: { goods: ReceiveGoods }) {
  // The notes do not exclude one another: offline with a failed check shows both banners, with the
  // retry shut until the connection is back. The checking hint gives way to the offline banner,
  // and `kept.note` appears whatever the others do.
  return (
    <>
      {isOffline ? <InfoBanner icon="wifi-off">{RECEIVE_NEEDS_CONNECTION}</InfoBanner> : null}
      {kept.check === 'checking' && !isOffline ? (
        <Muted style={styles.hint}>{KEPT_RECEIPT_CHECKING}</Muted>
      ) : null}
      {kept.check === 'failed' ? (
        <Shut when={isOffline}>
          <RetryBanner error={KEPT_RECEIPT_CHECK_FAILED} onRetry={() => void kept.reload()} />
        </Shut>
      ) : null}
      {kept.note ? <InfoBanner icon="information-outline">{kept.note}</InfoBanner> : null}
    </>
  );
}

/**
 * `fill` serves the scroll view as well as the two quick buttons, which share their row equally
 * through it, so a change for one reaches the other. In `content` the paddings come after
 * `column`, so they win over any that it sets.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  content: { ...column, paddingTop: 8, paddingBottom: 16 },
  hint: { fontSize: 15, lineHeight: 21, marginTop: 4, marginBottom: 12 },
  buttons: { flexDirection: 'row', gap: 10, marginBottom: 12 },
});
