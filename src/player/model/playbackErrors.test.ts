/*
 * Runs the three error classifiers over the same input, so each row shows which kind claims a
 * message and that the other two leave it alone.
 */
import { isDecoderPlaybackError, isDeviceNetworkPlaybackError, isMissingPlaybackSource } from './playbackErrors';

const kindsOf = (error: unknown) =>
  [
    isMissingPlaybackSource(error) && 'missing',
    isDeviceNetworkPlaybackError(error) && 'offline',
    isDecoderPlaybackError(error) && 'decoder',
  ].filter(Boolean);

// The 404 must end at a word boundary and the phrase must begin at one, so 4040 and "unresponse"
// match nothing, while letter case and extra spaces do not matter.
it.each([
  ['Response Code: 404', ['missing']],
  [new Error('A playback exception has occurred: Source error Response code:404'), ['missing']],
  [{ message: 'response code:   404, gone' }, ['missing']],
  ['Response code: 4040', []],
  ['unresponse code: 404', []],
  ['Source error Unable to resolve host "films.example"', ['offline']],
  [{ message: 'java.net.ConnectException: refused' }, ['offline']],
  ['MediaCodecVideoRenderer error, index=0', ['decoder']],
  ['mediacodecaudiorenderer error', ['decoder']],
  ['MediaCodec Video Renderer error', []],
  [new Error('decoder failed: c2.android.avc.decoder'), ['decoder']],
  [null, []],
  [undefined, []],
])('%p is %p', (error, kinds) => expect(kindsOf(error)).toEqual(kinds));
