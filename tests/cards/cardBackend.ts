/*
 * Answers the phones' requests by calling the backend's card routes directly, on a database in
 * memory. A request passes from route to session to fitted input to handler, and each answer that
 * can be tied to a learner and a word is also told to `onAnswer`. A learner needs `openSession`
 * first, since a request without a known token gets 401.
 */
import crypto from 'node:crypto';
import Sqlite from 'better-sqlite3';
import type { AuthSession } from '@/core/session/authStore';
import { Refusal } from '../../backend/contract';
import { fit, queryValues } from '../../backend/http/fit';
import { createRouter } from '../../backend/http/router';
import { studyDayTable } from '../../backend/learning/studyDays';
import { flashcards } from '../../backend/routes/flashcards';

export interface BackendCard {
  id: string;
  client_card_id: string;
  translation: string;
}

/** The development backend's own routes for cards, in this process, where every run takes the same course. */
export class CardBackend {
  private readonly db = new Sqlite(':memory:');
  private readonly findRoute = createRouter(flashcards.routes);
  /** Who is signed in with which token. */
  private readonly sessions = new Map<string, string>();
  /** The words of all ids that cards have or had, also those that devices gave them. */
  private readonly words = new Map<string, string>();
  /**
   * Tokens and card ids share this counter, so no number is used twice: after the token `sima-1`
   * the next card is `card-2`.
   */
  private lastId = 0;

  constructor(private readonly onAnswer: (learner: string, word: string, what: string) => void) {
    this.db.exec(`${flashcards.tables} ${studyDayTable}`);
    // Counted ids instead of random ones let the same seed give the same run.
    jest.spyOn(crypto, 'randomUUID').mockImplementation(() => `card-${++this.lastId}` as never);
  }

  openSession(learner: string): AuthSession {
    const token = `${learner}-${++this.lastId}`;
    this.sessions.set(token, learner);
    return { session: { id: token, token, expiresAt: '2100-01-01T00:00:00.000Z' }, user: { id: learner } };
  }

  endSessions(learner: string): void {
    for (const [token, name] of this.sessions) if (name === learner) this.sessions.delete(token);
  }

  answer(phone: string, address: string, request: RequestInit, now: Date): Response {
    const { method = 'GET' } = request;
    const { pathname, search } = new URL(address);
    const headers = new Headers(request.headers);
    const learner = this.sessions.get(headers.get('authorization')?.replace('Bearer ', '') ?? '');
    const match = this.findRoute(method, pathname);
    const given = request.body ? JSON.parse(String(request.body)) : undefined;
    const reply = (status: number, body: unknown = {}) => {
      // A request that names only a card, such as a deletion, finds its word through the id in its
      // path.
      const word = given?.word ?? this.words.get(match?.params.id ?? '');
      const age = headers.get('x-action-age') ?? 0;
      const what = `${method} ${pathname} from phone ${phone}, ${age} s old, is answered with ${status}`;
      if (learner && word) this.onAnswer(learner, word, what);
      // The date is the `now` that was passed in, whatever the phone's own clock says.
      return new Response(JSON.stringify(body), { status, headers: { Date: now.toUTCString() } });
    };
    if (!match) return reply(404);
    if (!learner) return reply(401);
    const { route, params } = match;
    try {
      // Fitting happens inside the `try`, so that a `Refusal` thrown there becomes an answer like
      // one from the handler.
      const call = {
        params,
        query: fit(route.query, queryValues(search.slice(1)), 'query'),
        body: fit(route.body, given, 'body'),
        learner: { id: learner },
        headers,
        db: this.db,
        now,
      };
      const answer = route.handler(call as never) as { data: { id?: string } };
      // Both ids lead to the word: with `one-3` from the phone and `card-5` from the backend,
      // later requests may use either.
      for (const id of given?.clientCardId ? [given.clientCardId, answer.data.id] : []) this.words.set(id, given.word);
      return reply(route.status ?? 200, answer);
    } catch (error) {
      // Any other error is no answer of the service and goes on to the caller.
      if (!(error instanceof Refusal)) throw error;
      return reply(error.status);
    }
  }

  /**
   * Grades are counted in a subquery, so a card without any is still listed, with 0.
   */
  cardsOf(learner: string) {
    return this.db
      .prepare<unknown[], BackendCard & { word: string; gradeCount: number }>(
        `select id, client_card_id, word_key as word, translation,
           (select count(*) from flashcard_grade where flashcard_id = flashcard.id) as gradeCount
         from flashcard where user_id = ? order by word_key`,
      )
      .all(learner);
  }
}
