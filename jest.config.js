const preset = require('jest-expo/android/jest-preset');

// Tests talk to servers on this machine: leave them Node's fetch instead of the phone's.
process.env.EXPO_PUBLIC_USE_RN_FETCH = '1';

// Packages that ship untranspiled modules.
const esm =
  'better-auth|@better-auth|@better-fetch|better-call|nanostores|@nanostores|jose|defu|rou3|@noble|uniwind|lucide-react-native';

const app = {
  preset: 'jest-expo/android',
  testMatch: ['<rootDir>/{src,scripts,tests}/**/*.test.ts?(x)'],
  setupFiles: ['react-native-gesture-handler/jestSetup', '<rootDir>/tests/setup.js'],
  moduleFileExtensions: [...preset.moduleFileExtensions, 'mjs'],
  moduleNameMapper: {
    '\\.css$': '<rootDir>/tests/emptyModule.js',
    // Whatever the phone gives has a recording fake; a module without one is taken as it is.
    '^@/platform/(.*)$': ['<rootDir>/src/platform/fakes/$1', '<rootDir>/src/platform/$1'],
    '^@/(.*)$': '<rootDir>/src/$1',
    '^@tests/(.*)$': '<rootDir>/tests/$1',
    '^@assets/(.*)$': '<rootDir>/assets/$1',
  },
  transform: { ...preset.transform, '\\.mjs$': preset.transform['\\.[jt]sx?$'] },
  transformIgnorePatterns: preset.transformIgnorePatterns.map((pattern) => pattern.replace('(?!(', `(?!(${esm}|`)),
};

// Plain Node, with Node's own fetch.
const backend = {
  displayName: 'backend',
  testEnvironment: 'node',
  testMatch: ['<rootDir>/backend/**/*.test.ts'],
  moduleNameMapper: { '^@/(.*)$': '<rootDir>/src/$1' },
};

module.exports = {
  projects: [app, backend],
  // The backend's tests start it as a process of its own, which takes a while on a busy computer.
  testTimeout: 60_000,
};
