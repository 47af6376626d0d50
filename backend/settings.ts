/*
 * Resolves the backend's folders and switches once, at import. A relative DATA_DIR or APP_DIR
 * counts from the working directory, the defaults from this folder.
 */
import { join, resolve } from 'node:path';
import type { BackendSettings } from './backend';

const here = import.meta.dirname;
const { DATA_DIR, APP_DIR, LOG_REQUESTS, NODE_ENV } = process.env;

/** What the environment says; the README lists the variables. */
export const settings: BackendSettings = {
  dataFolder: resolve(DATA_DIR ?? join(here, '.data')),
  mediaFolder: join(here, 'media'),
  appFolder: resolve(APP_DIR ?? join(here, '..', 'dist')),
  controls: NODE_ENV !== 'production',
  logRequests: Boolean(LOG_REQUESTS),
};
