module.exports = (api) => {
  api.cache(true);
  // Takes each control from its own file: the kit's index would run the code of all of them.
  return { presets: ['babel-preset-expo'], plugins: ['react-native-paper/babel'] };
};
