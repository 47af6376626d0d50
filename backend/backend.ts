/*
 * Builds the backend's one request handler around a database, the accounts and a set of switches
 * that tests can turn. `createBackend` prepares these once; after that each request passes the
 * controls, the headers for other origins and a forced fault before it reaches events, accounts, a
 * route or a file. Anything on the way may throw a `Refusal`, which `answerFailure` turns into the
 * JSON of an error. The clock is `switches.now()` throughout, so the `Date` header, the log and
 * the routes agree on the time. Durations are measured apart from it.
 */
import { mkdirSync } from 'node:fs';
import type { IncomingMessage, ServerResponse } from 'node:http';
import { join } from 'node:path';
import { setTimeout as wait } from 'node:timers/promises';
import Database from 'better-sqlite3';
import { appConfig } from './appConfig';
import { CALLER_HEADER, createAuth } from './auth';
import { EventStream, type Learner, Refusal, type Route } from './contract';
import { breakOff } from './development/breakOff';
import { answerControl } from './development/controls';
import { scenarioReply } from './development/pathScenario';
import { Switches } from './development/switches';
import { allowOtherOrigins, isInStore, isLocalOrigin } from './http/origins';
import { fit, queryValues } from './http/fit';
import { webHeaders } from './http/webHeaders';
import { jsonOrText, shownBody, shownHeaders, shownPath, shownQuery } from './development/shownRequest';
import { parseBody, readBody, sendJson } from './http/body';
import { findFile, sendFile } from './http/files';
import { createRouter } from './http/router';
import { families } from './routes/index';
import { seedLearners } from './seed/seedLearners';

export interface BackendSettings {
  /** Where the database and uploaded files are kept. */
  dataFolder: string;
  /** Films, pictures and subtitles. */
  mediaFolder: string;
  /** The exported app. */
  appFolder: string;
  /** Opens the controls for tests under `/dev/`. */
  controls: boolean;
  /**
   * Writes a line to the console for each request. The log that tests read depends on `controls`
   * instead.
   */
  logRequests: boolean;
}

type Handler = (req: IncomingMessage, res: ServerResponse) => Promise<void>;

/**
 * Holds where a route sets no `maxBytes` of its own. Events may be ten times as large.
 */
const USUAL_BODY_BYTES = 1_000_000;
const EVENT_BODY_BYTES = 10_000_000;

/**
 * The order counts: accounts make their tables first, then the route families theirs, and only
 * then are the learners filled in. Seeding runs at each start, so also on a database that is
 * already in use.
 */
