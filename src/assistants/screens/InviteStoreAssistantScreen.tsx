import { useState } from 'react';
import { Image, StyleSheet } from 'react-native';
import type { AssistantCandidate } from '../../server/services/payloads';
import { StoreService } from '../../server/services/StoreService';
import { useOpenStore } from '../../state/openStore';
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
import { ownName } from '../names';
import { PersonCard } from '../PersonCard';

/** Finds the person to invite among the users of the app. */
export function InviteStoreAssistantScreen() {
  const navigation = useAppNavigation();
  const storeId = useOpenStore()?.storeId;
  const { busy: searching, run } = useSending();
  const [text, setText] = useState('');
  // Null until a search has been answered: a failed one has found nobody, and missed nobody.
  const [found, setFound] = useState<AssistantCandidate[] | null>(null);
  useHardwareBack(navigation.goBack);

  const search = () => {
    if (storeId === undefined || !text) return;
    setFound((before) => (before?.length ? before : null));
    void run(() => StoreService.searchForStoreAssistant(storeId, text), {
      judge: (answer) => judgeSent(answer, Array.isArray(answer.data)),
      done: ({ data }) => {
        const people = data ?? [];
        setFound(people);
        showMessage(
          people.length > 0
            ? `Found ${people.length} assistant(s) for: ${text}`
            : `No store assistants found for: ${text}`,
        );
      },
      refused: 'Could not search for assistants.',
      lost: 'Could not search for assistants. Check your connection and try again.',
      log: 'Could not search for assistants',
    });
  };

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
          disabled={!text}
          onPress={search}
        />
      </SurfaceCard>
      {found?.length ? <SectionTitle>Search Results</SectionTitle> : null}
      {found?.map((user) => (
        <PersonCard key={user.id} avatar={user.avatar} name={ownName(user)} detail={user.email}>
          <SoftActionButton
            icon="account-plus-outline"
            label="Send Invite"
            onPress={() => navigation.navigate('CompleteStoreAssistantInviteScreen', { user })}
          />
        </PersonCard>
      ))}
      {found?.length === 0 && !searching ? (
        <SurfaceCard>
          <EmptyState icon="account-off-outline" text={`No store assistants found for "${text}"`} />
        </SurfaceCard>
      ) : null}
    </FormScreen>
  );
}

const styles = StyleSheet.create({
  picture: { width: 180, height: 150, alignSelf: 'center' },
  title: { fontSize: 18, textAlign: 'center', marginTop: 8 },
  intro: { textAlign: 'center', marginTop: 4, marginBottom: 16 },
});
