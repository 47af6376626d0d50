import { appFolder, buildWebApp } from '../../scripts/project/buildWebApp.mjs';

/** Our own web build, of the sources as they are now. */
export function ownApp(): string {
  buildWebApp(appFolder);
  return appFolder;
}

/** The same sources with pages for measurements in place of the app's. */
export function measuringApp(): string {
  const folder = 'dist-bench';
  buildWebApp(folder, { NOKA_BENCH: '1' });
  return folder;
}
