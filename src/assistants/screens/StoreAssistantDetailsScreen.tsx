/*
 * Shows one assistant: picture, names, role, contact details and the features assigned to them.
 * The record from the route passes through a hook that gives the one to show, and the list of
 * assistants is asked for on opening. The owner of the store also gets the actions for this
 * assistant at the bottom, while others can just read.
 */
import { StyleSheet, View } from 'react-native';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { useIsStoreOwner } from '../../state/accessRights';
import { useOpenStore } from '../../state/openStore';
import {
  Caps,
  FormScreen,
  type IconName,
  IconTile,
  InfoBanner,
  Muted,
  PersonPicture,
  SectionTitle,
  StatusPill,
  Strong,
  SurfaceCard,
  useAppNavigation,
  useGlass,
  useReadNow,
  useRouteParams,
} from '../../ui';
import { AssistantActions } from '../details/AssistantActions';
import { useShownAssistant } from '../details/useShownAssistant';
import { ownName, shownName } from '../names';
import { ExclusiveTag } from '../PersonCard';

/** One assistant of the open store, with what they may do there. */
export function StoreAssistantDetailsScreen() {
  const navigation = useAppNavigation();
  // The route's item must be there, as it is read without a check.
  const assistant = useShownAssistant(useRouteParams('StoreAssistantDetailsScreen').item);
  useReadNow(useAppDataLoader().loadStoreAssistants);
  const openStore = useOpenStore();
  const isOwner = useIsStoreOwner();
  // A record without a feature list is treated like one with an empty list, and both end in the
  // red banner.
  const features = assistant.assignedFeatures ?? [];
  const name = shownName(assistant);
  // The account name gets a line of its own only where it differs. An assistant shown as "Till 2"
  // whose account says "Ann Lee" gets both; if both say "Ann Lee", the second line is left out.
  const own = ownName(assistant);
  // A feature is labelled with its description, else its key, else nothing; the list key is its
  // id, else that same key. The actions need an open store besides an owner, since they are given
  // its storeId.
  return (
    <FormScreen title="Assistant Details" onBackPress={navigation.goBack}>
      <SurfaceCard style={styles.profile}>
        <PersonPicture avatar={assistant.avatar} size={84} />
        <Strong style={styles.name}>{name}</Strong>
        {name === own ? null : <Muted style={styles.small}>{`Account name: ${own}`}</Muted>}
        <View style={styles.pills}>
          <StatusPill icon="account-tie-outline" label={assistant.role} />
          <ExclusiveTag flag={assistant.personnelExclusive} />
        </View>
      </SurfaceCard>
      <SectionTitle>Contact Information</SectionTitle>
      <SurfaceCard style={styles.rows}>
        <InfoRow icon="email-outline" label="Email" value={assistant.email} />
        <InfoRow icon="store-outline" label="Store" value={openStore?.storeName} divider />
      </SurfaceCard>
      <SectionTitle>Assigned Features</SectionTitle>
      {features.length === 0 ? (
        <InfoBanner icon="alert-circle-outline" variant="danger">
          No features available.
        </InfoBanner>
      ) : (
        <View style={[styles.pills, styles.features]}>
          {features.map(({ featureId, name: key, description }) => (
            <StatusPill
              key={featureId ?? key}
              icon="check-circle-outline"
              label={description || key || ''}
            />
          ))}
        </View>
      )}
      {isOwner && openStore ? (
        <AssistantActions storeId={openStore.storeId} assistant={assistant} />
      ) : null}
    </FormScreen>
  );
}

interface InfoRowProps {
  icon: IconName;
  label: string;
  /**
   * Undefined where the assistant has no email or no store is open; the row then keeps its icon
   * and label with no text beside them.
   */
  value: string | undefined;
  /**
   * Draws a line above the row, so the first row of a card goes without it.
   */
  divider?: boolean;
}

/**
 * The divider's colour comes from the theme hook, which is why that border is set here and not in
 * the static styles.
 */
function InfoRow({ icon, label, value, divider = false }: InfoRowProps) {
  const glass = useGlass();
  return (
    <View style={[styles.info, divider && { borderTopWidth: 1, borderTopColor: glass.divider }]}>
      <IconTile icon={icon} size={40} radius={12} iconSize={20} />
      <View style={styles.infoTexts}>
        <Caps>{label}</Caps>
        <Strong selectable>{value}</Strong>
      </View>
    </View>
  );
}

/**
 * pills serves both the tags under the name and the features; features adds just the space below.
 * infoTexts takes the width left beside the icon, so a long email wraps within the row.
 */
const styles = StyleSheet.create({
  profile: { alignItems: 'center', gap: 6 },
  name: { fontSize: 20, textAlign: 'center', marginTop: 6 },
  small: { fontSize: 12, textAlign: 'center' },
  pills: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6 },
  features: { marginBottom: 16 },
  rows: { paddingVertical: 4 },
  info: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 12 },
  infoTexts: { flex: 1, gap: 2 },
});
