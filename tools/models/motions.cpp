/*
 * Writes the clips and animators of the robots as JSON text. motions() lists each motion as timed
 * poses with the calls to make along the way, built by helpers such as attack() and reaction()
 * from the poses above it; clip() turns one into tracks, taking joint paths and the body's rest
 * position from robotSkeleton(). motionFiles() collects the three animators and the clips, whose
 * file names have to match the names the animators use. The poses are made at start-up from top to
 * bottom, so one that is built from another has to stand below it.
 */
#include "motions.h"

#include "engine/json/Json.h"
#include "robots.h"

#include <algorithm>
#include <cmath>

using engine::Json;

namespace {

// Degrees; at an x below 0 a hanging limb swings forward, and the body leans back.
struct Pose {
  Vec3 place{0, 0, 0};  // of the whole body, from where it stands
  Vec3 whole{}, spine{}, head{};
  Vec3 armR{}, elbowR{}, handR{}, armL{}, elbowL{}, handL{};
  Vec3 thighR{}, kneeR{}, footR{}, thighL{}, kneeL{}, footL{};
  bool lies = false;  // on the ground, whatever carries it otherwise
};

// Ties a joint's name to the field of Pose that holds its angles; clip() reads the field through
// the pointer. With a null pointer the joint still gets a track, of zero angles.
struct Moved {
  const char* joint;
  Vec3 Pose::*angles;
};
constexpr Moved moved[] = {{"Bip01", &Pose::whole},
                           {"Bip01 Spine", &Pose::spine},
                           {"Bip01 Spine1", nullptr},  // leans when the robot aims
                           {"Bip01 Head", &Pose::head},
                           {"Bip01 R UpperArm", &Pose::armR},
                           {"Bip01 R Forearm", &Pose::elbowR},
                           {"Bip01 R Hand", &Pose::handR},
                           {"Bip01 L UpperArm", &Pose::armL},
                           {"Bip01 L Forearm", &Pose::elbowL},
                           {"Bip01 L Hand", &Pose::handL},
                           {"Bip01 R Thigh", &Pose::thighR},
                           {"Bip01 R Calf", &Pose::kneeR},
                           {"Bip01 R Foot", &Pose::footR},
                           {"Bip01 L Thigh", &Pose::thighL},
                           {"Bip01 L Calf", &Pose::kneeL},
                           {"Bip01 L Foot", &Pose::footL}};

struct Call {
  float time;
  const char* operation;
  int argument = 0;  // 0: none
};
struct Key {
  float time;
  Pose pose;
};
// Keys stand in order of time and there is at least one, as length() takes the time of the last.
struct Motion {
  std::string name;
  std::vector<Key> keys;
  std::vector<Call> calls{};
  float length() const { return keys.back().time; }
};

template <class F>
Pose with(Pose pose, F&& change) {
  change(pose);
  return pose;
}

// Legs apart and slightly bent, the soles flat on the ground.
Pose stance(float depth, float apart) {
  Pose pose;
  // The right thigh turns by `apart` less `depth` and the knee adds twice `depth`; the foot takes
  // back the sum of both. stance(5, 6) gives the right leg 1, 10 and -11, and the left -11, 10 and
  // 1: each adds up to 0, which keeps the sole level.
  const float right = apart - depth, left = -apart - depth, bend = 2 * depth;
  pose.thighR = {right, 0, 0};
  pose.thighL = {left, 0, 0};
  pose.kneeR = pose.kneeL = {bend, 0, 0};
  pose.footR = {-right - bend, 0, 0};
  pose.footL = {-left - bend, 0, 0};
  // With thigh and shin at `apart` minus and plus `depth`, a leg of two equal halves is as high as
  // its length times both cosines. The body sinks by the rest, or the feet would leave the ground:
  // stance(50, 12) lowers it by about 0.245, and stance(0, 0) by nothing.
  pose.place.y = -0.66f * (1 - std::cos(glm::radians(depth)) * std::cos(glm::radians(apart)));
  return pose;
}

Pose arms(Pose pose, Vec3 armR, Vec3 elbowR, Vec3 armL, Vec3 elbowL) {
  pose.armR = armR;
  pose.elbowR = elbowR;
  pose.armL = armL;
  pose.elbowL = elbowL;
  return pose;
}

const Pose stand = arms(stance(5, 6), {-4, 0, 5}, {-26, 0, 0}, {-6, 0, -5}, {-24, 0, 0});
const Pose breath = with(arms(stance(7, 6), {-7, 0, 6}, {-29, 0, 0}, {-9, 0, -6}, {-27, 0, 0}), [](Pose& p) {
  p.spine = {2, 0, 0};
});

// The gun points forward: shoulder, elbow and hand together turn a quarter.
Pose aiming(float up, float lean = 4) {
  // At an `up` of 0 shoulder and elbow add up to -90, which is level. `up` goes to the elbow
  // alone: the howitzer's 34 makes it -66, and the sum -124.
  return with(arms(stance(10, 14), {-58, -6, 0}, {-32 - up, 0, 0}, {-48, 22, 0}, {-52, 0, 0}), [&](Pose& p) {
    p.spine = {lean, -10, 0};
    p.handR = {lean, 10, 0};
    p.head = {0, 8, 0};
  });
}
// Kicks a pose back relative to what it is, so it works on any aim. Of the arms only the right one
// jerks: a strength of 2 turns its shoulder by -12 and its elbow by -18.
Pose recoil(const Pose& aim, float strength) {
  return with(aim, [&](Pose& p) {
    p.place.z -= 0.05f * strength;
    p.spine.x -= 7 * strength;
    p.armR.x -= 6 * strength;
    p.elbowR.x -= 9 * strength;
  });
}

const Pose bladeHigh =
    with(arms(stance(12, 10), {-158, 0, 12}, {-38, 0, 0}, {-30, 0, -12}, {-50, 0, 0}), [](Pose& p) {
      p.spine = {-6, 24, 0};
      // The head is carried by the spine, so it turns the other way to keep the face near the
      // front: 24 and -18 leave about 6 degrees. Several poses below do the same.
      p.head = {0, -18, 0};
    });
const Pose bladeLow =
    with(arms(stance(16, 20), {-42, -26, 0}, {-14, 0, 0}, {22, 0, -16}, {-30, 0, 0}), [](Pose& p) {
      p.spine = {18, -30, 0};
      p.place.z = 0.12f;
      p.head = {-8, 22, 0};
    });
const Pose bladeAcross =
    with(arms(stance(14, 16), {-62, 58, 0}, {-20, 0, 0}, {-20, 0, -20}, {-60, 0, 0}), [](Pose& p) {
      p.spine = {8, 36, 0};
      p.place.z = 0.1f;
    });
// The second blow of attack_melee_twice, with the left arm. The spine turns to 30 from the -30 of
// bladeLow, so the body swings right through between the two.
const Pose leftLow =
    with(arms(stance(16, 16), {18, 0, 14}, {-40, 0, 0}, {-46, 28, 0}, {-12, 0, 0}), [](Pose& p) {
      p.spine = {16, 30, 0};
      p.place.z = 0.16f;
      p.head = {-8, -20, 0};
    });
const Pose thrustBack =
    with(arms(stance(14, 14), {28, 0, 8}, {-106, 0, 0}, {-52, 0, 0}, {-30, 0, 0}), [](Pose& p) {
      p.spine = {2, 30, 0};
    });
const Pose thrust =
    with(arms(stance(16, 24), {-70, -14, 0}, {-16, 0, 0}, {10, 0, -14}, {-40, 0, 0}), [](Pose& p) {
      p.spine = {10, -28, 0};
      p.place.z = 0.18f;
      p.head = {-6, 22, 0};
    });
const Pose throwBack =
    with(arms(stance(12, 14), {-150, 0, 22}, {-70, 0, 0}, {-60, 0, -8}, {-20, 0, 0}), [](Pose& p) {
      p.spine = {-10, 22, 0};
    });
const Pose throwOut =
    with(arms(stance(12, 18), {-70, -12, 0}, {-12, 0, 0}, {10, 0, -14}, {-40, 0, 0}), [](Pose& p) {
      p.spine = {18, -20, 0};
    });
const Pose casting =
    with(arms(stance(8, 10), {-100, 0, 6}, {-22, 0, 0}, {-70, 0, -16}, {-30, 0, 0}), [](Pose& p) {
      p.spine = {-4, 0, 0};
      p.handR = {20, 0, 0};
    });
const Pose bracing =
    with(arms(stance(22, 14), {-30, 0, 14}, {-70, 0, 0}, {-30, 0, -14}, {-70, 0, 0}), [](Pose& p) {
      p.spine = {14, 0, 0};
    });
const Pose drawing =
    with(arms(stance(8, 14), {-80, -20, 0}, {-10, 0, 0}, {-74, 40, 0}, {-96, 0, 0}), [](Pose& p) {
      p.spine = {0, 18, 0};
      p.head = {0, -16, 0};
    });
const Pose bothGuns =
    with(arms(stance(10, 8), {-62, 0, 0}, {-30, 0, 0}, {-62, 0, 0}, {-30, 0, 0}), [](Pose& p) {
      // With the spine's 2, the -62 and -30 of each arm make -90, so both forearms are level.
      p.spine = {2, 0, 0};
    });
const Pose shielding =
    with(arms(stance(18, 14), {10, 0, 12}, {-50, 0, 0}, {-46, 46, 0}, {-62, 40, 0}), [](Pose& p) {
      p.spine = {8, 20, 0};
      p.head = {4, -18, 0};
    });
const Pose struck =
    with(arms(stance(10, 10), {-34, 0, 26}, {-50, 0, 0}, {-34, 0, -26}, {-50, 0, 0}), [](Pose& p) {
      p.spine = {-20, 12, 0};
      p.head = {-14, 0, 0};
    });
const Pose sidestep =
    with(arms(stance(20, 4), {-10, 0, 30}, {-50, 0, 0}, {-10, 0, -20}, {-50, 0, 0}), [](Pose& p) {
      p.place.x = 0.3f;
      p.whole = {0, 0, -16};
    });
const Pose dash = with(arms(Pose(), {34, 0, 12}, {-30, 0, 0}, {34, 0, -12}, {-30, 0, 0}), [](Pose& p) {
  p.place = {0, 0.05f, 0};
  p.whole = {24, 0, 0};
  p.head = {-18, 0, 0};
  p.thighR = {-42, 0, 0};
  p.kneeR = {64, 0, 0};
  p.thighL = {16, 0, 0};
  p.kneeL = {28, 0, 0};
  p.footR = p.footL = {24, 0, 0};
});
const Pose leap = with(dash, [](Pose& p) {
  p.place.y = 0.16f;
  p.whole.x = 8;
  p.thighL = {-24, 0, 0};
  p.kneeL = {60, 0, 0};
});
const Pose kneeling =
    with(arms(stance(50, 12), {-10, 0, 16}, {-30, 0, 0}, {-10, 0, -16}, {-30, 0, 0}), [](Pose& p) {
      p.spine = {24, 0, 0};
      p.head = {16, 0, 0};
    });
const Pose fallen = with(arms(Pose(), {-20, 0, 48}, {-20, 0, 0}, {10, 0, -38}, {-36, 0, 0}), [](Pose& p) {
  // Lowers Bip01 from its 0.68 to 0.15, since turning the body on its back by -86 happens about
  // that joint and would leave it hanging at hip height.
  p.place = {0, -0.53f, -0.1f};
  p.whole = {-86, 0, 6};
  p.head = {12, 20, 0};
  p.thighR = {-16, 0, 8};
  p.kneeR = {34, 0, 0};
  p.thighL = {-4, 0, -10};
  p.kneeL = {8, 0, 0};
  p.footR = p.footL = {20, 0, 0};
  // Tells inAir() to leave the pose alone, so a flyer that goes down ends on the ground.
  p.lies = true;
});
const Pose gathered = with(bracing, [](Pose& p) {
  // Taken off what stance() already set: about -0.066 becomes -0.186.
  p.place.y -= 0.12f;
  p.head = {16, 0, 0};
});
const Pose bladeReady =
    with(arms(stance(9, 12), {-34, 0, 10}, {-66, 0, 0}, {-10, 0, -8}, {-40, 0, 0}), [](Pose& p) {
      p.spine = {2, 10, 0};
      p.handR = {-30, 0, 24};
      p.head = {0, -8, 0};
    });
const Pose gunReady =
    with(arms(stance(7, 10), {-26, -16, 6}, {-58, 0, 0}, {-34, 26, 0}, {-58, 0, 0}), [](Pose& p) {
      p.spine = {0, -8, 0};
      p.head = {0, 8, 0};
    });
Pose lookingAbout(float way) {
  return with(stand, [&](Pose& p) {
    // The head sits on the spine, so the turns add up: a `way` of 28 gives 28 and 7, or 35 in all.
    p.head = {0, way, 0};
    p.spine = {0, way / 4, 0};
  });
}

// An attack goes off at `fired`, with as many shots as times are given; the last one is told by -1.
Motion attack(std::string name, Pose ready, std::vector<std::pair<float, Pose>> shots, float length = 1.2f) {
  // There has to be a shot, as the last one is read below, and the times have to rise from 0.28 to
  // `length` - 0.3 to keep the keys in order. attack_melee_twice gets keys at 0, 0.28, 0.44, 0.74,
  // 1 and 1.3.
  Motion made{std::move(name), {{0, stand}, {0.28f, ready}}, {{0.28f, "OnWeaponReady"}}};
  for (size_t i = 0; i < shots.size(); ++i) {
    made.keys.push_back({shots[i].first, shots[i].second});
    // Shots count from 1, because clip() drops an argument of 0. Two shots tell 1 and -1; a single
    // one tells -1 at once.
    made.calls.push_back(
        {shots[i].first, "OnWeaponFired", i + 1 < shots.size() ? static_cast<int>(i + 1) : -1});
  }
  made.keys.push_back({length - 0.3f, shots.back().second});
  made.keys.push_back({length, stand});
  made.calls.push_back({length, "OnAttackCompleted"});
  return made;
}

Motion gun(std::string name, float up, float strength, float lean = 4) {
  const Pose aim = aiming(up, lean);
  Motion made = attack(std::move(name), aim, {{0.5f, aim}});
  // The last two keys are the held aim at 0.9 and `stand` at 1.2; the kick has to go in before
  // them to stay in order of time. From 0.56 to 0.9 the gun settles back into its aim.
  made.keys.insert(made.keys.end() - 2, {0.56f, recoil(aim, strength)});
  return made;
}

// Goes into the pose in the first quarter, holds it until 0.6 of the length and then returns: at
// 0.5 the keys are at 0, 0.125, 0.3 and 0.5.
Motion reaction(std::string name, float length, Pose most, const char* call) {
  return {std::move(name),
          {{0, stand}, {length * 0.25f, most}, {length * 0.6f, most}, {length, stand}},
          {{length, call}}};
}

Motion idle(std::string name, std::vector<Key> keys) {
  // Read before `keys` is moved into the result, as it can't be relied on afterwards.
  const float length = keys.back().time;
  return {std::move(name), std::move(keys), {{length, "OnIdleCompleted"}}};
}

// A name becomes a file name in motionFiles(), so it has to be unique, and the animators below
// refer to some of them with an added _L: renaming a motion means changing it there too.
std::vector<Motion> motions() {
  std::vector<Motion> all{
      {"motion0001", {{0, stand}, {1.4f, breath}, {2.8f, stand}}},
      idle("motion0001A", {{0, stand}, {0.7f, lookingAbout(28)}, {1.5f, lookingAbout(28)}, {2.2f, stand}}),
      idle("motion0001B", {{0, stand}, {0.7f, lookingAbout(-32)}, {1.5f, lookingAbout(-32)}, {2.2f, stand}}),
      idle("motion0001C", {{0, stand}, {1.3f, breath}, {2.6f, stand}}),
      idle("idle0002_blade", {{0, stand}, {0.5f, bladeReady}, {2, bladeReady}, {2.5f, stand}}),
      idle("idle0003_gun", {{0, stand}, {0.5f, gunReady}, {2, gunReady}, {2.5f, stand}}),
      {"motion0003", {{0, stand}, {0.12f, dash}}},
      {"motion0004", {{0, stand}, {0.12f, gathered}, {0.3f, leap}, {0.5f, stand}}},
      {"motion0024", {{0, stand}, {0.3f, gathered}, {0.4f, gathered}}},
      {"motion0025", {{0, gathered}, {0.15f, gathered}, {0.4f, stand}}},
      reaction("motion0005", 0.5f, shielding, "OnBlockCompleted"),
      reaction("motion0007", 0.5f, sidestep, "OnDodgeCompleted"),
      reaction("motion0010", 0.5f, struck, "OnHurtCompleted"),
      {"motion0006",
       {{0, stand}, {0.15f, struck}, {0.5f, kneeling}, {0.85f, fallen}, {1, fallen}},
       {{1, "OnDownCompleted"}}},

      attack("attack_melee", bladeHigh, {{0.46f, bladeLow}}),
      attack("attack_melee_twice", bladeHigh, {{0.44f, bladeLow}, {0.74f, leftLow}}, 1.3f),
      attack("attack_stab", thrustBack, {{0.46f, thrust}}),
      attack("attack_sword_gun", bladeAcross, {{0.46f, bladeLow}}),
      gun("attack_gun_volley", 0, 0.8f),
      attack("attack_gun_twice", bothGuns, {{0.46f, recoil(bothGuns, 0.7f)}, {0.66f, bothGuns}}),
      gun("attack_gun_rapid", 0, 0.5f, 8),
      gun("attack_cannon", 0, 2, 8),
      gun("attack_howitzer", 34, 2, -4),
      gun("attack_missile", 24, 1.2f, -2),
      gun("attack_rocket", 8, 1.4f),
      gun("attack_area_rocket", 20, 1.4f),
      attack("attack_shuriken", throwBack, {{0.44f, throwOut}}),
      attack("attack_grenade", throwBack, {{0.46f, throwOut}}),
      attack("attack_magic", casting, {{0.5f, with(casting, [](Pose& p) { p.armR.x = -76; })}}),
      attack("attack_bow", drawing, {{0.6f, with(drawing, [](Pose& p) {
                                        p.elbowL = {-70, 0, 0};
                                      })}})};
  // The back weapons share one motion under five names: the kick stands as the shot, and attack()
  // holds it until 0.9.
  for (const char* kind : {"cannon", "howitzer", "missile", "rocket", "area_rocket"})
    all.push_back(attack(std::string("attack_back_") + kind, bracing, {{0.5f, recoil(bracing, 1)}}));
  // Its effect reports the hits.
  all.push_back({"attack_ultimate",
                 {{0, stand}, {0.3f, thrustBack}, {0.5f, bladeHigh}, {0.9f, bladeHigh}, {1.2f, stand}},
                 {{1.2f, "OnAttackCompleted"}}});
  // Stories: down on a knee that gives way, and up again; the gun up, and down again.
  const Pose gun = aiming(0), lame = with(kneeling, [](Pose&p) { p.whole = {0, 0, 7}; });
  // Ends in the pose that story_rise starts from, as the animator cuts from one clip to the next;
  // story_aim and story_lower meet in the same way.
  all.push_back({"story_kneel", {{0, stand}, {0.12f, struck}, {0.55f, lame}}});
  all.push_back({"story_rise", {{0, lame}, {0.9f, stand}}});
  // `gun` is the pose here and hides the function of that name.
  all.push_back({"story_aim", {{0, stand}, {0.45f, gun}}});
  all.push_back({"story_lower", {{0, gun}, {0.6f, stand}}});
  // The garage: without a motion, and with the weapon shown.
  all.push_back({"garage0001", {{0, stand}}});
  // Ends in the pose it began with, because the animator loops it; in between the elbow goes from
  // -66 to -70.
  all.push_back(
      {"garage0002",
       {{0, bladeReady}, {1.6f, with(bladeReady, [](Pose& p) { p.elbowR.x -= 4; })}, {3.2f, bladeReady}}});
  all.push_back(
      {"garage0003",
       {{0, gunReady}, {1.6f, with(gunReady, [](Pose& p) { p.elbowR.x -= 4; })}, {3.2f, gunReady}}});
  return all;
}

// Flyers float, and their legs trail.
Pose inAir(Pose pose, float time) {
  if (pose.lies) return pose;
  // Added to the height the pose already has. The bob is worked out at the keys alone: 0.2 at time
  // 0, about 0.196 at 1.4 and 0.208 at 2.8.
  pose.place.y += 0.2f + 0.02f * std::sin(time * 2.4f);
  pose.thighR = {12, 0, 2};
  pose.thighL = {4, 0, -2};
  pose.kneeR = {22, 0, 0};
  pose.kneeL = {34, 0, 0};
  pose.footR = pose.footL = {30, 0, 0};
  return pose;
}

// Climbs from the joint to the root, whose parent is empty, and puts each parent in front: Bip01 R
// Thigh becomes BoneRoot/Bip01/Bip01 Pelvis/Bip01 R Thigh. The joint and its parents have to be in
// the skeleton, as the search result is used unchecked.
std::string pathOf(const std::string& joint) {
  const Skeleton& joints = robotSkeleton();
  std::string path = joint;
  for (auto at = std::ranges::find(joints, joint, &Joint::name); !at->parent.empty();
       at = std::ranges::find(joints, at->parent, &Joint::name))
    path = at->parent + "/" + path;
  return path;
}

double rounded(float value, float steps) { return std::round(value * steps) / steps; }

Json track(const std::string& joint, const char* what, const std::vector<std::pair<float, Vec3>>& values,
           float steps) {
  Json keys = Json::array();
  // A track whose values are all exactly equal is written with its first key alone, which keeps
  // joints at rest short.
  const bool isStill =
      std::ranges::all_of(values, [&](const auto& key) { return key.second == values[0].second; });
  for (const auto& [time, value] : values) {
    keys.push(Json::array(
        {rounded(time, 1000), rounded(value.x, steps), rounded(value.y, steps), rounded(value.z, steps)}));
    if (isStill) break;
  }
  return Json::object({{"path", pathOf(joint)}, {"what", what}, {"keys", keys}});
}

std::string clip(const Motion& motion, bool isInAir) {
  // A copy, because motionFiles() passes the same motion again for the clip in the air.
  std::vector<Key> keys = motion.keys;
  if (isInAir)
    for (Key& key : keys) key.pose = inAir(key.pose, key.time);
  const auto values = [&](auto&& value) {
    std::vector<std::pair<float, Vec3>> all;
    for (const Key& key : keys) all.emplace_back(key.time, value(key.pose));
    return all;
  };
  Json tracks =
      Json::array({track("Bip01", "position", values([](const Pose& pose) {
                           // `place` is an offset, while the track sets the joint's position, so
                           // its rest position is added: lying gives 0.68 - 0.53 = 0.15. The
                           // skeleton's position fits unchanged because the parent, BoneRoot, is
                           // at 0.
                           return pose.place + std::ranges::find(robotSkeleton(), "Bip01", &Joint::name)->at;
                         }),
                         1000)});
  for (const auto& [joint, angles] : moved)
    tracks.push(track(joint, "angles",
                      values([&](const Pose& pose) { return angles ? pose.*angles : Vec3(0, 0, 0); }), 10));
  Json calls = Json::array();
  for (const Call& call : motion.calls) {
    Json json = Json::object({{"time", rounded(call.time, 1000)}, {"call", call.operation}});
    if (call.argument) json.set("argument", call.argument);
    calls.push(json);
  }
  // At least 0.1 long: garage0001 has a single key at 0 and would otherwise have no length.
  return Json::object({{"length", rounded(std::max(motion.length(), 0.1f), 1000)},
                       {"calls", calls},
                       {"tracks", tracks}})
      .write();
}

// One state for each slot of a unit's clips, and a flag that leads to it out of any other. Without a flag a
// robot stands again, but one that is down stays down.
std::string battleAnimator() {
  // Each row makes a state named Clip and the slot, and a flag named is and the slot, so Jump
  // gives ClipJump and isJump. IdleC and IdleD share a clip but are states of their own.
  constexpr std::pair<const char*, const char*> slots[] = {
      {"Attack", "motion0001_L"}, {"Block", "motion0005_L"},         {"Dodge", "motion0007_L"},
      {"Down", "motion0006_L"},   {"Hurt", "motion0010_L"},          {"Jump", "motion0004_L"},
      {"Move", "motion0003_L"},   {"TeleportStart", "motion0024_L"}, {"TeleportEnd", "motion0025_L"},
      {"IdleA", "motion0001A_L"}, {"IdleB", "motion0001B_L"},        {"IdleC", "motion0001C_L"},
      {"IdleD", "motion0001C_L"}};
  Json flags = Json::object(), any = Json::array();
  for (const auto& [slot, clip] : slots) {
    flags.set(std::string("is") + slot, false);
    any.push(Json::object(
        {{"to", std::string("Clip") + slot}, {"when", Json::object({{std::string("is") + slot, true}})}}));
  }
  // Built after the loop, when `flags` holds every slot as false: the same object gives the flags
  // their start and is the condition for standing again.
  const Json back = Json::array({Json::object({{"to", "ClipStart"}, {"when", flags}})});
  Json states =
      Json::object({{"ClipStart", Json::object({{"clip", "robotanim/motion0001_L"}, {"loop", true}})}});
  for (const auto& [slot, clip] : slots) {
    Json state = Json::object({{"clip", std::string("robotanim/") + clip}});
    // Down gets no way back, so only the flag of another slot leads out of it.
    if (std::string_view(slot) != "Down") state.set("next", back);
    states.set(std::string("Clip") + slot, state);
  }
  return Json::object({{"start", "ClipStart"}, {"parameters", flags}, {"any", any}, {"states", states}})
      .write();
}

// The number of a weapon's idle motion chooses how the garage shows a robot; 100 is without one, 1 is still.
std::string garageAnimator() {
  constexpr std::pair<int, const char*> poses[] = {
      {100, "motion0001_L"}, {1, "garage0001_L"}, {2, "garage0002_L"}, {3, "garage0003_L"}};
  Json any = Json::array(), states = Json::object();
  for (const auto& [number, clip] : poses) {
    any.push(Json::object({{"to", clip}, {"when", Json::object({{"idleNum", number}})}}));
    states.set(clip, Json::object({{"clip", std::string("robotanim/") + clip}, {"loop", true}}));
  }
  // The first row has to be the one for 100, the number `idleNum` starts at, so that start and
  // parameter agree.
  return Json::object({{"start", poses[0].second},
                       {"parameters", Json::object({{"idleNum", 100}})},
                       {"any", any},
                       {"states", states}})
      .write();
}

// What a robot does in a story, by two flags. It stays at that until the flag is taken back.
std::string storyAnimator() {
  const auto state = [](const char* clip, bool loops, const Json& next) {
    return Json::object({{"clip", std::string("robotanim/") + clip}, {"loop", loops}, {"next", next}});
  };
  const auto way = [](const char* to, const char* flag, bool value) {
    return Json::object({{"to", to}, {"when", Json::object({{flag, value}})}});
  };
  const Json back = Json::array({Json::object({{"to", "stands"}, {"atEnd", true}})});
  // Raising `kneels` goes from stands to kneels, and taking it back goes through rises to stands.
  // There is no way straight from kneeling to aiming: the robot stands in between.
  const Json states = Json::object(
      {{"stands",
        state("motion0001_L", true, Json::array({way("kneels", "kneels", true), way("aims", "aims", true)}))},
       {"kneels", state("story_kneel_L", false, Json::array({way("rises", "kneels", false)}))},
       {"rises", state("story_rise_L", false, back)},
       {"aims", state("story_aim_L", false, Json::array({way("lowers", "aims", false)}))},
       {"lowers", state("story_lower_L", false, back)}});
  return Json::object({{"start", "stands"},
                       {"parameters", Json::object({{"kneels", false}, {"aims", false}})},
                       {"states", states}})
      .write();
}

}  // namespace

std::vector<File> motionFiles() {
  std::vector<File> files{{"animators/animator/Robot_Battle.json", battleAnimator()},
                          {"animators/animator/Robot_Assembly.json", garageAnimator()},
                          {"animators/animator/Robot_Story.json", storyAnimator()}};
  for (const Motion& motion : motions()) {
    files.push_back({"clips/robotanim/" + motion.name + "_L.json", clip(motion, false)});
    // Robots that teleport walk on land, and so do those in the garage and in stories.
    if (!motion.name.starts_with("garage") && !motion.name.starts_with("story") &&
        motion.name != "motion0024" && motion.name != "motion0025")
      files.push_back({"clips/robotanim/" + motion.name + "_A.json", clip(motion, true)});
  }
  return files;
}
