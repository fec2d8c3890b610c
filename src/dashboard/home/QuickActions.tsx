import { StyleSheet, View } from 'react-native';
import { useBusinessItemLabels } from '../../items/useBusinessItemLabels';
import { useAppAccessControl, useItemRights } from '../../state/accessRights';
import { type IconName, useAppNavigation } from '../../ui';
import { QuickAction } from './QuickAction';

export function QuickActions() {
  const navigation = useAppNavigation();
  const { canUserDo } = useAppAccessControl();
  const { canCreate } = useItemRights();
  const { singularTitle } = useBusinessItemLabels();
  const actions: { allowed: boolean; icon: IconName; label: string; onPress: () => void }[] = [
    {
      allowed: canUserDo('sale.create'),
      icon: 'cash-plus',
      label: 'Make sale',
      onPress: () => navigation.navigate('NewSaleScreen'),
    },
    {
      allowed: canUserDo('purchase.create'),
      icon: 'package-down',
      label: 'Add stock',
      onPress: () => navigation.navigate('NewPurchaseScreen'),
    },
    {
      allowed: canCreate,
      icon: 'plus-box-multiple',
      label: `Add ${singularTitle.toLowerCase()}`,
      onPress: () => navigation.navigate('NewBusinessItemScreen'),
    },
  ];
  const allowed = actions.filter((action) => action.allowed);
  if (allowed.length === 0) return null;
  return (
    <View style={styles.row}>
      {allowed.map(({ allowed: _, ...action }) => (
        <QuickAction key={action.icon} {...action} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row', gap: 10, marginBottom: 16 } });
