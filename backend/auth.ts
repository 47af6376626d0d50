import { randomBytes } from 'node:crypto';
import { expo } from '@better-auth/expo';
import { betterAuth } from 'better-auth';
import { createAuthMiddleware } from 'better-auth/api';
import { getMigrations } from 'better-auth/db/migration';
import { bearer } from 'better-auth/plugins/bearer';
import type { Database } from 'better-sqlite3';

/** Names who asks: too many tries at signing in are refused caller by caller. */
export const CALLER_HEADER = 'x-caller-address';

export type Auth = Awaited<ReturnType<typeof createAuth>>;

/** Accounts and sessions, kept in the same database file as the rest. */
export async function createAuth(db: Database, onResetRequest: (email: string, token: string) => void) {
  const auth = betterAuth({
    baseURL: { allowedHosts: ['*'], protocol: 'http' },
    secret: storedSecret(db),
    database: db,
    trustedOrigins: ['vuzozez://', 'exp://*', 'http://localhost:*', 'http://127.0.0.1:*', 'http://10.0.2.2:*'],
    telemetry: { enabled: false },
    advanced: { ipAddress: { ipAddressHeaders: [CALLER_HEADER] } },
    // A mistyped password is no news.
    logger: { level: 'error' },
    emailAndPassword: {
      enabled: true,
      minPasswordLength: 8,
      revokeSessionsOnPasswordReset: true,
      sendResetPassword: async ({ user, token }) => onResetRequest(user.email, token),
    },
    user: {
      additionalFields: {
        role: { type: 'string', required: false, defaultValue: 'user', input: false },
        cefrLevel: { type: 'string', required: false, input: false },
      },
    },
    socialProviders: { google: googleStandIn },
    hooks: { before: withoutGoogle },
    plugins: [bearer(), expo()],
  });
  await (await getMigrations(auth.options)).runMigrations();
  // Its own transactions stay open while a password is hashed. On the connection that every request uses, they would
  // take in what others write meanwhile, and lose it with the sign-up; on one of their own they fail when others write.
  const { adapter } = await auth.$context;
  adapter.transaction = (work) => work(adapter);
  return auth;
}

const googleProfile = {
  sub: 'google-learner',
  name: 'Google Learner',
  given_name: 'Google',
  family_name: 'Learner',
  email: 'google@noka.example',
  email_verified: true,
  picture: '',
  iss: '',
  aud: '',
  azp: '',
  iat: 0,
  exp: 0,
};

/** Signs everybody in as one and the same learner, without asking Google. */
const googleStandIn = {
  clientId: 'development',
  clientSecret: 'development',
  verifyIdToken: async () => true,
  getUserInfo: async () => ({
    user: { name: googleProfile.name, email: googleProfile.email, emailVerified: true },
    data: googleProfile,
  }),
};

const withoutGoogle = createAuthMiddleware(async (context) => {
  if (context.path !== '/sign-in/social' || context.body?.provider !== 'google') return;
  return { context: { body: { ...context.body, idToken: { token: 'development' } } } };
});

/** Sessions outlive a restart, so the secret that signs them does too. */
function storedSecret(db: Database): string {
  db.exec('create table if not exists secret (value text not null)');
  const stored = db.prepare('select value from secret').pluck().get();
  if (typeof stored === 'string') return stored;
  const secret = randomBytes(32).toString('hex');
  db.prepare('insert into secret (value) values (?)').run(secret);
  return secret;
}
