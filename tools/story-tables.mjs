// Derives the two tables that the game reads beside its compiled story; ./stories runs this after compiling.
//
//   Stories/Metadata.json         the story's sections, who owns items and objectives, and who may speak
//   Managers/Speech.asset.json    its "lines": every translatable text with its translations
//
// The sources are the ink files and Stories/Translations.csv. Any mistake is reported with file and line, and nothing is written,
// unless only ids and translations are missing: then the metadata lets the story be tried as it is.
import { createHash } from "node:crypto";
import { existsSync, readdirSync, readFileSync, writeFileSync } from "node:fs";
import { join, relative } from "node:path";
import { findSections, findShownTexts, linesOf, read, readInk } from "./ink-source.mjs";

const SYSTEM_SPEAKERS = ["Narration", "Title", "Mute"];
const content = process.argv[2];
const problems = [];
/** Ids and translations that are missing: the story can be tried without them. */
const gaps = [];

/** A path from here, or as it was typed for a game that lies elsewhere. */
const nameOf = (file) => (relative(".", file).startsWith("..") ? file : relative(".", file));

const report = (at, message, list = problems) => list.push(`${nameOf(at.file)}:${at.number}: ${message}`);

function stopAt(list) {
  if (list.length === 0) return;
  console.error([...problems, ...gaps].join("\n"));
  process.exit(1);
}

/** Content files may hold comments and trailing commas. */
function readJson(file) {
  if (!isUtf8(file)) {
    report({ file, number: 1 }, "the text is not UTF-8: save it in that encoding");
    return {};
  }
  const stringOrNoise = /("(?:\\.|[^"\\\n])*")|\/\/.*|\/\*[^]*?\*\/|,(?=(?:\s|\/\/.*|\/\*[^]*?\*\/)*[\]}])/g;
  const text = read(file).replace(stringOrNoise, (noise, string) => string ?? noise.replace(/[^\n]/g, " "));
  try {
    return JSON.parse(text);
  } catch (error) {
    // Where the text ends too early, the message names no position.
    const position = /position (\d+)/.exec(error.message)?.[1] ?? text.trimEnd().length;
    report({ file, number: text.slice(0, position).split("\n").length }, error.message.replace(/ in JSON at position.*/, ""));
    return {};
  }
}

/** The rows of Translations.csv by id. Its columns are the id, the original text, one for each translation, and a note. */
function readTranslations(file) {
  const cellsOf = (text) =>
    [...`,${text}`.matchAll(/,(?:"((?:[^"]|"")*)"|([^,]*))/g)].map(([, quoted, plain]) => quoted?.replaceAll('""', '"') ?? plain);
  const rows = new Map();
  // A spreadsheet may leave rows of empty cells behind.
  const [header, ...lines] = linesOf(file).filter((line) => /[^,;\t]/.test(line.text));
  if (!header) {
    report({ file, number: 1 }, "the table is empty: its first row names the columns, such as Id,English,German,Note");
    return rows;
  }
  const mistake = findWrongFormat(file, cellsOf(header.text)[0]);
  if (mistake) {
    report({ file, number: 1 }, `${mistake}: save the table as "CSV UTF-8", with commas between the columns`);
    return rows;
  }
  const languages = cellsOf(header.text).slice(1, -1);
  let isInBrokenCell = false;
  for (const line of lines) {
    const [id, ...cells] = cellsOf(line.text);
    if (isInBrokenCell && !/^\d+$/.test(id)) continue;
    isInBrokenCell = line.text.split('"').length % 2 === 0;
    if (isInBrokenCell) {
      report(line, 'a double quote is missing, or a cell holds a line break: write "\\n" in its place');
      continue;
    }
    if (!/^\d+$/.test(id)) report(line, `"${id}" is not an id`);
    if (rows.has(+id)) report(line, `id ${id} is also used in line ${rows.get(+id).number}`);
    if (cells.length > languages.length + 1) report(line, "too many cells; put a text that contains a comma in double quotes");
    languages.forEach((language, i) => cells[i]?.trim() || report(line, `id ${id} has no ${language} text`, gaps));
    rows.set(+id, { ...line, texts: cells.slice(0, languages.length) });
  }
  return rows;
}

/** What a spreadsheet has saved in another way. One that is set to another country separates the columns by semicolons. */
function findWrongFormat(file, firstCell) {
  if (!isUtf8(file)) return "the text is not UTF-8";
  return /[;\t]/.test(firstCell) ? "the columns are not separated by commas" : undefined;
}

function isUtf8(file) {
  try {
    return !new TextDecoder("utf-8", { fatal: true }).decode(readFileSync(file)).includes("\0");
  } catch {
    return false;
  }
}

/** Reads the comments "@owners _Name: Ann, Bo". An item without one may be carried by everybody. */
function findOwners(ink, items, objectives, players) {
  const declared = new Map();
  const known = [...items.map((item) => item.label), ...objectives.map((objective) => objective.title)];
  for (const line of ink) {
    const [, name, owners] = /^\/\/ @owners _([\p{L}\p{N}_]+):(.*)/u.exec(line.source) ?? [];
    if (!name) continue;
    if (!known.includes(name)) report(line, `the inventory manager has no item or objective "${name}"`);
    const idOf = (owner) => players.find((it) => it.Name === owner)?.Id ?? report(line, `"${owner}" is not a player`);
    declared.set(name, owners.split(",").map((owner) => idOf(owner.trim())));
  }
  const ownerOf = (title) => declared.get(title)?.[0] ?? report(ink[0], `objective "${title}" needs a comment "@owners"`);
  const everybody = players.map((player) => player.Id);
  return {
    ItemOwners: Object.fromEntries(items.map((item) => [item.id ?? 0, declared.get(item.label) ?? everybody])),
    ObjectiveOwners: Object.fromEntries(objectives.map((objective) => [objective.ID ?? 0, ownerOf(objective.title)])),
  };
}

