import { AsyncLocalStorage, AsyncResource } from 'node:async_hooks';

interface Timer {
  at: number;
  callback: () => void;
}

/**
 * The time of all phones and the backend. It stands still until it is told to pass, and then goes from one timer to the
 * next: nobody waits for it.
 */
export class PassingTime {
  now = Date.UTC(2026, 0, 1);
  private readonly timers = new Set<Timer>();
  /** Whose code runs, through all that it waits for: each phone sees its own clock. */
  private readonly acting = new AsyncLocalStorage<{ clockMs: number }>();

  constructor() {
    const clock = () => this.now + (this.acting.getStore()?.clockMs ?? 0);
    const construct = (date: DateConstructor, parts: unknown[]) =>
      Reflect.construct(date, parts.length > 0 ? parts : [clock()]) as Date;
    const setTimeout = (callback: () => void, ms = 0) => {
      const timer = { at: this.now + ms, callback: AsyncResource.bind(callback) };
      this.timers.add(timer);
      return timer;
    };
    const clearTimeout = (timer: Timer) => void this.timers.delete(timer);
    Date.now = clock;
    Object.assign(globalThis, { Date: new Proxy(Date, { construct }), setTimeout, clearTimeout });
  }

  /** Runs what belongs to a phone. `clockMs` says how far its clock is ahead. */
  as<T>(phone: { clockMs: number }, task: () => T): T {
    return this.acting.run(phone, task);
  }

  async pass(ms: number): Promise<void> {
    const end = this.now + ms;
    while (await this.goOn(end));
    this.now = end;
  }

  /** Lets pass what this takes, but not for ever. */
  async finish(work: Promise<unknown>): Promise<void> {
    const latest = this.now + 3_600_000;
    let isDone = false;
    const end = () => (isDone = true);
    work.then(end, end);
    for (await quiet(); !isDone; await quiet()) {
      if (!(await this.goOn(latest))) throw new Error('Something never ends');
    }
  }

  /** Goes on to the next timer. False when there is none until then. */
  private async goOn(end: number): Promise<boolean> {
    await quiet();
    let next: Timer | undefined;
    for (const timer of this.timers) if (timer.at <= end && !(next && next.at <= timer.at)) next = timer;
    if (!next) return false;
    this.timers.delete(next);
    this.now = Math.max(this.now, next.at);
    next.callback();
    return true;
  }
}

/** Waits until everything that goes on waits for a timer. */
export const quiet = () => new Promise((resolve) => setImmediate(resolve));
