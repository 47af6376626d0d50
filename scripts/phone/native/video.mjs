import { performance } from 'node:perf_hooks';
import { SharedObject } from './emitter.mjs';

const BUFFER_MS = 60;
const DURATION = 540;

/**
 * The players of a phone, and whether they keep its screen on. That is done by the views that are there when a player asks
 * for it or has no need any more. `findViews` gives those of videos. After expo-video/android/src/main/java/expo/modules/video:
 * managers/VideoManager.kt (applyKeepAwake).
 */
export function createVideo(findViews) {
  const players = new Set();
  const asking = new Set();
  let bright = new Set();
  const screenLight = {
    ask(player, needsIt) {
      if (needsIt) asking.add(player);
      else asking.delete(player);
      bright = new Set(asking.size > 0 ? findViews().map(({ tag }) => tag) : []);
    },
  };
  return {
    module: {
      VideoPlayer: class extends VideoPlayer {
        screenLight = screenLight;
        constructor() {
          super();
          players.add(this);
        }
      },
    },
    /** How much each player has loaded of the film that it holds, played or not. */
    loadedSeconds: () => [...players].flatMap((player) => player.loadedSeconds || []),
    keepsScreenOn: () => findViews().some(({ tag }) => bright.has(tag)),
  };
}

/**
 * A player without a picture: the states and events of the real one, in its order. Its methods know their player only
 * when they are called on it. After player/VideoPlayer.kt, VideoPlayerKeepAwake.kt for the screen, and
 * DefaultLoadControl.java for how far it loads from where it stands, also while it is paused.
 */
class VideoPlayer extends SharedObject {
  status = 'idle';
  playing = false;
  duration = 0;
  playbackRate = 1;
  bufferOptions = { preferredForwardBufferDuration: 50 };
  #loadedFrom = new Set();
  #position = 0;
  #since = 0;
  #wantsToPlay = false;
  #buffering;
  #clock;
  #isReleased = false;
  /** Each "yes" makes one that hears when the player starts and stops; a "no" ends the last one. */
  #lightKeepers = 0;

  constructor() {
    super();
    this.keepScreenOnWhilePlaying = true;
  }

  release() {
    this.keepScreenOnWhilePlaying = false;
    this.#isReleased = true;
    clearTimeout(this.#buffering);
    clearInterval(this.#clock);
  }

  replace() {} // the library's script half takes it over
  async replaceAsync(source) {
    this.#loadedFrom.clear();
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
  get loadedSeconds() {
    return this.#loadedFrom.size * this.bufferOptions.preferredForwardBufferDuration;
  }
  set timeUpdateEventInterval(seconds) {
    clearInterval(this.#clock);
    const tell = () => this.#tell('timeUpdate', { currentTime: this.currentTime });
    if (seconds > 0) this.#clock = setInterval(tell, seconds * 1000);
  }

  set keepScreenOnWhilePlaying(isKept) {
    setTimeout(() => {
      if (!isKept && this.#lightKeepers === 0) return;
      this.#lightKeepers += isKept ? 1 : -1;
      this.screenLight.ask(this, isKept);
    });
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
      this.#loadedFrom.add(this.#position);
      this.#enter('readyToPlay');
    }, BUFFER_MS);
  }
  #enter(status) {
    const oldStatus = this.status;
    this.status = status;
    if (status !== oldStatus) this.#tell('statusChange', { status, oldStatus });
    if (this.#lightKeepers > 0 && (status === 'idle' || this.#wantsToPlay)) this.screenLight.ask(this, true);
    this.#followState();
  }
  #followState() {
    const isPlaying = this.#wantsToPlay && this.status === 'readyToPlay';
    if (isPlaying === this.playing) return;
    this.#move(this.currentTime);
    this.playing = isPlaying;
    if (this.#lightKeepers > 0) this.screenLight.ask(this, isPlaying);
    this.#tell('playingChange', { isPlaying });
  }
  #tell(name, event) {
    setTimeout(() => this.#isReleased || this.emit(name, event));
  }
}
