/*
 * Answers a guest's ping with a fixed ok and reads nothing.
 */
import { type Family, route } from '../contract';

export const status: Family = {
  routes: [route({ method: 'GET', path: '/api/v1/ping', access: 'guest', handler: () => ({ ok: true }) })],
};
