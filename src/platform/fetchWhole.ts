/**
 * `fetch` with answers that can't be read when they have broken off. By itself Android takes the part that has come for
 * the whole, also when the request was stopped meanwhile.
 */
export const fetchWhole: typeof fetch = async (input, init) => {
  const response = await fetch(input, init);
  const readText = response.text.bind(response);
  const readBytes = response.arrayBuffer.bind(response);
  const checked = <T extends string | ArrayBuffer>(body: T): T => {
    if (!init?.signal?.aborted && isWhole(response.headers, body)) return body;
    throw new Error('Network request failed: the answer broke off');
  };
  return Object.assign(response, {
    text: async () => checked(await readText()),
    arrayBuffer: async () => checked(await readBytes()),
  });
};

/** An answer that was packed on its way has lost its length: whether its end is missing, the reader has to find out. */
function isWhole(headers: Headers, body: string | ArrayBuffer): boolean {
  const length = Number(headers.get('Content-Length')) || 0;
  return (typeof body === 'string' ? new TextEncoder().encode(body).length : body.byteLength) >= length;
}
