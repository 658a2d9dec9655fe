// Derives the two tables that the game reads beside its compiled story; ./stories runs this after compiling.
//
//   Stories/Metadata.json         the story's sections, who owns items and objectives, and who may speak
//   Managers/Speech.asset.json    its "lines": every translatable text with its translations
//
// The sources are the ink files and Stories/Translations.csv. Any mistake is reported with file and line, and nothing is written.
import { readFileSync, readdirSync, writeFileSync } from "node:fs";
import { dirname, join, relative } from "node:path";

const SYSTEM_SPEAKERS = ["Narration", "Title", "Mute"];
const content = process.argv[2];
const problems = [];

const read = (path) => readFileSync(path, "utf8").replace(/^\uFEFF/, "").replaceAll("\r\n", "\n");
const report = (at, message) => problems.push(`${relative(".", at.file)}:${at.number}: ${message}`);
const linesOf = (file) => read(file).split("\n").map((text, index) => ({ file, number: index + 1, text: text.trim() }));

/** Content files may hold comments and trailing commas. */
function readJson(path) {
  const stringOrNoise = /("(?:\\.|[^"\\])*")|\/\/.*|,(?=\s*[\]}])/g;
  return JSON.parse(read(path).replace(stringOrNoise, (_, string) => string ?? ""));
}

/** The lines of an ink file, followed by those of the files that it includes. */
function readInk(file) {
  const lines = linesOf(file);
  const included = lines.map((line) => /^INCLUDE\s+(.+)/.exec(line.text)?.[1]).filter(Boolean);
  return [...lines, ...included.flatMap((name) => readInk(join(dirname(file), name)))];
}

/** The rows of Translations.csv by id. Its columns are the id, the original text, one for each translation, and a note. */
function readTranslations(file) {
  const cellsOf = (text) =>
    [...`,${text}`.matchAll(/,(?:"((?:[^"]|"")*)"|([^,]*))/g)].map(([, quoted, plain]) => quoted?.replaceAll('""', '"') ?? plain);
  const [header, ...lines] = linesOf(file).filter((line) => line.text);
  const languages = cellsOf(header.text).slice(1, -1);
  const rows = new Map();
  for (const line of lines) {
    const [id, ...cells] = cellsOf(line.text);
    if (!/^\d+$/.test(id)) report(line, `"${id}" is not an id`);
    if (rows.has(+id)) report(line, `id ${id} is also used in line ${rows.get(+id).number}`);
    if (cells.length > languages.length + 1) report(line, "too many cells; put a text that contains a comma in double quotes");
    languages.forEach((language, i) => cells[i]?.trim() || report(line, `id ${id} has no ${language} text`));
    rows.set(+id, { ...line, texts: cells.slice(0, languages.length) });
  }
  return rows;
}

/** A knot with stitches holds sections; a knot without any is a section of its own. */
function findSections(ink) {
  const knots = [];
  for (const { text } of ink) {
    const knot = /^={2,}\s*(function\s)?\s*(\w+)/.exec(text);
    const stitch = /^=\s*(\w+)/.exec(text);
    if (knot && !knot[1]) knots.push({ Name: knot[2], Stitches: [] });
    else if (stitch) knots.at(-1).Stitches.push(stitch[1]);
  }
  return {
    Knots: knots.filter((knot) => knot.Stitches.length > 0),
    Stitches: knots.filter((knot) => knot.Stitches.length === 0).map((knot) => knot.Name),
  };
}

/** Reads the comments "@owners _Name: Ann, Bo". An item without one may be carried by everybody. */
function findOwners(ink, inventory, players) {
  const declared = new Map();
  const known = [...inventory.items.map((item) => item.label), ...inventory.objectives.map((objective) => objective.title)];
  for (const line of ink) {
    const [, name, owners] = /^\/\/ @owners _(\w+):(.*)/.exec(line.text) ?? [];
    if (!name) continue;
    if (!known.includes(name)) report(line, `the inventory manager has no item or objective "${name}"`);
    const idOf = (owner) => players.find((it) => it.Name === owner)?.Id ?? report(line, `"${owner}" is not a player`);
    declared.set(name, owners.split(",").map((owner) => idOf(owner.trim())));
  }
  const ownerOf = (title) => declared.get(title)?.[0] ?? report(ink[0], `objective "${title}" needs a comment "@owners"`);
  const everybody = players.map((player) => player.Id);
  return {
    ItemOwners: Object.fromEntries(inventory.items.map((item) => [item.id ?? 0, declared.get(item.label) ?? everybody])),
    ObjectiveOwners: Object.fromEntries(inventory.objectives.map((objective) => [objective.ID ?? 0, ownerOf(objective.title)])),
  };
}

