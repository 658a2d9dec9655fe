// A small offline synthesiser. A signal is a Float32Array of mono samples; a stereo signal is [left, right].
// Times are in seconds and frequencies in hertz. A "curve" is a number or a function of time.

export const RATE = 48000;
export const TAU = 2 * Math.PI;

let randomState = 1;

export function seedRandom(text) {
  randomState = [...text].reduce((hash, letter) => Math.imul(hash ^ letter.charCodeAt(0), 16777619), 2166136261);
}

/** A xorshift generator: Math.random cannot be seeded. */
export function random(min = 0, max = 1) {
  randomState ^= randomState << 13;
  randomState ^= randomState >>> 17;
  randomState ^= randomState << 5;
  return min + ((max - min) * (randomState >>> 0)) / 2 ** 32;
}

export const pick = (list) => list[Math.floor(random(0, list.length))];
export const fromDecibels = (level) => 10 ** (level / 20);
export const hertz = (midiNote) => 440 * 2 ** ((midiNote - 69) / 12);

const toSamples = (seconds) => Math.round(seconds * RATE);
const valueAt = (curve, time) => (typeof curve === "function" ? curve(time) : curve);

// Curves

/** Straight lines through [time, value] points. */
export function line(...points) {
  return (time) => {
    const next = points.findIndex((point) => point[0] > time);
    if (next <= 0) return points.at(next)[1];
    const [fromTime, from] = points[next - 1];
    const [toTime, to] = points[next];
    return from + ((to - from) * (time - fromTime)) / (toTime - fromTime);
  };
}

/** A percussive envelope: a short attack, then exponential decay. */
export const decay = (timeConstant, attack = 0.002) => (time) => Math.min(1, time / attack) * Math.exp(-time / timeConstant);

/** A sustained envelope with smooth ends. */
export function sustain(seconds, attack, release) {
  const ease = (x) => (x >= 1 ? 1 : 0.5 - 0.5 * Math.cos(Math.PI * Math.max(0, x)));
  return (time) => ease(time / attack) * ease((seconds - time) / release);
}

// Sources

export const silence = (seconds) => new Float32Array(toSamples(seconds));
export const stereoSilence = (seconds) => [silence(seconds), silence(seconds)];
export const noise = (seconds) => silence(seconds).map(() => random(-1, 1));

/** An additive oscillator; `harmonics` lists the amplitudes from the fundamental up. */
export function tone(seconds, frequency, harmonics = [1]) {
  let phase = 0;
  return silence(seconds).map((_, i) => {
    const now = valueAt(frequency, i / RATE);
    phase += (TAU * now) / RATE;
    let sum = 0;
    for (let n = 1; n <= harmonics.length && n * now < RATE / 2; n++) sum += harmonics[n - 1] * Math.sin(n * phase);
    return sum;
  });
}

export const harmonicSeries = (count, amplitudeOf) => Array.from({ length: count }, (_, i) => amplitudeOf(i + 1));

/** Modal synthesis for struck and plucked things: each mode is [frequency, amplitude, time constant]. */
export function modes(seconds, list, attack = 0.001) {
  const result = silence(seconds);
  for (const [frequency, amplitude, timeConstant] of list) {
    const end = Math.min(result.length, toSamples(timeConstant * 9));
    for (let i = 0; i < end; i++) {
      const time = i / RATE;
      result[i] += amplitude * Math.exp(-time / timeConstant) * Math.sin(TAU * frequency * time);
    }
  }
  return shape(result, sustain(seconds, attack, Math.min(0.12, seconds / 3)));
}

// Processing

export const shape = (signal, gain) => signal.map((sample, i) => sample * valueAt(gain, i / RATE));

/** A state-variable filter, which stays stable while its cutoff moves. */
function filter(signal, cutoff, q, output) {
  let bandState = 0;
  let lowState = 0;
  return signal.map((sample, i) => {
    const g = Math.tan((Math.PI * valueAt(cutoff, i / RATE)) / RATE);
    const band = (bandState + g * (sample - lowState)) / (1 + g * (g + 1 / q));
    const low = lowState + g * band;
    bandState = 2 * band - bandState;
    lowState = 2 * low - lowState;
    return output(low, band / q, sample);
  });
}

export const lowPass = (signal, cutoff, q = 0.707) => filter(signal, cutoff, q, (low) => low);
export const bandPass = (signal, centre, q = 1) => filter(signal, centre, q, (_, band) => band);
export const highPass = (signal, cutoff) => filter(signal, cutoff, 0.707, (low, band, input) => input - low - band);

// Mixing

export function add(target, signal, start = 0, gain = 1) {
  const offset = toSamples(Math.max(0, start));
  const count = Math.min(signal.length, target.length - offset);
  for (let i = 0; i < count; i++) target[offset + i] += signal[i] * gain;
}

/** Adds with constant-power panning, from -1 (left) to 1 (right). */
export function addPanned([left, right], signal, start, gain, pan) {
  const angle = ((pan + 1) * Math.PI) / 4;
  add(left, signal, start, gain * Math.cos(angle));
  add(right, signal, start, gain * Math.sin(angle));
}

/** Mixes [signal, start, gain] layers. */
export function mix(seconds, ...layers) {
  const result = silence(seconds);
  for (const layer of layers) add(result, ...layer);
  return result;
}

/** A Schroeder reverb: damped comb filters in parallel, then allpass filters. `spread` decorrelates a second channel. */
export function reverb(signal, decaySeconds, wetGain, spread = 0) {
  const input = highPass(signal, 160);
  const wet = new Float32Array(signal.length);
  for (const length of [1213, 1291, 1399, 1481, 1549, 1621, 1697, 1759]) {
    const delay = new Float32Array(length + spread);
    const feedback = fromDecibels((-60 * delay.length) / RATE / decaySeconds);
    let damped = 0;
    for (let i = 0; i < wet.length; i++) {
      const delayed = delay[i % delay.length];
      damped += 0.55 * (delayed - damped);
      delay[i % delay.length] = input[i] + damped * feedback;
      wet[i] += delayed / 8;
    }
  }
  for (const length of [607, 479, 373, 241]) {
    const delay = new Float32Array(length + spread);
    for (let i = 0; i < wet.length; i++) {
      const delayed = delay[i % delay.length];
      const fed = wet[i] + 0.6 * delayed;
      delay[i % delay.length] = fed;
      wet[i] = delayed - 0.6 * fed;
    }
  }
  return signal.map((sample, i) => sample + wet[i] * wetGain);
}

export const stereoReverb = (channels, decaySeconds, wetGain) =>
  channels.map((channel, side) => reverb(channel, decaySeconds, wetGain, side * 29));

/** Removes any DC offset, fades both ends so that they cannot click, and scales the peak to a level in dBFS. */
export function master(channels, peakLevel, fadeOut = 0.02) {
  const clean = channels.map((channel) => shape(highPass(channel, 25), sustain(channel.length / RATE, 0.001, fadeOut)));
  const peak = Math.max(...clean.map((channel) => channel.reduce((max, sample) => Math.max(max, Math.abs(sample)), 0)));
  return clean.map((channel) => shape(channel, fromDecibels(peakLevel) / peak));
}
