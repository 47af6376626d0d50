/*
 * Passes a recording to a speech recogniser on the command line by way of a temporary folder, and
 * tidies the text that it prints.
 */
import { execFile } from 'node:child_process';
import { mkdtemp, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { promisify } from 'node:util';

const run = promisify(execFile);
const RECOGNIZER = 'pocketsphinx_continuous';
const TIMEOUT_MS = 20_000;

/** What is said in a WAV recording (16 kHz, one channel); null where no recogniser is installed. */
export async function listen(wav: Buffer): Promise<string | null> {
  const folder = await mkdtemp(join(tmpdir(), 'noka-speech-'));
  const file = join(folder, 'speech.wav');
  try {
    await writeFile(file, wav);
    const { stdout } = await run(RECOGNIZER, ['-infile', file, '-logfn', '/dev/null'], { timeout: TIMEOUT_MS });
    return written(stdout.trim().replace(/\s+/g, ' '));
  } catch {
    // A timeout or a failed run ends here too, so null alone does not prove that the program is
    // absent.
    return null;
  } finally {
    await rm(folder, { recursive: true, force: true });
  }
}

/** The recogniser knows no capitals. */
const written = (text: string) => text.replace(/\bi\b/g, 'I').replace(/^[a-z]/, (letter) => letter.toUpperCase());

export async function canListen(): Promise<boolean> {
  try {
    await run(RECOGNIZER, ['-help']);
    return true;
  } catch (error) {
    // Only ENOENT, a program that cannot be found, means no. Another failure, such as a non-zero
    // exit after -help, still shows that it is there.
    return !(error instanceof Error && 'code' in error && error.code === 'ENOENT');
  }
}
