// Loads what a battle shows and plays before it begins, and keeps it until the scene goes.
//
// The battle queues a step for each thing, then starts them all. When some fail, the player may try again or
// leave. What is not there when it is asked for reads as null.
#pragma once

#include "battle/preparation/AssetPreparation.h"
#include "core/async/OnePerScene.h"
#include "engine/core/OrderedMap.h"
#include "engine/draw/Texture.h"
#include "engine/sound/AudioClip.h"
#include "engine/ui/Atlas.h"

#include <functional>
#include <map>
#include <string>
#include <vector>

class UnitModel;
class Weapon;
struct MapDefine;

class BattleResourceManager : public OnePerScene<BattleResourceManager> {
 public:
  using OnAssetsPrepared = std::function<void()>;
  using Texture = engine::TexturePtr;
  using Clip = engine::AudioClipHandle;
  template <class T>
  using Cache = engine::OrderedMap<std::string, T>;

  // Queue one thing each.
  static void PrepareMap(int32_t direction, Ptr<MapDefine> define);
  static void PrepareBattlefield(const std::string& n);
  static void PrepareRobotPart(const std::string& modelID, UnitModel& model, int32_t type,
                               const std::string& boostID);
  static void PrepareWeapon(const std::string& modelID, UnitModel& m, Weapon& w, bool isRight, bool isShield);
  static void PrepareItemIcon(const std::string& ID);
  static void PrepareRobotIcon(const std::string& ID);
  static void PreparePilotIcon(int32_t pID, const std::string& pName);
  static void PreparePilotImage(int32_t pID, const std::string& pName);
  static void PreparePilotImage2(int32_t pID, const std::string& pName);
  static void PreparePilotCV(const std::string& ID);
  static void PrepareBGM(const std::string& ID);
  static void PreparationSE(const std::string& ID);
  static void PrepareRobotAnim(const std::string& animID);
  static void PrepareEffect(const std::string& effectID);

  static void PrepareAssets(OnAssetsPrepared cb);  // starts all that is queued
  static Task GeneratePilotIconAtlas();            // of all icons that are there

  static Texture GetPilotIcon(int32_t id);
  static Texture GetPilotImage(int32_t id);
  static Texture GetPilotImage2(int32_t id);
  static Texture GetRobotIcon(const std::string& key);
  static Texture GetItemIcon(const std::string& id);
  static std::string GetPilotIconSpriteName(int32_t pilotID);  // in the atlas; empty without one
  static Clip GetPilotCV(const std::string& key);
  static Clip GetBGM(const std::string& key);
  static Clip GetSE(const std::string& key);
  static Ref<Object> GetModel(const std::string& gID, const std::string& aID);

  // For the steps.
  void AddAssetPreparation(Ptr<AssetPreparation> p);
  void StartProcess();  // within the frames' time, in their order
  void OnAssetPrepared(bool isSuccess, int32_t id);
  void OnPreparationAssetReady(AssetPreparation& p, engine::BundlePtr ab);

  static constexpr int32_t MAX_RETRY_COUNT = 3;
  static constexpr int32_t battlePilotAtlasSize = 1024;
  std::map<int32_t, Ptr<AssetPreparation>> preparationList;
  std::vector<Ptr<AssetPreparation>> failList;
  int32_t autoID = 0, retryCount = 0;
  OnAssetsPrepared callback;

  Cache<Ref<Object>> modelCaches;
  Cache<Texture> pilotIconCaches, pilotImageCaches, pilotImage2Caches, robotIconCaches, itemIconCaches;
  Cache<Clip> pilotVoiceCaches, BGMCaches, SECaches;
  std::map<std::string, std::string> pilotIconMap;  // from a pilot's id to his sprite
  engine::AtlasPtr pilotIconAtlas;

 private:
  void offerRetry();
  void retry();
  Task process();
  Task packPilotIcons();
  static Task prepare(Ptr<AssetPreparation> step, engine::BundlePtr bundle);
};
