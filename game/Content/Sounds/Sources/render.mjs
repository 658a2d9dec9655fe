// Renders the recipes to Ogg Vorbis files. An argument limits it to the names that start with it.
import { execFileSync } from "node:child_process";
import { fileURLToPath } from "node:url";
import { RATE, seedRandom } from "./synth.mjs";
import { ambience } from "./ambience.mjs";
import { effects, steps } from "./effects.mjs";
import { music } from "./music.mjs";
import { voices } from "./voices.mjs";

const FOLDERS = { Effects: effects, Steps: steps, Voices: voices, Ambience: ambience, Music: music };

function toPcm(channels) {
  const pcm = Buffer.alloc(channels[0].length * channels.length * 2);
  channels.forEach((channel, side) =>
    channel.forEach((sample, i) => pcm.writeInt16LE(Math.round(sample * 32767), (i * channels.length + side) * 2)));
  return pcm;
}

function encode(name, channels) {
  const file = fileURLToPath(new URL(`../${name}.ogg`, import.meta.url));
  // Without a fixed serial number the same samples would give a different file each time.
  const options = ["--quiet", "--raw", `--raw-chan=${channels.length}`, `--raw-rate=${RATE}`, "--quality=3", "--serial=1"];
  execFileSync("oggenc", [...options, `--output=${file}`, "-"], { input: toPcm(channels) });
}

const prefix = process.argv[2] ?? "";
for (const [folder, recipes] of Object.entries(FOLDERS)) {
  for (const [title, render] of Object.entries(recipes)) {
    const name = `${folder}/${title}`;
    if (!name.startsWith(prefix)) continue;
    seedRandom(name);
    encode(name, render());
    console.log(name);
  }
}
