// Generates the skinned, animated character of the 3D test room as a binary glTF file:
//
//   node tools/mannequin.mjs tests/Talewright.Tests/Games/Room3D/Models/Mannequin.glb
//
// In glTF's space the figure is 1.8 units tall and faces +z, with its left hand at +x. At rest no bone is rotated.
import { writeFileSync } from "node:fs";

const { sin, cos, PI, max, min, abs, hypot } = Math;
/**
 * The sign mirrors one side's numbers into the other's: it multiplies x positions as well as
 * angles about z.
 */
const SIDES = [["Left", 1], ["Right", -1]];

// name, parent, position in the model's space
const BONES = [
  ["Hips", null, [0, 0.95, 0]],
  ["Spine", "Hips", [0, 1.1, 0]],
  ["Head", "Spine", [0, 1.52, 0]],
  ...SIDES.flatMap(([side, x]) => [
    [`${side}UpperArm`, "Spine", [0.24 * x, 1.42, 0]],
    [`${side}LowerArm`, `${side}UpperArm`, [0.24 * x, 1.14, 0]],
    [`${side}Hand`, `${side}LowerArm`, [0.24 * x, 0.89, 0]],
    [`${side}UpperLeg`, "Hips", [0.1 * x, 0.9, 0]],
    [`${side}LowerLeg`, `${side}UpperLeg`, [0.1 * x, 0.5, 0]],
    [`${side}Foot`, `${side}LowerLeg`, [0.1 * x, 0.09, 0]],
  ]),
];
/**
 * A bone's place in BONES is also its glTF node number and its joint number, so reordering BONES
 * renumbers all three together. Hips has to stay first, because the scene root and the translation
 * tracks use node 0 directly.
 */
const boneIndex = (name) => BONES.findIndex((bone) => bone[0] === name);
const COLORS = { Shirt: [0.85, 0.4, 0.25], Trousers: [0.22, 0.32, 0.5], Skin: [0.95, 0.78, 0.62], Dark: [0.2, 0.13, 0.12] };

// ---- The mesh: one primitive a material ----

const MOUTH = [0, 1.595, 0.112];
/**
 * Each shape maps a mouth vertex to its displacement at full weight, not to a new position. With
 * MouthOpen, the top edge, 0.006 above the centre, rises by 0.010 and the bottom edge drops by
 * 0.026. With Smile, a corner at x = 0.035 moves out by 0.012, up by 0.020 and back by 0.007. The
 * key order fixes the order of the weights in a pose's "shapes".
 */
const SHAPES = {
  MouthOpen: ([, y]) => [0, (y - MOUTH[1]) * 3 - 0.008, 0],
  Smile: ([x]) => [x * 0.35, x * x * 16, -abs(x) * 0.2],
};
const primitives = Object.fromEntries(Object.keys(COLORS).map((name) => [name, { vertices: [], indices: [] }]));

/** A surface of rings, from the bottom up. A ring is [y, radius in x, radius in z, bone, optional second bone]. */
function addRings(material, [x, z], rings, isMouth = false) {
  const SEGMENTS = 12;
  const { vertices, indices } = primitives[material];
  // Several surfaces share one primitive, so the indices of this one start after the vertices
  // already there.
  const first = vertices.length;
  rings.forEach(([y, radiusX, radiusZ, ...bones], ring) => {
    for (let i = 0; i < SEGMENTS; i++) {
      // Angle 0 points to +z, the front, and the angle grows towards +x.
      const angle = (2 * PI * i) / SEGMENTS;
      vertices.push({ position: [x + radiusX * sin(angle), y, z + radiusZ * cos(angle)], bones, isMouth });
      const here = first + ring * SEGMENTS + i;
      const next = first + ring * SEGMENTS + ((i + 1) % SEGMENTS);
      // Two triangles join each segment to the ring above, and the top ring has none above it.
      // Their corners run counterclockwise seen from outside as long as the rings go upwards;
      // rings listed downwards would turn the faces and their normals inwards.
      if (ring + 1 < rings.length) indices.push(here, next, next + SEGMENTS, here, next + SEGMENTS, here + SEGMENTS);
    }
  });
}

function addEllipsoid(material, bone, [x, y, z], [radiusX, radiusY, radiusZ], isMouth = false) {
  // Angles run from the bottom pole to the top one, with 0.5 at the widest ring. Stopping at 0.02
  // and 0.98 keeps the end rings from shrinking to a point.
  const angles = [0.02, 0.15, 0.32, 0.5, 0.68, 0.85, 0.98].map((share) => share * PI);
  addRings(material, [x, z], angles.map((a) => [y - radiusY * cos(a), radiusX * sin(a), radiusZ * sin(a), bone]), isMouth);
}

