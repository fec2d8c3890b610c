import { Platform, StyleSheet, View } from 'react-native';
import { Icon, Text, useTheme } from 'react-native-paper';
import { openDateSettings } from '../../platform/links';
import { Button, fonts, useMinuteClock } from '../../ui';
import { clockBanner } from './clockWarning';

const LIGHT = {
  text: 'rgb(180,83,9)',
  tint: 'rgba(245,158,11,0.12)',
  line: 'rgba(245,158,11,0.30)',
};
const DARK = {
  text: 'rgb(252,211,77)',
  tint: 'rgba(245,158,11,0.16)',
  line: 'rgba(245,158,11,0.35)',
};

export function ClockWarningBanner({ offsetMs, topInset }: { offsetMs: number; topInset: number }) {
  const theme = useTheme();
  const now = useMinuteClock();
  const banner = clockBanner(offsetMs, now, Platform.OS);
  if (!banner) return null;
  const colors = theme.dark ? DARK : LIGHT;
  return (
    <View accessibilityRole="alert" style={{ backgroundColor: theme.colors.background }}>
      <View
        style={[
          styles.row,
          {
            paddingTop: topInset + 10,
            backgroundColor: colors.tint,
            borderBottomColor: colors.line,
          },
        ]}
      >
        <Icon source="alert-outline" size={22} color={colors.text} />
        <View style={styles.texts}>
          <Text style={{ color: colors.text, fontFamily: fonts.bold }}>{banner.title}</Text>
          <Text style={{ color: colors.text }}>{banner.text}</Text>
          {banner.opensDateSettings && (
            <Button
              mode="outlined"
              compact
              textColor={colors.text}
              style={[styles.button, { borderColor: colors.text }]}
              onPress={openDateSettings}
            >
              Open date settings
            </Button>
          )}
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    gap: 10,
    paddingHorizontal: 16,
    paddingBottom: 10,
    borderBottomWidth: 1,
  },
  texts: { flex: 1, gap: 4 },
  button: { alignSelf: 'flex-start', marginTop: 4 },
});
