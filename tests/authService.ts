// The app loads these late. Here they come first, so that no test runs out of time while they are compiled.
import '@better-auth/expo/client';
import 'better-auth/react';
import { startHttpServer, type Answer, type Received, type TestServer } from './httpServer';

export interface AuthService extends TestServer {
  /** Ends every session, as if they had run out. */
  endSessions(): void;
  /** Takes the place of the service's own answer when it gives one. */
  instead: (request: Received) => Answer | undefined;
  /** The requests of one kind, such as "/get-session". */
  requests(path: string): Received[];
}

/** What the authentication service says to the app, for learners whose e-mail address is their id. */
export async function startAuthService(): Promise<AuthService> {
  let learners = new Map<string, string>();
  const sessionOf = (id: string) => ({
    session: { id: `session of ${id}`, token: `token-${id}`, expiresAt: inDays(7) },
    user: { id, name: id, email: id, createdAt: inDays(-30) },
  });

  const answer = (request: Received): Answer => {
    const other = service.instead(request);
    if (other) return other;
    const token = /session_token=([^;]+)/.exec(request.headers.cookie ?? '')?.[1] ?? '';
    if (request.path.endsWith('/sign-in/email')) {
      const { email } = JSON.parse(request.body);
      learners.set(`token-${email}`, email);
      const cookie = `better-auth.session_token=token-${email}; Max-Age=604800; Path=/; HttpOnly`;
      return { headers: { 'Set-Cookie': cookie }, body: { token: `token-${email}`, user: { id: email } } };
    }
    if (request.path.endsWith('/sign-out')) learners.delete(token);
    if (!request.path.endsWith('/get-session')) return { body: { success: true } };
    const learner = learners.get(token);
    return { body: learner ? sessionOf(learner) : 'null' };
  };

  const server = await startHttpServer(answer);
  const closeServer = server.stop;
  const service: AuthService = Object.assign(server, {
    stop: async () => {
      await closeServer();
      // The library's stores live on for a second, and jest takes a worker that waits for them for a leaking one.
      await new Promise((resolve) => setTimeout(resolve, 1_000));
    },
    endSessions: () => void (learners = new Map()),
    instead: () => undefined,
    requests: (path: string) => service.received.filter((request) => request.path === `/api/auth${path}`),
  });
  return service;
}

export const inDays = (days: number) => new Date(Date.now() + days * 86_400_000).toISOString();
