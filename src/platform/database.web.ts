import type { Db, Param } from './databaseTypes';

type Reply = { id: number; value?: unknown; error?: string; busy?: true };

declare global {
  interface Window {
    /** Started by the page itself, before the app. */
    databaseWorker?: Worker;
  }
}

const waiting = new Map<number, (reply: Reply) => void>();
let worker: Worker | undefined;
let lastId = 0;

let tellElsewhere = () => {};

/**
 * Opens (or creates) the database file `name` in the browser's own file system. While another tab has the files, it
 * says so and waits for them.
 */
export async function openDb(name: string, onElsewhere = () => {}): Promise<Db> {
  tellElsewhere = onElsewhere;
  await callDatabaseWorker('open', { name });
  return connectionTo(name);
}

/** One operation of the database worker; other modules of `platform/` use it for whole files. */
export function callDatabaseWorker<T>(op: string, args: object): Promise<T> {
  worker ??= startWorker();
  const id = ++lastId;
  return new Promise<T>((resolve, reject) => {
    waiting.set(id, (reply) =>
      reply.error === undefined ? resolve(reply.value as T) : reject(new Error(reply.error)),
    );
    worker?.postMessage({ id, op, args });
  });
}

/** The connection to a database that the worker has opened under this name. */
export function connectionTo(name: string): Db {
  const all = <T>(sql: string, params: Param[]) => callDatabaseWorker<T[]>('all', { name, sql, params });
  return {
    execAsync: (sql) => callDatabaseWorker('exec', { name, sql }),
    runAsync: (sql, params) => callDatabaseWorker('run', { name, sql, params }),
    getAllAsync: all,
    getFirstAsync: async <T>(sql: string, params: Param[]) => (await all<T>(sql, params))[0] ?? null,
    prepareAsync: async (sql) => {
      const statement = await callDatabaseWorker<number>('prepare', { name, sql });
      return {
        executeAsync: (params) => callDatabaseWorker('execute', { statement, params }),
        finalizeAsync: () => callDatabaseWorker('finalize', { statement }),
      };
    },
    closeAsync: () => callDatabaseWorker('close', { name }),
  };
}

function startWorker(): Worker {
  const started = window.databaseWorker ?? new Worker('/sqlite/worker.mjs', { type: 'module' });
  window.databaseWorker = undefined;
  started.onmessage = ({ data }: MessageEvent<Reply>) => {
    if (data.busy) tellElsewhere();
    waiting.get(data.id)?.(data);
    waiting.delete(data.id);
  };
  started.onerror = (event) => {
    for (const [id, reply] of waiting)
      reply({ id, error: `The database worker failed: ${event.message ?? 'not loaded'}` });
    waiting.clear();
    worker = undefined; // the next call tries to load it again
  };
  return started;
}
