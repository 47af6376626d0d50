import { createServer, type IncomingHttpHeaders } from 'node:http';
import type { AddressInfo } from 'node:net';

export interface Received {
  method: string;
  /** With the query. */
  path: string;
  headers: IncomingHttpHeaders;
  body: string;
}

export interface Answer {
  status?: number;
  headers?: Record<string, string>;
  /** Sent as it is when it is a text, otherwise as JSON. */
  body?: unknown;
  delayMs?: number;
  /** "drop" closes the connection without an answer, "breakOff" in the middle of one, "hang" never answers. */
  fault?: 'drop' | 'breakOff' | 'hang';
}

export interface TestServer {
  url: string;
  received: Received[];
  /** What the server answers from now on. */
  answer: (request: Received) => Answer;
  /** From now on connections are refused, until `start`. */
  stop(): Promise<void>;
  start(): Promise<void>;
}

/** A real HTTP server on loopback that can behave badly. */
export async function startHttpServer(answer: TestServer['answer'] = () => ({})): Promise<TestServer> {
  const server = createServer(async (req, res) => {
    const chunks: Buffer[] = [];
    for await (const chunk of req) chunks.push(chunk);
    const { method = '', url: path = '', headers } = req;
    const request = { method, path, headers, body: Buffer.concat(chunks).toString() };
    handle.received.push(request);
    const { status = 200, headers: own, body = {}, delayMs = 0, fault } = handle.answer(request);
    if (delayMs) await new Promise((resolve) => setTimeout(resolve, delayMs));
    if (fault === 'hang') return;
    if (fault === 'drop') return void req.socket.destroy();
    const text = typeof body === 'string' ? body : JSON.stringify(body);
    res.writeHead(status, { 'Content-Type': 'application/json', ...own });
    if (fault !== 'breakOff') return void res.end(text);
    res.write(text.slice(0, text.length / 2), () => req.socket.destroy());
  });

  const listen = (port: number) => new Promise<void>((done) => server.listen(port, '127.0.0.1', done));
  await listen(0);
  const { port } = server.address() as AddressInfo;
  const handle: TestServer = {
    url: `http://127.0.0.1:${port}`,
    received: [],
    answer,
    start: () => listen(port),
    stop: () =>
      new Promise((done) => {
        server.close(() => done());
        server.closeAllConnections();
      }),
  };
  return handle;
}
