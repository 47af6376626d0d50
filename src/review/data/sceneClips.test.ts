/*
 * Checks the pool and the scene of a single card with fake players, on a fake clock that also
 * drives `Date.now`, so that waits come out as exact numbers. How a film behaves is set by its
 * address in `streams`, which the tests share and which is therefore emptied after each one. The
 * pool is judged by its published states and the loads of its players, the scene mainly by the
 * calls that its listener gets, in their order.
 */
import type { SceneClip } from '@/leitner/model/sceneClip';
import { FakeVideoPlayer, streams } from '@/platform/fakes/videoPlayer';
import { SceneAutoplay, type SceneInputs } from './sceneAutoplay';
import { SceneClipPool } from './sceneClipPool';

beforeEach(() => void jest.useFakeTimers());
afterEach(() => {
  jest.useRealTimers();
  streams.clear();
});

/**
 * The async variant lets promises settle between the timers, which the pool needs because it
 * awaits one load before the next.
 */
const pass = (ms: number) => jest.advanceTimersByTimeAsync(ms);
/**
 * Each id has a film of its own unless one is given. The clip lasts four seconds, from 10 to 14.
 */
const clipOf = (cardId: string, hlsUrl = `film of ${cardId}`): SceneClip => ({
  cardId,
  hlsUrl,
  clipStart: 10,
  clipEnd: 14,
  title: null,
  lineText: null,
  lineTextFa: null,
  source: 'line',
});
const loads = (player: FakeVideoPlayer) => player.calls.filter((call) => call.startsWith('replaceAsync')).length;

describe('the pool', () => {
  const open = () => {
    const players = [new FakeVideoPlayer(), new FakeVideoPlayer(), new FakeVideoPlayer()];
    return { players, pool: new SceneClipPool(players) };
  };
  const [a, b, c, d] = ['a', 'b', 'c', 'd'].map((id) => clipOf(id)) as [SceneClip, SceneClip, SceneClip, SceneClip];

  it('has the next clips waiting at their start, and loads one more after each grade', async () => {
    const { players, pool } = open();
    pool.reconcile([a]);
    pool.reconcile([a, b]); // the next cards' clips are found one by one
    pool.reconcile([a, b, c]);
    await pass(1000);
    expect(pool.states.getState()).toEqual({ a: 'ready', b: 'ready', c: 'ready' });
    expect(players.map((player) => [player.currentTime, player.playing, loads(player)])).toEqual([
      [10, false, 1],
      [10, false, 1],
      [10, false, 1],
    ]);
    // a's player goes to d, so the first player alone counts a second load; b and c keep theirs
    // and stay ready.
    pool.reconcile([b, c, d]);
    expect(pool.states.getState()).toEqual({ b: 'ready', c: 'ready', d: 'loading' });
    await pass(1000);
    expect([pool.getPlayer('a'), pool.getPlayer('d')]).toEqual([null, players[0]]);
    expect(players.map(loads)).toEqual([2, 1, 1]);
    pool.reconcile([]);
    expect([pool.states.getState(), pool.getPlayer('b')]).toEqual([{}, null]);
  });

  it('drops what comes too late, and gives up on a film that never plays', async () => {
    streams.set('slow', { readyAfterMs: 500 });
    streams.set('dead', { readyAfterMs: 100_000 });
    const { players, pool } = open();
    pool.reconcile([clipOf('a', 'slow')]);
    await pass(100);
    // x takes over the player while a's film is still on its way. That load ends under an outdated
    // generation, so it must not make x look ready.
    pool.reconcile([clipOf('x', 'dead')]);
    await pass(5000);
    expect(pool.states.getState()).toEqual({ x: 'loading' });
    // The polling gives up after about six seconds: x still loads after 5000 ms and has failed by
    // 6500.
    await pass(1500);
    expect(pool.states.getState()).toEqual({ x: 'failed' });
    // The player holds the dead film by now, so the slow one is loaded anew: slow, dead, slow make
    // three loads.
    pool.reconcile([clipOf('a', 'slow')]);
    await pass(1000);
    expect([pool.states.getState(), loads(players[0]!)]).toEqual([{ a: 'ready' }, 3]);
  });

  it('gives up early without a connection, and tries each clip once', async () => {
    for (const id of ['a', 'b', 'c']) streams.set(`film of ${id}`, { error: 'offline' });
    const { pool } = open();
    pool.reconcile([a, b, c]);
    // Three full waits in turn would take some eighteen seconds, so an error has to end each one
    // early.
    await pass(2500);
    expect(pool.states.getState()).toEqual({ a: 'failed', b: 'failed', c: 'failed' });
    streams.clear();
    // The films would load now, but b and c keep their players and with them the failure. d takes
    // a's player and gets a load of its own.
    pool.reconcile([b, c, d]);
    await pass(1000);
    expect(pool.states.getState()).toEqual({ b: 'failed', c: 'failed', d: 'ready' });
  });
});

