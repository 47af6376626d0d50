/*
 * Counts uses per owner, Tehran day and task in one table row each. Counting does not check the
 * limit, so a caller has to ask isUsedUp first.
 */
import type { Database } from 'better-sqlite3';
import type { Learner } from '../contract';
import { tehranDay } from './studyDays';

/** What somebody has asked of the language helpers, day by day. */
export const aiUseTable = `
  create table if not exists ai_use (
    user_id text not null,
    day text not null,
    kind text not null,
    used integer not null,
    primary key (user_id, day, kind)
  ) without rowid;
`;

const NO_LIMIT = -1;

const LIMITS = { explain: 20, check: 50, transcribe: 50 };
const GUEST_EXPLANATIONS = 5;

type AiTask = keyof typeof LIMITS;

/** The account of one learner, or of an installation that nobody has signed in on. */
export class AiQuota {
  private readonly owner: string;
  readonly limit: number;
  private readonly day: string;

  constructor(
    private readonly db: Database,
    user: Learner | { guestId: string },
    private readonly task: AiTask,
    now: Date,
  ) {
    const isGuest = 'guestId' in user;
    this.owner = isGuest ? `guest/${user.guestId}` : user.id;
    // A guest gets 5 whatever the task; a premium learner gets -1, which isUsedUp must test first,
    // as 0 >= -1 would already be true.
    this.limit = isGuest ? GUEST_EXPLANATIONS : user.role === 'premium' ? NO_LIMIT : LIMITS[task];
    // The day is fixed here, so an object kept past midnight goes on counting for the old day.
    this.day = tehranDay(now);
  }

  get used(): number {
    const used = this.db
      .prepare('select used from ai_use where user_id = ? and day = ? and kind = ?')
      .pluck()
      .get(this.owner, this.day, this.task);
    return Number(used ?? 0);
  }

  get isUsedUp(): boolean {
    return this.limit !== NO_LIMIT && this.used >= this.limit;
  }

  count(): void {
    // The first use inserts 1; the next meets the same primary key and makes it 2.
    this.db
      .prepare('insert into ai_use values (?, ?, ?, 1) on conflict do update set used = used + 1')
      .run(this.owner, this.day, this.task);
  }
}