export async function createBackend(settings: BackendSettings): Promise<Handler> {
  const storeFolder = join(settings.dataFolder, 'store');
  mkdirSync(storeFolder, { recursive: true });
  const switches = new Switches();
  const db = openDatabase(settings.dataFolder);
  // No mail is sent. The token is kept among the switches.
  const auth = await createAuth(db, (email, token) => switches.passwordResets.push({ email, token }));
  for (const { tables } of families) if (tables) db.exec(tables);
  await seedLearners(db, switches.now());
  const findRoute = createRouter(families.flatMap(({ routes }) => routes));

  return async function answer(req, res) {
    const started = performance.now();
    // Only the first question mark divides: `/a?b?c` gives `/a` and `b?c`. The path stays encoded
    // until a file is looked for.
    const [path = '/', query = ''] = (req.url ?? '/').split(/\?(.*)/s);
    const method = req.method ?? 'GET';
    if (settings.logRequests) {
      // `close` comes also when the connection breaks before the answer is complete; `finish`
      // would not.
      res.on('close', () => {
        console.log(`${method} ${shownPath(path)} ${res.statusCode} ${Math.round(performance.now() - started)} ms`);
      });
    }
    res.setHeader('Date', switches.now().toUTCString());
    try {
      if (path.startsWith('/dev/') && settings.controls) {
        // Only browsers send an origin by themselves. A request without one, as from a test or a
        // script, passes.
        if (req.headers.origin && !isLocalOrigin(req.headers.origin)) {
          throw new Refusal(403, 'FORBIDDEN', 'The controls are for this computer');
        }
        const body = await parseBody(await readBody(req, USUAL_BODY_BYTES), 'application/json');
        sendJson(res, 200, await answerControl({ method, path, body, db, switches, storeFolder }));
        return;
      }
      allowOtherOrigins(req, res, path);
      if (method === 'OPTIONS') {
        res.writeHead(204).end();
        return;
      }
      // The `await` keeps a rejection inside this `try`. Without it the request would get no
      // answer.
      await answerOutside(req, res, { method, path, query, started });
    } catch (error) {
      answerFailure(res, error);
    }
  };

  // `path` is still encoded, `query` comes without its question mark, and `started` is a reading
  // of `performance.now()`, not a time of day.
  interface Target {
    method: string;
    path: string;
    query: string;
    started: number;
  }

  async function answerOutside(req: IncomingMessage, res: ServerResponse, target: Target): Promise<void> {
    const { method, path } = target;
    // The route is looked up before the body is read, because it may set the limit for it.
    const match = findRoute(method, path);
    // `/api` and `/api/x` are services, `/apiary` is a page. `dev` is among them so that closed
    // controls give 404 and not the app.
    const isService = /^\/(api|ingest|dev)(\/|$)/.test(path);
    const isEvent = path.startsWith('/ingest') || /^\/api\/\d+\/(envelope|store)\/?$/.test(path);
    const body = isService
      ? await readBody(req, isEvent ? EVENT_BODY_BYTES : (match?.route.maxBytes ?? USUAL_BODY_BYTES))
      : Buffer.alloc(0);
    const isLogged = settings.controls && ((isService && !isEvent) || isInStore(path));
    // Recorded before a fault is taken, so that requests made to fail are in the log too.
    if (isLogged) recordRequest(req, res, target, body);

    const fault = switches.takeFault(method, path);
    if (fault?.delayMs) await wait(fault.delayMs);
    // Leaves the connection open without a word until the client gives up.
    if (fault?.silent) return;
    // Zero is a real value here, hence the comparison with `undefined`. There is no return: the
    // answer is still produced below, on the response that `breakOff` was given.
    if (fault?.breakAfter !== undefined) breakOff(res, fault.breakAfter);
    if (fault?.status !== undefined) return sendJson(res, fault.status, fault.body);

    const sample = switches.pathScenario && scenarioReply(switches.pathScenario, target);
    if (sample) return sendJson(res, 200, sample);

    if (isEvent) return takeEvents(res, path, body);
    if (path.startsWith('/api/auth/')) return answerAuth(req, res, body);
    if (match) return answerRoute(req, res, match, target.query, body);
    // From here on only files and pages are left. An unknown service must not fall through to
    // them, or the client would get HTML where it expects JSON.
    if (isService) throw new Refusal(404, 'NOT_FOUND', 'There is no such endpoint');
    if (method !== 'GET' && method !== 'HEAD') throw new Refusal(405, 'METHOD_NOT_ALLOWED', 'Files can only be read');
    sendContent(req, res, path);
  }

  function recordRequest(req: IncomingMessage, res: ServerResponse, target: Target, body: Buffer): void {
    const { method, path, query, started } = target;
    const record = {
      at: switches.now().toISOString(),
      method,
      path: shownPath(path),
      query: shownQuery(query),
      headers: shownHeaders(webHeaders(req)),
      body: shownBody(path, body, req.headers['content-type']),
      status: null as number | null,
      ms: null as number | null,
    };
    // The entry goes in with null for status and duration, and the same object is completed at
    // `finish`. A request that is left silent or broken off keeps the nulls.
    switches.recordRequest(record);
    res.on('finish', () => {
      record.status = res.statusCode;
      record.ms = Math.round(performance.now() - started);
    });
  }

  /** Analytics batches and crash reports end in the log of events, where somebody can read it. */
  function takeEvents(res: ServerResponse, path: string, body: Buffer): void {
    if (settings.controls) {
      // Each line is taken as one piece of JSON, and the empty one after a last line break is
      // dropped.
      const lines = body.toString('utf8').split('\n').filter(Boolean);
      const payload = lines.map(jsonOrText);
      switches.recordEvent({ kind: path.startsWith('/ingest') ? 'analytics' : 'crash', path, payload });
    }
    // The sender gets the same reply when the controls are closed and nothing has been kept.
    sendJson(res, 200, { status: 1, featureFlags: {}, flags: {} });
  }

  async function answerAuth(req: IncomingMessage, res: ServerResponse, body: Buffer): Promise<void> {
    const headers = webHeaders(req);
    // Set last, so that it replaces whatever the client sent under this name. Otherwise a caller
    // could choose whom his failed tries are counted for.
    headers.set(CALLER_HEADER, req.socket.remoteAddress ?? '');
    // An empty body is passed as `undefined`, since a `Request` with GET refuses to have one.
    const answer = await auth.handler(
      new Request(`http://${req.headers.host ?? 'localhost'}${req.url}`, {
        method: req.method,
        headers,
        body: body.length > 0 ? new Uint8Array(body) : undefined,
      }),
    );
    // Cookies come one by one in this loop, and each `setHeader` would replace the one before.
    // They are set together afterwards, as a list.
    for (const [name, value] of answer.headers) if (name !== 'set-cookie') res.setHeader(name, value);
    res.setHeader('Set-Cookie', answer.headers.getSetCookie());
    res.writeHead(answer.status).end(Buffer.from(await answer.arrayBuffer()));
  }

  async function answerRoute(
    req: IncomingMessage,
    res: ServerResponse,
    { route, params }: { route: Route; params: Record<string, string> },
    query: string,
    body: Buffer,
  ): Promise<void> {
    const learner = await signedInLearner(req);
    // Comes before `fit`, so that a guest learns that he has to sign in and not what is wrong with
    // his data.
    if (route.access === 'learner' && !learner) throw new Refusal(401, 'UNAUTHORIZED', 'Nobody is signed in');
    const headers = webHeaders(req);
    const call = {
      params,
      query: fit(route.query, queryValues(query), 'query'),
      body: route.body && fit(route.body, await parseBody(body, req.headers['content-type']), 'body'),
      learner,
      guestId: headers.get('x-guest-id'),
      headers,
      db,
      auth,
      now: switches.now(),
      storeFolder,
    };
    // The routes expect calls of different shapes and stand in one list, so no single type suits
    // them all. `fit` has checked query and body against this very route.
    const answer = await route.handler(call as never);
    if (answer instanceof EventStream) await sendEvents(res, answer);
    else sendJson(res, route.status ?? 200, answer);
  }

  /** A token that no longer opens a session is refused, even where a guest may call. */
  async function signedInLearner(req: IncomingMessage): Promise<Learner | null> {
    if (!req.headers.authorization) return null;
    // Only the token is passed on. A cookie opens no session for the routes.
    const headers = new Headers({ authorization: req.headers.authorization, host: req.headers.host ?? 'localhost' });
    const session = await auth.api.getSession({ headers });
    if (!session) throw new Refusal(401, 'UNAUTHORIZED', 'The session has ended');
    const { id, name, email, image, role, cefrLevel } = session.user;
    return { id, name, email, image: image ?? null, role: role ?? 'user', cefrLevel: cefrLevel ?? null };
  }

  function sendContent(req: IncomingMessage, res: ServerResponse, encodedPath: string): void {
    // Decoded once, before anything is compared, so `%2f` counts as a slash in each check below.
    const path = decodePath(encodedPath);
    if (isInStore(path)) {
      // Cuts off the first folder: `/noka/films/a.m4s` becomes `films/a.m4s`.
      const key = path.slice(path.indexOf('/', 1) + 1);
      if (key === 'app-config.json') return sendJson(res, 200, switches.appConfig ?? appConfig);
      // The media folder goes first, so an uploaded file cannot hide a film of the same name.
      const file = findFile(settings.mediaFolder, key) ?? findFile(storeFolder, key);
      if (!file) throw new Refusal(404, 'NOT_FOUND', 'There is no such file');
      return sendFile(req, res, file);
    }
    // A word in an address may hold a dot, like a file's name.
    const isPage = !/\.[^/]*$/.test(path) || req.headers.accept?.includes('text/html');
    // A file that exists wins over a page of the same address.
    const file = findFile(settings.appFolder, path) ?? (isPage ? findFile(settings.appFolder, 'index.html') : null);
    if (!file) throw new Refusal(404, 'NOT_FOUND', 'There is no such file, or the app has not been built yet');
    // A name with 32 hexadecimal digits before its ending changes with its content, so browsers
    // may keep it for a year without asking.
    const isHashed = /[.-][0-9a-f]{32}\.\w+$/.test(path);
    sendFile(req, res, file, isHashed ? { 'Cache-Control': 'public, max-age=31536000, immutable' } : {});
  }
}

