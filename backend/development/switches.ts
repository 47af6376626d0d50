import { z } from 'zod';
import type { PathScenario } from '@/path/model/preview/pathScenarios';
import { matchSegments } from '../http/router';

const faultSchema = z
  .object({
    /** A path as routes write it, `:parameters` included; "*" is every path. */
    path: z.string().min(1),
    method: z.string().optional(),
    /** How many requests it meets; every one when not given. */
    times: z.number().int().min(1).optional(),
    delayMs: z.number().int().min(0).optional(),
    /** Answers with this status, and with `body` when given, instead of asking the route. */
    status: z.number().int().min(200).max(599).optional(),
    body: z.unknown().optional(),
    /** Takes the request and never answers. */
    silent: z.boolean().optional(),
    /** Lets so many pieces of the answer through and cuts the connection in the middle of the next one. */
    breakAfter: z.number().int().min(0).optional(),
  })
  .strict();

type Fault = z.infer<typeof faultSchema>;

interface RequestRecord {
  at: string;
  method: string;
  path: string;
  query: string;
  /** The app's own headers; of the authorization only whether there was one. */
  headers: Record<string, string>;
  body: unknown;
  status: number | null;
  ms: number | null;
}

interface EventRecord {
  kind: 'analytics' | 'crash';
  path: string;
  payload: unknown;
}

const LONGEST_LOG = 5_000;

/** What tests turn and read while the backend runs. */
export class Switches {
  faults: Fault[] = [];
  requests: RequestRecord[] = [];
  events: EventRecord[] = [];
  /** Takes the place of the remote configuration document. */
  appConfig: unknown;
  /** A made-up state that the learning path shows to everybody, in place of their own. */
  pathScenario: PathScenario | null = null;
  clockOffsetMs = 0;
  /** Requests for a new password, newest last: the mail that nobody sends. */
  passwordResets: { email: string; token: string }[] = [];

  now(): Date {
    return new Date(Date.now() + this.clockOffsetMs);
  }

  addFault(fault: unknown): void {
    this.faults.push(faultSchema.parse(fault));
  }

  /** The fault that the newest matching switch asks for. */
  takeFault(method: string, path: string): Fault | undefined {
    const fault = this.faults.findLast(
      (candidate) =>
        (!candidate.method || candidate.method === method) &&
        (candidate.path === '*' || matchSegments(candidate.path.split('/'), path.split('/')) !== null),
    );
    if (fault?.times !== undefined) {
      fault.times -= 1;
      if (fault.times === 0) this.faults = this.faults.filter((other) => other !== fault);
    }
    return fault;
  }

  recordRequest(record: RequestRecord): void {
    remember(this.requests, record);
  }

  recordEvent(record: EventRecord): void {
    remember(this.events, record);
  }
}

function remember<Item>(log: Item[], item: Item): void {
  log.push(item);
  if (log.length > LONGEST_LOG) log.shift();
}
