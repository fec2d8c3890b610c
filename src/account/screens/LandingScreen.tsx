import { LinearGradient } from 'expo-linear-gradient';
import { StatusBar } from 'expo-status-bar';
import { StyleSheet, View } from 'react-native';
import { Text } from 'react-native-paper';
import { SafeAreaView } from 'react-native-safe-area-context';
import { AppLogo, fonts, Icon, Pressable, useAppNavigation } from '../../ui';
import { AuthBackdrop } from '../signedOut/AuthBackdrop';

export function LandingScreen() {
  const navigation = useAppNavigation();
  return (
    <AuthBackdrop>
      <StatusBar style="light" />
      <SafeAreaView style={styles.screen}>
        <View style={styles.brand}>
          <AppLogo style={styles.logo} />
          <Text style={styles.brandName}>
            Pembra <Text style={[styles.brandName, styles.accent]}>Stores</Text>
          </Text>
        </View>
        <View style={styles.middle}>
          <View style={styles.chip}>
            <View style={styles.chipDot} />
            <Text style={styles.chipText}>Built for Zambian businesses</Text>
          </View>
          <Text accessibilityRole="header" style={styles.heading}>
            Manage your{'\n'}Store like a Pro
          </Text>
          <Text style={styles.subtitle}>
            Make sales on the go, track inventory and grow your business — with confidence.
          </Text>
        </View>
        <Pressable
          accessibilityRole="button"
          onPress={() => navigation.navigate('RegisterScreen')}
          style={({ pressed }) => [styles.button, pressed && styles.pressed]}
        >
          <LinearGradient
            colors={['#3B82F6', '#2563EB']}
            start={{ x: 0, y: 0 }}
            end={{ x: 1, y: 0 }}
            style={StyleSheet.absoluteFill}
          />
          <Icon name="account-plus-outline" size={20} color="#FFFFFF" />
          <Text style={styles.buttonText}>Create an account</Text>
        </Pressable>
        <Pressable
          accessibilityRole="button"
          onPress={() => navigation.navigate('LoginScreen')}
          style={({ pressed }) => [styles.button, styles.outlined, pressed && styles.pressed]}
        >
          <Text style={styles.buttonText}>Log In</Text>
        </Pressable>
      </SafeAreaView>
    </AuthBackdrop>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, width: '100%', maxWidth: 520, alignSelf: 'center', paddingHorizontal: 24 },
  brand: { flexDirection: 'row', alignItems: 'center', gap: 10, marginTop: 16 },
  logo: { width: 38, height: 38, borderRadius: 10 },
  brandName: { fontFamily: fonts.headingExtraBold, fontSize: 19, color: '#FFFFFF' },
  accent: { color: '#00A6FF' },
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    borderWidth: 1,
    borderRadius: 999,
    borderColor: 'rgba(255,255,255,0.14)',
    backgroundColor: 'rgba(255,255,255,0.06)',
    paddingHorizontal: 14,
    paddingVertical: 7,
  },
  chipDot: { width: 7, height: 7, borderRadius: 4, backgroundColor: '#16B364' },
  chipText: { fontFamily: fonts.semiBold, fontSize: 12, color: 'rgba(255,255,255,0.85)' },
  heading: {
    fontFamily: fonts.headingExtraBold,
    fontSize: 34,
    lineHeight: 43,
    letterSpacing: -0.5,
    color: '#FFFFFF',
    textAlign: 'center',
    marginTop: 20,
  },
  subtitle: {
    fontFamily: fonts.medium,
    fontSize: 15,
    lineHeight: 23,
    color: 'rgba(255,255,255,0.72)',
    textAlign: 'center',
    maxWidth: 300,
    marginTop: 14,
  },
  button: {
    height: 54,
    borderRadius: 27,
    overflow: 'hidden',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 10,
    marginBottom: 12,
  },
  outlined: { borderWidth: 1.5, borderColor: 'rgba(255,255,255,0.28)' },
  buttonText: { fontFamily: fonts.bold, fontSize: 16, color: '#FFFFFF' },
  pressed: { opacity: 0.95, transform: [{ scale: 0.985 }, { translateY: 1 }] },
});
