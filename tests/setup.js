jest.mock('react-native-worklets', () => require('react-native-worklets/lib/module/mock'));
jest.mock('react-native-reanimated', () => ({
  ...require('react-native-reanimated/mock'),
  // Missing in the library's own mock.
  LayoutAnimationConfig: ({ children }) => children,
}));
jest.mock('@react-native-async-storage/async-storage', () =>
  require('@react-native-async-storage/async-storage/jest/async-storage-mock'),
);
// Asks for the manifest of a built app.
jest.mock('expo-linking', () => ({ createURL: (path, { scheme }) => `${scheme}://${path}` }));

// The real ones load their font and then draw again, in the middle of whatever a test does.
jest.mock('@expo/vector-icons/Ionicons', () => () => null);

// What comes late on a busy computer comes all the same. Its own file, as the library itself would load React first.
require('@testing-library/react-native/build/config').configure({ asyncUtilTimeout: 15_000 });
