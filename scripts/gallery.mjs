// npm run gallery: every piece of the interface kit on one page, in both themes and directions.
import { buildWebApp } from './project/buildWebApp.mjs';
import { installPackages } from './project/installPackages.mjs';

process.env.APP_DIR = 'dist-gallery';
await installPackages();
buildWebApp('dist-gallery', { NOKA_GALLERY: '1' });
await import('tsx');
await import('../backend/main.ts');
