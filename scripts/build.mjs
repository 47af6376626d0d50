// npm run build: the web app into dist/, or into the folder that the setting APP_DIR names.
import { buildWebApp } from './project/buildWebApp.mjs';

buildWebApp(process.env.APP_DIR ?? 'dist');
