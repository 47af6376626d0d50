import { buildWebApp } from '../../scripts/project/buildWebApp.mjs';

/** Our own web build, of the sources as they are now. */
export function ownApp(): string {
  const folder = process.env.APP_DIR ?? 'dist';
  buildWebApp(folder);
  return folder;
}
