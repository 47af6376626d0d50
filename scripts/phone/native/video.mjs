import { performance } from 'node:perf_hooks';
import { SharedObject } from './emitter.mjs';

const BUFFER_MS = 60;
const DURATION = 540;

/**
 * A player without a picture: the states and events of the real one, in its order. Its methods know their player only
 * when they are called on it. After expo-video/android/src/main/java/expo/modules/video/player/VideoPlayer.kt.
 */
export class VideoPlayer extends SharedObject {
  status = 'idle';
  playing = false;
  duration = 0;
  playbackRate = 1;
  #position = 0;
  #since = 0;
  #wantsToPlay = false;
  #buffering;
  #clock;
  #isReleased = false;

  release() {
    this.#isReleased = true;
    clearTimeout(this.#buffering);
    clearInterval(this.#clock);
  }

  replace() {} // the library's script half takes it over
  async replaceAsync(source) {
    this.#move(0);
    if (source) this.#buffer();
    else this.#enter('idle');
  }
  play() {
    this.#wantsToPlay = true;
    this.#followState();
  }
  pause() {
    this.#wantsToPlay = false;
    this.#followState();
  }
  replay() {
    this.currentTime = 0;
    this.play();
  }
  seekBy(seconds) {
    this.currentTime += seconds;
  }
  get currentTime() {
    const played = this.playing ? ((performance.now() - this.#since) / 1000) * this.playbackRate : 0;
    return Math.min(DURATION, this.#position + played);
  }
  set currentTime(seconds) {
    this.#move(Math.max(0, seconds));
    this.#buffer();
  }
  set timeUpdateEventInterval(seconds) {
    clearInterval(this.#clock);
    const tell = () => this.#tell('timeUpdate', { currentTime: this.currentTime });
    if (seconds > 0) this.#clock = setInterval(tell, seconds * 1000);
  }

  #move(position) {
    this.#position = position;
    this.#since = performance.now();
  }
  #buffer() {
    clearTimeout(this.#buffering);
    this.#enter('loading');
    this.#buffering = setTimeout(() => {
      this.duration = DURATION;
      this.#enter('readyToPlay');
    }, BUFFER_MS);
  }
  #enter(status) {
    const oldStatus = this.status;
    this.status = status;
    if (status !== oldStatus) this.#tell('statusChange', { status, oldStatus });
    this.#followState();
  }
  #followState() {
    const isPlaying = this.#wantsToPlay && this.status === 'readyToPlay';
    if (isPlaying === this.playing) return;
    this.#move(this.currentTime);
    this.playing = isPlaying;
    this.#tell('playingChange', { isPlaying });
  }
  #tell(name, event) {
    setTimeout(() => this.#isReleased || this.emit(name, event));
  }
}
