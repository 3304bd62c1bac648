/*
 * Queues a step for each asset a battle needs, runs the steps and hands out what the caches then
 * hold. The Prepare calls put steps into preparationList under a fresh uid; PrepareAssets stores
 * the callback and starts process, which spreads the steps over frames. Each step reports to
 * OnAssetPrepared, which takes it off the list, and the last report leads to the callback or to a
 * choice between retrying and leaving. So the steps must be queued before PrepareAssets, and the
 * getters are of use after its callback.
 */
#include "battle/flow/BattleResourceManager.h"

#include "assets/AssetBundleManager.h"
#include "assets/SoundManager.h"
#include "assets/VoiceManager.h"
#include "assets/effects/EffectManager.h"
#include "battle/flow/MapDefine.h"
#include "battle/preparation/BGMPreparation.h"
#include "battle/preparation/MapPreparation.h"
#include "battle/preparation/PilotCVPreparation.h"
#include "battle/preparation/RobotAnimPreparation.h"
#include "battle/preparation/RobotPartPreparation.h"
#include "battle/preparation/SEPreparation.h"
#include "battle/preparation/WeaponPreparation.h"
#include "battle/preparation/iconPreparations.h"
#include "battle/view/effects/EffectPreparation.h"
#include "core/Debug.h"
#include "core/texts/Localize.h"
#include "engine/core/FrameShare.h"
#include "engine/draw/pack.h"
#include "engine/ui/foresee.h"
#include "robots/models/RobotAnimManager.h"
#include "ui/panels/ScreenManager.h"
#include "ui/scenes/GameManager.h"
#include "ui/scenes/logOut.h"

COMPONENT(BattleResourceManager)

namespace {

// Builds the step only when a manager exists; without one the request is dropped silently.
template <class Step, class... Args>
void queue(Args&&... args) {
  if (const auto& manager = BattleResourceManager::instance)
    manager->AddAssetPreparation(std::make_shared<Step>(std::forward<Args>(args)...));
}

// The member pointer selects the cache, so one lookup serves textures, clips and models. A missing
// manager and a missing key both give an empty T.
template <class T>
T kept(BattleResourceManager::Cache<T> BattleResourceManager::*cache, const std::string& key) {
  const auto& manager = BattleResourceManager::instance;
  const T* found = manager ? (*manager.*cache).find(key) : nullptr;
  return found ? *found : T();
}

}  // namespace

void BattleResourceManager::PrepareMap(int32_t direction, Ptr<MapDefine> define) {
  // Copied out first, because the next line gives the define away.
  const std::string scene = define->terrainName;
  queue<MapPreparation>(scene, direction, std::move(define));
}
void BattleResourceManager::PrepareBattlefield(const std::string& n) {
  queue<ScenePreparation>(AssetBundleManager::ASSET_CATEGORT_BATTLEFIELD, n, "battlefield");
}
void BattleResourceManager::PrepareRobotPart(const std::string& modelID, UnitModel& model, int32_t type,
                                             const std::string& boostID) {
  // The check in queue would come too late here: the argument instance->modelCaches is already
  // read before queue runs. The other calls that pass a cache test the instance for the same
  // reason.
  if (instance) queue<RobotPartPreparation>(modelID, model, type, instance->modelCaches, boostID);
}
void BattleResourceManager::PrepareWeapon(const std::string& modelID, UnitModel& m, Weapon& w, bool isRight,
                                          bool isShield) {
  if (instance) queue<WeaponPreparation>(modelID, m, w, isRight, isShield, instance->modelCaches);
}
void BattleResourceManager::PrepareItemIcon(const std::string& ID) {
  if (instance) queue<ImagePreparation>("itemicon", ID, instance->itemIconCaches, "r0000");
}
void BattleResourceManager::PrepareRobotIcon(const std::string& ID) {
  if (instance) queue<RobotIconPreparation>(ID, instance->robotIconCaches);
}
void BattleResourceManager::PreparePilotIcon(int32_t pID, const std::string& pName) {
  if (instance) queue<PilotIconPreparation>(pName, pID, instance->pilotIconCaches);
}
void BattleResourceManager::PreparePilotImage(int32_t pID, const std::string& pName) {
  if (instance) queue<PilotImagePreparation>(pName, pID, instance->pilotImageCaches);
}
void BattleResourceManager::PreparePilotImage2(int32_t pID, const std::string& pName) {
  // The same kind of step as for PreparePilotImage; only the cache differs, so a pilot can have a
  // picture in both.
  if (instance) queue<PilotImagePreparation>(pName, pID, instance->pilotImage2Caches);
}
void BattleResourceManager::PreparePilotCV(const std::string& ID) {
  // An ID without a voice is not queued at all, so it can't count as a failure and bring up the
  // retry message. BGM, SE, robot animations and effects are filtered likewise.
  if (instance && VoiceManager::HasVoice(ID)) queue<PilotCVPreparation>(ID, instance->pilotVoiceCaches);
}
void BattleResourceManager::PrepareBGM(const std::string& ID) {
  if (instance && SoundManager::HasBGM(ID)) queue<BGMPreparation>(ID, instance->BGMCaches);
}
void BattleResourceManager::PreparationSE(const std::string& ID) {
  if (instance && SoundManager::HasSE(ID)) queue<SEPreparation>(ID, instance->SECaches);
}
void BattleResourceManager::PrepareRobotAnim(const std::string& animID) {
  if (RobotAnimManager::Instance()->HasAnim(animID)) queue<RobotAnimPreparation>(animID);
}
void BattleResourceManager::PrepareEffect(const std::string& effectID) {
  if (EffectManager::isNamed(effectID)) queue<EffectPreparation>(effectID);
}

