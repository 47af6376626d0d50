// Stands in for the native packages that the app's core asks about its surroundings.
export const Platform = { OS: 'android' };
export default { expoConfig: null };
