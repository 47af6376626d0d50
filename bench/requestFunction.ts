/*
 * Compares a thousand reads, one after the other, through the app's request function with the same
 * reads through bare fetch. Both ask one local server for the same body of 20 cards.
 */
import { startHttpServer } from '@tests/httpServer';
import { atEnd } from './support/atEnd';

const page = {
  data: Array.from({ length: 20 }, (_, index) => ({ id: `card-${index}`, word: 'kettle', isRead: false })),
};
const server = await startHttpServer(() => ({ body: page }));
atEnd(() => server.stop());

process.env['EXPO_PUBLIC_API_URL'] = server.url;
Object.assign(globalThis, { __DEV__: false });
/**
 * A static import would be evaluated before the two assignments above; this one finds the address
 * and the flag already set.
 */
const { customInstance } = await import('@/core/http/customInstance');

export const name = '1,000 reads in a row through the request function, against plain fetch';
export const goal = 1.5;
export const baseline = () => inARow(async () => (await fetch(`${server.url}/api/v1/me/flashcards`)).json());
export const subject = () => inARow(() => customInstance({ url: '/api/v1/me/flashcards' }));

async function inARow(read: () => Promise<unknown>) {
  for (let count = 0; count < 1_000; count++) await read();
  // Emptied after each thousand, so that no round leaves its list to the next.
  server.received = [];
}
