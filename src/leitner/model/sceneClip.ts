/** The film clip of a card. */
export interface SceneClip {
  cardId: string;
  /** Absolute address of the video's stream. */
  hlsUrl: string;
  /** Seconds of the video. */
  clipStart: number;
  clipEnd: number;
  title: string | null;
  lineText: string | null;
  lineTextFa: string | null;
  /** The card's own clip, a subtitle line, or a window around the second at which the word was saved. */
  source: 'saved' | 'line' | 'window';
}
