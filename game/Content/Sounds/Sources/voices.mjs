// Gibberish by formant synthesis: a soft glottal tone through two moving resonances.
// The pauses between phrases are true silence, because a speaker's mouth rests only while the samples are zero.
import { TAU, bandPass, harmonicSeries, line, lowPass, master, mix, noise, pick, random, shape, sustain, tone } from "./synth.mjs";

/** First and second formants. */
const VOWELS = { a: [730, 1150], e: [500, 1750], i: [330, 2100], o: [500, 870], u: [340, 800] };

/** Where the formants start from, how long they glide, and how abruptly the syllable begins. */
const CONSONANTS = [
  { formants: [250, 900], glide: 0.05, attack: 0.045 }, // m
  { formants: [250, 800], glide: 0.03, attack: 0.014 }, // b
  { formants: [280, 1700], glide: 0.035, attack: 0.014 }, // d
  { formants: [350, 1250], glide: 0.06, attack: 0.035 }, // l
  { formants: [300, 650], glide: 0.07, attack: 0.04 }, // w
];

// pitch: hertz; lilt: range of intonation in semitones; pace: seconds a syllable; tract: scales the formants.
const SPEAKERS = {
  Parlo: { pitch: 142, lilt: 3, pace: 0.145, tract: 1, vowels: "eeiao", tremor: 0.004, breath: 0.05 },
  Grumm: { pitch: 88, lilt: 1.8, pace: 0.22, tract: 0.86, vowels: "oouua", tremor: 0.008, breath: 0.1 },
  Tovia: { pitch: 265, lilt: 4, pace: 0.125, tract: 1.2, vowels: "iieaa", tremor: 0.004, breath: 0.05 },
  Ottla: { pitch: 188, lilt: 3, pace: 0.19, tract: 1.08, vowels: "aaoeu", tremor: 0.024, breath: 0.16 },
  Miren: { pitch: 430, lilt: 5, pace: 0.165, tract: 1.5, vowels: "aaae", tremor: 0.02, breath: 0.12 },
};

const GLOTTAL_HARMONICS = harmonicSeries(28, (n) => 1 / n ** 1.15);

function syllable(speaker, seconds, fromSemitones, toSemitones) {
  const vowel = VOWELS[pick(speaker.vowels)];
  const consonant = pick(CONSONANTS);
  const intonation = line([0, fromSemitones], [seconds * 0.7, toSemitones]);
  const pitch = (time) => speaker.pitch * 2 ** (intonation(time) / 12) * (1 + speaker.tremor * Math.sin(TAU * 7 * time));
  const source = mix(seconds, [tone(seconds, pitch, GLOTTAL_HARMONICS)], [noise(seconds), 0, speaker.breath]);
  const formant = (index, q) =>
    bandPass(source, line([0, consonant.formants[index] * speaker.tract], [consonant.glide, vowel[index] * speaker.tract]), q);
  const voiced = mix(seconds, [formant(0, 4)], [formant(1, 7), 0, 0.9], [lowPass(source, speaker.pitch * 1.5), 0, 0.3]);
  return shape(lowPass(voiced, 3200), sustain(seconds, consonant.attack, seconds * 0.4));
}

/** Three phrases, each falling in pitch and ending on a long syllable, as a statement or a question. */
function gibberish(speaker) {
  const layers = [];
  let time = 0;
  for (let phrase = 0; phrase < 3; phrase++) {
    const count = Math.round(random(0.8, 1.3) / speaker.pace);
    let semitones = 0;
    for (let i = 0; i < count; i++) {
      const isLast = i === count - 1;
      const seconds = speaker.pace * (isLast ? 1.7 : random(0.75, 1.25));
      const target = speaker.lilt * (isLast ? pick([-1, -1, 1.1]) : random(-0.5, 0.9) - (0.5 * i) / count);
      layers.push([syllable(speaker, seconds, semitones, target), time, random(0.7, 1)]);
      semitones = target;
      time += seconds * 0.9;
    }
    time += random(0.22, 0.3);
  }
  return master([mix(time, ...layers)], -14);
}

export const voices = Object.fromEntries(
  Object.entries(SPEAKERS).flatMap(([name, speaker]) => [1, 2, 3, 4].map((number) => [`${name}-${number}`, () => gibberish(speaker)])),
);
