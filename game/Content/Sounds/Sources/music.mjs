// One seaside waltz in five arrangements.
import { RATE, add, addPanned, hertz, master, random, shape, stereoReverb, stereoSilence } from "./synth.mjs";
import { bass, bassoon, brush, clarinet, concertina, guitar, mandolin, musicBox } from "./instruments.mjs";

const BEATS_PER_BAR = 3;

/** The game starts the next loop this long before the file ends, so a tail of this length keeps the beat. */
const LOOP_OVERLAP = 7.4;

// A bar is "chord: notes". A note lasts one beat unless "*beats" follows; "'" is staccato and "-" a rest.
const VAMP = ["G: -*3", "G: -*2 D4'"];
const QUESTION = [
  "G: B4*1.5 A4*.5 G4", "G: D4*2 G4", "C: E4' G4' C5'", "G: B4*2 -",
  "Am: A4*1.5 B4*.5 C5", "Em: B4 G4' E4'", "A7: A4 C#5' E5'", "D7: D5*2 C5",
];
const ANSWER = [
  "G: B4*1.5 A4*.5 G4", "G7: D4*2 F4", "C: E4' G4' E5", "Cm: Eb5*2 C5",
  "G: B4 D5 G4", "D7: A4' F#4' D4'", "G: G4*3", "G: - C#5*.5 D5'*.5 -",
];
const BRIDGE = [
  "Em: E5*1.5 D5*.5 B4", "Bm: D5*2 B4", "C: C5*1.5 B4*.5 G4", "G: B4*2 D4",
  "C: E4 G4 C5", "A7: C#5 A4' E5'", "D: D5 F#5 E5", "D7: D5' C5' A4'",
];
const MINOR_VAMP = ["Gm: -*3", "Gm: -*2 D4'"];
const MINOR_QUESTION = [
  "Gm: Bb4*1.5 A4*.5 G4", "Gm: D4*2 G4", "Cm: Eb4' G4' C5'", "Gm: Bb4*2 -",
  "F: A4*1.5 Bb4*.5 C5", "Eb: Bb4 G4' Eb4'", "A7: A4 C#5' E5'", "D7: D5*2 C5",
];
const MINOR_ANSWER = [
  "Gm: Bb4*1.5 A4*.5 G4", "G7: D4*2 F4", "Cm: Eb4' G4' Eb5", "Cm: Eb5*2 C5",
  "Gm: Bb4 D5 G4", "D7: A4' F#4' D4'", "Gm: G4*3", "D7: - F#4' A4'",
];

const CHORD_INTERVALS = { "": [0, 4, 7], m: [0, 3, 7], 7: [0, 4, 7, 10] };

const pitchClass = (name) => "C D EF G A B".indexOf(name[0]) + ({ "#": 1, b: -1 }[name[1]] ?? 0);

/** The lowest MIDI note of a pitch class that is not below `floor`. */
const noteFrom = (floor, pitch) => floor + ((((pitch - floor) % 12) + 12) % 12);

const voicing = (chord, floor) => chord.map((pitch) => noteFrom(floor, pitch)).sort((a, b) => a - b);