function checkStoryLines(ink, rows, speakers) {
  const texts = findShownTexts(ink);
  const seen = new Map();
  let free = Math.max(0, ...rows.keys(), ...texts.map(({ id }) => +(id ?? 0)));
  for (const { line, speaker, text, id } of texts) {
    if (speaker && !speaker.startsWith("{") && !speakers.includes(speaker)) {
      report(line, `"${speaker}" is not a known speaker: correct the name, or add it to the comment "// @speakers"`);
    }
    const [tag] = /(?<!\\)#.*/.exec(text) ?? [];
    if (tag) report(line, `"${tag}" is not understood: a line has one tag, its id, at the end, such as "#id 12"`, gaps);
    else if (/<>/.test(text)) report(line, 'glue ("<>") joins texts that are translated apart: write them as one line', gaps);
    else if (!id) report(line, `the line has no "#id"; ${++free} is free`, gaps);
    else if (seen.has(id)) report(line, `id ${id} is also used at ${nameOf(seen.get(id).file)}:${seen.get(id).number}`, gaps);
    else if (!rows.has(+id)) report(line, `id ${id} has no row in Translations.csv`, gaps);
    else if (rows.get(+id).texts[0] !== text) report(line, `row ${id} of Translations.csv translates another text; update it`, gaps);
    if (id) seen.set(id, line);
  }
}

/** Labels, menus and system texts name their rows in fields such as "lineID" and "LineId". */
function checkLabels(rows) {
  const files = readdirSync(content, { recursive: true }).filter((name) => /(\.(asset|scene|template)|Settings)\.json$/.test(name));
  for (const line of files.filter((name) => !name.endsWith("Speech.asset.json")).flatMap((name) => linesOf(join(content, name)))) {
    for (const [, id] of line.text.matchAll(/lineid":\s*(\d+)/gi)) {
      if (!rows.has(+id)) report(line, `id ${id} has no row in Translations.csv`, gaps);
    }
  }
}

/** The table goes into the file as text, so that its settings keep their comments. */
function splitLineTable(file) {
  const keys = Object.keys(readJson(file));
  const [settings, ...table] = read(file).split(/^\s*"lines"\s*:/m);
  if (keys.at(-1) === "lines" && table.length === 1) return `${settings.trimEnd()}\n`;
  report({ file, number: 1 }, 'the last member must be "lines": [], on a line of its own');
}

/** A row stays on one line of the table, so "\n" in a cell stands for a line break. */
function formatLineTable(rows) {
  const records = [...rows]
    .sort(([a], [b]) => a - b)
    .map(([lineID, { texts }]) => {
      const [text, ...translationText] = texts.map((cell) => cell.replaceAll("\\n", "\n"));
      return `    ${JSON.stringify({ lineID, text, translationText })}`;
    });
  return `  "lines": [\n${records.join(",\n")}\n  ]\n}\n`;
}

/** Identifies the sources together with what was compiled from them, so that the content check notices when they part. */
function hashStories(folder) {
  const names = readdirSync(folder, { recursive: true }).map((name) => name.replaceAll("\\", "/"));
  const files = names.filter((name) => /\.(ink|json)$/.test(name) && name !== "Metadata.json");
  const hash = createHash("sha256");
  files.sort().forEach((name) => hash.update(read(join(folder, name))));
  return hash.digest("hex");
}

const [story, translations, gameSettings, inventoryManager, speechManager] = [
  "Stories/Main.ink",
  "Stories/Translations.csv",
  "GameSettings.json",
  "Managers/Inventory.asset.json",
  "Managers/Speech.asset.json",
].map((name) => join(content, name));
for (const file of [story, translations, gameSettings, inventoryManager, speechManager]) {
  if (!existsSync(file)) problems.push(`${nameOf(file)} is missing`);
}
stopAt(problems);

const ink = readInk(story);
const rows = readTranslations(translations);
const { PlayerInfos = [] } = readJson(gameSettings);
const { items = [], objectives = [] } = readJson(inventoryManager);
const speechSettings = splitLineTable(speechManager);
stopAt(problems);

const players = PlayerInfos.filter((player) => player.Id > 0);
const others = ink.flatMap((line) => /^\/\/ @speakers (.*)/.exec(line.source)?.[1].split(/,\s*/) ?? []);
const speakers = [...SYSTEM_SPEAKERS, ...players.flatMap((player) => player.InkAliases ?? []), ...others];
const metadata = {
  Story: findSections(ink),
  ...findOwners(ink, items, objectives, players),
  AcceptedSpeakerNames: speakers,
  StoriesHash: hashStories(join(content, "Stories")),
};
checkStoryLines(ink, rows, speakers);
checkLabels(rows);
stopAt(problems);

// No sources have an empty hash, so the content check goes on refusing a draft.
if (gaps.length > 0) {
  metadata.StoriesHash = "";
  gaps.push("The story can be played as it is, in the language that it is written in.");
}
writeFileSync(join(content, "Stories/Metadata.json"), `${JSON.stringify(metadata, null, 2)}\n`);
stopAt(gaps);
writeFileSync(speechManager, speechSettings + formatLineTable(rows));
