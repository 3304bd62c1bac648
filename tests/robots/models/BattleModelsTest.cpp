/*
 * Builds robots, turrets and quads through the same preparation steps that a battle uses, then
 * checks the merged meshes, the calls of the motions, the booster flames, the aim of turrets and
 * the pictures on quads. The fixture puts a ModelCombiner into the world first, since models are
 * created under its unitRoot(). Preparation steps run through load(), share one set of caches and
 * have to finish within the call. A robot put together this way stays inactive until a test shows
 * it, and its weapons are loaded before Combine merges its parts.
 */
#include "assets/effects/EffectManager.h"
#include "battle/preparation/RobotPartPreparation.h"
#include "battle/preparation/WeaponPreparation.h"
#include "battle/units/Unit.h"
#include "battle/units/Weapon.h"
#include "battle/view/models/ModelCombiner.h"
#include "core/Common.h"
#include "engine/animation/Animator.h"
#include "engine/view/MeshView.h"
#include "engine/view/ParticleSystem.h"
#include "engine/view/SkinView.h"
#include "robots/models/EffectEngineBoost.h"
#include "robots/models/HumanoidModel.h"
#include "robots/models/RobotAnimManager.h"
#include "robots/models/TurretModel.h"
#include "robots/models/UI3DImageCombiner.h"
#include "tests/engine/core/fixture.h"

#include <gmock/gmock.h>

using engine::SkinView;
using engine::Vec2;
using engine::Vec3;

// Lifts armedWeapons into public reach, so that arm() can hand a unit its weapon directly.
class ArmedUnit : public Unit {
 public:
  using Unit::armedWeapons;
};

// Hears what clips call.
class Hearer : public Component {
 public:
  // Calls in the order they arrive, each with a space behind it, so that one comparison checks
  // names, order and number together. A double attack reads "ready 1 -1 attacked ".
  std::string heard;
  void OnWeaponReady() { heard += "ready "; }
  // Writes the number alone, without a word. In the table below -1 is the last shot of an attack,
  // and the "twice" clips send a 1 before it.
  void OnWeaponFired(int32_t shot) { heard += std::to_string(shot) + " "; }
  void OnAttackCompleted() { heard += "attacked "; }
  void OnHurtCompleted() { heard += "hurt "; }
  void OnBlockCompleted() { heard += "blocked "; }
  void OnDodgeCompleted() { heard += "dodged "; }
  void OnDownCompleted() { heard += "down "; }
  void OnIdleCompleted() { heard += "idle "; }
};
COMPONENT(Hearer, OnWeaponReady, OnWeaponFired, OnAttackCompleted, OnHurtCompleted, OnBlockCompleted,
          OnDodgeCompleted, OnDownCompleted, OnIdleCompleted)

namespace {

class BattleModelsTest : public engine::EngineTest {
 protected:
  // Handed to each step of a test, so that two robots of the same parts go through the same
  // caches. A new fixture is made for each test, so nothing carries over.
  ModelPreparation::Cache caches;

  // Tests call the static unitRoot() and instance without making a combiner themselves, so one has
  // to stand before their bodies run.
  BattleModelsTest() { Object::make("Units")->add<ModelCombiner>(); }

