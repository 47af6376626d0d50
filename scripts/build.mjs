// npm run build: the web app into dist/, or into the folder that the setting APP_DIR names.
import { appFolder, buildWebApp } from './project/buildWebApp.mjs';
import { installPackages } from './project/installPackages.mjs';

await installPackages();
buildWebApp(appFolder);
