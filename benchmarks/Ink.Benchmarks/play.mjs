// Opens a story with inkjs and reads lines, as Comparison.cs does with Ink, and prints what came out as JSON.
// Usage: node play.mjs FOLDER STORY LINES ROUNDS
import { createRequire } from 'node:module';
import { readFileSync } from 'node:fs';

const [folder, name, lines, rounds] = process.argv.slice(2);
const { Story } = createRequire(`${folder}/`)('inkjs/full');
const json = readFileSync(`${folder}/${name}.json`, 'utf8');

const read = story => {
  let letters = 0;
  for (let line = 0, turn = 0; line < lines; ) {
    if (story.canContinue) {
      letters += story.Continue().length;
      line++;
    } else {
      story.ChooseChoiceIndex(turn++ % story.currentChoices.length);
    }
  }
  return letters;
};

const best = { open: Infinity, read: Infinity, letters: 0 };
for (let round = 0; round < rounds; round++) {
  const start = performance.now();
  const story = new Story(json);
  const opened = performance.now();
  best.letters = read(story);
  best.open = Math.min(best.open, (opened - start) / 1000);
  best.read = Math.min(best.read, (performance.now() - opened) / 1000);
}
console.log(JSON.stringify(best));
