// npm start: the app and its backend on one port, from a fresh clone too.
import { appFolder, buildWebApp } from './project/buildWebApp.mjs';
import { installPackages } from './project/installPackages.mjs';

await installPackages();
buildWebApp(appFolder);
await import('tsx');
await import('../backend/main.ts');
