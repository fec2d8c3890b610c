const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);

// The browser's SQLite is a wasm file.
config.resolver.assetExts.push('wasm');

// A module runs when it is first used, not when the app starts: most screens aren't opened in a day.
const { getTransformOptions } = config.transformer;
config.transformer.getTransformOptions = async (...build) => {
  const { transform, ...options } = await getTransformOptions(...build);
  return { ...options, transform: { ...transform, inlineRequires: true } };
};

module.exports = config;
