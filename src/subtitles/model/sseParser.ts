interface AiExplainStreamEvent {
  /** "message" when it has no name. */
  event: string;
  data: string;
}

/**
 * Reads server-sent events from a text that arrives in pieces: each call takes the next piece and gives the events that
 * it completes. An event is complete with the blank line after it.
 */
export function createSseParser(): (piece: string) => AiExplainStreamEvent[] {
  let buffer = '';
  return (piece) => {
    const blocks = (buffer + piece).replaceAll('\r\n', '\n').split('\n\n');
    buffer = blocks.pop() ?? '';
    return blocks.flatMap((block) => readEvent(block) ?? []);
  };
}

function readEvent(block: string): AiExplainStreamEvent | null {
  let event = 'message';
  const data: string[] = [];
  for (const line of block.split('\n')) {
    if (line.startsWith('event:')) event = line.slice(6).trim();
    else if (line.startsWith('data:')) data.push(line.slice(line[5] === ' ' ? 6 : 5));
  }
  return data.length > 0 ? { event, data: data.join('\n') } : null;
}
