/*
 * Shows how far the open store has come with smart invoices and offers what can be done from
 * there. The reading goes through the loader into the app's zra state, and the screen draws from
 * that state; the reading itself gives only its error, its loading flag and a way to repeat it.
 * Until a status is known there is a spinner or a retry banner. After that statusView turns the
 * status into one of five views, each with its own content inside the shared StatusScreen.
 */
import { useRoute } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { RefreshControl, ScrollView } from 'react-native';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { useOpenStoreId } from '../../state/openStore';
import { useAppSelector } from '../../state/store';
import {
  column,
  InfoBanner,
  localDateTimeText,
  Muted,
  RetryBanner,
  Screen,
  SoftActionButton,
  Spinner,
  useAppNavigation,
  useReading,
  useReadNow,
  useRoomUnderList,
  useStoreMenu,
} from '../../ui';
import { useCanManageIntegrations } from '../integrationRights';
import { OwnerOnlyBanner } from '../OwnerOnlyBanner';
import { ActiveStatus } from '../smartInvoice/ActiveStatus';
import { RejectedStatus } from '../smartInvoice/RejectedStatus';
import { StatusCard } from '../smartInvoice/StatusCard';
import { statusView } from '../smartInvoice/statusRules';
import { useOnboardingPush } from '../smartInvoice/useOnboardingPush';
import { useSmartInvoiceAction } from '../smartInvoice/useSmartInvoiceAction';
import { ZraTaxProfileCard } from '../taxProfile/ZraTaxProfileCard';

/** Where the store stands with the tax authority. */
export function ZraSmartInvoiceScreen() {
  const storeId = useOpenStoreId();
  const canManage = useCanManageIntegrations();
  const { isKnown, status, requestedAt, rejectionReason, taxProfile } = useAppSelector(
    ({ zra }) => zra,
  );
  const { loadZraStatus } = useAppDataLoader();
  // Without an open store the question is null, as there is no store whose status could be asked
  // for. The result of read isn't used here.
  const reading = useReading({
    question: storeId ? String(storeId) : null,
    read: () => loadZraStatus(storeId),
    byLoader: true,
    failure: 'The ZRA status stays as it was',
    onFocus: true,
  });
  useReadNow(loadZraStatus);
  const action = useSmartInvoiceAction(storeId);
  const view = statusView(status);
  // All three conditions matter. Without isKnown, a store whose status hasn't been read yet could
  // pass for one that isn't set up, and its owner would be sent to the first steps by mistake. It
  // stands above the early return because hooks must run on every render.
  useOnboardingPush(canManage && view === 'not-set-up' && isKnown);

  // The only place where a failed reading shows its banner. Once a status is known, a later
  // failure leaves the last known view on screen. No onRefresh is given here, so there is no pull
  // gesture either.
  if (!isKnown) {
    return (
      <StatusScreen refreshing={false}>
        {reading.error ? (
          <RetryBanner
            error="Could not read where this store stands with ZRA. Check your connection and try again."
            onRetry={() => void reading.reload()}
          />
        ) : (
          <Spinner />
        )}
      </StatusScreen>
    );
  }

  // Shared by the views for a request under review, a disabled store and an active one. Those
  // without the right to manage can read it but not change it.
  const profileCard = (
    <ZraTaxProfileCard storeId={storeId} taxProfile={taxProfile} readOnly={!canManage} />
  );
  // Functions, so that only the chosen view is built. The Record type demands an entry for each
  // value statusView can give, so a new view without content here fails to compile.
  const views: Record<typeof view, () => ReactNode> = {
    'not-set-up': () => (
      <>
        <StatusCard view="not-set-up">
          <Muted>ZRA Smart Invoice is not set up for this store yet.</Muted>
        </StatusCard>
        {canManage ? <SetUpButton /> : <OwnerOnlyBanner />}
      </>
    ),
    'under-review': () => (
      <>
        <StatusCard view="under-review">
          <Muted>
            Your request is being reviewed by the Pembra Stores team. This usually takes 1–2
            business days.
          </Muted>
          {requestedAt ? (
            <Muted style={{ fontSize: 12 }}>Submitted: {localDateTimeText(requestedAt)}</Muted>
          ) : null}
        </StatusCard>
        <InfoBanner icon="information-outline">
          Smart invoicing is not active yet. Your sales are being recorded normally in the meantime.
        </InfoBanner>
        {profileCard}
      </>
    ),
    rejected: () => <RejectedStatus reason={rejectionReason} />,
    // The warning that sales aren't being submitted is for everyone, the button that turns them on
    // again for managers only.
    disabled: () => (
      <>
        <StatusCard
          view="disabled"
          action={
            canManage ? (
              <SoftActionButton
                icon="power"
                label="Re-enable"
                size="sm"
                busy={action.busy}
                onPress={() => action.run('enable')}
              />
            ) : null
          }
        />
        <InfoBanner icon="alert-outline" variant="danger">
          Smart invoicing is off. Sales are not being submitted to ZRA. Re-enable to resume
          compliance.
        </InfoBanner>
        {profileCard}
        <SyncLogButton />
      </>
    ),
    // Gets the same action object as the "Re-enable" button above, so both views share one busy
    // state.
    active: () => (
      <>
        <ActiveStatus action={action} />
        {profileCard}
        <SyncLogButton />
      </>
    ),
  };

  // A rejected or disabled store has no pull gesture: undefined makes StatusScreen leave the
  // refresh control out.
  return (
    <StatusScreen
      refreshing={reading.loading}
      onRefresh={
        view === 'rejected' || view === 'disabled' ? undefined : () => void reading.reload()
      }
    >
      {views[view]()}
    </StatusScreen>
  );
}

interface StatusScreenProps {
  refreshing: boolean;
  onRefresh?: () => void;
  children: ReactNode;
}

/**
 * The frame around each state of the screen, including the time before the status is known, so the
 * title and the way out don't change when the content arrives.
 */
function StatusScreen({ refreshing, onRefresh, children }: StatusScreenProps) {
  const navigation = useAppNavigation();
  const { openMenu } = useStoreMenu();
  const paddingBottom = useRoomUnderList(0);
  // Opened from the request form it lies over the store's menu, which is out of reach then.
  const isOverMenu = useRoute().name === 'ZraSmartInvoiceScreen';
  // Just one of the two props is passed, so the header gets either the way back or the menu. Under
  // the route name "ZraSmartInvoiceScreen" it is the way back, under another name the menu.
  const way = isOverMenu ? { onBackPress: navigation.goBack } : { onMenuPress: openMenu };
  return (
    <Screen title="ZRA Smart Invoice" {...way}>
      <ScrollView
        contentContainerStyle={[column, { paddingTop: 8, paddingBottom }]}
        refreshControl={
          onRefresh && <RefreshControl refreshing={refreshing} onRefresh={onRefresh} />
        }
      >
        {children}
      </ScrollView>
    </Screen>
  );
}

/** The way back to the first steps after a "Not now". */
function SetUpButton() {
  const navigation = useAppNavigation();
  return (
    <SoftActionButton
      icon="arrow-right-circle-outline"
      label="Set up"
      onPress={() => navigation.navigate('ZraOnboardingInfoScreen')}
    />
  );
}

/**
 * Offered in the disabled and active views; the other three don't lead to the log.
 */
function SyncLogButton() {
  const navigation = useAppNavigation();
  return (
    <SoftActionButton
      icon="text-box-outline"
      label="View Sync Log"
      variant="ghost"
      onPress={() => navigation.navigate('ZraSyncLogScreen')}
    />
  );
}
