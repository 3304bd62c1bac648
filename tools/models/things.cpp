/*
 * Holds the shapes of weapons, turrets, devices and the garage's turntable in constant tables,
 * which the functions at the end hand out as spans. Small helpers turn distances along a weapon
 * into boxes, blades and round barrels, so that the entries stay short. The two turrets are built
 * by functions instead, because many of their pieces repeat on both sides; these run once, while
 * the table of devices is initialised. The tables are filled at program start, in the order in
 * which they stand here, so code that runs during the start of other files must not rely on them.
 */
#include "things.h"

#include "colors.h"

namespace {

// Along the weapon: from and to are distances from the grip, towards the muzzle.
Shape bar(float from, float to, float width, float depth, Color color, Vec2 top = {1, 1}, float above = 0) {
  // The weapon reaches along -y, hence the minus sign. A grip from -0.05 to 0.06 has its centre at
  // y -0.005 and is 0.11 long. `to` must be greater than `from`, or the length turns negative.
  // Width lies along x and depth along z, and `above` lifts the piece towards the upper side.
  return {.at = {0, -(from + to) / 2, above}, .size = {width, to - from, depth}, .color = color, .top = top};
}
// A blade: its point is where it ends.
Shape blade(float from, float to, float width, Color color = steel) {
  // The width of a blade goes into the depth, along z, while its thickness along x is fixed at
  // 0.022. From 0.07 to 0.34 gives a centre at y -0.205 and a length of 0.27.
  Shape made = bar(from, to, 0.022f, width, color);
  // Half a turn about x points the top of the shape to -y, away from the grip. Without it the end
  // narrowed by the next line would sit at the hand. The piece turns about its own centre, so it
  // still covers the same stretch.
  made.angles = {180, 0, 0};
  made.top = {1, 0.4f};
  made.bevel = 0.3f;
  return made;
}
// The same width serves both directions to keep it round. `x` sets barrels side by side, as the
// tower gun does with -0.04 and 0.04, and `above` stacks them.
Shape barrel(float from, float to, float width, Color color, float above = 0, float x = 0) {
  Shape made = bar(from, to, width, width, color, {1, 1}, above);
  made.isRound = true;
  made.at.x = x;
  return made;
}
// Unlike the other helpers it takes a centre and a size, so a light towards the muzzle needs a
// negative y of its own.
Shape light(Vec3 at, Vec3 size, Color color) {
  return {.at = at, .size = size, .color = color, .glows = true};
}

// Must stand before `weapons`, which copies it while being initialised. The pieces overlap a
// little, with the guard starting at 0.05 inside a grip that ends at 0.06, so that no gap shows
// between them.
const std::vector<Shape> knife{bar(-0.05f, 0.06f, 0.03f, 0.035f, dark),
                               bar(0.05f, 0.075f, 0.05f, 0.1f, ember), blade(0.07f, 0.34f, 0.06f)};

const WeaponModel weapons[] = {
    {"trench_knife", knife, {0, -0.34f, 0}},
    {"captains_knife",
     {bar(-0.05f, 0.06f, 0.03f, 0.035f, hex(0x7A2E2A)), bar(0.05f, 0.08f, 0.055f, 0.12f, hex(0xE8C15A)),
      blade(0.07f, 0.38f, 0.07f), light({0, -0.065f, 0.065f}, {0.03f, 0.03f, 0.02f}, hex(0xFFB13A))},
     {0, -0.38f, 0}},
    {"line_saber",
     {bar(-0.08f, 0.06f, 0.035f, 0.04f, dark), bar(0.05f, 0.08f, 0.05f, 0.15f, ember),
      blade(0.07f, 0.78f, 0.085f)},
     {0, -0.78f, 0}},
    {"warden_sword",
     {bar(-0.07f, 0.06f, 0.035f, 0.04f, dark), bar(0.05f, 0.09f, 0.06f, 0.17f, hex(0x5E86B5)),
      blade(0.08f, 0.68f, 0.11f)},
     {0, -0.68f, 0}},
    // On the left forearm, before its outer side.
    {"warden_shield",
     {{.at = {-0.12f, -0.16f, 0},
       .size = {0.05f, 0.52f, 0.36f},
       .color = hex(0x5E86B5),
       .top = {1, 1.15f},
       .bevel = 0.5f},
      {.at = {-0.15f, -0.14f, 0}, .size = {0.03f, 0.36f, 0.22f}, .color = hex(0xD5DCE4), .top = {1, 1.2f}},
      light({-0.17f, -0.1f, 0}, {0.02f, 0.07f, 0.07f}, hex(0x7FE9FF)),
      {.at = {-0.07f, -0.14f, 0}, .size = {0.08f, 0.1f, 0.06f}, .color = dark}},
     {-0.16f, -0.16f, 0}},
    {"fang",
     {bar(-0.05f, 0.06f, 0.04f, 0.05f, dark), bar(0.04f, 0.1f, 0.07f, 0.08f, hex(0xC06A3C)),
      blade(0.08f, 0.4f, 0.09f, hex(0xE8D9B0))},
     {0, -0.4f, 0}},
    {"halberd",
     {barrel(-0.42f, 0.66f, 0.032f, mid),
      blade(0.62f, 0.92f, 0.06f),
      {.at = {0, -0.6f, 0.1f},
       .size = {0.025f, 0.24f, 0.17f},
       .color = steel,
       .top = {1, 0.55f},
       .bevel = 0.3f},
      {.at = {0, -0.6f, -0.07f}, .size = {0.03f, 0.07f, 0.12f}, .color = ember},
      bar(0.5f, 0.54f, 0.05f, 0.05f, ember)},
     {0, -0.92f, 0}},
    {"cinder_lance",
     {barrel(-0.4f, 0.5f, 0.036f, gunmetal),
      bar(0.42f, 0.56f, 0.08f, 0.12f, dark, {0.8f, 0.8f}),
      {.at = {0, -0.78f, 0},
       .size = {0.04f, 0.48f, 0.1f},
       .angles = {180, 0, 0},
       .color = hex(0xFF9A3C),
       .top = {0.5f, 0.2f},
       .glows = true},
      blade(0.52f, 0.72f, 0.17f, hex(0x8C3B32))},
     {0, -1.02f, 0}},
    {"breaker_gauntlet",
     {bar(-0.1f, 0.12f, 0.2f, 0.21f, hex(0x8C3B32), {1.1f, 1.1f}), bar(0.1f, 0.2f, 0.17f, 0.17f, gunmetal),
      bar(0.19f, 0.24f, 0.05f, 0.05f, ember, {1, 1}, 0.045f),
      bar(0.19f, 0.24f, 0.05f, 0.05f, ember, {1, 1}, -0.045f)},
     {0, -0.24f, 0}},
    {"sidearm",
     {bar(-0.04f, 0.2f, 0.045f, 0.06f, gunmetal, {1, 1}, 0.03f),
      bar(-0.03f, 0.03f, 0.04f, 0.1f, dark, {1, 1}, -0.02f), barrel(0.18f, 0.27f, 0.03f, mid, 0.035f)},
     {0, -0.27f, 0.035f}},
    {"field_rifle",
     {bar(-0.14f, 0.36f, 0.055f, 0.09f, gunmetal), bar(0.02f, 0.18f, 0.035f, 0.04f, ember, {1, 1}, 0.06f),
      barrel(0.34f, 0.55f, 0.036f, mid, 0.01f), bar(0.08f, 0.14f, 0.04f, 0.1f, dark, {1, 1}, -0.07f)},
     {0, -0.55f, 0.01f}},
    {"storm_carbine",
     {bar(-0.12f, 0.3f, 0.07f, 0.1f, hex(0x4A3B36)), barrel(0.06f, 0.16f, 0.13f, dark, -0.07f),
      barrel(0.28f, 0.46f, 0.03f, mid, 0.025f), barrel(0.28f, 0.46f, 0.03f, mid, -0.015f),
      bar(0, 0.14f, 0.04f, 0.035f, hex(0xC06A3C), {1, 1}, 0.06f)},
     {0, -0.46f, 0.01f}},
    {"longwatch",
     {bar(-0.2f, 0.34f, 0.05f, 0.085f, hex(0x3E4640)), barrel(0.32f, 0.9f, 0.028f, mid, 0.01f),
      barrel(0.86f, 0.94f, 0.045f, dark, 0.01f), barrel(0.02f, 0.2f, 0.045f, dark, 0.075f),
      light({0, -0.205f, 0.075f}, {0.03f, 0.012f, 0.03f}, hex(0x7FE9FF))},
     {0, -0.94f, 0.01f}},
    {"siege_cannon",
     {bar(-0.14f, 0.32f, 0.14f, 0.16f, gunmetal), barrel(0.3f, 0.76f, 0.1f, mid),
      barrel(0.72f, 0.82f, 0.135f, dark), bar(-0.02f, 0.22f, 0.06f, 0.05f, ember, {1, 1}, 0.095f),
      bar(-0.2f, -0.13f, 0.1f, 0.11f, dark)},
     {0, -0.82f, 0}},
    {"hand_grenades",
     {barrel(-0.02f, 0.12f, 0.1f, hex(0x5A6B4C)), barrel(0.11f, 0.15f, 0.05f, dark),
      bar(0.02f, 0.06f, 0.11f, 0.11f, ember)},
     {0, -0.15f, 0}},
    {"shoulder_missiles",
     {bar(-0.16f, 0.16f, 0.28f, 0.2f, gunmetal), barrel(0.14f, 0.2f, 0.07f, hex(0xD84C4C), 0.045f, -0.07f),
      barrel(0.14f, 0.2f, 0.07f, hex(0xD84C4C), 0.045f, 0.07f),
      barrel(0.14f, 0.2f, 0.07f, hex(0xD84C4C), -0.045f, -0.07f),
      barrel(0.14f, 0.2f, 0.07f, hex(0xD84C4C), -0.045f, 0.07f),
      bar(-0.1f, 0.1f, 0.2f, 0.03f, ember, {1, 1}, 0.105f)},
     {0, -0.2f, 0}},
    {"mortar_pack",
     {bar(-0.2f, 0, 0.26f, 0.22f, hex(0x4A3B36)), barrel(-0.05f, 0.28f, 0.1f, mid, 0, -0.065f),
      barrel(-0.05f, 0.28f, 0.1f, mid, 0, 0.065f), bar(-0.16f, -0.04f, 0.16f, 0.03f, ember, {1, 1}, 0.12f)},
     {0, -0.28f, 0}},
    // Held upright when it aims.
    {"hunters_bow",
     {bar(-0.02f, 0.06f, 0.04f, 0.12f, dark),
      {.at = {0, 0, 0.24f},
       .size = {0.03f, 0.05f, 0.42f},
       .angles = {-24, 0, 0},
       .color = hex(0xD9B26A),
       .top = {0.8f, 1}},
      {.at = {0, 0, -0.24f},
       .size = {0.03f, 0.05f, 0.42f},
       .angles = {24, 0, 0},
       .color = hex(0xD9B26A),
       .top = {0.8f, 1}},
      light({0, 0.09f, 0}, {0.008f, 0.008f, 0.84f}, hex(0x9CFFB0)),
      barrel(-0.1f, 0.3f, 0.018f, steel)},
     {0, -0.3f, 0}},
    {"ember_staff",
     {barrel(-0.5f, 0.44f, 0.034f, hex(0x4A3B36)),
      bar(0.4f, 0.47f, 0.08f, 0.08f, ember),
      light({0, -0.55f, 0}, {0.09f, 0.15f, 0.09f}, hex(0xFF9A3C)),
      {.at = {0.07f, -0.55f, 0}, .size = {0.02f, 0.2f, 0.05f}, .angles = {0, 0, 14}, .color = gunmetal},
      {.at = {-0.07f, -0.55f, 0}, .size = {0.02f, 0.2f, 0.05f}, .angles = {0, 0, -14}, .color = gunmetal}},
     {0, -0.62f, 0}},
    {"mending_beam",
     {bar(-0.1f, 0.22f, 0.1f, 0.11f, hex(0xD5DCE4)), barrel(0.2f, 0.32f, 0.08f, mid),
      light({0, -0.33f, 0}, {0.06f, 0.03f, 0.06f}, hex(0x62E6A8)),
      light({0, -0.06f, 0.06f}, {0.03f, 0.09f, 0.012f}, hex(0x62E6A8)),
      bar(0.02f, 0.1f, 0.045f, 0.1f, dark, {1, 1}, -0.08f)},
     {0, -0.35f, 0}},
    {"sword_pistol",
     {bar(-0.05f, 0.18f, 0.05f, 0.075f, gunmetal), barrel(0.16f, 0.3f, 0.03f, mid, 0.03f),
      blade(0.14f, 0.56f, 0.07f), bar(0, 0.06f, 0.04f, 0.1f, ember, {1, 1}, -0.03f)},
     {0, -0.56f, 0}},
    {"barrier_emitter",
     {barrel(-0.04f, 0.06f, 0.16f, gunmetal), light({0, -0.07f, 0}, {0.09f, 0.03f, 0.09f}, hex(0x6FE0FF)),
      bar(-0.07f, -0.03f, 0.08f, 0.08f, dark)},
     {0, -0.09f, 0}},
    {"whetstone_core",
     {{.at = {0, -0.06f, 0},
       .size = {0.14f, 0.14f, 0.14f},
       .angles = {35, 45, 0},
       .color = steel,
       .bevel = 0.4f},
      light({0, -0.06f, 0.09f}, {0.04f, 0.04f, 0.04f}, hex(0xFFB13A))},
     {0, -0.14f, 0}},
    {"tower_gun",
     {bar(-0.2f, 0.2f, 0.14f, 0.14f, gunmetal), barrel(0.18f, 0.6f, 0.04f, mid, 0, -0.04f),
      barrel(0.18f, 0.6f, 0.04f, mid, 0, 0.04f), bar(-0.08f, 0.1f, 0.06f, 0.04f, ember, {1, 1}, 0.08f)},
     {0, -0.6f, 0}},
    {"scarab_cannon",
     {bar(-0.16f, 0.16f, 0.18f, 0.14f, hex(0x4A3B36)), barrel(0.14f, 0.5f, 0.09f, mid),
      barrel(0.46f, 0.54f, 0.12f, dark), bar(-0.08f, 0.08f, 0.08f, 0.04f, hex(0xC06A3C), {1, 1}, 0.08f)},
     {0, -0.54f, 0}}};

// Icon first, then the models for the right and the left hand. Naming one model twice shows it in
// both hands.
const WeaponSet sets[] = {{"warden_set", "warden_sword", "warden_shield"},
                          {"twin_fangs", "fang", "fang"},
                          {"twin_sidearms", "sidearm", "sidearm"}};

// Takes the shape by value, so an entry can be written in place and get its joint in one
// expression. The shape's place stays in model space and is not measured from the joint: the
// watchtower's gun pieces stand at y 0.96, the height of Bone003 itself.
Shape on(std::string joint, Shape shape) {
  shape.joint = std::move(joint);
  return shape;
}

std::vector<Shape> watchtower() {
  const Color plate = hex(0x7A6250), trim = hex(0xC06A3C);
  std::vector<Shape> made;
  // The signs of the four corners, with `foot.y` standing for z. Corner 1, 1 puts a leg at 0.23,
  // 0.3, 0.23 with the angles -11, 0, 11, which leans its top towards the middle. Place and lean
  // use the same signs, so the legs stay symmetric.
  for (const Vec2& foot : {Vec2(-1, -1), Vec2(-1, 1), Vec2(1, -1), Vec2(1, 1)})
    made.push_back(on("Bone001", {.at = {foot.x * 0.23f, 0.3f, foot.y * 0.23f},
                                  .size = {0.11f, 0.62f, 0.11f},
                                  .angles = {-foot.y * 11, 0, foot.x * 11},
                                  .color = gunmetal,
                                  .top = {0.8f, 0.8f}}));
  made.push_back(on("Bone001", {.at = {0, 0.3f, 0}, .size = {0.4f, 0.05f, 0.4f}, .color = dark}));
  // Ends at y 0.69, just above the underside of the turning disc at 0.685, which closes the seam
  // between them.
  made.push_back(on("Bone001", {.at = {0, 0.63f, 0},
                                .size = {0.5f, 0.12f, 0.5f},
                                .color = plate,
                                .top = {0.85f, 0.85f},
                                .isRound = true}));
  // Belongs to Bone002 and turns with it. Being round and centred on the axis, it keeps its
  // outline on the fixed platform while it turns.
  made.push_back(
      on("Bone002", {.at = {0, 0.73f, 0}, .size = {0.3f, 0.09f, 0.3f}, .color = dark, .isRound = true}));
  // Each pass adds one side: a cheek and its trim that turn with the carriage, and a barrel that
  // also tilts with the gun. Joints may mix in the list because each shape carries the name of its
  // own.
  for (const float side : {-1.0f, 1.0f}) {
    // The inner face lies at 0.17 - 0.05 = 0.12 from the middle and the gun's body reaches to 0.1,
    // so 0.02 stays free on both sides for the gun to tilt.
    made.push_back(on("Bone002", {.at = {side * 0.17f, 0.92f, -0.02f},
                                  .size = {0.1f, 0.32f, 0.34f},
                                  .color = plate,
                                  .top = {0.7f, 0.7f}}));
    // Reaches from 0.21 to 0.24, so it is sunk 0.01 into the cheek, whose outer face is at 0.22,
    // and stands out by 0.02.
    made.push_back(
        on("Bone002", {.at = {side * 0.225f, 0.93f, -0.02f}, .size = {0.03f, 0.14f, 0.2f}, .color = trim}));
    // Turned by 90 about x, the height of 0.5 becomes length along z, from 0.13 to 0.63. The
    // muzzle in `devices`, at 0.65, lies just in front of it.
    made.push_back(on("Bone003", {.at = {side * 0.045f, 0.96f, 0.38f},
                                  .size = {0.045f, 0.5f, 0.045f},
                                  .angles = {90, 0, 0},
                                  .color = mid,
                                  .isRound = true}));
  }
  // Reaches forward to z 0.19, so the barrels, which begin at 0.13, are rooted in it.
  made.push_back(
      on("Bone003",
         {.at = {0, 0.96f, 0.02f}, .size = {0.2f, 0.2f, 0.34f}, .color = gunmetal, .top = {0.8f, 0.9f}}));
  // Sunk slightly into the body, whose top is at 1.06, and on Bone003 so that it tilts along.
  made.push_back(
      on("Bone003",
         {.at = {0, 1.07f, 0.08f}, .size = {0.09f, 0.05f, 0.09f}, .color = hex(0xFFD24A), .glows = true}));
  return made;
}

std::vector<Shape> scarab() {
  const Color shell = hex(0xC79A5B), trim = hex(0x8C3B32);
  // These four pieces form the hull. They hang on Bone001, which stands still while the turret on
  // top turns.
  std::vector<Shape> made{
      on("Bone001", {.at = {0, 0.3f, 0}, .size = {0.5f, 0.2f, 0.74f}, .color = shell, .top = {0.8f, 0.82f}}),
      on("Bone001", {.at = {0, 0.18f, 0}, .size = {0.42f, 0.1f, 0.66f}, .color = dark}),
      on("Bone001",
         {.at = {0, 0.29f, 0.34f}, .size = {0.3f, 0.1f, 0.12f}, .angles = {-20, 0, 0}, .color = trim}),
      on("Bone001",
         {.at = {0, 0.31f, 0.4f}, .size = {0.16f, 0.025f, 0.03f}, .color = hex(0xFFD24A), .glows = true})};
  // Two sides with three places each make six legs of two pieces, twelve shapes in all. `side`
  // mirrors the x and the lean, and `place` moves the leg along the hull.
  for (const float side : {-1.0f, 1.0f})
    for (const float place : {-0.26f, 0.0f, 0.26f}) {
      // The upper piece leans by 52, its top towards the hull, and so bridges the way out to the
      // lower one.
      made.push_back(on("Bone001", {.at = {side * 0.3f, 0.24f, place},
                                    .size = {0.09f, 0.2f, 0.1f},
                                    .angles = {0, 0, side * 52},
                                    .color = gunmetal}));
      // With its centre at 0.11 and a height of 0.24 this piece comes down to about y 0, the
      // ground. Its top is 1.2 times as wide as its foot.
      made.push_back(on("Bone001", {.at = {side * 0.4f, 0.11f, place},
                                    .size = {0.1f, 0.24f, 0.12f},
                                    .angles = {0, 0, side * 8},
                                    .color = shell,
                                    .top = {1.2f, 1.2f}}));
    }
  // Its z of -0.06 is that of the carriage joint in `devices`, so it turns about its own middle;
  // moving one means moving the other. Its underside at 0.39 is sunk into the hull, whose top is
  // at 0.4.
  made.push_back(on("Bone002", {.at = {0, 0.45f, -0.06f},
                                .size = {0.3f, 0.12f, 0.3f},
                                .color = trim,
                                .top = {0.8f, 0.8f},
                                .isRound = true}));
  // Centred at the height of the gun joint, 0.55, so that it tilts in place.
  made.push_back(
      on("Bone003",
         {.at = {0, 0.55f, -0.03f}, .size = {0.19f, 0.15f, 0.3f}, .color = shell, .top = {0.8f, 0.85f}}));
  // Runs along z from 0.1 to 0.5 and starts inside the body, which ends at 0.12.
  made.push_back(on("Bone003", {.at = {0, 0.55f, 0.3f},
                                .size = {0.085f, 0.4f, 0.085f},
                                .angles = {90, 0, 0},
                                .color = mid,
                                .isRound = true}));
  // A wider ring around the end of the barrel, from z 0.45 to 0.53. The muzzle is 0.6 ahead of a
  // joint at -0.06, so at z 0.54, right in front of the ring.
  made.push_back(on("Bone003", {.at = {0, 0.55f, 0.49f},
                                .size = {0.115f, 0.08f, 0.115f},
                                .angles = {90, 0, 0},
                                .color = dark,
                                .isRound = true}));
  return made;
}

// Turrets give the places of their carriage and gun in model space, but the muzzle from the gun.
// Those places must fit the shapes made above. The core and the emitter leave the skeleton empty
// and the muzzle at zero; their shapes hang on the robot's own joint, Bip01 Spine1, at the height
// they have on a robot.
const Device devices[] = {
    {"watchtower", watchtower(), turretSkeleton({0, 0.7f, 0}, {0, 0.96f, 0}), {0, 0, 0.65f}},
    {"scarab", scarab(), turretSkeleton({0, 0.42f, -0.06f}, {0, 0.55f, -0.06f}), {0, 0, 0.6f}},
    {"core",
     {on("Bip01 Spine1", {.at = {0, 0.9f, 0},
                          .size = {0.3f, 0.3f, 0.3f},
                          .angles = {35, 45, 0},
                          .color = hex(0xD5DCE4),
                          .bevel = 0.4f}),
      on("Bip01 Spine1",
         {.at = {0, 0.9f, 0}, .size = {0.42f, 0.05f, 0.42f}, .color = gunmetal, .isRound = true}),
      on("Bip01 Spine1",
         {.at = {0, 0.9f, 0.2f}, .size = {0.07f, 0.07f, 0.07f}, .color = hex(0xFFB13A), .glows = true})}},
    {"emitter",
     {on("Bip01 Spine1",
         {.at = {0, 1.06f, -0.19f}, .size = {0.24f, 0.3f, 0.1f}, .color = gunmetal, .top = {0.8f, 1}}),
      on("Bip01 Spine1", {.at = {0, 1.32f, -0.2f},
                          .size = {0.26f, 0.05f, 0.26f},
                          .angles = {75, 0, 0},
                          .color = mid,
                          .isRound = true}),
      on("Bip01 Spine1", {.at = {0, 1.32f, -0.165f},
                          .size = {0.13f, 0.03f, 0.13f},
                          .angles = {75, 0, 0},
                          .color = hex(0x6FE0FF),
                          .isRound = true,
                          .glows = true})}}};

// Takes the height of the upper face, since that is what has to line up between layers. A top of
// -0.03 and a height of 0.09 give a centre at -0.075 and an underside at -0.12.
Shape disc(float top, float height, float width, Color color) {
  return {.at = {0, top - height / 2, 0}, .size = {width, height, width}, .color = color, .isRound = true};
}
// Centred on its place, so at y 0 it rises 0.006 above the floor. Level with the floor, the two
// faces would flicker.
Shape notch(Vec3 at) { return {.at = at, .size = {0.16f, 0.012f, 0.16f}, .color = ember}; }

// Layers from below: the base ends at -0.03, the glowing disc reaches from -0.034 to -0.01, and
// the floor from -0.02 to 0. The overlaps leave no gaps. The floor is 2.16 wide and the glowing
// disc 2.3, so a rim of 0.07 shines around it. The notches end at 0.98 from the middle, within the
// floor's radius of 1.08.
const Shape turntableShapes[] = {disc(-0.03f, 0.09f, 2.5f, hex(0x5A6372)),
                                 {.at = {0, -0.022f, 0},
                                  .size = {2.3f, 0.024f, 2.3f},
                                  .color = hex(0x6FE0FF),
                                  .isRound = true,
                                  .glows = true},
                                 disc(0, 0.02f, 2.16f, hex(0x39414E)),
                                 notch({0.9f, 0, 0}),
                                 notch({-0.9f, 0, 0}),
                                 notch({0, 0, 0.9f}),
                                 notch({0, 0, -0.9f})};

}  // namespace

// These spans look into the tables and copy nothing, so they stay valid as long as the program
// runs. Their length follows from the array, and a new entry needs no change here.
std::span<const Shape> turntable() { return turntableShapes; }
std::span<const WeaponModel> allWeapons() { return weapons; }
std::span<const WeaponSet> weaponSets() { return sets; }
std::span<const Device> allDevices() { return devices; }

// The carriage aims with its -x, the gun with its +z.
Skeleton turretSkeleton(Vec3 carriage, Vec3 gun) {
  // Both places are in model space. The turn of 90 about y carries the carriage's -x onto the
  // model's +z, which is forward, while the gun keeps no turn of its own there. Keep the order:
  // the templates take the first joint as the root and the last as the gun.
  return {
      {"Bone001", "", {0, 0, 0}}, {"Bone002", "Bone001", carriage, {0, 90, 0}}, {"Bone003", "Bone002", gun}};
}
