const nodeFetch = globalThis.fetch;

/**
 * Asks as Expo's `fetch` does on Android: what has come of an answer passes for the whole when the connection breaks or
 * the request is stopped, and an unpacked answer has no length any more.
 */
export const phoneFetch: typeof fetch = async (input, init) => {
  const { body, status, statusText, headers: sent } = await nodeFetch(input, init);
  const pieces: Uint8Array[] = [];
  const reader = body?.getReader();
  try {
    for (let piece = await reader?.read(); piece && !piece.done; piece = await reader?.read()) pieces.push(piece.value);
  } catch {
    // Nobody is told.
  }
  const headers = new Headers(sent);
  if (headers.has('Content-Encoding')) for (const name of ['Content-Encoding', 'Content-Length']) headers.delete(name);
  return new Response(body && Buffer.concat(pieces), { status, statusText, headers });
};
