// Writes the stories that are measured: "talk", the size of a chapter, and "novel", a compiled story of 5 MB.
// Usage: node stories.mjs FOLDER     (with inkjs installed in FOLDER)
import { createRequire } from 'node:module';
import { writeFileSync } from 'node:fs';

const folder = process.argv[2];
/**
 * The trailing slash makes the folder itself the base for the lookup, so inkjs is found where it
 * was installed.
 */
const { Compiler } = createRequire(`${folder}/`)('inkjs/full');

/**
 * One scene as Ink source. The number goes into the ids as text, so the first line of scene 12
 * gets id 1201. The last scene leads back to scene 0, which lets a reader ask for any number of
 * lines. Asking for the way can be chosen once, but leaving stays available, so the list of
 * choices is not empty when a reader takes its turn modulo the length.
 */
const scene = (number, count) => `
== scene_${number}
= arrival
~ visited++
{&The wind is up.|The harbour lies still.|Rain again.} You have seen {visited} places. # id ${number}01
{visited > 3:
  Your feet hurt, and the bag with the {bag} in it grows heavier by the hour.
- else:
  You feel fresh, and your bag holds {LIST_COUNT(bag)} things.
}
Ola: Have you been here before? # id ${number}02
You: {scene_${number} > 1: Once or twice, I think|Never in my life}. <>
And you?
-> weather(mood) ->
"{greeting(mood)}," says the woman at counter {${number} % 7}. "What can I do for you?" # id ${number}03
- (asking)
* [Ask for the way # id ${number}04]
  You: How do I get to the lighthouse?
  Ola: Along the pier, then up the hundred steps. Mind the third one, it is loose.
  ~ mood++
  -> asking
+ {bag !? rope} [Buy a rope # id ${number}05] You put a rope into your bag.
  ~ bag += rope
  ~ mood -= 1
+ [Leave # id ${number}06] You nod and leave.
  ~ bag -= rope
- {mood > 5: She smiles.} The door falls shut behind you, and the street is as long as before.
-> scene_${(number + 1) % count}.arrival
`;

/**
 * Puts the shared variables, the weather tunnel and the greeting function before the scenes. Scene
 * 0 has to exist, because the story starts there, so count must be at least 1.
 */
const story = count => `
VAR visited = 0
VAR mood = 2
LIST bag = (lamp), rope, (map), bread
-> scene_0.arrival
== weather(how)
{how > 4: The sun comes out for a moment.|Somewhere a shutter bangs.}
->->
== function greeting(how)
{ how > 3:
  ~ return "Good to see you"
}
~ return "Good morning"
${Array.from({ length: count }, (_, number) => scene(number, count)).join('')}`;

// The two stories differ only in their number of scenes.
for (const [name, count] of [['talk', 20], ['novel', 1930]]) {
  const json = new Compiler(story(count)).Compile().ToJson();
  writeFileSync(`${folder}/${name}.json`, json);
  console.log(`${name}.json: ${(json.length / 1e6).toFixed(1)} MB`);
}
