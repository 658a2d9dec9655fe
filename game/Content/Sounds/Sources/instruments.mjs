// The band. An instrument turns a frequency and a note length into a signal.
import { TAU, bandPass, decay, harmonicSeries, lowPass, mix, modes, noise, shape, sustain, tone } from "./synth.mjs";

/** A string plucked at a fraction of its length; its higher partials die sooner. */
function pluckedString(frequency, seconds, { position, ring, rollOff }) {
  const partial = (n) => [
    frequency * n * (1 + 0.00006 * n * n),
    Math.sin(Math.PI * n * position) / n ** rollOff,
    ring / (1 + 0.3 * (n - 1) + 0.02 * n * n),
  ];
  return modes(seconds + 0.12, harmonicSeries(14, partial), 0.003);
}

/** Vibrato that sets in only on long notes. */
const withVibrato = (frequency, depth) => (time) => frequency * (1 + depth * Math.min(1, time / 0.7) * Math.sin(TAU * 5.1 * time));

function blown(signal, seconds, attack) {
  const ends = sustain(seconds + 0.07, attack, 0.11);
  return shape(signal, (time) => ends(time) * (0.85 + 0.15 * Math.sin((Math.PI * time) / seconds)) * Math.exp(-time / 5));
}

export const guitar = (frequency, seconds) => pluckedString(frequency, seconds, { position: 0.19, ring: 0.9, rollOff: 1.35 });

export const bass = (frequency, seconds) => pluckedString(frequency, seconds, { position: 0.27, ring: 0.75, rollOff: 1.5 });

/** Two strings to a note, slightly out of tune with each other. */
export function mandolin(frequency, seconds) {
  const string = (detune) => pluckedString(frequency * detune, seconds + 0.2, { position: 0.14, ring: 0.55, rollOff: 1.2 });
  return mix(seconds + 0.35, [string(0.999), 0, 0.9], [string(1.0015), 0.009, 0.6]);
}

export const musicBox = (frequency) =>
  modes(3.2, [[frequency, 1, 0.75], [frequency * 2, 0.14, 0.4], [frequency * 4.02, 0.09, 0.12], [frequency * 6.27, 0.04, 0.04]], 0.002);

/** Two reeds that beat against each other. */
export function concertina(frequency, seconds) {
  const harmonics = harmonicSeries(12, (n) => (n % 2 ? 1 : 0.6) / n);
  const reed = (detune) => tone(seconds + 0.07, frequency * detune, harmonics);
  const reeds = mix(seconds + 0.07, [reed(0.999), 0, 0.5], [reed(1.0035), 0, 0.22]);
  return blown(lowPass(reeds, 2400), seconds, 0.05);
}

export function clarinet(frequency, seconds) {
  const reed = tone(seconds + 0.07, withVibrato(frequency, 0.004), [1, 0.06, 0.5, 0.08, 0.25, 0.04, 0.1, 0.02, 0.04]);
  const breath = bandPass(noise(seconds + 0.07), 1800, 1.5);
  const opening = (time) => frequency * (2 + 4 * Math.min(1, time / 0.12));
  return blown(lowPass(mix(seconds + 0.07, [reed, 0, 0.55], [breath, 0, 0.03]), opening), seconds, 0.04);
}

export function bassoon(frequency, seconds) {
  const reed = tone(seconds + 0.07, withVibrato(frequency, 0.005), harmonicSeries(16, (n) => 1 / n ** 0.8));
  const body = mix(seconds + 0.07, [lowPass(reed, 520, 1.6), 0, 0.36], [bandPass(reed, 1150, 4), 0, 0.25]);
  return blown(body, seconds, 0.045);
}

export const brush = () => shape(bandPass(noise(0.3), 5000, 0.8), decay(0.04, 0.008));
