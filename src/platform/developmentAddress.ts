/** Where the development backend answers when the build names no address: the computer behind an Android emulator. */
export const DEVELOPMENT_ADDRESS = 'http://10.0.2.2:8080';
