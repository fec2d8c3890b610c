/*
 * Shows an invitation that the signed-in user has received and sends their answer to it. Both
 * buttons go through ask, which notes the choice and opens one shared question; confirming it runs
 * answer with that choice. After success the invitation leaves the user's list and the stores they
 * assist are read again. The texts for the question, the success and the lost answer all come from
 * the same choice, so they can't disagree.
 */
import { useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { readAgain } from '../../server/loader/keeper';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { StoreService } from '../../server/services/StoreService';
import type { AssistantInvitation } from '../../state/records';
import { removeMyStoreAssistantInvitation } from '../../state/slices/storeAssistantsSlice';
import { store } from '../../state/store';
import {
  Badge,
  Button,
  Caps,
  GlassCard,
  IconTile,
  Muted,
  pictures,
  Strong,
  showMessage,
  useGlass,
  useSending,
} from '../../ui';
import { ActionAlert } from '../ActionAlert';
import { EXCLUSIVE_INVITE_LINE, isOn } from '../exclusiveAccess';
import { ExclusiveTag } from '../PersonCard';

/**
 * These words are sent as the requestStatus and also stand in the messages, so a new wording here
 * would change the request too.
 */
type Answer = 'accepted' | 'declined';

/**
 * The question needs the verb: "declined" is asked as "DECLINE", while the message afterwards says
 * "Successfully declined".
 */
const IN_WORDS: Record<Answer, string> = { accepted: 'ACCEPT', declined: 'DECLINE' };

/** An invitation to the signed-in user to work in somebody's store. */
export function StoreAssistantInviteeCard({ invite }: { invite: AssistantInvitation }) {
  const glass = useGlass();
  const { loadUserStoresAsAssistant, loadMyStoreAssistantInvitations } = useAppDataLoader();
  const sending = useSending({
    things: [`invitation:${invite.storePersonnelRequestId}`],
  });
  // The first value is only a placeholder: ask sets the real choice before the question can open.
  const [choice, setChoice] = useState<Answer>('accepted');
  const [asking, setAsking] = useState(false);
  const { storeName, prospectiveRole } = invite;
  const place = `invitation to join ${storeName} as ${prospectiveRole}`;

  // React applies both updates in one render, so the question opens with the word for the button
  // just pressed.
  const ask = (answer: Answer) => {
    setChoice(answer);
    setAsking(true);
  };

  const answer = async () => {
    // Used both for an unclear outcome and after the run; closing twice does no harm, since it
    // only sets false.
    const closeQuestion = () => setAsking(false);
    await sending.run(
      () =>
        StoreService.actionStoreAssistantInvitationRequest({ ...invite, requestStatus: choice }),
      {
        // Runs for a refusal of the invitation as well as for an acceptance. The assisted stores
        // belong to the user and not to one store, hence no store id for reading them again.
        done: () => {
          showMessage(`Successfully ${choice} ${place}`);
          readAgain(undefined, loadUserStoresAsAssistant);
          store.dispatch(removeMyStoreAssistantInvitation(invite));
        },
        refused: `Failed to action ${place}`,
        lost: {
          happened: `The invitation to join ${storeName} has been ${choice}`,
          look: 'see whether it is still there',
        },
        unclear: closeQuestion,
        // Both lists are needed to see what became of the answer: accepting adds a store to the
        // one, and either answer takes the invitation off the other.
        lookAgain: () => [loadUserStoresAsAssistant(), loadMyStoreAssistantInvitations()],
        log: 'Could not answer the invitation',
      },
    );
    // Reached once the run has ended, so a refused answer closes the question too and the user
    // starts again from the buttons.
    closeQuestion();
  };

  // The two tinted shapes come first and so lie behind the content. The exclusive warning appears
  // only when isOn accepts the flag, which may be true, 1 or their texts.
  return (
    <GlassCard radius={22} style={styles.card}>
      <View style={[styles.shape, styles.upper, { backgroundColor: glass.successSoftBg }]} />
      <View style={[styles.shape, styles.lower, { backgroundColor: glass.successSoftBg }]} />
      <View style={styles.store}>
        <IconTile size={56} radius={16}>
          <Image source={pictures.store} resizeMode="contain" alt="" style={styles.picture} />
        </IconTile>
        <View style={styles.texts}>
          <Caps color={glass.successSoftFg}>Invitation</Caps>
          <Strong numberOfLines={1} style={styles.name}>
            {storeName}
          </Strong>
          <View style={styles.tags}>
            <Badge variant="success" icon="information-outline" label={prospectiveRole} />
            <ExclusiveTag flag={invite.prospectiveExclusive} />
          </View>
        </View>
      </View>
      {isOn(invite.prospectiveExclusive) ? (
        <Muted style={styles.warning}>{EXCLUSIVE_INVITE_LINE}</Muted>
      ) : null}
      <View style={styles.buttons}>
        <Button
          mode="outlined"
          icon="account-minus-outline"
          textColor={glass.titleColor}
          busy={sending.busy}
          onPress={() => ask('declined')}
          style={styles.button}
        >
          Decline
        </Button>
        <Button
          mode="contained"
          icon="account-check-outline"
          buttonColor="rgb(21,128,61)"
          textColor="white"
          busy={sending.busy}
          onPress={() => ask('accepted')}
          style={styles.button}
        >
          Accept
        </Button>
      </View>
      <ActionAlert
        visible={asking}
        message={`Are you sure you want to ${IN_WORDS[choice]} the invitation to join ${storeName}?`}
        sending={sending}
        onConfirm={() => void answer()}
        onCancel={() => setAsking(false)}
      />
    </GlassCard>
  );
}

/**
 * The shapes are circles, as the radius of 75 is half of 150. They hang over the edges and the
 * card's hidden overflow cuts them: the upper one shows 90 of its 150 in height, the lower one 70.
 * The automatic top margin keeps the buttons at the bottom when the content is shorter than the
 * card's minimum height.
 */
const styles = StyleSheet.create({
  card: { minHeight: 160, padding: 16, gap: 12, marginBottom: 12, overflow: 'hidden' },
  shape: { position: 'absolute', width: 150, height: 150, borderRadius: 75, pointerEvents: 'none' },
  upper: { top: -60, right: -40 },
  lower: { bottom: -80, left: -30 },
  store: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  picture: { width: 46, height: 46 },
  texts: { flex: 1, gap: 3 },
  name: { fontSize: 17 },
  tags: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  warning: { fontSize: 12, lineHeight: 17 },
  buttons: { flexDirection: 'row', gap: 10, marginTop: 'auto' },
  button: { flex: 1 },
});
