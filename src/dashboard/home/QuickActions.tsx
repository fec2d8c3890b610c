/*
 * Offers a row of shortcuts to a new sale, new stock and a new item, cut down to what the user may
 * do right now. The hooks supply rights, connection and wording. From these the list is built anew
 * on every render, filtered by its allowed flag and drawn, so nothing about permissions is kept
 * here.
 */
import { StyleSheet, View } from 'react-native';
import { useBusinessItemLabels } from '../../items/useBusinessItemLabels';
import { useAppAccessControl, useItemRights } from '../../state/accessRights';
import {
  fonts,
  type IconName,
  IconTile,
  PressableCard,
  Strong,
  useAppNavigation,
  useNetworkStatus,
} from '../../ui';

export function QuickActions() {
  const navigation = useAppNavigation();
  const { canUserDo } = useAppAccessControl();
  const { canCreate } = useItemRights();
  const { isOffline } = useNetworkStatus();
  const { singularTitle } = useBusinessItemLabels();
  // Selling asks only for the right, while the other two also need a connection: offline, a user
  // with every right sees just "Make sale". The icons must differ from each other, since each
  // doubles as the React key of its card.
  const actions: { allowed: boolean; icon: IconName; label: string; onPress: () => void }[] = [
    {
      allowed: canUserDo('sale.create'),
      icon: 'cash-plus',
      label: 'Make sale',
      onPress: () => navigation.navigate('NewSaleScreen'),
    },
    {
      allowed: canUserDo('purchase.create') && !isOffline,
      icon: 'package-down',
      label: 'Add stock',
      onPress: () => navigation.navigate('NewPurchaseScreen'),
    },
    {
      allowed: canCreate && !isOffline,
      icon: 'plus-box-multiple',
      label: `Add ${singularTitle.toLowerCase()}`,
      onPress: () => navigation.navigate('NewBusinessItemScreen'),
    },
  ];
  const allowed = actions.filter((action) => action.allowed);
  // With nothing allowed the whole row goes, and its bottom margin with it.
  if (allowed.length === 0) return null;
  return (
    <View style={styles.row}>
      {allowed.map(({ icon, label, onPress }) => (
        <PressableCard key={icon} onPress={onPress} style={styles.action}>
          <IconTile icon={icon} />
          <Strong style={styles.label}>{label}</Strong>
        </PressableCard>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 10, marginBottom: 16 },
  action: { flex: 1, alignItems: 'center', gap: 8, paddingVertical: 14, paddingHorizontal: 6 },
  label: { fontFamily: fonts.semiBold, fontSize: 13, textAlign: 'center' },
});