  // Runs a step and insists on exactly one successful report before it returns. The count is
  // needed because an expectation inside a callback that is never called would pass unnoticed. The
  // callback refers to a local variable, so only steps that report within Process belong here, not
  // ones that need frames.
  template <class Step, class... Args>
  void load(Args&&... args) {
    int reported = 0;
    std::make_shared<Step>(std::forward<Args>(args)...)->Process([&](bool isSuccess, int32_t) {
      EXPECT_TRUE(isSuccess);
      ++reported;
    });
    EXPECT_EQ(reported, 1);
  }
  // Hidden, as units are until they arrive.
  Ref<ArmedUnit> robot(const std::array<std::string, 4>& parts) {
    const auto model = HumanoidModel::Create(*ModelCombiner::unitRoot(), "robot", false);
    model->object().setActive(false);
    const auto unit = model->object().add<ArmedUnit>();
    unit->unitModel = model;
    // The array counts from 0 but part slots from 1: body 1, legs 2, arms 3, backpack 4. The order
    // of names given to robot() therefore decides the slot. "_lp" is added here, so callers pass
    // the bare name.
    for (size_t i = 0; i < parts.size(); ++i)
      load<RobotPartPreparation>(parts[i] + "_lp", *model, static_cast<int32_t>(i + 1), caches, "");
    return unit;
  }
  // Adds an empty weapon below the unit. Its objects come later, from WeaponPreparation, and
  // several loads may fill the same weapon, as the shield and sword below do.
  Ref<Weapon> arm(ArmedUnit& unit) {
    unit.armedWeapons.push_back(Object::make("weapon", &unit.object())->add<Weapon>());
    return unit.armedWeapons.back();
  }
};

TEST_F(BattleModelsTest, ARobotOfThreeSeriesBecomesOneMeshOnSharedPictures) {
  const auto unit = robot({"kestrel_body", "behemoth_legs", "manta_arms", "kestrel_backpack"});
  // Made of the same parts as the first, to show that both end up with the same coordinates on the
  // shared pictures.
  const auto twin = robot({"kestrel_body", "behemoth_legs", "manta_arms", "kestrel_backpack"});
  const auto weapon = arm(*unit);
  load<WeaponPreparation>("warden_shield", *unit->unitModel, *weapon, false, true, caches);
  load<WeaponPreparation>("warden_sword", *unit->unitModel, *weapon, true, false, caches);
  // One object from each load, both below bones of the skeleton rather than below the weapon, so
  // that they follow the arms.
  ASSERT_EQ(weapon->GetObjects().size(), 2u);
  EXPECT_EQ(weapon->GetObjects()[0]->parent()->name(), "Bip01 R Hand");
  EXPECT_EQ(weapon->GetObjects()[1]->parent()->name(), "Bip01 L Forearm");

  // Counted before Combine, because afterwards the unit has a single view left and the sizes of
  // the parts can no longer be read from it.
  size_t points = 0;
  for (const auto& part : unit->GetModelParts()) points += part->component<SkinView>()->mesh->points().size();
  const auto original = engine::loadMesh("FBX/RobotPart/kestrel_body_lp");
  // A copy, as auto drops the reference. A reference would follow a change to the loaded mesh and
  // compare equal to itself at the end.
  const auto uvs = original->uvs();
  ModelCombiner::Combine({unit, twin});

  // Asks for inactive objects too, since the unit is still hidden. Without that, views left on the
  // parts could be missed.
  const auto views = unit->object().componentsInChildren<SkinView>(true);
  ASSERT_EQ(views.size(), 1u);
  EXPECT_EQ(&views[0]->object(), &unit->object());
  EXPECT_EQ(views[0]->mesh->points().size(), points);
  EXPECT_EQ(views[0]->mesh->uvs().size(), points);
  EXPECT_TRUE(views[0]->mesh->isWhole());
  EXPECT_THAT(views[0]->bones, testing::Each(testing::Ne(nullptr)));
  EXPECT_EQ(views[0]->mesh->uvs(), twin->object().component<SkinView>()->mesh->uvs());
  EXPECT_EQ(original->uvs(), uvs);  // the next battle finds it as it was

  const auto& combiner = *ModelCombiner::instance;
  for (const auto& held : weapon->GetObjects())
    EXPECT_EQ(held->component<engine::MeshView>()->materials[0], combiner.weaponMat());
  // Complete has to darken the unit, Fight to move it to the fighting layer, and Normal to give
  // back the very material that the combiner shares, not merely one of the same colour.
  ModelCombiner::SwitchUnitToComplete(*unit);
  EXPECT_LT(views[0]->materials[0]->color.r, 0.6f);
  ModelCombiner::SwitchUnitToFight(*unit);
  EXPECT_EQ(unit->object().layer, Common::LAYER_FIGHT);
  ModelCombiner::SwitchUnitToNormal(*unit);
  EXPECT_EQ(views[0]->materials[0], combiner.robotMat());
}

TEST_F(BattleModelsTest, CoordinatesOfAnyKindFindTheirPlace) {
  const auto mesh = std::make_shared<engine::Mesh>();
  mesh->setPoints({{0, 0, 0}, {1, 0, 0}, {0, 1, 0}, {1, 1, 0}});
  // One pair for each awkward kind: outside 0 to 1 on both sides, a whole number above 1, a value
  // too large to have a fraction, no number at all, infinity, and an exact 1 that has to stay 1.
  mesh->setUvs({{1.25f, -0.25f}, {2, 1e30f}, {NAN, INFINITY}, {0.5f, 1}});
  mesh->setTriangles({0, 1, 2, 1, 2, 3});
  // Has points and triangles but no coordinates, so the merged mesh has to fill in three for it.
  const auto bare = std::make_shared<engine::Mesh>();
  bare->setPoints({{0, 0, 0}, {1, 0, 0}, {0, 1, 0}});
  bare->setTriangles({0, 1, 2});

  const auto unit = robot({"kestrel_body", "kestrel_legs", "kestrel_arms", "kestrel_backpack"});
  const auto parts = unit->GetModelParts();
  const auto material = std::make_shared<engine::Material>();
  // All parts wear the same picture, so the expected coordinates below are the wrapped ones
  // themselves, without shift or scale.
  material->texture = engine::Texture::make(engine::Image(8, 8), "only");
  for (const auto& part : parts) {
    // Only the first part gets the bare mesh. The three behind it would show any shift that its
    // lack of coordinates caused.
    part->component<SkinView>()->mesh = part == parts[0] ? bare : mesh;
    part->component<SkinView>()->materials = {material};
  }
  ModelCombiner::Combine({unit});
  const auto& uvs = unit->object().component<SkinView>()->mesh->uvs();
  ASSERT_EQ(uvs.size(), 3u + 3 * 4);  // what the first lacked does not shift the others
  // Index 3 is the first point after the three bare ones. 1.25 wraps to 0.25 and -0.25 to 0.75.
  EXPECT_EQ(uvs[3], Vec2(0.25f, 0.75f));
  // A 2 lands on the far edge, 1, and not on 0. Only x is held to a value, as y came from 1e30.
  EXPECT_EQ(uvs[4].x, 1);
  // Neither NaN nor infinity may reach the merged mesh; both become 0.
  EXPECT_EQ(uvs[5], Vec2(0, 0));
  EXPECT_EQ(uvs[6], Vec2(0.5f, 1));
}

TEST_F(BattleModelsTest, EveryMotionMakesTheCallsThatFightsWaitFor) {
  const auto model = HumanoidModel::Create(*ModelCombiner::unitRoot(), "robot", false);
  const auto hearer = model->object().add<Hearer>();  // in a unit's place
  const auto animator = model->component<engine::Animator>();
  animator->setController("animator/Robot_Battle");
  // A clip's name without its suffix, and the exact text that Hearer has to hold once the clip has
  // run out.
  struct Case {
    const char *clip, *calls;
  };
  // Thirty motions, each tried with both suffixes, so sixty clips. Ordinary attacks announce the
  // weapon, fire and complete; the ultimate one only completes. An empty text is a demand too: the
  // last two motions must call nothing.
  const Case cases[] = {{"attack_melee", "ready -1 attacked "},
                        {"attack_melee_twice", "ready 1 -1 attacked "},
                        {"attack_gun_volley", "ready -1 attacked "},
                        {"attack_gun_rapid", "ready -1 attacked "},
                        {"attack_gun_twice", "ready 1 -1 attacked "},
                        {"attack_cannon", "ready -1 attacked "},
                        {"attack_howitzer", "ready -1 attacked "},
                        {"attack_missile", "ready -1 attacked "},
                        {"attack_shuriken", "ready -1 attacked "},
                        {"attack_grenade", "ready -1 attacked "},
                        {"attack_magic", "ready -1 attacked "},
                        {"attack_bow", "ready -1 attacked "},
                        {"attack_stab", "ready -1 attacked "},
                        {"attack_sword_gun", "ready -1 attacked "},
                        {"attack_rocket", "ready -1 attacked "},
                        {"attack_area_rocket", "ready -1 attacked "},
                        {"attack_back_missile", "ready -1 attacked "},
                        {"attack_back_area_rocket", "ready -1 attacked "},
                        {"attack_ultimate", "attacked "},
                        {"motion0005", "blocked "},
                        {"motion0007", "dodged "},
                        {"motion0010", "hurt "},
                        {"motion0006", "down "},
                        {"motion0001A", "idle "},
                        {"motion0001B", "idle "},
                        {"motion0001C", "idle "},
                        {"idle0002_blade", "idle "},
                        {"idle0003_gun", "idle "},
                        {"motion0003", ""},
                        {"motion0004", ""}};
  const auto& clips = *RobotAnimManager::Instance();
  for (const auto& [clip, calls] : cases)
    for (const char* suffix : {"_L", "_A"}) {
      const std::string id = std::string(clip) + suffix;
      RobotAnimManager::Instance()->PrepareAnimation(id);
      // Stops the test here, because the length of the clip is read a few lines below.
      ASSERT_TRUE(clips.GetAnim(id)) << id;
      // The same hearer serves all clips, so the calls of the previous one have to go first.
      hearer->heard.clear();
      // Each clip is put in the place of ClipDown. In another state a transition could cut the
      // clip short or start a second one, whose calls would mix in.
      animator->setClip("ClipDown", clips.GetAnim(id));  // no flag: it rests there
      animator->play("ClipDown");
      // Enough frames of 0.02 seconds for the whole clip, and three more, because the division is
      // cut to a whole number and calls at the very end must still arrive. A clip of one second
      // gets about 53.
      frames(static_cast<int>(clips.GetAnim(id)->length / 0.02f) + 3);
      EXPECT_EQ(hearer->heard, calls) << id;
    }
}

TEST_F(BattleModelsTest, OnlyAFlagLeadsOutOfLyingDown) {
  const auto unit = robot({"jackal_body", "jackal_legs", "jackal_arms", "jackal_backpack"});
  const auto animator = unit->object().component<engine::Animator>();
  animator->setController("animator/Robot_Battle");
  // robot() leaves its object inactive, and the states below have to move on with the frames.
  unit->object().setActive(true);
  animator->set("isHurt", true);
  frames(2);
  EXPECT_EQ(animator->state(), "ClipHurt");
  // Being hurt ends with its flag: two frames after it is cleared the robot stands in ClipStart
  // again.
  animator->set("isHurt", false);
  frames(2);
  EXPECT_EQ(animator->state(), "ClipStart");
  animator->play("ClipDown");
  // Far more frames than the two that other changes need, so a way out of ClipDown without a flag
  // would show.
  frames(100);
  EXPECT_EQ(animator->state(), "ClipDown");
  animator->set("isIdleC", true);
  frames(2);
  EXPECT_EQ(animator->state(), "ClipIdleC");
}

TEST_F(BattleModelsTest, BoostersBurnWhileTheirRobotMoves) {
  // The effect is prepared before the backpack asks for it, since load() leaves the step no frames
  // to wait for it.
  Object::make("Effects")->add<EffectManager>()->Prepare("boost_blue");
  const auto model = HumanoidModel::Create(*ModelCombiner::unitRoot(), "robot", false);
  load<RobotPartPreparation>("harrier_backpack_lp", *model, 4, caches, "boost_blue");
  const auto flames = model->object().componentsInChildren<EffectEngineBoost>(true);
  // Also guards the access to the first flame in the next line.
  ASSERT_GE(flames.size(), 2u);
  EXPECT_THAT(flames[0]->object().parent()->name(), testing::StartsWith("fire_boost_"));
  // Lets 20 frames pass so that a switch can take effect, then counts the flames whose first
  // particle system plays. Each call therefore moves time on. The count is signed, which is why it
  // is compared with ssize.
  const auto burning = [&] {
    frames(20);
    return std::ranges::count_if(flames,
                                 [](const auto& flame) { return flame->particleFlames[0]->isPlaying(); });
  };
  EXPECT_EQ(burning(), 0);
  model->ShowEngineEffect(true);
  EXPECT_EQ(burning(), std::ssize(flames));
  model->ShowEngineEffect(false);
  EXPECT_EQ(burning(), 0);

  const auto bare = HumanoidModel::Create(*ModelCombiner::unitRoot(), "robot", false);
  // With a blank effect name the backpack still loads and keeps its mounting points, such as
  // fire_boost_00, but no flame is attached to them.
  load<RobotPartPreparation>("harrier_backpack_lp", *bare, 4, caches, " ");
  EXPECT_TRUE(bare->object().componentsInChildren<EffectEngineBoost>(true).empty());
  EXPECT_TRUE(bare->object().findNearest("fire_boost_00"));
}

TEST_F(BattleModelsTest, TurretsPointTheirGunAtTheTarget) {
  const auto turret = TurretModel::Create(*ModelCombiner::unitRoot(), "turret");
  // Aiming before any part is loaded has to pass quietly.
  turret->UpdateHolderPos({3, 0, 0});  // nothing there yet that could aim
  load<RobotPartPreparation>("watchtower", *turret, 0, caches, "");
  ASSERT_EQ(turret->GetAllParts().size(), 1u);
  // Looked up after the part is loaded, because neither object exists before. The same two serve
  // for all targets.
  const Object* gun = turret->object().findNearest("Bone003");
  const Object* muzzle = turret->object().findNearest("fire_box01");
  for (const Vec3& target : {Vec3(5, 1, 0), Vec3(-3, 1, -4), Vec3(0, 0, 6)}) {
    turret->UpdateHolderPos(target);
    frames(2);
    // A cosine above 0.999 allows an error of about 2.5 degrees.
    EXPECT_GT(dot(gun->forward(), normalize(target - gun->position())), 0.999f);
    // The muzzle has to lie ahead of the bone along the aim. Direction alone would also pass for a
    // barrel that is mounted backwards on a correctly turned bone.
    EXPECT_GT(dot(muzzle->position() - gun->position(), gun->forward()), 0.3f);
  }
}

TEST_F(BattleModelsTest, AQuadGetsItsPictureAtOnce) {
  const auto combiner = engine.templates.assemble(engine::Json::parse(
      R"({"components": [{"is": "UI3DImageCombiner", "images": ["FBX/dust", "FBX/blob_shadow"]}]})"));
  const Ref<Object> quad = Object::make("quad");
  const auto view = quad->add<engine::MeshView>();
  view->mesh = engine::Mesh::quad({1, 1});
  // A name that the combiner was not given leaves the quad as it was, without a material.
  UI3DImageCombiner::ApplyImage(*quad, "unknown");
  EXPECT_TRUE(view->materials.empty());
  UI3DImageCombiner::ApplyImage(*quad, "blob_shadow");
  ASSERT_EQ(view->materials.size(), 1u);
  // Points 0 and 1 share one edge of the picture and point 2 lies on a lower one, so the picture
  // is neither turned nor upside down on the quad.
  EXPECT_EQ(view->mesh->uvs()[0].y, view->mesh->uvs()[1].y);
  EXPECT_GT(view->mesh->uvs()[0].y, view->mesh->uvs()[2].y);
}

}  // namespace
