// Sound effects and the felt steps, all mono.
import {
  RATE, TAU, bandPass, decay, harmonicSeries, hertz, line, lowPass, master, mix, modes, noise, random, reverb, shape, silence, sustain, tone,
} from "./synth.mjs";
import { guitar, musicBox } from "./instruments.mjs";

/**
 * The peak comes first in these three finishers, so each effect opens with its level; Hover at -25
 * is far quieter than Shove at -4. They differ in reverb: none, a short one, and a longer one.
 */
const dry = (peak, signal) => master([signal], peak);
const inRoom = (peak, signal) => master([reverb(signal, 0.6, 0.3)], peak, 0.08);
const overWater = (peak, signal) => master([reverb(signal, 2, 0.6)], peak, 0.5);

/** Layers for `mix`, made from their index. */
const repeat = (count, layerAt) => Array.from({ length: count }, (_, i) => layerAt(i));

/**
 * Eight time constants leave about 0.03% of the level, so the noise ends without an audible cut: a
 * constant of 0.02 gives 0.16 s.
 */
const burst = (centre, timeConstant, attack) => shape(bandPass(noise(timeConstant * 8), centre), decay(timeConstant, attack));

/**
 * The 0.45 and 0.55 shares fill the whole length, so the sweep swells and fades with no steady
 * part between.
 */
const swish = (seconds, from, to) =>
  shape(bandPass(noise(seconds), line([0, from], [seconds, to]), 1.1), sustain(seconds, seconds * 0.45, seconds * 0.55));

/**
 * Higher partials are weaker and die sooner, so the knock darkens as it fades. The noise follows
 * the pitch at seven times its frequency up to the cap: 180 gives 1260, but 760 would give 5320
 * and is held at 5000.
 */
export const woodKnock = (pitch, ring = 0.04) =>
  mix(ring * 8,
    [modes(ring * 8, [[pitch, 1, ring], [pitch * 1.83, 0.6, ring * 0.7], [pitch * 3.1, 0.4, ring * 0.45], [pitch * 5.2, 0.2, ring * 0.25]])],
    [burst(Math.min(pitch * 7, 5000), 0.006), 0, 0.8]);

/**
 * Unlike in woodKnock, the noise stays at 3500 for any pitch, and the upper partials keep more of
 * their ring, which makes the sound metallic.
 */
export const metalClick = (pitch, ring = 0.025) =>
  mix(ring * 8,
    [modes(ring * 8, [[pitch, 0.6, ring], [pitch * 1.59, 0.5, ring * 0.8], [pitch * 2.71, 0.35, ring * 0.6], [pitch * 3.93, 0.2, ring * 0.4]])],
    [burst(3500, 0.003, 0.0005)]);

/** Stick-slip friction: uneven impulses at `rate` ring the resonances of a body. */
function creak(seconds, rate, resonance) {
  const impulses = silence(seconds);
  // Each step is one period of the rate, varied by up to 7%: at a rate of 50 the gaps run from
  // 0.0186 to 0.0214 s. The rate must stay above 0, or the loop would not advance.
  for (let time = 0; time < seconds; time += random(0.93, 1.07) / rate(time)) impulses[Math.floor(time * RATE)] = random(25, 45);
  // All four filters take the same impulses, so the resonances are struck together and sound like
  // one body.
  const body = mix(seconds, ...[1, 1.7, 2.6, 4.1].map((ratio) => [bandPass(impulses, resonance * ratio, 14), 0, 1 / ratio]));
  return shape(body, sustain(seconds, seconds * 0.25, seconds * 0.3));
}

/** A bubble's pitch rises as it nears the surface. */
const bubble = (pitch) => shape(tone(0.14, (time) => pitch * (1 + 7 * time)), decay(0.022, 0.003));

/**
 * Lays about 70 tiny bursts per second over a soft sweep, so 0.3 s gets 21. Squaring the random
 * gain makes most of them faint and a few stand out. The extra 0.05 s leaves room for a burst that
 * starts at the very end.
 */
const rustle = (seconds, centre) =>
  mix(seconds + 0.05,
    [swish(seconds, centre * 0.6, centre), 0, 0.5],
    ...repeat(Math.round(seconds * 70), () => [burst(centre * random(0.6, 1.8), 0.004), random(0, seconds), random() ** 2]));

/** A ship's horn, sounding one pipe for each ratio. */
function horn(seconds, pitch, ratios) {
  const harmonics = harmonicSeries(18, (n) => 1 / n);
  // Each pipe starts 6% flat and settles within a few twentieths of a second: at 110 Hz it begins
  // at 103.4 and reaches about 107.6 after 0.05 s.
  const pipe = (ratio) => tone(seconds, (time) => pitch(time) * ratio * (1 - 0.06 * Math.exp(-time / 0.05)), harmonics);
  const pipes = mix(seconds, ...ratios.map((ratio) => [pipe(ratio)]), [bandPass(noise(seconds), 900), 0, 0.2]);
  return shape(lowPass(pipes, 950, 1.1), sustain(seconds, 0.06, 0.14));
}

