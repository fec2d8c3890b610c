/*
 * Draws a floating bar of tabs and reports presses through onChoose. It keeps no state of its own:
 * the highlight moves only when the caller passes another chosen key. The height and the gap below
 * come from tabBarSizes, which also gives screens the clearance that keeps their content out from
 * under the bar.
 */
import { StyleSheet, View } from 'react-native';
import { Text } from 'react-native-paper';
import { fonts, GlassCard, Icon, type IconName, Pressable, tintedBorder, useGlass } from '../../ui';
import { MAIN_TAB_BAR_HEIGHT, useTabBarBottom } from './tabBarSizes';

export interface MainTab {
  /**
   * Has to be unique among the tabs, as it is both the React key and what is compared with chosen.
   */
  key: string;
  title: string;
  icon: IconName;
}

interface Props {
  tabs: readonly MainTab[];
  chosen: string;
  /**
   * Also called for a press on the tab that is already chosen.
   */
  onChoose: (key: string) => void;
}

export function MainTabBar({ tabs, chosen, onChoose }: Props) {
  const glass = useGlass();
  return (
    <View style={[styles.place, { bottom: useTabBarBottom() }]}>
      <GlassCard floating intensity={50} radius={22} style={styles.bar}>
        <View role="tablist" style={styles.tabs}>
          {tabs.map(({ key, title, icon }) => {
            // A chosen key that matches no tab leaves them all unselected.
            const selected = key === chosen;
            const color = selected ? glass.primarySoftFg : glass.mutedFg;
            return (
              <Pressable
                key={key}
                role="tab"
                aria-selected={selected}
                accessibilityLabel={title}
                onPress={() => onChoose(key)}
                style={[
                  styles.tab,
                  selected && {
                    backgroundColor: glass.primarySoftBg,
                    borderColor: tintedBorder(glass.primarySoftFg),
                  },
                ]}
              >
                <Icon name={icon} size={20} color={color} />
                <Text
                  numberOfLines={1}
                  style={[styles.title, { color }, selected && styles.selectedTitle]}
                >
                  {title}
                </Text>
              </Pressable>
            );
          })}
        </View>
      </GlassCard>
    </View>
  );
}

/**
 * Tabs have a transparent border from the start, so selecting one only recolours it and nothing
 * shifts. The bar keeps 16 from both sides and stops growing at 560, after which it is centred: a
 * screen 360 wide gives a bar of 328.
 */
const styles = StyleSheet.create({
  place: { position: 'absolute', left: 16, right: 16, alignItems: 'center' },
  bar: { width: '100%', maxWidth: 560, height: MAIN_TAB_BAR_HEIGHT, justifyContent: 'center' },
  tabs: { flexDirection: 'row', paddingHorizontal: 6, gap: 6 },
  tab: {
    flex: 1,
    height: 52,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'transparent',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 2,
  },
  title: { fontFamily: fonts.semiBold, fontSize: 11 },
  selectedTitle: { fontFamily: fonts.bold },
});