function parseBar(text) {
  const [, root, kind, melody] = text.match(/^([A-G][#b]?)(m|7|): (.*)$/);
  const notes = [];
  let beat = 0;
  for (const word of melody.split(" ")) {
    const [, name, octave, staccato, length = 1] = word.match(/^(?:-|([A-G][#b]?)(\d))(')?(?:\*(.+))?$/);
    if (name) notes.push({ beat, note: pitchClass(name) + 12 * (Number(octave) + 1), beats: staccato ? 0.42 : length * 0.96 });
    beat += Number(length);
  }
  if (beat !== BEATS_PER_BAR) throw new Error(`The bar "${text}" has ${beat} beats.`);
  return { chord: CHORD_INTERVALS[kind].map((interval) => pitchClass(root) + interval), notes };
}

// A part is a function that plays one bar through play(instrument, note, beat, beats, gain, pan).

const melody = (instrument, gain, transpose = 0) => (play, { notes }) => {
  for (const { beat, note, beats } of notes) play(instrument, note + transpose, beat, beats, gain * (beat === 0 ? 1 : 0.86), 0.12);
};

/** A second voice on the nearest chord note that lies a third or more below the tune. */
const harmony = (instrument, gain) => (play, { chord, notes }) => {
  for (const { beat, note, beats } of notes.filter((each) => Number.isInteger(each.beat)))
    play(instrument, voicing(chord, note - 14).at(-1), beat, beats, gain, -0.3);
};

/** The root on the downbeat, or the fifth where a chord is repeated. */
const bassLine = (gain, beats = 1.6) => (play, { chord }, previous) => {
  const isRepeat = String(previous?.chord) === String(chord);
  play(bass, noteFrom(38, chord[isRepeat ? 2 : 0]), 0, beats, gain, 0);
};

const strum = (gain) => (play, { chord }) => {
  for (const beat of [1, 2])
    voicing(chord, 55).forEach((note, string) => play(guitar, note, beat + string * 0.025, 0.45, gain * (beat === 1 ? 1 : 0.75), -0.45));
};

const arpeggio = (gain, pattern) => (play, { chord }) => {
  const notes = [...voicing(chord, 52), ...voicing(chord, 64)];
  pattern.forEach((index, step) => {
    const beat = (step * BEATS_PER_BAR) / pattern.length;
    play(guitar, notes[index], beat, BEATS_PER_BAR + 0.1 - beat, gain, -0.5 + 0.12 * index);
  });
};

const pad = (gain) => (play, { chord }) =>
  voicing(chord, 53).forEach((note, voice) => play(concertina, note, 0, 2.95, gain, 0.6 - 0.2 * voice));

const brushes = (gain) => (play) => [1, 2, 2.6].forEach((beat, stroke) => play(brush, 0, beat, 0, gain / (1 + stroke * 0.5), 0.5));

/**
 * The tail of a looping piece, which the game fades out while the next loop fades in: the opening once more, with a held chord
 * that swells against the fade. Both together keep the music as loud as before.
 */
function addLoopTail(stereo, start, transpose, gain) {
  for (const side of stereo) add(side, side.slice(0, LOOP_OVERLAP * RATE), start);
  const swell = (time) => Math.min(2, 1 / (1 - time / LOOP_OVERLAP)) * Math.exp(time / 5); // a held reed dies away by itself
  // Bare fifths fit over major and minor alike.
  [55, 62, 67, 74].forEach((note, voice) =>
    addPanned(stereo, shape(concertina(hertz(note + transpose), LOOP_OVERLAP), swell), start, gain, 0.6 - 0.4 * voice));
}

/** Renders sections of [bars, ...parts] and a tail: either the overlap of a loop, or the last chord of a piece that ends. */
function arrange({ tempo, transpose = 0, peak, reverbGain = 0.5, hold = 0.2, ends = false }, ...sections) {
  const beatSeconds = 60 / tempo;
  const barCount = sections.reduce((count, [bars]) => count + bars.length, 0);
  const stereo = stereoSilence(barCount * BEATS_PER_BAR * beatSeconds + LOOP_OVERLAP);
  let barStart = 0;
  let previous;

  // Small errors in timing and loudness keep the band from sounding mechanical.
  const play = (instrument, note, beat, beats, gain, pan) => {
    const signal = instrument(hertz(note + transpose), beats * beatSeconds);
    addPanned(stereo, signal, (barStart + beat) * beatSeconds + random(0, 0.014), gain * random(0.9, 1.05), pan);
  };

  for (const [bars, ...parts] of sections) {
    for (const bar of bars.map(parseBar)) {
      for (const part of parts) part(play, bar, previous);
      previous = bar;
      barStart += BEATS_PER_BAR;
    }
  }

  if (ends)
    [43, 50, 55, 62, 67].forEach((note, string) => play(guitar, note, string * 0.07, 5 / beatSeconds, 0.3, -0.3 + 0.15 * string));
  else
    addLoopTail(stereo, barStart * beatSeconds, transpose, hold);
  return master(stereoReverb(stereo, 1.9, reverbGain), peak, ends ? 2 : 0.02);
}

const waltz = [bassLine(0.8), strum(0.26)];
const flowing = [bassLine(0.65, 2.8), arpeggio(0.3, [0, 1, 2, 3, 2, 1])];
const sparse = [bassLine(0.55, 2.8), arpeggio(0.3, [0, 2, 1])];
const tutti = [...waltz, brushes(0.2), pad(0.1)];

export const music = {
  Title: () => arrange({ tempo: 112, peak: -3.7, hold: 0.3 },
    [VAMP, ...flowing],
    [QUESTION, ...flowing, melody(concertina, 0.8)],
    [ANSWER, ...waltz, melody(concertina, 0.8), harmony(clarinet, 0.3)],
    [BRIDGE, ...flowing, melody(clarinet, 0.75), pad(0.12)],
    [ANSWER, ...waltz, melody(concertina, 0.8), harmony(clarinet, 0.35), melody(musicBox, 0.13, 12)]),

  Pause: () => arrange({ tempo: 76, transpose: -2, peak: -10.3, reverbGain: 0.7 },
    [VAMP, ...sparse],
    [QUESTION, ...sparse, melody(musicBox, 0.42, 12)],
    [ANSWER, ...sparse, melody(musicBox, 0.42, 12), pad(0.07)]),

  // Heard under dialogue for minutes on end, so it is the lightest.
  Harbour: () => arrange({ tempo: 122, transpose: -2, peak: -11.5 },
    [VAMP, ...waltz],
    [QUESTION, ...waltz, melody(mandolin, 0.6)],
    [ANSWER, ...waltz, melody(mandolin, 0.6), brushes(0.12)],
    [BRIDGE, ...flowing, melody(clarinet, 0.5, -12)],
    [QUESTION, ...waltz, melody(bassoon, 0.55, -12), brushes(0.12)],
    [ANSWER, ...waltz, melody(mandolin, 0.6), harmony(clarinet, 0.22)]),

  // The tune sulks in the minor and relents for its last eight bars.
  Keeper: () => arrange({ tempo: 86, transpose: -3, peak: -9.3, reverbGain: 0.6 },
    [MINOR_VAMP, ...sparse],
    [MINOR_QUESTION, ...sparse, melody(bassoon, 0.65, -12)],
    [MINOR_ANSWER, bassLine(0.6), strum(0.2), melody(bassoon, 0.65, -12), melody(musicBox, 0.08, 12)],
    [ANSWER, ...flowing, melody(clarinet, 0.55), pad(0.08)]),

  Finale: () => arrange({ tempo: 144, transpose: 2, peak: -5, ends: true },
    [VAMP, ...tutti, melody(concertina, 0.7)],
    [QUESTION, ...tutti, melody(concertina, 0.85), melody(mandolin, 0.35)],
    [ANSWER, ...tutti, melody(concertina, 0.85), harmony(clarinet, 0.45)],
    [BRIDGE, ...flowing, pad(0.14), melody(clarinet, 0.7), melody(bassoon, 0.4, -12)],
    [QUESTION, ...tutti, melody(concertina, 0.85), harmony(mandolin, 0.45), melody(musicBox, 0.2, 12)],
    [ANSWER, ...tutti, melody(concertina, 0.85), harmony(clarinet, 0.45), melody(musicBox, 0.2, 12), melody(bassoon, 0.4, -12)]),
};
