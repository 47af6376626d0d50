/** The development backend serves the page itself. */
export const DEVELOPMENT_ADDRESS = location.origin;
