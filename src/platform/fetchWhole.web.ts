/** In browsers an answer that has broken off can't be read anyway. */
export const fetchWhole: typeof fetch = (input, init) => fetch(input, init);
