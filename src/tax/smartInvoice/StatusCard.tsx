/*
 * Draws the card that heads a status view: a pill for the state and an optional control on one
 * row, with whatever the caller nests below.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { StatusPill, SurfaceCard } from '../../ui';
import type { StatusView } from './statusRules';

/**
 * The satisfies clause makes the compiler demand a pill for each StatusView, so a new view without
 * one doesn't build; as const keeps the literal icon and variant names.
 */
const PILLS = {
  'not-set-up': { icon: 'circle-outline', label: 'Not set up', variant: 'neutral' },
  'under-review': { icon: 'clock-outline', label: 'Under Review', variant: 'pending' },
  rejected: { icon: 'close-circle-outline', label: 'Request Rejected', variant: 'danger' },
  disabled: { icon: 'circle-outline', label: 'Disabled', variant: 'neutral' },
  active: { icon: 'check-circle-outline', label: 'Active', variant: 'success' },
} as const satisfies Record<StatusView, object>;

interface StatusCardProps {
  view: StatusView;
  /** What changes the status, at the right end. */
  action?: ReactNode;
  children?: ReactNode;
}

/** Where the store stands, in one word, with what there is to say about it. */
export function StatusCard({ view, action, children }: StatusCardProps) {
  return (
    <SurfaceCard style={styles.card}>
      <View style={styles.top}>
        <View>
          <StatusPill {...PILLS[view]} />
        </View>
        <View>{action}</View>
      </View>
      {children}
    </SurfaceCard>
  );
}

/**
 * The minimum height keeps the top row from collapsing to the pill's own height when there is no
 * action.
 */
const styles = StyleSheet.create({
  card: { gap: 10 },
  top: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 8,
    minHeight: 40,
  },
});
