// Reads ink files strictly as UTF-8, and without the byte order mark that some editors begin them with. ./stories loads this into
// the ink compiler, which reads any bytes and takes the mark for text, so that a knot behind it is lost.
//
//   node tools/ink-files.cjs <file.ink>...     prints the names of the files that these include
const { isUtf8 } = require("node:buffer");
const fs = require("node:fs");
const { basename } = require("node:path");

const { readFileSync } = fs;

function readInk(file) {
  const bytes = readFileSync(file);
  // Plain letters in UTF-16 are UTF-8 as well, with zeros between them.
  if (isUtf8(bytes) && !bytes.includes(0)) return bytes.toString().replace(/^\uFEFF/, "");
  console.error(`stories: ${file} is not UTF-8: save it in that encoding`);
  process.exitCode = 1;
}

if (require.main === module) {
  const texts = process.argv.slice(2).map((file) => readInk(file) ?? "");
  for (const [, name] of texts.join("\n").matchAll(/^\s*INCLUDE (.*)/gm)) console.log(basename(name.trim()));
} else {
  fs.readFileSync = (file, ...options) =>
    String(file).endsWith(".ink") ? (readInk(file) ?? process.exit()) : readFileSync(file, ...options);
}