/** What a source line shows to the player, or null. A choice whose whole label is a variable comes translated. */
function shownText(text) {
  if (/^[*+]/.test(text)) {
    const label = /\[(.*)\]/.exec(text)?.[1] ?? "";
    return /^(\{\w+\})?$/.test(label) ? null : label;
  }
  const rest = text.replace(/^(-(?!>)\s*)+(\(\w+\)\s*)?/, "");
  const isCondition = rest !== text && rest.endsWith(":");
  const isLogic = /^($|\/\/|[$~=}]|<[<-]|->|\{(?!\w+\}:)|(INCLUDE|VAR|CONST|LIST|EXTERNAL)\s)/.test(rest);
  return isCondition || isLogic ? null : rest;
}

function checkStoryLines(ink, rows, speakers) {
  const seen = new Map();
  for (const line of ink) {
    const shown = shownText(line.text);
    if (shown === null) continue;
    const [, speaker, text, id] = /^(?:(\w+|\{\w+\}):\s*)?(.*?)\s*(?:#id (\d+))?$/.exec(shown);
    if (speaker && !speaker.startsWith("{") && !speakers.includes(speaker)) report(line, `"${speaker}" is not a known speaker`);
    if (!id) report(line, `the line has no "#id"; ${Math.max(...rows.keys()) + 1} is free`);
    else if (seen.has(id)) report(line, `id ${id} is also used at ${relative(".", seen.get(id).file)}:${seen.get(id).number}`);
    else if (!rows.has(+id)) report(line, `id ${id} has no row in Translations.csv`);
    else if (rows.get(+id).texts[0] !== text) report(line, `row ${id} of Translations.csv translates another text; update it`);
    seen.set(id, line);
  }
}

/** Labels, menus and system texts name their rows in fields such as "lineID" and "LineId". */
function checkLabels(rows) {
  const files = readdirSync(content, { recursive: true }).filter((name) => /(\.(asset|scene|template)|Settings)\.json$/.test(name));
  for (const line of files.filter((name) => !name.endsWith("Speech.asset.json")).flatMap((name) => linesOf(join(content, name)))) {
    for (const [, id] of line.text.matchAll(/lineid":\s*(\d+)/gi)) {
      if (!rows.has(+id)) report(line, `id ${id} has no row in Translations.csv`);
    }
  }
}

/** A row stays on one line of the table, so "\n" in a cell stands for a line break. */
function writeLineTable(file, rows) {
  const records = [...rows]
    .sort(([a], [b]) => a - b)
    .map(([lineID, { texts }]) => {
      const [text, ...translationText] = texts.map((cell) => cell.replaceAll("\\n", "\n"));
      return `    ${JSON.stringify({ lineID, text, translationText })}`;
    });
  const settings = read(file).split(/^ {2}"lines":/m)[0];
  writeFileSync(file, `${settings}  "lines": [\n${records.join(",\n")}\n  ]\n}\n`);
}

const ink = readInk(join(content, "Stories/Main.ink"));
const rows = readTranslations(join(content, "Stories/Translations.csv"));
const players = readJson(join(content, "GameSettings.json")).PlayerInfos.filter((player) => player.Id > 0);
const others = ink.flatMap((line) => /^\/\/ @speakers (.*)/.exec(line.text)?.[1].split(/,\s*/) ?? []);
const speakers = [...SYSTEM_SPEAKERS, ...players.flatMap((player) => player.InkAliases), ...others];
const metadata = {
  Story: findSections(ink),
  ...findOwners(ink, readJson(join(content, "Managers/Inventory.asset.json")), players),
  AcceptedSpeakerNames: speakers,
};
checkStoryLines(ink, rows, speakers);
checkLabels(rows);

if (problems.length > 0) {
  console.error(problems.join("\n"));
  process.exit(1);
}
writeFileSync(join(content, "Stories/Metadata.json"), `${JSON.stringify(metadata, null, 2)}\n`);
writeLineTable(join(content, "Managers/Speech.asset.json"), rows);