/**
 * Creates folder and file where there are none. With WAL, `NORMAL` keeps confirmed writes when the
 * process ends, though a power cut may take the last ones.
 */
export function openDatabase(folder: string) {
  mkdirSync(folder, { recursive: true });
  const db = new Database(join(folder, 'noka.db'));
  db.pragma('journal_mode = WAL');
  db.pragma('synchronous = NORMAL');
  return db;
}

/** The file is no database, or holds nonsense. */
export const isDamage = (error: unknown): boolean =>
  error instanceof Database.SqliteError && /^SQLITE_(NOTADB|CORRUPT)/.test(error.code);

function answerFailure(res: ServerResponse, error: unknown): void {
  // The head has gone out, so no status can be sent any more. Cutting the connection shows the
  // client that the answer is not complete.
  if (res.headersSent || res.destroyed) {
    res.destroy();
    return;
  }
  const refusal = error instanceof Refusal ? error : new Refusal(500, 'INTERNAL', 'The backend failed');
  // Only unexpected errors are printed. The client gets a general message for them, without the
  // details.
  if (refusal !== error) console.error(error);
  const { status, code, message, data } = refusal;
  sendJson(res, status, { message, error: { message, data: { code, ...data } } });
}

async function sendEvents(res: ServerResponse, { events }: EventStream): Promise<void> {
  res.writeHead(200, { 'Content-Type': 'text/event-stream; charset=utf-8', 'Cache-Control': 'no-store' });
  // Leaving the loop early also closes the source of the events. If the source throws, the head is
  // already sent and `answerFailure` cuts the connection.
  for await (const { event, data } of events) {
    if (res.destroyed) return;
    // JSON has no raw line breaks, so the data fits on one line. The empty line ends the event.
    res.write(`event: ${event}\ndata: ${JSON.stringify(data)}\n\n`);
  }
  res.end();
}

function decodePath(path: string): string {
  try {
    return decodeURIComponent(path);
  } catch {
    // A broken escape such as `%zz` would otherwise count as a failure of the backend and give
    // 500.
    throw new Refusal(400, 'PATH_NOT_READABLE', 'The path is not encoded properly');
  }
}
