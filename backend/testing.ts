/*
 * Runs the backend in a child process and talks to it over HTTP. `start` must resolve before a
 * request is sent, because it fills in the address that `ask` puts before each path. `control` and
 * `signIn` go through `ask` and turn a status other than 200 into an error, while `ask` itself
 * hands back whatever status came. `dispose` waits for the process to stop before it deletes the
 * data folder.
 */
import { type ChildProcess, spawn } from 'node:child_process';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { LEARNER_PASSWORD } from './seed/learners';

interface Answer<Body> {
  status: number;
  headers: Headers;
  body: Body;
}

/** The real backend as a process of its own, with an empty data folder, for tests that talk to it. */
export class TestBackend {
  address = '';
  readonly dataFolder = mkdtempSync(join(tmpdir(), 'noka-backend-'));
  private process?: ChildProcess;

  async start(settings: Record<string, string> = {}): Promise<void> {
    const main = join(process.cwd(), 'backend', 'main.ts');
    // Port 0 asks the system for a free port, which is why the address has to be read from the
    // output. `settings` comes last and so overrides the values before it.
    const env = { ...process.env, NODE_ENV: 'development' as const, PORT: '0', DATA_DIR: this.dataFolder, ...settings };
    const child = spawn(process.execPath, ['--import', 'tsx', main], { env, stdio: ['ignore', 'pipe', 'inherit'] });
    this.process = child;
    this.address = await new Promise((resolve, reject) => {
      // Once the address has resolved the promise, a later exit changes nothing: a settled promise
      // ignores the rejection.
      child.once('exit', () => reject(new Error('The backend did not start')));
      child.stdout.on('data', (text) => {
        const address = /http:\/\/localhost:\d+/.exec(String(text))?.[0];
        if (address) resolve(address.replace('localhost', '127.0.0.1'));
      });
    });
  }

  async stop(): Promise<void> {
    const { process: child } = this;
    if (!child || child.exitCode !== null) return;
    // Listening begins before the kill, so the event cannot be missed.
    const ended = new Promise((resolve) => child.once('close', resolve));
    child.kill();
    await ended;
  }

  async dispose(): Promise<void> {
    await this.stop();
    rmSync(this.dataFolder, { recursive: true, force: true });
  }

  /** Sends JSON (or a form) and reads JSON. */
  async ask<Body = unknown>(method: string, path: string, body?: unknown, token?: string): Promise<Answer<Body>> {
    // A form gets no content type here, since `fetch` must write the multipart boundary into that
    // header itself.
    const isForm = body instanceof FormData;
    const response = await fetch(this.address + path, {
      method,
      headers: {
        origin: this.address,
        ...(body !== undefined && !isForm && { 'content-type': 'application/json' }),
        ...(token && { authorization: `Bearer ${token}` }),
      },
      body: isForm || body === undefined ? (body as FormData) : JSON.stringify(body),
    });
    const text = await response.text();
    // An answer without a JSON content type comes back as plain text instead of failing to parse.
    const isJson = response.headers.get('content-type')?.includes('json');
    return { status: response.status, headers: response.headers, body: isJson ? JSON.parse(text) : text };
  }

  /** Turns one of the controls under `/dev/`, or reads it. */
  async control<Body = unknown>(method: string, name: string, body?: unknown): Promise<Body> {
    const answer = await this.ask<Body>(method, `/dev/${name}`, body);
    if (answer.status !== 200) throw new Error(`${method} /dev/${name}: ${JSON.stringify(answer.body)}`);
    return answer.body;
  }

  /** The token of a fresh session. */
  async signIn(email: string, password = LEARNER_PASSWORD): Promise<string> {
    const { status, body } = await this.ask<{ token: string }>('POST', '/api/auth/sign-in/email', {
      email,
      password,
    });
    if (status !== 200) throw new Error(`${email} could not sign in: ${status}`);
    return body.token;
  }
}