function gullCall(seconds, pitch) {
  // The contour multiplies the pitch, so a call at 1080 starts near 778, peaks at 1188 and falls
  // to about 734.
  const contour = line([0, 0.72], [seconds * 0.16, 1.1], [seconds * 0.5, 1], [seconds, 0.68]);
  // At 68 cycles a second the wobble is too fast to hear as vibrato and roughens the voice
  // instead.
  const call = tone(seconds, (time) => pitch * contour(time) * (1 + 0.018 * Math.sin(TAU * 68 * time)), [0.5, 1, 0.8, 0.4, 0.25, 0.1]);
  return shape(bandPass(call, 2300, 0.9), sustain(seconds, 0.025, seconds * 0.5));
}

/** Hum, prime, minor third, fifth and nominal, with two higher partials: [ratio, amplitude, time constant]. */
const BELL_PARTIALS = [[0.5, 0.35, 0.9], [1, 0.8, 0.7], [1.004, 0.3, 0.7], [1.19, 0.5, 0.5], [1.5, 0.2, 0.4], [2, 0.9, 0.4], [3.01, 0.35, 0.2], [4.1, 0.2, 0.1]];

/**
 * The partials at 1 and 1.004 beat against each other: for 587 Hz they lie about 2.3 Hz apart,
 * which gives the ring a slow shimmer.
 */
const bell = (pitch) => modes(2, BELL_PARTIALS.map(([ratio, amplitude, ring]) => [pitch * ratio, amplitude, ring]));

/**
 * The gain must be a function of time, since it is called here; the 13 Hz flutter swings it by a
 * quarter either way.
 */
const flame = (seconds, cutoff, gain) => shape(lowPass(noise(seconds), cutoff, 1.2), (time) => gain(time) * (1 + 0.25 * Math.sin(TAU * 13 * time)));

/**
 * Each entry is a function, so a sound is built only when it is called. In a mix layer, the
 * numbers after the signal are its start in seconds and its gain.
 */
