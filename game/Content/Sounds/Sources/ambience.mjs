// Indoor ambience. Whatever is periodic divides the loop's 24 s, so it stays in step through the 3 s overlap.
import { TAU, addPanned, bandPass, lowPass, master, mix, noise, random, shape, stereoReverb } from "./synth.mjs";
import { metalClick, woodKnock } from "./effects.mjs";

const LOOP = 24;
const SECONDS = LOOP + 3;

const wave = (cyclesPerLoop, phase) => (time) => Math.sin((TAU * cyclesPerLoop * time) / LOOP + phase);

function distantSurf(side) {
  const swell = wave(3, side * 0.6);
  return shape(lowPass(noise(SECONDS), (time) => 300 + 90 * swell(time)), (time) => 0.7 + 0.3 * swell(time));
}

function wind(side) {
  const slow = wave(2, side * 0.5);
  const quick = wave(5, 1 + side);
  const gust = (time) => 0.6 + 0.27 * slow(time) + 0.13 * quick(time);
  const band = (centre, q) => shape(bandPass(noise(SECONDS), (time) => centre * (0.7 + 0.5 * gust(time)), q), gust);
  return mix(SECONDS, [band(330, 0.9)], [band(620, 22), 0, 1.5], [band(930, 30), 0, 0.7]);
}

export const ambience = {
  /** The office: a pendulum clock, and the sea through the wall. */
  Clock: () => {
    const stereo = [0, 1].map((side) => shape(distantSurf(side), 0.45));
    for (let second = 0; second < SECONDS; second++) {
      const isTick = second % 2 === 0;
      const beat = mix(0.3, [woodKnock(isTick ? 620 : 470, 0.018)], [metalClick(isTick ? 2300 : 1900, 0.008), 0.004, 0.35]);
      addPanned(stereo, beat, second + 0.5, random(0.55, 0.62), 0.3);
    }
    return master(stereoReverb(stereo, 0.5, 0.4), -17);
  },

  /** The lamp room: wind around the glass, and a pane that rattles now and then. */
  Gallery: () => {
    const stereo = [0, 1].map((side) => lowPass(mix(SECONDS, [wind(side)], [distantSurf(side), 0, 0.5]), 1800));
    for (const start of [4.2, 14.6, 20.1]) {
      const pan = random(-0.7, 0.7);
      for (let tap = 0; tap < 4; tap++) addPanned(stereo, metalClick(1750, 0.02), start + tap * 0.09 + random(0, 0.02), 0.06 / (1 + tap / 2), pan);
    }
    return master(stereoReverb(stereo, 1.2, 0.4), -14);
  },
};
