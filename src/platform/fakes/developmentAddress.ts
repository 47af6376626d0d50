/**
 * Points at the loopback address, so requests stay on the same machine.
 */
export const DEVELOPMENT_ADDRESS = 'http://127.0.0.1:8080';
