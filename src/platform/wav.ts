/** What recognisers of speech are trained on. */
export const SPEECH_SAMPLE_RATE = 16_000;

const HEADER_BYTES = 44;
const SAMPLE_BYTES = 2;

/** A WAV file with one channel of 16-bit samples, from samples between -1 and 1. */
export function encodeWav(samples: Float32Array): ArrayBuffer {
  const bytes = samples.length * SAMPLE_BYTES;
  const file = new DataView(new ArrayBuffer(HEADER_BYTES + bytes));
  const write = (offset: number, text: string) => {
    for (let index = 0; index < text.length; index += 1) file.setUint8(offset + index, text.charCodeAt(index));
  };
  write(0, 'RIFF');
  file.setUint32(4, HEADER_BYTES - 8 + bytes, true);
  write(8, 'WAVEfmt ');
  file.setUint32(16, 16, true);
  file.setUint16(20, 1, true); // plain samples
  file.setUint16(22, 1, true); // channels
  file.setUint32(24, SPEECH_SAMPLE_RATE, true);
  file.setUint32(28, SPEECH_SAMPLE_RATE * SAMPLE_BYTES, true);
  file.setUint16(32, SAMPLE_BYTES, true);
  file.setUint16(34, SAMPLE_BYTES * 8, true);
  write(36, 'data');
  file.setUint32(40, bytes, true);
  samples.forEach((sample, index) => {
    const level = Math.max(-1, Math.min(1, sample));
    file.setInt16(HEADER_BYTES + index * SAMPLE_BYTES, level * 0x7fff, true);
  });
  return file.buffer;
}
