// Reads ink sources: their sections, and the texts that they show to the player. Only what the tables need is understood.
import { readFileSync } from "node:fs";
import { dirname, join } from "node:path";

export const read = (path) => readFileSync(path, "utf8").replace(/^\uFEFF/, "").replaceAll("\r\n", "\n");

/** The trimmed lines of a file, each with its place. */
export const linesOf = (file) => read(file).split("\n").map((text, index) => ({ file, number: index + 1, text: text.trim() }));

/** The lines of a story, followed by those of the files that it includes. "text" lacks the remarks, "source" has them. */
export function readInk(file, folder = dirname(file)) {
  const texts = withoutRemarks(read(file)).split("\n");
  const lines = linesOf(file).map((line, i) => ({ ...line, source: line.text, text: texts[i].trim() }));
  const included = lines.map((line) => /^INCLUDE\s+(.+)/.exec(line.text)?.[1]).filter(Boolean);
  return [...lines, ...included.flatMap((name) => readInk(join(folder, name), folder))];
}

const withoutRemarks = (ink) => ink.replace(/\/\/.*|\/\*[^]*?(\*\/|$)/g, (remark) => remark.replace(/[^\n]/g, ""));

/** Every knot with its stitches. What stands outside all knots is a section of its own, and so is a knot without stitches. */
export function findSections(ink) {
  const knots = [];
  const stitches = [];
  let inner = stitches;
  for (const { text } of ink) {
    const knot = /^={2,}\s*(function\s)?\s*([\p{L}\p{N}_]+)/u.exec(text);
    const stitch = /^=\s*([\p{L}\p{N}_]+)/u.exec(text);
    if (knot) inner = [];
    if (knot && !knot[1]) knots.push({ Name: knot[2], Stitches: inner });
    else if (stitch) inner.push(stitch[1]);
  }
  return { Knots: knots, Stitches: [...stitches, ...knots.filter((knot) => knot.Stitches.length === 0).map((knot) => knot.Name)] };
}

/** The lines, each with the "parts" that it plays: its commands, and the texts that the player sees, with their speaker and id. */
export function splitLines(ink) {
  // Whether each open block in braces offers conditions, or texts in turn.
  const blocks = [];
  let isInSection = false;
  return ink.map((line) => {
    if (line.text.startsWith("=")) {
      blocks.length = 0;
      isInSection = true;
    }
    // Tags above all sections describe the story, such as "# author: Ann".
    if (!isInSection && line.text.startsWith("#")) return { ...line, parts: [] };
    return { ...line, parts: partsOf(line.text, blocks).filter((part) => part.text).map(describe) };
  });
}

function describe({ text: source, isChoice = false }) {
  if (isCommand(source)) return { text: source, isCommand: true, isChoice };
  const [, speaker, text, id] = /^(?:([\p{L}\p{N}_]+|\{[\p{L}\p{N}_]+\})\s*:\s*)?(.*?)\s*(?:#\s*id\s+(\d+))?$/u.exec(source);
  return { speaker, text, id, isCommand: false, isChoice };
}

const isCommand = (text) => /^(\$|<<)/.test(text);

/** Every text that the player sees, as { line, speaker, text, id }. */
export const findShownTexts = (ink) =>
  splitLines(ink).flatMap((line) => line.parts.filter((part) => !part.isCommand).map((part) => ({ line, ...part })));

function partsOf(source, blocks) {
  const text = source.trim();
  if (/^($|[~=]|<-|->|(INCLUDE|VAR|CONST|LIST|EXTERNAL)\s|TODO\s*:)/.test(text)) return [];
  if (text[0] === "}") {
    blocks.pop();
    return partsOf(text.slice(1), blocks);
  }
  if (text[0] === "-") return partsOf(afterDash(text, blocks.at(-1)), blocks);
  if (/^[*+]/.test(text)) return partsOfChoice(text, blocks);
  if (text[0] === "{") return partsOfBraces(text, blocks);
  return [{ text: withoutDivert(text) }];
}

/** A dash in a block begins a branch, with its condition, and elsewhere gathers what came before, with a label. */
const afterDash = (text, block) =>
  block === undefined ? text.replace(/^(-(?!>)\s*)+(\([\p{L}\p{N}_]+\))?/u, "") : block.hasConditions ? afterCondition(text.slice(1)) : text.slice(1);

/** A choice is offered as what stands before and in its brackets, and repeated as what stands before and after them. */
function partsOfChoice(text, blocks) {
  let rest = text.replace(/^([*+]\s*)+(\([\p{L}\p{N}_]+\)\s*)?/u, "");
  while (rest[0] === "{" && closingBrace(rest) > 0) rest = rest.slice(closingBrace(rest) + 1).trim();
  const [, before, label, after] = /^(.*?)\[(.*?)\](.*)$/.exec(rest) ?? [];
  const offered = withoutDivert(before === undefined ? rest : before + label);
  const labels = offered[0] === "{" ? partsOfBraces(offered, blocks) : [{ text: offered }];
  return [...labels.map(({ text }) => ({ text, isChoice: true })), ...partsOf((before ?? "") + (after ?? ""), blocks)];
}

/** Braces hold a value, which comes translated, or texts to choose from. */
function partsOfBraces(text, blocks) {
  const end = closingBrace(text);
  if (end < 0) {
    const inner = text.slice(1);
    const isSequence = /^\s*([&!~$]|((stopping|cycle|shuffle|once)\s*)+:)/.test(inner);
    blocks.push({ hasConditions: !isSequence });
    return partsOf(afterCondition(inner, ""), blocks);
  }
  const rest = withoutDivert(text.slice(end + 1).trim());
  // Logic within a line is a part of its text.
  if (rest && rest[0] !== "#") return [{ text: withoutDivert(text) }];
  const value = text.slice(1, end);
  const texts = value.replace(/^\s*[&!~$]+/, "");
  const isSequence = texts !== value;
  const options = splitOutside(isSequence ? texts : afterCondition(value), "|");
  if (options.length === 1 && !isSequence && afterCondition(value) === value) return [];
  const shown = options.filter((option) => option.trim());
  return shown.flatMap((option) => partsOf(shown.length === 1 ? `${option} ${rest}` : option, blocks));
}

function afterCondition(text, otherwise = text) {
  const [, rest] = /^(?:"[^"]*"|[^":])*:(.*)$/.exec(text) ?? [];
  return rest ?? otherwise;
}

const withoutDivert = (text) => splitOutside(text, "->")[0].trim();

function closingBrace(text) {
  let depth = 0;
  for (let i = 0; i < text.length; i++) {
    if (text[i] === "{") depth++;
    else if (text[i] === "}" && --depth === 0) return i;
  }
  return -1;
}

/** Splits a text where the separator stands outside all braces. */
function splitOutside(text, separator) {
  const parts = [""];
  let depth = 0;
  for (let i = 0; i < text.length; i++) {
    if (text[i] === "{") depth++;
    if (text[i] === "}") depth--;
    if (depth === 0 && text.startsWith(separator, i)) {
      parts.push("");
      i += separator.length - 1;
    } else {
      parts[parts.length - 1] += text[i];
    }
  }
  return parts;
}
