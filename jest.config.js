const preset = require('jest-expo/android/jest-preset');

module.exports = {
  preset: 'jest-expo/android',
  roots: ['<rootDir>/src', '<rootDir>/service', '<rootDir>/modules', '<rootDir>/phone'],
  testMatch: ['**/*.test.ts', '**/*.test.tsx'],
  // The first run on a machine translates libraries while tests wait for them.
  testTimeout: 30_000,
  // Its native half isn't there; the library brings a stand-in.
  moduleNameMapper: {
    '^react-native-keyboard-controller$': 'react-native-keyboard-controller/jest',
  },
  // Redux Toolkit's libraries, the Markdown reader and the date picker's give React Native untranslated modules, which the preset doesn't know of.
  transformIgnorePatterns: preset.transformIgnorePatterns.map((pattern) =>
    pattern.replace('(?!(', '(?!(color|marked|immer|reselect|redux|react-redux|@reduxjs|'),
  ),
};