// The queue.

void BattleResourceManager::PrepareAssets(OnAssetsPrepared cb) {
  // Set before the start, because steps may finish within the call and the last one reads it. The
  // manager must exist by now.
  instance->callback = std::move(cb);
  instance->StartProcess();
}

void BattleResourceManager::AddAssetPreparation(Ptr<AssetPreparation> p) {
  // Uids start at 1 and stay with the step for good; a retry puts it back under the same one.
  // Reading p->uid on the next line is sound, as the pointer is only taken by the assignment
  // itself.
  p->uid = ++autoID;
  preparationList[p->uid] = std::move(p);
}

void BattleResourceManager::StartProcess() { run(process()); }

Task BattleResourceManager::process() {
  // OnAssetPrepared erases from preparationList, which would break a loop over it. The copy also
  // keeps each step alive while this task waits for a frame.
  const std::map steps = preparationList;  // a step may be done within the call
  std::vector<engine::Foreseen> shipped;
  for (const auto& [id, step] : steps)
    if (auto own = step->shipped()) shipped.push_back(std::move(*own));
  // Everything the steps name as shipped goes to the engine in one batch, and no step starts until
  // that is done.
  engine::foresee(std::move(shipped));
  while (!engine::isForeseen()) co_await engine::nextFrame();
  // Made after the wait above, so that the waiting isn't charged to the steps.
  engine::FrameShare share;
  for (const auto& [id, step] : steps) {
    while (share.isSpent()) co_await engine::nextFrame();
    // A step may report many frames later, so it holds a Ref that is tested first, not a bare
    // pointer to the manager.
    step->Process([self = Ref<BattleResourceManager>(this)](bool isSuccess, int32_t uid) {
      if (self) self->OnAssetPrepared(isSuccess, uid);
    });
  }
}

void BattleResourceManager::OnPreparationAssetReady(AssetPreparation& p, engine::BundlePtr ab) {
  // Turns the reference into the owning pointer that prepare needs. A step that has already
  // reported is no longer listed, and its bundle is ignored.
  if (const auto step = preparationList.find(p.uid); step != preparationList.end())
    run(prepare(step->second, std::move(ab)));
}

// Holds the step, which leaves the queue before its task is over.
Task BattleResourceManager::prepare(Ptr<AssetPreparation> step, engine::BundlePtr bundle) {
  co_await step->StartPrepare(std::move(bundle));
}

// Failed steps leave the list too, so it empties once every step has reported, whatever the
// outcome. With five steps of which two fail, the size falls 4, 3, 2, 1, 0 and only the fifth
// report goes on, with two entries in failList. As all steps are listed before the first one
// starts, one that finishes at once can't end the wait early.
void BattleResourceManager::OnAssetPrepared(bool isSuccess, int32_t id) {
  if (const auto step = preparationList.find(id); step != preparationList.end()) {
    if (!isSuccess) failList.push_back(step->second);
    preparationList.erase(step);
  }
  Debug::Log("preparationList:", preparationList.size());
  if (!preparationList.empty()) {
    Debug::Log("preparationList:", preparationList.begin()->second->assetID);
    return;
  }
  if (!failList.empty()) return offerRetry();
  AssetBundleManager::Instance()->UnloadAllAsset();
  // Calls a copy, so the function stays alive even if it sets a new callback or the manager goes
  // away meanwhile.
  if (const auto done = callback) done();
}

