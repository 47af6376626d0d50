/*
 * Checks what the configuration schema accepts, fills in and refuses. Cases lay a few fields over
 * a minimal valid document and look at the parsed data, which is undefined once the whole document
 * is refused. The backend's development document is parsed as well, so a change there that the
 * schema does not know fails here.
 */
import { appConfig } from '../../../backend/appConfig';
import { remoteAppConfigSchema } from './remoteAppConfig';

const message = { fa: '', en: '' };
const notes = { fa: [], en: [] };
const release = { latestVersion: '1.2.0', minVersion: '1.0.0', releaseNotes: notes };
const document = { isMaintenanceMode: false, maintenanceMessage: message };
/**
 * The given fields come last and so replace those of the base document; a refusal shows as
 * undefined instead of throwing.
 */
const read = (fields: object) => remoteAppConfigSchema.safeParse({ ...document, ...fields }).data;

it('takes the development document whole, and the defaults for what a short one leaves out', () => {
  expect(remoteAppConfigSchema.parse(appConfig)).toEqual(appConfig);
  // The unknown key `later` is dropped without refusing the document, so newer documents may carry
  // more fields.
  expect(read({ later: 1 })).toEqual({ ...document, isOnboardingEnabled: true, isPathTabEnabled: false });
});

it.each([
  [' Yes ', true],
  [1, true],
  ['TRUE', true],
  ['', false],
  ['no', false],
  [0, false],
  [2, undefined],
  ['on', undefined],
  [null, undefined],
])('the switch %p reads as %p; without a reading the document is refused', (value, expected) => {
  // Values become trimmed text first: ' Yes ' matches "yes" whatever its case, while 2 becomes
  // "2", which is in neither list.
  expect(read({ isMaintenanceMode: value })?.isMaintenanceMode).toBe(expected);
  // The default stands in for a missing switch only, so an unreadable one is refused here too.
  expect(read({ isOnboardingEnabled: value })?.isOnboardingEnabled).toBe(expected);
});

it('gives an older document its one address at every store', () => {
  const url = 'https://noka.example/app';
  expect(read({ android: { ...release, updateUrl: url } })?.android?.updateUrls).toEqual({
    bazaar: url,
    myket: url,
    directWeb: url,
  });
  // A blank address is not spread over the stores, which leaves `updateUrls` missing; the one
  // below is spread, but is no URL without a scheme.
  expect(read({ android: { ...release, updateUrl: ' ' } })).toBeUndefined();
  expect(read({ android: { ...release, updateUrl: 'noka.example' } })).toBeUndefined();
});

it('drops a broken release of the sibling app, but refuses a document with any other broken part', () => {
  const player = { latestVersion: '1.0.0', versionCode: 0, downloadUrl: 'https://noka.example/player' };
  expect(read({ player })).toMatchObject(document);
  // The version code 0 is under the least allowed 1; the schema catches that failure and leaves
  // the player out.
  expect(read({ player })?.player).toBeUndefined();
  // Being optional excuses a missing block, not one without its `updateUrl`.
  expect(read({ ios: release })).toBeUndefined();
  expect(read({ maintenanceMessage: { fa: '' } })).toBeUndefined();
});

it('is read without code being compiled, which takes a phone long', () => {
  jest.resetModules();
  // The spy is set before the schema is loaded afresh, so compiling at load time would be counted
  // as well as compiling during the parse.
  const compile = jest.spyOn(globalThis, 'Function');
  jest.requireActual<typeof import('./remoteAppConfig')>('./remoteAppConfig').remoteAppConfigSchema.parse(appConfig);
  expect(compile).not.toHaveBeenCalled();
});
