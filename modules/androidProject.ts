import {
  AndroidConfig,
  type ConfigPlugin,
  withAndroidManifest,
  withAppBuildGradle,
  withMainActivity,
  withMainApplication,
} from 'expo/config-plugins';

/** The app's package name begins with a keyword of Kotlin that Expo leaves as it is. */
const quotePackage = <Source extends { modResults: { contents: string } }>(source: Source) => {
  const { modResults } = source;
  modResults.contents = modResults.contents.replace(/^(package|import) var\./gm, '$1 `var`.');
  return source;
};

/** Changes after which Android would draw the app anew, which then forgets what it was doing. */
const CHANGES_TO_STAY_THROUGH = [
  'density',
  'fontScale',
  'fontWeightAdjustment',
  'layoutDirection',
  'locale',
  'mcc',
  'mnc',
  'navigation',
  'touchscreen',
];

const SIGNING = "apply from: '../../modules/signing.gradle'";

/** What the generated Android project needs beyond the settings in `app.json`. */
const androidProject: ConfigPlugin = (config) => {
  withMainActivity(config, quotePackage);
  withMainApplication(config, quotePackage);
  withAndroidManifest(config, (manifest) => {
    const screen = AndroidConfig.Manifest.getMainActivityOrThrow(manifest.modResults).$;
    const known = screen['android:configChanges']?.split('|') ?? [];
    screen['android:configChanges'] = [...new Set([...known, ...CHANGES_TO_STAY_THROUGH])].join(
      '|',
    );
    return manifest;
  });
  return withAppBuildGradle(config, (build) => {
    const { modResults } = build;
    if (!modResults.contents.includes(SIGNING)) modResults.contents += `\n${SIGNING}\n`;
    return build;
  });
};

export default androidProject;