// The count goes up with each retry, so the choice is offered at 0, 1 and 2. When the third retry
// fails too, it is 3 and the player can only leave, for the title scene.
void BattleResourceManager::offerRetry() {
  auto& screens = *ScreenManager::instance();
  const std::string title = Localize::Get("[TITLE001]"), text = Localize::Get("[MSG00003]"),
                    leave = Localize::Get("[BTN00002]");
  if (retryCount >= MAX_RETRY_COUNT)
    return screens.ShowMessage(title, text, leave, [] {
      ScreenManager::instance()->ShowLoading(true, 0);
      GameManager::Instance()->ChangeScene(GameManager::Scenes::Title);
    });
  screens.ShowMessage(title, text, Localize::Get("[BTN00001]"), {this, &BattleResourceManager::retry}, leave,
                      [] {
                        ScreenManager::instance()->ShowLoading(true, 0);
                        logOut(nullptr, true);
                      });
}

// Queues the failed steps alone; what has succeeded stays in the caches. The list must be filled
// before StartProcess, which works from a copy of it, and failList emptied before, or old failures
// would bring the message up again after a good run.
void BattleResourceManager::retry() {
  ++retryCount;
  std::string failed = "Fail to downLoad:";
  for (const auto& step : failList) {
    failed += step->groupID + "|" + step->assetID;
    preparationList[step->uid] = step;
  }
  Debug::LogError(failed);
  failList.clear();
  StartProcess();
}

// Pilots who share a picture share a sprite.
Task BattleResourceManager::GeneratePilotIconAtlas() {
  if (instance && !instance->pilotIconCaches.empty()) co_await instance->packPilotIcons();
}

// Fills the sprite names first and sets the atlas last, with frames in between, so callers must
// await the task before using the two together.
Task BattleResourceManager::packPilotIcons() {
  auto& sprites = pilotIconMap;
  sprites.clear();
  std::vector<Texture> textures;
  for (const auto& [pilot, texture] : pilotIconCaches) {
    // A pilot without a picture gets no entry, and his sprite name reads as empty.
    if (!texture) continue;
    sprites[pilot] = texture->name;
    // Each texture is packed once, however many pilots use it: if 7 and 9 share one, sprites gets
    // two entries with the same name and textures gets one. Different textures need different
    // names, since the name is the key of the piece.
    if (std::find(textures.begin(), textures.end(), texture) == textures.end()) textures.push_back(texture);
  }
  auto packing = engine::packBeside(textures, battlePilotAtlasSize);
  while (!packing.isDone()) co_await engine::nextFrame();
  engine::PackedImages packed = packing.take();
  std::unordered_map<std::string, engine::Atlas::Piece> pieces;
  for (size_t i = 0; i < textures.size(); ++i) {
    // Places come in the order of the textures handed in, so the index ties the two together.
    const engine::Rect& at = packed.places[i];
    pieces[textures[i]->name].place = {std::round(at.x), std::round(at.y), std::round(at.width),
                                       std::round(at.height)};
  }
  pilotIconAtlas =
      engine::Atlas::make(engine::Texture::make(std::move(packed.image), "pilotIcons"), std::move(pieces));
}

// What was loaded.

using Manager = BattleResourceManager;
// Pilot caches are keyed by the id as decimal text, so 12 is found under "12"; what fills them
// must use the same form.
Manager::Texture Manager::GetPilotIcon(int32_t id) {
  return kept(&Manager::pilotIconCaches, std::to_string(id));
}
Manager::Texture Manager::GetPilotImage(int32_t id) {
  return kept(&Manager::pilotImageCaches, std::to_string(id));
}
Manager::Texture Manager::GetPilotImage2(int32_t id) {
  return kept(&Manager::pilotImage2Caches, std::to_string(id));
}
Manager::Texture Manager::GetRobotIcon(const std::string& key) {
  return kept(&Manager::robotIconCaches, key);
}
Manager::Texture Manager::GetItemIcon(const std::string& id) { return kept(&Manager::itemIconCaches, id); }
Manager::Clip Manager::GetPilotCV(const std::string& key) { return kept(&Manager::pilotVoiceCaches, key); }
Manager::Clip Manager::GetBGM(const std::string& key) { return kept(&Manager::BGMCaches, key); }
Manager::Clip Manager::GetSE(const std::string& key) {
  const Clip prepared = kept(&Manager::SECaches, key);
  // Unlike the other getters, this one turns to the SoundManager for a sound that was not
  // prepared.
  return prepared ? prepared : SoundManager::Instance()->GetSE(key);
}
Ref<Object> Manager::GetModel(const std::string& gID, const std::string& aID) {
  // Group "a" and asset "b" are looked up as "a_b"; entries must be stored under that form.
  return kept(&Manager::modelCaches, gID + "_" + aID);
}

std::string Manager::GetPilotIconSpriteName(int32_t pilotID) {
  if (!instance) return {};
  const auto sprite = instance->pilotIconMap.find(std::to_string(pilotID));
  return sprite == instance->pilotIconMap.end() ? std::string() : sprite->second;
}