describe("a card's scene", () => {
  async function show(first: Partial<SceneInputs> = {}) {
    const player = new FakeVideoPlayer();
    // Done before the scene is made, which counts its waits from its construction: these 100 ms
    // are in none of the expected numbers.
    await player.replaceAsync({ uri: 'film' });
    await pass(100);
    const told: unknown[][] = [];
    const tell =
      (name: string) =>
      (...values: unknown[]) =>
        void told.push([name, ...values]);
    const scene = new SceneAutoplay({
      onReveal: tell('reveal'),
      onPlayed: tell('played'),
      onUnavailable: tell('unavailable'),
      onVideoRestarted: tell('restarted'),
      onReplay: tell('replay'),
    });
    let inputs: SceneInputs = {
      clip: clipOf('a'),
      player,
      slotState: 'ready',
      revealed: false,
      firstFrameShown: false,
    };
    // Remembers the last inputs, so that a call names just what is new and `change({})` asks again
    // with the same ones.
    const change = (changes: Partial<SceneInputs>) => scene.update((inputs = { ...inputs, ...changes }));
    change(first);
    return { player, scene, told, change };
  }

  it('plays once with sound, then shows the meaning, and can be seen again', async () => {
    const { player, scene, told, change } = await show();
    await pass(100);
    change({ firstFrameShown: true });
    expect([player.playing, player.muted]).toEqual([true, true]);
    await pass(350);
    // 100 ms until the first frame and 350 ms of warm-up make 450; `true` means that the clip was
    // ready on arrival.
    expect(told).toEqual([['played', 450, true]]);
    // The warm-up has moved the film on. Position 10 shows that it went back to the start when the
    // sound came on.
    expect([player.muted, player.currentTime, scene.playback.getState().isPlaying]).toEqual([false, 10, true]);
    await pass(2000);
    // Two of four seconds have played. Progress moves in ticks of 100 ms, hence the loose match.
    expect(scene.playback.getState().progress).toBeCloseTo(0.5, 1);
    await pass(2200);
    change({ revealed: true });
    expect([told.at(-1), player.playing]).toEqual([['reveal'], false]);
    scene.replay();
    await pass(4300);
    expect(told.slice(2)).toEqual([['replay', 1], ['reveal']]);
  });

  it('shows the meaning when the network ends in the middle of it', async () => {
    const { player, told } = await show({ firstFrameShown: true });
    await pass(1000);
    // The clip has played for 650 ms here, far from its end, so the reveal can only come from the
    // tick that sees the error.
    player.fail('offline');
    await pass(100);
    expect(told.slice(1)).toEqual([['reveal']]);
  });

  it.each<
    [string, Partial<SceneInputs>, (change: (changes: Partial<SceneInputs>) => void) => Promise<void>, unknown[][]]
  >([
    ['no clip comes', { clip: null, slotState: undefined }, () => pass(5000), [['unavailable', 'timeout', 2500]]],
    [
      'it turns out not to load',
      { slotState: 'loading' },
      async (change) => {
        await pass(700);
        change({ slotState: 'failed' });
        // Runs far past the 2500 ms deadline, which must not report a second time.
        await pass(9000);
      },
      [['unavailable', 'load_failed', 700]],
    ],
    [
      'it comes late and never shows a picture',
      { slotState: 'loading' },
      async (change) => {
        await pass(2000);
        // Just in time for the deadline of 2500 ms. The restart is due 1200 ms from here and
        // giving up 4000 ms from here, at 6000 in all; the repeated call at 3000 may move neither.
        change({ slotState: 'ready' });
        await pass(1000);
        change({}); // what is asked again does not begin anew
        await pass(9000);
      },
      [
        ['restarted', 1200],
        ['unavailable', 'no_picture', 6000],
      ],
    ],
  ])('gives up once when %s', async (_case, first, happen, expected) => {
    const { told, change } = await show(first);
    await happen(change);
    expect(told).toEqual(expected);
  });

  it('says nothing when the learner looked at the meaning before it began', async () => {
    const { player, scene, told, change } = await show({ firstFrameShown: true });
    // Still within the 350 ms of warm-up: `played` has not been told, and must not follow later.
    await pass(200);
    scene.skip();
    change({ revealed: true });
    await pass(9000);
    expect([told, player.playing]).toEqual([[['reveal']], false]);
    scene.replay();
    // Ends a replay in full swing, which has switched the sound on: the player must be left paused
    // and muted.
    scene.end();
    expect([player.playing, player.muted]).toEqual([false, true]);
  });
});