/**
 * The ring at the joint belongs to both bones, half each, so the surface bends there instead of
 * tearing. For an arm with its joint at 1.14, the ring at 1.08 follows the lower bone and the one
 * at 1.20 the upper. The last two rings round off the top.
 */
function addLimb(material, x, radius, [end, joint, top], [lower, upper]) {
  const ring = (y, share, ...bones) => [y, radius * share, radius * share, ...bones];
  addRings(material, [x, 0], [
    ring(end, 0.05, lower), ring(end, 0.7, lower), ring(joint - 0.06, 0.82, lower), ring(joint, 0.85, lower, upper),
    ring(joint + 0.06, 0.88, upper), ring(top, 1, upper), ring(top + radius * 0.7, 0.7, upper), ring(top + radius, 0.05, upper),
  ]);
}

addRings("Trousers", [0, 0], [[0.83, 0.01, 0.01, "Hips"], [0.87, 0.17, 0.11, "Hips"], [1, 0.17, 0.115, "Hips"]]);
addRings("Shirt", [0, 0], [
  [0.97, 0.18, 0.125, "Hips"], [1.1, 0.165, 0.115, "Hips", "Spine"], [1.3, 0.19, 0.125, "Spine"],
  [1.44, 0.21, 0.1, "Spine"], [1.49, 0.04, 0.04, "Spine"],
]);
// The lower ring follows the spine and the upper one the head, so the neck stretches between them
// when the head turns.
addRings("Skin", [0, 0], [[1.46, 0.05, 0.05, "Spine"], [1.56, 0.05, 0.05, "Head"]]);
addEllipsoid("Skin", "Head", [0, 1.65, 0], [0.115, 0.14, 0.125]);
addEllipsoid("Skin", "Head", [0, 1.64, 0.125], [0.018, 0.022, 0.025]);
// Set higher and further back than the head and slightly wider, this covers the crown, sides and
// back but leaves the face free.
addEllipsoid("Dark", "Head", [0, 1.705, -0.025], [0.125, 0.1, 0.125]);
addEllipsoid("Dark", "Head", MOUTH, [0.035, 0.006, 0.012], true);
for (const [side, x] of SIDES) {
  addEllipsoid("Dark", "Head", [0.045 * x, 1.675, 0.108], [0.014, 0.018, 0.012]);
  addLimb("Shirt", 0.24 * x, 0.058, [0.9, 1.14, 1.41], [`${side}LowerArm`, `${side}UpperArm`]);
  addEllipsoid("Skin", `${side}Hand`, [0.24 * x, 0.84, 0], [0.032, 0.075, 0.048]);
  addLimb("Trousers", 0.1 * x, 0.085, [0.09, 0.5, 0.88], [`${side}LowerLeg`, `${side}UpperLeg`]);
  addEllipsoid("Dark", `${side}Foot`, [0.1 * x, 0.055, 0.045], [0.065, 0.055, 0.13]);
}

// ---- The clips: each maps its progress, 0 to 1, to a pose. A bone's pose is degrees about x, y and z. ----

const wave = (progress, cycles = 1) => sin(2 * PI * progress * cycles);
/**
 * A negative angle about x swings a hanging limb forwards, and a positive angle about z swings it
 * towards +x. Bones that a pose leaves out stay at rest.
 */
const STANDING = { LeftUpperArm: [0, 0, 6], RightUpperArm: [0, 0, -6], LeftLowerArm: [-10, 0, 0], RightLowerArm: [-10, 0, 0] };

/**
 * At progress 0.25 the left leg is furthest forward and the left arm furthest back; at 0.75 it is
 * the other way round. The hips sink most at these two moments, by swing / 700: 0.04 for Walk.
 */
function stride(progress, swing, knee, elbow, lean) {
  const pose = { Spine: [lean, 5 * wave(progress), 0], lift: (-swing / 700) * wave(progress) ** 2 };
  for (const [side, x] of SIDES) {
    pose[`${side}UpperLeg`] = [-swing * x * wave(progress), 0, 0];
    // The shift of 0.3 bends the left knee from progress 0.7 through the loop's end to 0.2,
    // roughly while that leg swings forwards. The max keeps the knee from bending the wrong way.
    pose[`${side}LowerLeg`] = [knee * max(0, x * wave(progress + 0.3)), 0, 0];
    pose[`${side}UpperArm`] = [swing * x * wave(progress), 0, 6 * x];
    pose[`${side}LowerArm`] = [-elbow, 0, 0];
  }
  return pose;
}

/**
 * The tuck goes from 0 to 1 and back. Without a "lift", the hips keep their height throughout the
 * clip.
 */
