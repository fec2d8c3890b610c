import { ScrollView, StyleSheet, View } from 'react-native';
import { Text } from 'react-native-paper';
import {
  ASSISTED_STORES_TITLE,
  EXCLUSIVE_STORES_EMPTY,
  onlyAssists,
  storesToOpen,
} from '../../assistants/exclusiveAccess';
import { StoreAssistantInviteeCard } from '../../assistants/invitations/StoreAssistantInviteeCard';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import type { Store } from '../../state/records';
import { useAppSelector } from '../../state/store';
import { EmptyState, fonts, pictures, useGlass, useReadNow } from '../../ui';
import { recentStores } from '../currentStore';
import { greetingAt } from '../home/greeting';
import { HomeTabHeader } from '../home/HomeTabHeader';
import { useTabBarClearance } from '../home/tabBarSizes';
import { NoStores } from '../lists/NoStores';
import { PembraStoreCard } from '../lists/PembraStoreCard';
import { storeListStyles } from '../lists/StoreList';

/** The Home tab: the stores that the user most likely wants to open now. */
export function MainDashboardHomeScreen() {
  const firstName = useAppSelector((state) => state.auth.user?.firstName);
  const lists = useAppSelector((state) => state.deriziZudire);
  const assisted = lists.storesImAssisting;
  const { loadUserStoresAsAssistant, loadMyStoreAssistantInvitations } = useAppDataLoader();
  useReadNow(loadUserStoresAsAssistant);
  useReadNow(loadMyStoreAssistantInvitations);
  const { stores, isLoaded } = useAppSelector((state) => state.recentlyOpenedStores);
  const recent = recentStores(stores, lists);
  const clearance = useTabBarClearance();
  const greeting = greetingAt(new Date().getHours());
  return (
    <>
      <HomeTabHeader
        title={`${greeting.text}, ${firstName?.split(' ')[0] ?? ''}`}
        subtitle="What would you like to do today?"
        icon={greeting.icon}
        accent={greeting.accent}
      />
      <ScrollView contentContainerStyle={[storeListStyles.list, { paddingBottom: clearance + 16 }]}>
        <MyInvitations />
        {isLoaded && lists.stores.length === 0 && assisted.length === 0 ? (
          <NoStores />
        ) : onlyAssists(lists.stores, assisted) ? (
          <StoreSection
            title={ASSISTED_STORES_TITLE}
            stores={storesToOpen(assisted)}
            empty={{ text: EXCLUSIVE_STORES_EMPTY }}
          />
        ) : (
          <StoreSection
            title="Recently Opened"
            line={
              recent.length === 1
                ? 'Your last opened store'
                : `Your last ${recent.length} opened stores`
            }
            stores={recent}
            empty={
              isLoaded && {
                title: 'No recently opened stores',
                text: 'Open a store from the Stores tab and it will appear here',
              }
            }
          />
        )}
      </ScrollView>
    </>
  );
}

/** Invitations to work in somebody's store; nothing while there are none. */
function MyInvitations() {
  const invitations = useAppSelector((state) => state.storeAssistants.myStoreAssistantInvitations);
  const count = invitations.length;
  if (count === 0) return null;
  return (
    <>
      <SectionHeading
        title="My Invitations"
        line={`You have ${count} pending store assistant ${count === 1 ? 'invitation' : 'invitations'}`}
      />
      {invitations.map((invite) => (
        <StoreAssistantInviteeCard key={invite.storePersonnelRequestId} invite={invite} />
      ))}
    </>
  );
}

function SectionHeading({ title, line }: Pick<SectionProps, 'title' | 'line'>) {
  const glass = useGlass();
  return (
    <View style={styles.heading}>
      <Text accessibilityRole="header" style={[styles.title, { color: glass.titleColor }]}>
        {title}
      </Text>
      {line ? <Text style={[styles.line, { color: glass.mutedFg }]}>{line}</Text> : null}
    </View>
  );
}

interface SectionProps {
  title: string;
  /** Under the title, while there are stores. */
  line?: string;
  stores: readonly Store[];
  /** False while it isn't known whether there are any. */
  empty: false | { title?: string; text: string };
}

function StoreSection({ title, line, stores, empty }: SectionProps) {
  return (
    <>
      <SectionHeading title={title} line={stores.length > 0 ? line : undefined} />
      {stores.length === 0 && empty ? <EmptyState picture={pictures.noStores} {...empty} /> : null}
      {stores.map((store) => (
        <PembraStoreCard key={store.storeId} store={store} />
      ))}
    </>
  );
}

const styles = StyleSheet.create({
  heading: { marginTop: 4, marginBottom: 12, gap: 2 },
  title: { fontFamily: fonts.headingBold, fontSize: 20 },
  line: { fontFamily: fonts.medium, fontSize: 13 },
});
