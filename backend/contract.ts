import type { Database } from 'better-sqlite3';
import { z } from 'zod';
import type { Endpoint, ReplyOf } from '@/api/operations';
import type { Auth } from './auth';

/** A group of endpoints that belong together, and the tables in which they keep what learners do. */
export interface Family {
  /** `create table if not exists …`; run at every start, before the first request. */
  tables?: string;
  routes: Route[];
}

export interface Learner {
  id: string;
  name: string;
  email: string;
  image: string | null;
  role: string;
  cefrLevel: string | null;
}

/** Who may call: anybody ("guest"; a signed-in learner is still recognised), or only who is signed in. */
type Access = 'guest' | 'learner';

export interface Call<Path extends string, Who extends Access, Body, Query> {
  params: PathParams<Path>;
  query: Query;
  body: Body;
  learner: Who extends 'learner' ? Learner : Learner | null;
  /** The installation's own id, sent with every request of the app. */
  guestId: string | null;
  headers: Headers;
  db: Database;
  /** The accounts' own service, for passwords and sessions. */
  auth: Auth;
  /** The server's clock, which tests can move. */
  now: Date;
  /** The folder of uploaded files; `uploads/x.png` there is `/noka/uploads/x.png` outside. */
  storeFolder: string;
}

type PathParams<Path extends string> = Path extends `${string}:${infer Name}/${infer Rest}`
  ? Record<Name, string> & PathParams<`/${Rest}`>
  : Path extends `${string}:${infer Name}`
    ? Record<Name, string>
    : unknown;

type Method = 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE';

/** "/videos/:id" as the app's table of endpoints writes it: "/videos/{id}". */
type TablePath<Path extends string> = Path extends `${infer Before}:${infer Name}/${infer After}`
  ? `${Before}{${Name}}/${TablePath<After>}`
  : Path extends `${infer Before}:${infer Name}`
    ? `${Before}{${Name}}`
    : Path;

/** What the table says that the app reads. An endpoint that is not there has no answer. */
type Reply<Verb extends Method, Path extends string> = ReplyOf<Extract<Endpoint, `${Verb} ${TablePath<Path>}`>>;

interface RouteSpec<Verb extends Method, Path extends string, Who extends Access, Body, Query, Answer> {
  method: Verb;
  /** Segments that begin with a colon are parameters. */
  path: Path;
  access: Who;
  /** Shape of the JSON body, or `formBody` for a multipart one. A body that does not fit is refused with 400. */
  body?: z.ZodType<Body>;
  /** Shape of the query; values arrive as texts, repeated ones (`types=A&types=B`, `types[]=A`) as lists. */
  query?: z.ZodType<Query>;
  /** The largest body accepted, in bytes. */
  maxBytes?: number;
  /** Status of a good answer, 200 when not given. */
  status?: number;
  /** Gives the JSON answer or an `EventStream`; throws a `Refusal`. */
  handler(call: Call<Path, Who, Body, Query>): Answer | Promise<Answer> | EventStream;
}

/** A route whose types are settled; the handler is only ever called with what the schemas gave. */
export type Route = Omit<RouteSpec<Method, string, Access, unknown, unknown, unknown>, 'handler'> & {
  handler(call: never): unknown;
};

export function route<
  Verb extends Method,
  Path extends string,
  Who extends Access,
  Body = undefined,
  Query = undefined,
>(spec: RouteSpec<Verb, Path, Who, Body, Query, Reply<Verb, Path>>): Route {
  return spec;
}

/** An answer that says no. The app reads the code at `error.data.code`. */
export class Refusal extends Error {
  constructor(
    readonly status: number,
    readonly code: string,
    message: string,
    /** More members for `error.data`, such as `errorCode`, `used` and `limit`. */
    readonly data: Record<string, unknown> = {},
  ) {
    super(message);
  }
}

/** Answers as server-sent events, one after the other, each with its data as JSON. */
export class EventStream {
  constructor(readonly events: AsyncIterable<{ event: string; data: unknown }>) {}
}

export const formBody = z.instanceof(FormData);

/** The usual paging of lists: `?page=2&limit=50`. */
export const pageQuery = (limit: { usual: number; most: number }) =>
  z.object({
    page: z.coerce.number().int().min(1).default(1),
    limit: z.coerce.number().int().min(1).max(limit.most).default(limit.usual),
  });
