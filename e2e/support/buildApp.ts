import { appFolder, buildWebApp } from '../../scripts/project/buildWebApp.mjs';

/** Journeys through yesterday's build, or through none, would tell nothing. */
export default () => buildWebApp(appFolder);
