/*
 * Builds the robots out of simple shapes, each tied to a joint by name. A row of `series` holds a
 * robot's proportions and colours; robotParts() passes it to bodyOf(), legsOf(), armsOf() and
 * backpackOf(), which multiply shared measures by its factors. Shapes and joints are both placed
 * in the space of the whole standing robot, with the ground at 0, x growing to the right and z to
 * the front. The factors don't move the joints, so one skeleton from robotSkeleton() fits every
 * series; a joint that moves there has to move in the shapes too.
 */
#include "robots.h"

#include "colors.h"

namespace {

// The numbers are factors, and 1 keeps the shared measure. `chest`, `waist` and `pack` multiply
// `bulk`; `forearm`, `shin` and `foot` multiply `limb`; `shoulder` and `head` stand alone. The
// manta's foot is 1.08 * 1.3 = 1.404 times as wide as the measure. The fields have to stay in the
// order that Series declares them, as designated initialisers demand.
const Series series[] = {{.name = "kestrel",
                          .bulk = 1.08f,
                          .limb = 0.95f,
                          .shoulder = 1.0f,
                          .chest = 1.0f,
                          .waist = 1.0f,
                          .head = 1.0f,
                          .forearm = 1.0f,
                          .shin = 1.0f,
                          .foot = 1.0f,
                          .pack = 1.0f,
                          .face = Head::crest,
                          .back = Back::plain,
                          .main = hex(0xDCE3EA),
                          .second = hex(0x3F6FA8),
                          .accent = hex(0xF2A33A),
                          .glow = hex(0x7FE9FF)},
                         {.name = "jackal",
                          .bulk = 1.02f,
                          .limb = 0.88f,
                          .shoulder = 0.95f,
                          .chest = 1.02f,
                          .waist = 0.9f,
                          .head = 1.0f,
                          .forearm = 1.05f,
                          .shin = 0.95f,
                          .foot = 0.95f,
                          .pack = 0.9f,
                          .face = Head::horns,
                          .back = Back::plain,
                          .main = hex(0xC06A3C),
                          .second = hex(0x4A3B36),
                          .accent = hex(0xE8D9B0),
                          .glow = hex(0xFFD24A)},
                         {.name = "harrier",
                          .bulk = 1.02f,
                          .limb = 0.84f,
                          .shoulder = 0.88f,
                          .chest = 0.95f,
                          .waist = 0.85f,
                          .head = 0.95f,
                          .forearm = 0.9f,
                          .shin = 1.0f,
                          .foot = 0.85f,
                          .pack = 1.0f,
                          .face = Head::crest,
                          .back = Back::wings,
                          .main = hex(0xE9EEF3),
                          .second = hex(0x7A8FB8),
                          .accent = hex(0xD84C4C),
                          .glow = hex(0x9CFFB0)},
                         {.name = "bulwark",
                          .bulk = 1.26f,
                          .limb = 1.22f,
                          .shoulder = 1.3f,
                          .chest = 1.0f,
                          .waist = 1.0f,
                          .head = 1.05f,
                          .forearm = 1.0f,
                          .shin = 1.05f,
                          .foot = 1.05f,
                          .pack = 1.0f,
                          .face = Head::visor,
                          .back = Back::plain,
                          .main = hex(0x5E86B5),
                          .second = hex(0xD5DCE4),
                          .accent = hex(0xF2C14E),
                          .glow = hex(0x7FE9FF)},
                         {.name = "dromedar",
                          .bulk = 1.24f,
                          .limb = 1.15f,
                          .shoulder = 1.15f,
                          .chest = 1.08f,
                          .waist = 1.1f,
                          .head = 1.1f,
                          .forearm = 1.1f,
                          .shin = 1.12f,
                          .foot = 1.15f,
                          .pack = 1.3f,
                          .face = Head::horns,
                          .back = Back::plain,
                          .main = hex(0xC79A5B),
                          .second = hex(0x5B4434),
                          .accent = hex(0x8C3B32),
                          .glow = hex(0xFFD24A)},
                         {.name = "manta",
                          .bulk = 1.2f,
                          .limb = 1.08f,
                          .shoulder = 1.12f,
                          .chest = 1.05f,
                          .waist = 0.95f,
                          .head = 1.1f,
                          .forearm = 1.15f,
                          .shin = 1.0f,
                          .foot = 1.3f,
                          .pack = 1.0f,
                          .face = Head::visor,
                          .back = Back::fins,
                          .main = hex(0x2F7A74),
                          .second = hex(0xD9B26A),
                          .accent = hex(0xD0603F),
                          .glow = hex(0xFFD24A)},
                         {.name = "wayfarer",
                          .bulk = 1.16f,
                          .limb = 1.1f,
                          .shoulder = 1.05f,
                          .chest = 0.98f,
                          .waist = 1.1f,
                          .head = 1.1f,
                          .forearm = 1.05f,
                          .shin = 1.1f,
                          .foot = 1.05f,
                          .pack = 1.15f,
                          .face = Head::lens,
                          .back = Back::plain,
                          .main = hex(0x7C8B6F),
                          .second = hex(0x3E4640),
                          .accent = hex(0xD8D2B8),
                          .glow = hex(0xB6FF8A)},
                         {.name = "kestrel_ii",
                          .bulk = 1.14f,
                          .limb = 1.04f,
                          .shoulder = 1.15f,
                          .chest = 1.02f,
                          .waist = 1.0f,
                          .head = 1.05f,
                          .forearm = 1.08f,
                          .shin = 1.05f,
                          .foot = 1.0f,
                          .pack = 1.15f,
                          .face = Head::crest,
                          .back = Back::fins,
                          .main = hex(0xF2F4F7),
                          .second = hex(0x27466E),
                          .accent = hex(0xFF7A3C),
                          .glow = hex(0x7FE9FF)},
                         {.name = "citadel",
                          .bulk = 1.44f,
                          .limb = 1.5f,
                          .shoulder = 1.62f,
                          .chest = 1.0f,
                          .waist = 1.05f,
                          .head = 1.15f,
                          .forearm = 1.05f,
                          .shin = 1.0f,
                          .foot = 1.05f,
                          .pack = 1.1f,
                          .face = Head::crest,
                          .back = Back::towers,
                          .main = hex(0xD3DAE2),
                          .second = hex(0x2F5C8F),
                          .accent = hex(0xF2C14E),
                          .glow = hex(0x7FE9FF)},
                         {.name = "behemoth",
                          .bulk = 1.5f,
                          .limb = 1.58f,
                          .shoulder = 1.7f,
                          .chest = 1.0f,
                          .waist = 1.0f,
                          .head = 1.0f,
                          .forearm = 1.0f,
                          .shin = 1.0f,
                          .foot = 1.0f,
                          .pack = 1.0f,
                          .face = Head::visor,
                          .back = Back::towers,
                          .main = hex(0x8C3B32),
                          .second = hex(0x3C3835),
                          .accent = hex(0xE0B45C),
                          .glow = hex(0xFFB13A)},
                         // The giants of the raids.
                         {.name = "colossus",
                          .bulk = 1.55f,
                          .limb = 1.7f,
                          .shoulder = 1.8f,
                          .chest = 1.0f,
                          .waist = 1.0f,
                          .head = 1.0f,
                          .forearm = 1.0f,
                          .shin = 1.0f,
                          .foot = 1.0f,
                          .pack = 1.0f,
                          .face = Head::visor,
                          .back = Back::towers,
                          .main = hex(0x6A6E78),
                          .second = hex(0x33353D),
                          .accent = hex(0xC4552A),
                          .glow = hex(0xFFB13A)},
                         {.name = "titan",
                          .bulk = 1.6f,
                          .limb = 1.8f,
                          .shoulder = 1.9f,
                          .chest = 1.0f,
                          .waist = 1.0f,
                          .head = 1.0f,
                          .forearm = 1.0f,
                          .shin = 1.0f,
                          .foot = 1.0f,
                          .pack = 1.0f,
                          .face = Head::horns,
                          .back = Back::towers,
                          .main = hex(0x4A3434),
                          .second = hex(0x2A2328),
                          .accent = hex(0xFF7A2E),
                          .glow = hex(0xFFD24A)},
                         // Stands where a robot lacks a part.
                         {.name = "r0000",
                          .bulk = 1.1f,
                          .limb = 0.95f,
                          .shoulder = 0.95f,
                          .chest = 1.0f,
                          .waist = 1.0f,
                          .head = 1.0f,
                          .forearm = 1.0f,
                          .shin = 1.0f,
                          .foot = 1.0f,
                          .pack = 1.0f,
                          .face = Head::lens,
                          .back = Back::plain,
                          .main = hex(0x44587A),
                          .second = hex(0x2C3A53),
                          .accent = hex(0x3A4C6B),
                          .glow = hex(0x7089B0)}};

constexpr float hip = 0.68f, chestHeight = 1.032f, headHeight = 1.288f, shoulderHeight = 1.16f;
constexpr float elbow = 0.944f, hand = 0.656f, knee = 0.34f;

// For -1, the left, and 1, the right; a shape's joint is named without its side.
template <class F>
void both(std::vector<Shape>& shapes, F&& add) {
  for (const float side : {-1.0f, 1.0f}) {
    // Marks where this side's shapes begin, so that only they get its name in front. `add` has to
    // append to the same vector; a loop from 0 would name the left side's shapes a second time in
    // the round for the right. Thigh becomes Bip01 L Thigh, then Bip01 R Thigh.
    const size_t first = shapes.size();
    add(side);
    for (size_t i = first; i < shapes.size(); ++i)
      shapes[i].joint = (side < 0 ? "Bip01 L " : "Bip01 R ") + shapes[i].joint;
  }
}

// Adds one dark ball as a neck and then the face that the series asks for. All sizes and offsets
// pass through `add`, which scales them about `headHeight`, so a larger head grows around its
// middle and its pieces stay together.
void addHead(std::vector<Shape>& body, const Series& k) {
  const std::string joint = "Bip01 Head";
  const float s = k.head, y = headHeight;
  const auto add = [&](Vec3 at, Vec3 size, Vec3 angles, Color color, Vec2 top, bool isRound = false,
                       bool glows = false) {
    // With the citadel's 1.15 the crest at 0.09 goes to 0.1035 above 1.288, and its height of 0.10
    // to 0.115.
    body.push_back({.joint = joint,
                    .at = Vec3(0, y, 0) + at * s,
                    .size = size * s,
                    .angles = angles,
                    .color = color,
                    .top = top,
                    .bevel = 0.25f,
                    .isRound = isRound,
                    .glows = glows});
  };
  add({0, -0.05f, 0}, {0.07f, 0.07f, 0.07f}, {}, dark, {1, 1}, true);
  switch (k.face) {
    case Head::crest:
      add({0, 0.02f, 0.02f}, {0.12f, 0.13f, 0.15f}, {}, k.main, {0.75f, 0.7f});
      // The slit has to stick out to be seen: the helmet's front is at 0.02 + 0.075 = 0.095 at
      // most, the slit reaches 0.105.
      add({0, 0.015f, 0.09f}, {0.09f, 0.028f, 0.03f}, {}, k.glow, {1, 1}, false, true);
      add({0, 0.09f, -0.01f}, {0.02f, 0.10f, 0.08f}, {-25, 0, 0}, k.accent, {0.8f, 0.4f});
      break;
    case Head::visor:
      add({0, 0, 0.05f}, {0.17f, 0.09f, 0.20f}, {}, k.main, {0.8f, 0.6f});
      add({0, 0, 0.15f}, {0.13f, 0.025f, 0.025f}, {}, k.glow, {1, 1}, false, true);
      break;
    case Head::horns:
      add({0, 0.01f, 0.02f}, {0.16f, 0.11f, 0.16f}, {}, k.main, {0.6f, 0.6f}, true);
      add({0, 0, 0.09f}, {0.04f, 0.05f, 0.03f}, {}, k.glow, {1, 1}, false, true);
      // Mirrored through `side`: both the offset along x and the tilt about z change sign, or the
      // two horns would lean the same way.
      for (const float side : {-1.0f, 1.0f})
        add({side * 0.09f, 0.07f, -0.02f}, {0.018f, 0.16f, 0.03f}, {-15, 0, -side * 18}, k.accent,
            {0.4f, 0.4f});
      break;
    case Head::lens:
      add({0, 0.01f, 0.01f}, {0.15f, 0.12f, 0.16f}, {}, k.main, {0.7f, 0.8f});
      // Turned by 90 about x, so its height of 0.03 lies along z and the round face looks ahead.
      add({0, 0.01f, 0.09f}, {0.07f, 0.03f, 0.07f}, {90, 0, 0}, k.glow, {1, 1}, true, true);
      // On the right only, so this head isn't symmetrical.
      add({0.07f, 0.05f, -0.03f}, {0.03f, 0.07f, 0.05f}, {}, k.accent, {0.7f, 0.7f});
  }
}

std::vector<Shape> bodyOf(const Series& k) {
  // The chest and the waist have factors on top of `bulk`, the collar takes `bulk` alone. For the
  // harrier `c` is 1.02 * 0.95 = 0.969, which makes the chest 0.291 wide.
  const float w = k.bulk, c = k.bulk * k.chest, b = k.bulk * k.waist;
  const std::string chest = "Bip01 Spine2";
  // Heights take no factor, which keeps the pieces meeting at the joints. The plate and the light
  // on the chest have their z scaled by `c`, as its depth is, to stay on its front at any bulk:
  // 0.12 * c is just half of 0.24 * c.
  std::vector<Shape> body{{.joint = "Bip01 Spine",
                           .at = {0, 0.816f, 0},
                           .size = {0.16f * b, 0.16f, 0.13f * b},
                           .color = mid,
                           .top = {1.2f, 1.2f}},
                          {.joint = chest,
                           .at = {0, chestHeight, 0},
                           .size = {0.30f * c, 0.32f, 0.24f * c},
                           .color = k.main,
                           .top = {1.38f, 1.15f},
                           .bevel = 0.16f},
                          {.joint = chest,
                           .at = {0, 1.056f, 0.12f * c},
                           .size = {0.22f * c, 0.208f, 0.09f * c},
                           .angles = {-14, 0, 0},
                           .color = k.second,
                           .top = {1.25f, 0.8f}},
                          {.joint = chest,
                           .at = {0, 1.0f, 0.165f * c},
                           .size = {0.07f * c, 0.072f, 0.04f},
                           .angles = {-14, 0, 0},
                           .color = k.glow,
                           .top = {1.2f, 1},
                           .glows = true},
                          {.joint = chest,
                           .at = {0, 1.205f, -0.01f},
                           .size = {0.2f * w, 0.06f, 0.17f * w},
                           .color = k.second,
                           .top = {0.8f, 0.8f}}};
  // Not made by both(), since the vents belong to the chest, a joint without sides.
  for (const float side : {-1.0f, 1.0f})  // vents below the collar bones
    body.push_back({.joint = chest,
                    .at = {side * 0.13f * c, 1.15f, 0.115f * c},
                    .size = {0.07f * c, 0.03f, 0.05f * c},
                    .angles = {-8, side * 10, 0},
                    .color = dark});
  // The head is part of the body's list but turns with its own joint.
  addHead(body, k);
  return body;
}

std::vector<Shape> legsOf(const Series& k) {
  // `n` and `f` work out shin and foot from the limb, so heavy limbs thicken them as well: the
  // titan's shin is 1.8 times the measure although its own factor is 1.
  const float w = k.bulk, b = k.bulk * k.waist, l = k.limb, n = k.limb * k.shin, f = k.limb * k.foot;
  std::vector<Shape> legs{{.joint = "Bip01 Pelvis",
                           .at = {0, hip + 0.01f, 0},
                           .size = {0.24f * b, 0.12f, 0.17f * b},
                           .color = dark,
                           .top = {1.1f, 1.1f}},
                          {.joint = "Bip01 Pelvis",
                           .at = {0, hip - 0.03f, 0.09f * w},
                           .size = {0.10f * w, 0.15f, 0.05f},
                           .color = k.main,
                           .top = {1.5f, 1},
                           .bevel = 0.25f}};
  both(legs, [&](float side) {
    // The hip joint's distance from the middle. The shapes below go further out step by step,
    // along with the joints: 1.15 times 0.115 is about 0.132, where the knee is, and 1.22 times
    // about 0.14, where the foot is.
    const float x = side * 0.115f;
    // The round pieces at hip and knee are turned by 90 about z to lie across the leg like an
    // axle, which makes their second size their width. The shin, 0.30 high around 0.197, spans
    // 0.047 to 0.347, so it overlaps both the knee at 0.34 and the foot, whose top is at 0.0775,
    // and no gap opens while standing.
    legs.insert(legs.end(), {{.joint = "Thigh",
                              .at = {x, hip, 0},
                              .size = {0.10f * l, 0.1f * w, 0.10f * l},
                              .angles = {0, 0, 90},
                              .color = dark,
                              .isRound = true},
                             {.joint = "Thigh",
                              .at = {x * 1.08f, 0.503f, 0},
                              .size = {0.10f * l, 0.286f, 0.12f * l},
                              .angles = {0, 0, side * 3},
                              .color = k.second,
                              .top = {1.25f, 1.25f}},
                             {.joint = "Calf",
                              .at = {x * 1.15f, knee, 0.01f},
                              .size = {0.104f * l, 0.10f * l, 0.104f * l},
                              .angles = {0, 0, 90},
                              .color = dark,
                              .isRound = true},
                             {.joint = "Calf",
                              .at = {x * 1.2f, 0.197f, 0},
                              .size = {0.15f * n, 0.30f, 0.17f * n},
                              .color = k.main,
                              .top = {0.72f, 0.75f}},
                             {.joint = "Calf",
                              .at = {x * 1.2f, 0.315f, 0.07f * n},
                              .size = {0.10f * n, 0.11f, 0.05f * n},
                              .angles = {-12, 0, 0},
                              .color = k.accent,
                              .top = {0.8f, 1},
                              .bevel = 0.25f},
                             {.joint = "Foot",
                              .at = {x * 1.22f, 0.04f, 0.045f},
                              .size = {0.15f * f, 0.075f, 0.30f * f},
                              .angles = {0, side * 8, 0},
                              .color = sole,
                              .top = {0.7f, 0.6f},
                              .lean = {0, -0.03f},
                              .bevel = 0.25f}});
  });
  return legs;
}

std::vector<Shape> armsOf(const Series& k) {
  // `s` sizes the armour of the shoulder, `l` the arm and the hand, `f` the forearm; so a series
  // can have broad shoulders on thin arms.
  const float s = k.shoulder, l = k.limb, f = k.limb * k.forearm;
  std::vector<Shape> arms;
  both(arms, [&](float side) {
    // The same 0.285 as the joints from the shoulder to the hand in makeSkeleton(), so that the
    // arm turns about its own middle and not about a point beside it.
    const float x = side * 0.285f;
    // The shoulder armour rises as it grows, which keeps it from sinking far down the arm: its
    // middle is at 1.195 for an `s` of 1, and at about 1.227 for the titan's 1.9. The accent is a
    // little deeper than the armour, 0.225 against 0.21, and so shows at the front and the back.
    arms.insert(
        arms.end(),
        {{.joint = "UpperArm",
          .at = {x * 0.84f, shoulderHeight, 0},
          .size = {0.10f * l, 0.12f, 0.10f * l},
          .angles = {0, 0, 90},
          .color = dark,
          .isRound = true},
         {.joint = "UpperArm",
          .at = {x * 1.03f, shoulderHeight + 0.035f * s, 0},
          .size = {0.16f * s, 0.17f * s, 0.21f * s},
          .angles = {0, 0, -side * 14},
          .color = k.main,
          .top = {0.72f, 0.8f}},
         {.joint = "UpperArm",
          .at = {x * (1.03f + 0.09f * s), shoulderHeight + 0.03f * s, 0},
          .size = {0.07f * s, 0.10f * s, 0.225f * s},
          .angles = {0, 0, -side * 14},
          .color = k.accent,
          .top = {0.9f, 0.9f}},
         {.joint = "UpperArm", .at = {x, 1.052f, 0}, .size = {0.085f * l, 0.175f, 0.09f * l}, .color = mid},
         {.joint = "Forearm",
          .at = {x, elbow, 0},
          .size = {0.09f * l, 0.09f * l, 0.09f * l},
          .angles = {0, 0, 90},
          .color = dark,
          .isRound = true},
         {.joint = "Forearm",
          .at = {x, 0.796f, 0},
          .size = {0.10f * f, 0.207f, 0.105f * f},
          .color = k.main,
          .top = {1.45f, 1.4f}},
         {.joint = "Hand",
          .at = {x, hand, 0},
          .size = {0.075f * l, 0.09f, 0.085f * l},
          .color = dark,
          .bevel = 0.25f}});
  });
  return arms;
}

std::vector<Shape> backpackOf(const Series& k) {
  const float w = k.bulk * k.pack;
  // Half the chest's depth of 0.24, by the same factors as in bodyOf(), so the two have to change
  // together: -0.1296 for the kestrel.
  const float behind = -0.12f * k.bulk * k.chest;  // where the chest ends
  const auto shape = [&](Shape made) {
    // Names the joint in one place: every piece of the pack hangs on it, so the pack moves as a
    // whole.
    made.joint = packJoint;
    return made;
  };
  // The pack's middle is 0.05 * w behind the chest and half its depth is 0.06 * w, so it reaches
  // 0.01 * w into the chest and leaves no gap.
  std::vector<Shape> pack{shape({.at = {0, 1.08f, behind - 0.05f * w},
                                 .size = {0.24f * w, 0.272f, 0.12f * w},
                                 .color = k.second * Color{0.85f, 0.85f, 0.85f, 1},
                                 .top = {0.85f, 0.8f}}),
                          shape({.at = {0, 1.1f, behind - 0.115f * w},
                                 .size = {0.08f * w, 0.16f, 0.03f},
                                 .color = k.accent,
                                 .top = {0.8f, 1}})};
  // Both sides share one joint here, so the pieces are mirrored by hand instead of through both(),
  // which would put a side into the joint's name.
  for (const float side : {-1.0f, 1.0f}) {
    pack.push_back(shape({.at = {side * 0.09f * w, 0.92f, behind - 0.07f * w},
                          .size = {0.07f * w, 0.12f, 0.07f * w},
                          .angles = {-25, 0, 0},
                          .color = dark,
                          .top = {1.4f, 1.4f},
                          .isRound = true}));
    // Every robot can carry what fires from the back.
    pack.push_back(shape({.at = {side * 0.16f, 1.335f, -0.13f},
                          .size = {0.046f, 0.22f, 0.046f},
                          .angles = {90, 0, 0},
                          .color = mid,
                          .isRound = true}));
    // This support and the tube above it use no factor of the series, so they sit at the same
    // place on every robot. Its middle at 1.25 and half of 0.16 bring it to about 1.33, into the
    // tube at 1.335.
    pack.push_back(shape({.at = {side * 0.13f, 1.25f, -0.17f},
                          .size = {0.05f, 0.16f, 0.06f},
                          .angles = {0, 0, -side * 12},
                          .color = dark}));
    // Runs once for each side, so each kind is made as a mirrored pair; `plain` adds nothing.
    switch (k.back) {
      case Back::plain:
        break;
      case Back::wings:
        // The tilt about z lays the wing out to its side, and the narrowed top becomes its tip.
        pack.push_back(shape({.at = {side * 0.31f, 1.2f, -0.27f},
                              .size = {0.05f, 0.52f, 0.18f},
                              .angles = {-20, side * 25, -side * 62},
                              .color = k.main,
                              .top = {0.8f, 0.35f}}));
        // A tilt of 105 goes past the level, so this smaller wing points slightly down where the
        // upper one, at 62, points up.
        pack.push_back(shape({.at = {side * 0.24f, 1.02f, -0.25f},
                              .size = {0.035f, 0.3f, 0.12f},
                              .angles = {-10, side * 20, -side * 105},
                              .color = k.accent,
                              .top = {0.8f, 0.4f}}));
        break;
      case Back::fins:
        pack.push_back(shape({.at = {side * 0.16f * w, 1.16f, behind - 0.12f},
                              .size = {0.03f, 0.34f, 0.16f},
                              .angles = {-35, side * 12, -side * 28},
                              .color = k.main,
                              .top = {0.7f, 0.3f}}));
        break;
      case Back::towers:
        // Placed by `bulk` but sized by `w`, so `pack` makes the towers larger without moving
        // them: the citadel's stand at 0.288 to each side and are 0.09 * 1.584, about 0.143, wide.
        pack.push_back(shape({.at = {side * 0.2f * k.bulk, 1.44f, -0.16f * k.bulk},
                              .size = {0.09f * w, 0.12f * w, 0.24f * w},
                              .angles = {-12, 0, 0},
                              .color = k.main * Color{0.9f, 0.9f, 0.9f, 1}}));
    }
  }
  return pack;
}

// Positions are from the ground and not from the parent, which is why Bip01 and Bip01 Pelvis have
// the same one. The first joint is the root: its empty parent is what ends the climb in pathOf().
// Parents come before their children. The names are used by the motions and by the shapes, so a
// renamed joint has to be changed there as well.
Skeleton makeSkeleton() {
  Skeleton joints{{"BoneRoot", "", {0, 0, 0}},
                  {"Bip01", "BoneRoot", {0, hip, 0}},
                  {"Bip01 Pelvis", "Bip01", {0, hip, 0}},
                  {"Bip01 Spine", "Bip01 Pelvis", {0, 0.76f, 0}},
                  {"Bip01 Spine1", "Bip01 Spine", {0, 0.86f, 0}},
                  {"Bip01 Spine2", "Bip01 Spine1", {0, 0.98f, 0}},
                  {"Bip01 Neck", "Bip01 Spine2", {0, 1.2f, 0}},
                  {"Bip01 Head", "Bip01 Neck", {0, 1.23f, 0}}};
  for (const float side : {-1.0f, 1.0f}) {
    const std::string name = side < 0 ? "Bip01 L " : "Bip01 R ";
    // Arms hang on the neck through the clavicle, legs on the pelvis; so turning the spine takes
    // the arms along and leaves the legs where they are.
    joints.insert(joints.end(), {{name + "Clavicle", "Bip01 Neck", {side * 0.12f, shoulderHeight, 0}},
                                 {name + "UpperArm", name + "Clavicle", {side * 0.285f, shoulderHeight, 0}},
                                 {name + "Forearm", name + "UpperArm", {side * 0.285f, elbow, 0}},
                                 {name + "Hand", name + "Forearm", {side * 0.285f, hand, 0}},
                                 {name + "Thigh", "Bip01 Pelvis", {side * 0.115f, hip, 0}},
                                 {name + "Calf", name + "Thigh", {side * 0.132f, knee, 0.01f}},
                                 {name + "Foot", name + "Calf", {side * 0.14f, 0.08f, 0}}});
  }
  return joints;
}

}  // namespace

std::span<const Series> allSeries() { return series; }

// In this order: body with head, legs, arms, backpack. The array has no names, so the parts are
// told apart by their index alone.
std::array<std::vector<Shape>, 4> robotParts(const Series& k) {
  return {bodyOf(k), legsOf(k), armsOf(k), backpackOf(k)};
}

const Skeleton& robotSkeleton() {
  // Built at the first call and then shared, so the reference stays valid and repeated searches,
  // as in pathOf(), cost no new skeleton.
  static const Skeleton joints = makeSkeleton();
  return joints;
}