function jump(progress) {
  const tuck = sin(PI * progress);
  const pose = { Spine: [8 * tuck, 0, 0] };
  for (const [side, x] of SIDES) {
    pose[`${side}UpperLeg`] = [-50 * tuck, 0, 0];
    pose[`${side}LowerLeg`] = [85 * tuck, 0, 0];
    pose[`${side}UpperArm`] = [0, 0, (6 + 70 * tuck) * x];
  }
  return pose;
}

function greet(progress) {
  // The doubled sine is cut off at 1, so the arm is up by progress 1/6 and stays there until 5/6.
  // Between these the forearm swings from -45 to -95 degrees, three times.
  const raised = min(1, 2 * sin(PI * progress));
  const forearm = [0, 0, (-70 + 25 * wave(progress, 3)) * raised];
  return { ...STANDING, RightUpperArm: [0, 0, -6 - 90 * raised], RightLowerArm: forearm, shapes: [0, raised] };
}

/**
 * Name, then seconds and pose function. Each function gives practically the same pose at 0 and 1,
 * so a clip can repeat without a jump. The "shapes" are in the order of SHAPES, and a clip has
 * them in every pose or in none.
 */
const CLIPS = {
  Idle: [3, (t) => ({ ...STANDING, Spine: [1.5 * wave(t), 0, 0], Head: [-1.5 * wave(t), 0, 0] })],
  Walk: [1, (t) => stride(t, 28, 45, 20, 2)],
  Run: [0.6, (t) => stride(t, 48, 90, 80, 12)],
  Jump: [0.8, jump],
  Talk: [1.6, (t) => ({ ...STANDING, Head: [4 * wave(t, 2), 0, 0], RightLowerArm: [-65 + 12 * wave(t), 0, 0], shapes: [abs(wave(t, 2)), 0] })],
  Wave: [2, greet],
};

// ---- Writing glTF ----

const gltf = { asset: { version: "2.0" }, scene: 0, bufferViews: [], accessors: [] };
const chunks = [];
/**
 * Fills up to a multiple of four bytes: for a length of 5, -5 & 3 is 3, which makes 8.
 */
const padded = (bytes, fill) => Buffer.concat([bytes, Buffer.alloc(-bytes.length & 3, fill)]);
const subtract = (a, b) => a.map((value, i) => value - b[i]);

/**
 * Appends the rows to the binary data and returns the new accessor's index. Rows must be present
 * and equally wide, as the first one decides the type.
 */
function accessor(rows, ArrayType = Float32Array) {
  const width = rows[0].length;
  const bytes = Buffer.from(new ArrayType(rows.flat()).buffer);
  const byteOffset = chunks.reduce((sum, chunk) => sum + chunk.length, 0);
  // The bounds pass through the array type so that they are rounded to 32 bits like the stored
  // values and match them exactly.
  const extreme = (pick) => rows[0].map((_, i) => ArrayType.of(pick(...rows.map((row) => row[i])))[0]);
  chunks.push(padded(bytes, 0));
  return gltf.accessors.push({
    bufferView: gltf.bufferViews.push({ buffer: 0, byteOffset, byteLength: bytes.length }) - 1,
    componentType: ArrayType === Float32Array ? 5126 : 5123,
    type: { 1: "SCALAR", 3: "VEC3", 4: "VEC4", 16: "MAT4" }[width],
    count: rows.length,
    ...(width <= 3 && { min: extreme(min), max: extreme(max) }),
  }) - 1;
}

/**
 * A cross product is as long as twice its triangle's area, so larger triangles count for more in
 * the smooth normal of a shared vertex. A vertex without a triangle would end in a division by
 * zero.
 */
function normalsOf({ vertices, indices }) {
  const normals = vertices.map(() => [0, 0, 0]);
  for (let i = 0; i < indices.length; i += 3) {
    const corners = indices.slice(i, i + 3);
    const [a, b] = [1, 2].map((corner) => subtract(vertices[corners[corner]].position, vertices[corners[0]].position));
    const cross = [a[1] * b[2] - a[2] * b[1], a[2] * b[0] - a[0] * b[2], a[0] * b[1] - a[1] * b[0]];
    for (const corner of corners) normals[corner] = normals[corner].map((value, axis) => value + cross[axis]);
  }
  return normals.map((normal) => normal.map((value) => value / hypot(...normal)));
}

/**
 * Dividing by 360 gives the half angles that a quaternion needs: 90 degrees about x becomes
 * [0.707, 0, 0, 0.707]. The turn about z applies first, then x, then y, so an arm is spread before
 * it swings.
 */
