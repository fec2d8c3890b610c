/*
 * Shows one integration of the open store: its status, the form that links it, the events it
 * reacts to and its recent failures. The outer component takes the key from the route, and the
 * inner one looks the record up in the app's state, so a changed status shows here without a new
 * navigation. The right to manage decides between the form and the owner-only banner, while the
 * status picks the notices above them.
 */
import { StyleSheet } from 'react-native';
import { useOpenStoreId } from '../../state/openStore';
import { useAppSelector } from '../../state/store';
import {
  FormScreen,
  InfoBanner,
  Screen,
  SectionTitle,
  Spinner,
  Strong,
  SurfaceCard,
  useAppNavigation,
  useRouteParams,
} from '../../ui';
import { useCanManageIntegrations } from '../integrationRights';
import { IntegrationEventChips } from '../integrations/IntegrationEventChips';
import { IntegrationStatusPill } from '../integrations/IntegrationStatusPill';
import { integrationIcon } from '../integrations/integrationLook';
import { LinkForm } from '../integrations/LinkForm';
import { RecentFailures } from '../integrations/RecentFailures';
import { useIntegrationLink } from '../integrations/useIntegrationLink';
import { OwnerOnlyBanner } from '../OwnerOnlyBanner';
import { TitledTile } from '../TitledTile';

export function IntegrationDetailScreen() {
  const { integrationKey } = useRouteParams('IntegrationDetailScreen');
  // Another integration gets a form of its own: nothing typed for one may reach the other.
  return <IntegrationDetail key={integrationKey} integrationKey={integrationKey} />;
}

function IntegrationDetail({ integrationKey }: { integrationKey: string }) {
  const navigation = useAppNavigation();
  const storeId = useOpenStoreId();
  const canManage = useCanManageIntegrations();
  // Gives undefined for a key that the loaded list doesn't hold, which covers a list that is still
  // empty.
  const integration = useAppSelector((state) =>
    state.integrations.integrations.find(({ key }) => key === integrationKey),
  );
  // Called even when the record is undefined: hooks must run in the same order on every render, so
  // this one can't move below the early return.
  const link = useIntegrationLink(storeId, integration);
  const goBack = () => navigation.goBack();

  // The spinner stays until a record with this key turns up in the state. The way back works
  // meanwhile, so nobody is held here.
  if (!integration) {
    return (
      <Screen title="Integration" onBackPress={goBack}>
        <Spinner style={{ flex: 1 }} />
      </Screen>
    );
  }
  const { name, status } = integration;
  // The notices don't exclude each other: a manager whose integration needs approval and is in
  // "pending_review" sees two of them. The one for a rejection is kept to managers because it asks
  // for a new submission, and the form for that is drawn for them alone.
  return (
    <FormScreen title={name} onBackPress={goBack}>
      <SurfaceCard>
        <TitledTile icon={integrationIcon(integrationKey)}>
          <Strong numberOfLines={2} style={styles.name}>
            {name}
          </Strong>
          <IntegrationStatusPill status={status} />
        </TitledTile>
      </SurfaceCard>
      {canManage && integration.requiresApproval ? (
        <InfoBanner icon="shield-key-outline">
          {`Connecting ${name} needs approval from the Pembra Stores team. Your details are saved and reviewed before the connection goes live.`}
        </InfoBanner>
      ) : null}
      {status === 'pending_review' ? (
        <InfoBanner icon="clock-outline">
          {`This connection is being reviewed. Nothing is being sent to ${name} yet.`}
        </InfoBanner>
      ) : null}
      {canManage && status === 'rejected' ? (
        <InfoBanner icon="close-circle-outline" variant="danger">
          This connection was rejected. Check the details below and submit them again.
        </InfoBanner>
      ) : null}
      {canManage ? <LinkForm integration={integration} link={link} /> : <OwnerOnlyBanner />}
      <SectionTitle style={styles.section}>Reacts to</SectionTitle>
      <SurfaceCard>
        <IntegrationEventChips events={integration.events} />
      </SurfaceCard>
      <RecentFailures storeId={storeId} integrationKey={integrationKey} />
    </FormScreen>
  );
}

const styles = StyleSheet.create({
  name: { fontSize: 17, marginBottom: 4 },
  section: { marginTop: 10 },
});