export const effects = {
  // Interface
  Click: () => dry(-14, woodKnock(760, 0.013)),
  Hover: () => dry(-25, modes(0.07, [[1175, 1, 0.012], [2350, 0.2, 0.006]], 0.003)),
  PageTurn: () => dry(-15, mix(0.5, [rustle(0.3, 3200)], [burst(700, 0.02, 0.006), 0.3, 1.2])),
  Chime: () => inRoom(-12, mix(1.8, ...[74, 79, 83].map((note, i) => [musicBox(hertz(note)), i * 0.11]))),

  // Hands at work
  Paper: () => dry(-14, mix(0.8, [rustle(0.25, 2600)], [rustle(0.35, 3400), 0.33, 0.8])),
  PickUp: () => inRoom(-12, mix(0.7, [swish(0.16, 700, 2000), 0, 0.7], [guitar(hertz(62), 0.1), 0.09], [guitar(hertz(67), 0.4), 0.19])),
  Plait: () => dry(-14, mix(1.4,
    ...repeat(4, (i) => [rustle(0.19, 1200 + (i % 2) * 500), i * 0.25]),
    [creak(0.3, line([0, 70], [0.3, 150]), 520), 1.02, 0.6])),
  // The ratchet clicks pause after the fourth: it falls at 0.385 s and the fifth at 0.54 s, where
  // the others are 0.055 s apart.
  Fit: () => inRoom(-12, mix(1.2,
    [metalClick(1250, 0.04)],
    ...repeat(8, (i) => [metalClick(2300 + i * 40, 0.008), 0.22 + i * 0.055 + (i > 3 ? 0.1 : 0), 0.35]),
    [metalClick(950, 0.05), 0.85])),
  // The eight main bubbles climb from 190 to 344, as the note of a filling vessel rises; the 45
  // random ones are only a light patter.
  Pour: () => inRoom(-12, mix(1.7,
    [swish(1.5, 900, 1700), 0, 0.22],
    ...repeat(8, (i) => [bubble(190 + i * 22), 0.08 + i * 0.165 + random(0, 0.03)]),
    ...repeat(45, () => [bubble(random(600, 1700)), random(0.1, 1.35), random(0.04, 0.18)]))),
  Haul: () => inRoom(-10, mix(1.9,
    ...repeat(3, (i) => [creak(0.48, line([0, 38], [0.48, 95 + i * 15]), 380), i * 0.6]),
    ...repeat(3, (i) => [swish(0.4, 600, 1300), i * 0.6 + 0.1, 0.25]))),

  // Doors and timber
  Rattle: () => inRoom(-10, mix(0.95, ...[0, 0.1, 0.19, 0.42, 0.51, 0.62].flatMap((start) => [
    [metalClick(random(850, 1150)), start, random(0.5, 0.9)],
    [woodKnock(random(130, 150), 0.03), start + 0.012, 0.6],
  ]))),
  Unlock: () => inRoom(-10, mix(1.1,
    [swish(0.22, 2500, 4200), 0, 0.3],
    ...repeat(3, (i) => [metalClick(1700 + i * 160, 0.012), 0.27 + i * 0.07, 0.45]),
    [metalClick(640, 0.05), 0.62], [woodKnock(170), 0.63, 0.7])),
  Shove: () => inRoom(-4, mix(1.5,
    [woodKnock(72, 0.1)], [burst(500, 0.05), 0, 1.5], [metalClick(700, 0.04), 0.03, 0.3],
    [creak(0.55, line([0, 60], [0.55, 210]), 430), 0.2, 0.35], [woodKnock(105, 0.06), 0.78, 0.55])),
  DoorOpen: () => inRoom(-13, mix(0.6, [metalClick(1100), 0, 0.7], [woodKnock(180), 0.02, 0.5], [creak(0.42, line([0, 150], [0.42, 330]), 620), 0.1, 0.4])),
  Creak: () => inRoom(-14, mix(0.9, [creak(0.75, line([0, 35], [0.4, 105], [0.75, 60]), 410)])),
  Thud: () => inRoom(-7, mix(0.5, [woodKnock(78, 0.07)], [burst(350, 0.03), 0, 2], [woodKnock(125, 0.03), 0.11, 0.2])),

  // Fire
  Match: () => inRoom(-12, mix(1.2,
    [rustle(0.14, 3800), 0, 0.9], [burst(2800, 0.13, 0.03), 0.17, 0.8], [flame(1, 600, decay(0.3, 0.06)), 0.18, 1.6])),
  Ignite: () => inRoom(-7, mix(2.4,
    [flame(2.4, line([0, 150], [0.25, 1300], [0.9, 420], [2.4, 250]), line([0, 0], [0.22, 1], [0.9, 0.5], [2.4, 0])), 0, 3],
    ...[67, 74, 79, 83].map((note, i) => [musicBox(hertz(note)), 0.3 + i * 0.12, 0.2]))),
  // Three short puffs come first. The flame's last breath and the sinking tone then share the
  // start at 0.55 s, so they are heard as one event.
  LampOut: () => inRoom(-10, mix(2,
    ...[0, 0.22, 0.36].map((start) => [flame(0.3, 520, decay(0.05, 0.015)), start, 3]),
    [flame(1.2, line([0, 900], [1.2, 110]), decay(0.3, 0.04)), 0.55, 4],
    [shape(tone(1.3, line([0, 196], [1.3, 70]), [1, 0.4, 0.2]), sustain(1.3, 0.1, 0.9)), 0.55, 0.25],
    [metalClick(2100, 0.015), 1.65, 0.1])),

  // The harbour
  Splash: () => inRoom(-8, mix(0.9,
    [bubble(120), 0, 0.8], [burst(900, 0.08, 0.012), 0, 1.8], [burst(3000, 0.15, 0.04), 0.03, 0.7],
    ...repeat(30, (i) => [bubble(random(450, 2000)), 0.08 + i * 0.021 + random(0, 0.03), random(0.05, 0.3) * (1 - i / 40)]))),
  GullCry: () => inRoom(-12, mix(1.3, [gullCall(0.45, 1080)], [gullCall(0.2, 1010), 0.54, 0.75], [gullCall(0.22, 960), 0.81, 0.55])),
  Bell: () => overWater(-12, mix(2, [bell(587)], [bell(587), 0.38, 0.8])),
  // The ratio 2.003 puts the third pipe at 220.33 Hz, just off the first pipe's second harmonic at
  // 220, so the two drift slowly instead of fusing.
  Horn: () => overWater(-7, mix(2.5, [horn(1.6, () => 110, [1, 1.5, 2.003])])),
  Toot: () => overWater(-11, mix(1.7, [horn(0.24, () => 220, [1, 1.26])], [horn(0.5, () => 220, [1, 1.26]), 0.34])),
  // The pitch sags from 208 to 175, holds, then rises to 247, like a question.
  DoubtfulToot: () => overWater(-12, mix(1.9, [horn(1.1, line([0, 208], [0.5, 175], [0.7, 175], [1.1, 247]), [1, 1.19])])),
  Squeal: () => {
    const pitch = line([0, 700], [0.15, 1480], [0.55, 1560], [0.62, 1980], [0.85, 1850]);
    const feedback = tone(0.85, (time) => pitch(time) * (1 + 0.012 * Math.sin(TAU * 21 * time)), [1, 0.25, 0.15]);
    return inRoom(-16, mix(1.1, [shape(feedback, sustain(0.85, 0.15, 0.08))], [burst(1200, 0.01)]));
  },
};

/** Heel, then toe, of a felt sole. */
function feltStep() {
  // A function rather than one signal, so that heel and toe each draw their own pitch and noise.
  const pat = () => mix(0.16, [modes(0.16, [[random(95, 120), 0.5, 0.022]], 0.006)], [burst(random(330, 430), 0.02, 0.008), 0, 3]);
  return dry(-13, lowPass(mix(0.26, [pat()], [pat(), random(0.055, 0.075), 0.5], [swish(0.14, 900, 1500), 0.04, 0.15]), 2200));
}

/**
 * All four names share one function; the steps differ through the random draws made at each call.
 */
export const steps = Object.fromEntries([1, 2, 3, 4].map((number) => [`Barefoot-${number}`, feltStep]));