function quaternion(degrees = [0, 0, 0]) {
  const [[sx, cx], [sy, cy], [sz, cz]] = degrees.map((angle) => [sin((angle * PI) / 360), cos((angle * PI) / 360)]);
  return [sx * cy * cz + cx * sy * sz, cx * sy * cz - sx * cy * sz, cx * cy * sz - sx * sy * cz, cx * cy * cz + sx * sy * sz];
}

const fourOf = (values) => [...values, 0, 0, 0].slice(0, 4);
const bodyNode = BONES.length;
gltf.scenes = [{ nodes: [0, bodyNode] }];
// As no bone is rotated at rest, a plain difference gives the position relative to the parent:
// LeftLowerArm lies at 1.14 - 1.42 = -0.28. An empty list of children is left out, since glTF does
// not allow one.
gltf.nodes = BONES.map(([name, parent, position]) => {
  const children = BONES.filter((bone) => bone[1] === name).map((bone) => boneIndex(bone[0]));
  return { name, translation: parent ? subtract(position, BONES[boneIndex(parent)][2]) : position, ...(children.length && { children }) };
});
gltf.nodes.push({ name: "Body", mesh: 0, skin: 0 });
// Each matrix, stored column by column, moves its bone's rest position to the origin, so vertices
// turn about the joint.
gltf.skins = [{
  joints: BONES.map((_, index) => index),
  inverseBindMatrices: accessor(BONES.map(([, , [x, y, z]]) => [1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, -x, -y, -z, 1])),
}];
// glTF expects linear colours; the power of 2.2 converts them approximately, such as 0.85 to 0.70.
// The order matches that of the primitives, whose index serves as the material number.
gltf.materials = Object.entries(COLORS).map(([name, color]) => ({
  name,
  pbrMetallicRoughness: { baseColorFactor: [...color.map((value) => value ** 2.2), 1], metallicFactor: 0 },
}));
gltf.meshes = [{
  name: "Body",
  extras: { targetNames: Object.keys(SHAPES) },
  primitives: Object.values(primitives).map(({ vertices, indices }, material) => ({
    material,
    indices: accessor(indices.map((index) => [index]), Uint16Array),
    attributes: {
      POSITION: accessor(vertices.map((vertex) => vertex.position)),
      NORMAL: accessor(normalsOf({ vertices, indices })),
      JOINTS_0: accessor(vertices.map(({ bones }) => fourOf(bones.map(boneIndex))), Uint16Array),
      WEIGHTS_0: accessor(vertices.map(({ bones }) => fourOf(bones.map(() => 1 / bones.length)))),
    },
    targets: Object.values(SHAPES).map((offset) => ({
      POSITION: accessor(vertices.map(({ position, isMouth }) => (isMouth ? offset(position) : [0, 0, 0]))),
    })),
  })),
}];
gltf.animations = Object.entries(CLIPS).map(([name, [seconds, poseAt]]) => {
  // 25 keys span 24 equal intervals, including both ends.
  const steps = Array.from({ length: 25 }, (_, key) => key / 24);
  const poses = steps.map(poseAt);
  const input = accessor(steps.map((progress) => [progress * seconds]));
  const tracks = BONES.map(([bone], node) => [node, "rotation", poses.map((pose) => quaternion(pose[bone]))]);
  // The track replaces the node's own translation, so it has to contain the hips' height of 0.95
  // as well as the lift.
  tracks.push([0, "translation", poses.map((pose) => [0, BONES[0][2][1] + (pose.lift ?? 0), 0])]);
  // Weights are stored as single numbers, two for each key, so this output has 50 rows against 25
  // times.
  if (poses[0].shapes) tracks.push([bodyNode, "weights", poses.flatMap((pose) => pose.shapes.map((weight) => [weight]))]);
  return {
    name,
    samplers: tracks.map(([, , rows]) => ({ input, output: accessor(rows) })),
    channels: tracks.map(([node, path], sampler) => ({ sampler, target: { node, path } })),
  };
});

/**
 * Joined after the last call of accessor, since every call appends a chunk.
 */
const binary = Buffer.concat(chunks);
gltf.buffers = [{ byteLength: binary.length }];
const json = padded(Buffer.from(JSON.stringify(gltf)), " ");
const word = (value) => Buffer.from(Uint32Array.of(value).buffer);
// The total of 28 extra bytes is the 12-byte file header plus 8 bytes of length and type before
// each of the two chunks. Both chunks are already multiples of four bytes long, as the format
// demands.
writeFileSync(process.argv[2], Buffer.concat([
  Buffer.from("glTF"), word(2), word(28 + json.length + binary.length),
  word(json.length), Buffer.from("JSON"), json,
  word(binary.length), Buffer.from("BIN\0"), binary,
]));
