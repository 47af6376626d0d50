/*
 * Checks the version comparison and the demands computed from a document, with no rendering or
 * network. The cases share one builder, which varies the two version limits and can replace
 * top-level fields.
 */
import { computeFromConfig, compareSemver } from './computeFromConfig';
import type { RemoteAppConfig } from './remoteAppConfig';

/**
 * The Persian message is blank and the Persian notes are empty, so the cases asking for 'fa'
 * exercise the English fallback.
 */
const config = (latestVersion: string, minVersion: string, fields?: Partial<RemoteAppConfig>): RemoteAppConfig => ({
  isMaintenanceMode: false,
  isOnboardingEnabled: true,
  isPathTabEnabled: false,
  maintenanceMessage: { fa: '  ', en: ' Back soon ' },
  android: {
    latestVersion,
    minVersion,
    releaseNotes: { fa: [], en: ['Faster'] },
    updateUrls: {
      bazaar: 'https://noka.example/bazaar',
      myket: 'https://noka.example/myket',
      directWeb: 'https://noka.example/download',
    },
  },
  ...fields,
});

// Parts compare as numbers, so 9 is below 10. parseInt reads "3+45" as 3, a fourth part is
// ignored, and "v3" is no number and counts as 0, which makes v3.1 equal to 0.1.
it.each([
  ['1.9.0', '1.10.0', -1],
  ['1.2.3-beta.4', '1.2.3', 0],
  ['1.2.3+45', ' 1.2.3.9 ', 0],
  ['2', '2.0.0', 0],
  ['v3.1', '0.1', 0],
  ['2.0.0', '1.99.99', 1],
])('compares %s with %s', (a, b, sign) => {
  // Only the sign is compared, as the function returns the plain difference.
  expect(Math.sign(compareSemver(a, b))).toBe(sign);
});

// A forced update does not depend on the newest version: 1.6.0 is below 2.0.0 although the newest
// is 1.5.0.
it.each([
  ['1.6.0', '1.6.0', '1.0.0', 'nothing'],
  ['1.6.0', '1.7.0', '1.6.0', 'an update'],
  ['1.6.0', '1.5.0', '2.0.0', 'a forced update'],
  [undefined, '9.0.0', '9.0.0', 'nothing'],
])('asks version %s for %3$s when %s is the newest and %s the lowest', (version, latest, lowest, asked) => {
  const { isUpdateAvailable, isForceUpdate, updateData } = computeFromConfig(config(latest, lowest), version, 'fa');
  expect({ isUpdateAvailable, isForceUpdate }).toEqual({
    isUpdateAvailable: asked !== 'nothing',
    isForceUpdate: asked === 'a forced update',
  });
  expect(updateData).toEqual(
    asked === 'nothing' ? null : { releaseNotes: ['Faster'], updateUrl: 'https://noka.example/download' },
  );
});

it('asks nobody to update during maintenance, and says in English what was not written in Persian', () => {
  // Version 1.0.0 is below both limits, so only the maintenance flag holds the update back.
  const demands = computeFromConfig(config('9.0.0', '9.0.0', { isMaintenanceMode: true }), '1.0.0', 'fa');
  expect(demands).toEqual({
    isMaintenance: true,
    maintenanceMessage: 'Back soon',
    isUpdateAvailable: false,
    isForceUpdate: false,
    updateData: null,
  });
});
