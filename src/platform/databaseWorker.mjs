// SQLite's official WASM build on the browser's private files, in a plain module worker outside the bundler.
import init from './sqlite3.mjs';

globalThis.sqlite3ApiConfig = { warn() {} };

// One tab at a time may hold the files; the next one waits here until the first is closed.
let isWaiting = false;
const filesAreOurs = new Promise((ok) => {
  const hold = () => {
    isWaiting = false;
    ok();
    return new Promise(() => {});
  };
  navigator.locks.request('noka-databases', { ifAvailable: true }, (lock) => {
    if (lock) return hold();
    isWaiting = true;
    navigator.locks.request('noka-databases', hold);
  });
});

let sqlite3, pool;
const ready = filesAreOurs.then(async () => {
  sqlite3 = await init({ print() {}, printErr() {} });
  pool = await sqlite3.installOpfsSAHPoolVfs({ name: 'noka', initialCapacity: 6 });
  // The page may name a database that it is going to ask for; a failure is told when it does.
  const first = new URL(location).searchParams.get('open');
  try {
    if (first) operations.open({ name: first });
  } catch {}
});

const open = new Map();
const statements = new Map();
let lastStatement = 0;
const bind = (params) => (params?.length ? { bind: params } : {});
const has = (name) => pool.getFileNames().includes(`/${name}`);

const operations = {
  open({ name }) {
    if (open.has(name)) return;
    const db = new pool.OpfsSAHPoolDb(`/${name}`);
    // Exclusive locking keeps the write-ahead log in memory: 2 ms a commit, not 13.
    db.exec('PRAGMA locking_mode=EXCLUSIVE; PRAGMA journal_mode=WAL; PRAGMA synchronous=NORMAL');
    open.set(name, db);
  },
  /** A database that is only read lives in memory, where a page costs no call to the browser's storage. */
  openForReading({ name, bytes = pool.exportFile(`/${name}`) }) {
    if (open.has(name)) return;
    const { capi, wasm, oo1 } = sqlite3;
    const db = new oo1.DB(':memory:');
    const flags = capi.SQLITE_DESERIALIZE_FREEONCLOSE | capi.SQLITE_DESERIALIZE_READONLY;
    const content = wasm.allocFromTypedArray(bytes);
    db.checkRc(capi.sqlite3_deserialize(db.pointer, 'main', content, bytes.length, bytes.length, flags));
    open.set(name, db);
  },
  exec({ name, sql }) {
    open.get(name).exec(sql);
  },
  run({ name, sql, params }) {
    const db = open.get(name);
    db.exec({ sql, ...bind(params) });
    return { changes: db.changes(), lastInsertRowId: Number(sqlite3.capi.sqlite3_last_insert_rowid(db)) };
  },
  all({ name, sql, params }) {
    return open.get(name).exec({ sql, ...bind(params), rowMode: 'object', returnValue: 'resultRows' });
  },
  prepare({ name, sql }) {
    statements.set(++lastStatement, open.get(name).prepare(sql));
    return lastStatement;
  },
  execute({ statement, params }) {
    const prepared = statements.get(statement);
    try {
      prepared.bind(params).step();
    } finally {
      prepared.reset();
    }
  },
  finalize({ statement }) {
    statements.get(statement)?.finalize();
    statements.delete(statement);
  },
  close({ name }) {
    open.get(name)?.close();
    open.delete(name);
  },
  has({ name }) {
    return has(name);
  },
  /** Writes a whole database file in one step: a write to another database between two chunks would take its slot. */
  async importFile({ name, bytes }) {
    await pool.reserveMinimumCapacity(pool.getFileCount() + 3);
    pool.importDb(`/${name}`, bytes);
  },
  remove({ name }) {
    open.get(name)?.close();
    open.delete(name);
    if (has(name)) pool.unlink(`/${name}`);
  },
};

self.onmessage = async ({ data: { id, op, args } }) => {
  if (isWaiting) postMessage({ busy: true });
  try {
    await ready;
    postMessage({ id, value: await operations[op](args) });
  } catch (error) {
    postMessage({ id, error: String(error?.message ?? error) });
  }
};
