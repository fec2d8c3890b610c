/*
 * Searches the app's users by email and leads from a found person to the form that completes the
 * invitation. A search keeps its people together with the query that found them, so the screen can
 * tell whether the result still belongs to the text in the field. People with an unanswered
 * invitation get a note in place of the button. When nobody is found, the assistants already in
 * the state are checked, as someone who works here is a likely reason.
 */
import { useState } from 'react';
import { Image, StyleSheet } from 'react-native';
import { readAgain } from '../../server/loader/keeper';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import type { AssistantCandidate } from '../../server/services/payloads';
import { StoreService } from '../../server/services/StoreService';
import { sameAsTexts } from '../../state/ids';
import { useOpenStore } from '../../state/openStore';
import { store } from '../../state/store';
import {
  EmptyState,
  FormScreen,
  judgeSent,
  Muted,
  pictures,
  SectionTitle,
  SoftActionButton,
  Strong,
  SurfaceCard,
  showMessage,
  TextField,
  useAppNavigation,
  useHardwareBack,
  useSending,
} from '../../ui';
import { useAwaitedInvitations } from '../invitations/useAwaitedInvitations';
import { ownName, shownName } from '../names';
import { PersonCard } from '../PersonCard';

/** Finds the person to invite among the users of the app. */
export function InviteStoreAssistantScreen() {
  const navigation = useAppNavigation();
  const storeId = useOpenStore()?.storeId;
  // No sending options are given here, as a search creates nothing; busy just drives the button
  // and hides the empty result.
  const { busy: searching, run } = useSending();
  const [text, setText] = useState('');
  // Null until a search has been answered: a failed one has found nobody, and missed nobody.
  const [found, setFound] = useState<{ people: AssistantCandidate[]; by: string } | null>(null);
  // The trimmed text is what gets searched and compared. Spaces alone give an empty query, which
  // disables the button and makes search return at once.
  const query = text.trim();
  const invited = useAwaitedInvitations();
  const { loadPendingStoreAssistants } = useAppDataLoader();
  useHardwareBack(navigation.goBack);

  // Also called from the keyboard's search key, which the disabled button doesn't cover, so the
  // empty query is checked here again.
  const search = () => {
    if (storeId === undefined || !query) return;
    // People found earlier stay on the screen while the next search runs. An empty result is reset
    // to null, so a failed search doesn't bring the old "nobody found" back.
    setFound((before) => (before?.people.length ? before : null));
    void run(() => StoreService.searchForStoreAssistant(storeId, query), {
      // The answer is judged by whether data is a list. An empty list is thus a search that found
      // nobody, not a failed one.
      judge: (answer) => judgeSent(answer, Array.isArray(answer.data)),
      done: ({ data }) => {
        const people = data ?? [];
        // This is the query from when the search began; the field may hold other text by now.
        setFound({ people, by: query });
        // Whoever has declined meanwhile can be invited anew.
        if (people.length > 0) readAgain(storeId, loadPendingStoreAssistants);
        // With no results, the message that the person works here comes before the general one.
        showMessage(
          people.length > 0
            ? `Found ${people.length} assistant(s) for: ${query}`
            : (worksHere(query) ?? `No store assistants found for: ${query}`),
        );
      },
      refused: 'Could not search for assistants.',
      lost: 'Could not search for assistants. Check your connection and try again.',
      log: 'Could not search for assistants',
    });
  };

  // The empty result shows only while the field still holds its query. After a search for "ann"
  // that found nobody, typing "anna" hides it and going back to "ann" shows it again.
  return (
    <FormScreen title="Invite Store Assistant" onBackPress={navigation.goBack}>
      <Image source={pictures.invite} resizeMode="contain" alt="" style={styles.picture} />
      <Strong accessibilityRole="header" style={styles.title}>
        Search for a store assistant
      </Strong>
      <Muted style={styles.intro}>
        Find an existing Pembra Stores user by their email to send them an invite
      </Muted>
      <SurfaceCard>
        <TextField
          label="Email address"
          placeholder="name@example.com"
          keyboardType="email-address"
          autoCapitalize="none"
          autoCorrect={false}
          returnKeyType="search"
          value={text}
          onChangeText={setText}
          onSubmitEditing={search}
        />
        <SoftActionButton
          icon="account-search-outline"
          label={searching ? 'Searching...' : 'Search'}
          busy={searching}
          disabled={!query}
          onPress={search}
        />
      </SurfaceCard>
      {found?.people.length ? <SectionTitle>Search Results</SectionTitle> : null}
      {found?.people.map((user) => (
        <PersonCard key={user.id} avatar={user.avatar} name={ownName(user)} detail={user.email}>
          {invited.some(({ personnelId }) => sameAsTexts(personnelId, user.id)) ? (
            <Muted>Invited already</Muted>
          ) : (
            <SoftActionButton
              icon="account-plus-outline"
              label="Send Invite"
              onPress={() => navigation.navigate('CompleteStoreAssistantInviteScreen', { user })}
            />
          )}
        </PersonCard>
      ))}
      {found?.people.length === 0 && found.by === query && !searching ? (
        <SurfaceCard>
          <EmptyState
            icon="account-off-outline"
            text={worksHere(query) ?? `No store assistants found for "${query}"`}
          />
        </SurfaceCard>
      ) : null}
    </FormScreen>
  );
}

/** The service finds only those who don't work here. */
function worksHere(email: string): string | null {
  // Reads the state at the moment of the call, so it serves both the answer to a search and the
  // rendering. Case is ignored on both sides, and an assistant without an email matches nothing.
  const assistant = store
    .getState()
    .storeAssistants.assistants.find((one) => one.email?.toLowerCase() === email.toLowerCase());
  return assistant ? `${shownName(assistant)} works in this store already.` : null;
}

const styles = StyleSheet.create({
  picture: { width: 180, height: 150, alignSelf: 'center' },
  title: { fontSize: 18, textAlign: 'center', marginTop: 8 },
  intro: { textAlign: 'center', marginTop: 4, marginBottom: 16 },
});
