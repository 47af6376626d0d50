// SQLite's WASM build is served as it is, beside the bundle.
import { copyFileSync, mkdirSync } from 'node:fs';

const from = 'node_modules/@sqlite.org/sqlite-wasm/sqlite-wasm/jswasm/';
mkdirSync('public/sqlite', { recursive: true });
for (const file of ['sqlite3.mjs', 'sqlite3.wasm']) copyFileSync(from + file, `public/sqlite/${file}`);
