// All effects of the battle, by their id: each is loaded before the battle begins and taken from a pool.
//
// An id names the template "Effects/contents/<id>/<id>" of the client, or one that is downloaded. The empty
// id and "0" stand for no effect.
#pragma once

#include "core/async/OnePerScene.h"
#include "core/containers/Pool.h"
#include "engine/bundles/Bundle.h"
#include "engine/core/OrderedMap.h"
#include "engine/math/vector.h"

#include <map>
#include <set>
#include <string>
#include <vector>

class EffectManager : public OnePerScene<EffectManager> {
 public:
  static constexpr const char* ASSET_CATEGORY = "battleeffect";
  static bool isNamed(const std::string& effectID) { return !effectID.empty() && effectID != "0"; }

  // Before the battle. The event tells that an effect is there, or with an empty id that one cannot be had.
  void Prepare(const std::string& effectID);
  bool IsEffectCached(const std::string& effectID) const { return templateList.contains(effectID); }
  static inline Event<const std::string&> effectReadyEvent;

  // Null, with an error in the log, for an effect that was not prepared.
  static Ref<Object> Spawn(const std::string& effectID, engine::Vec3 pos, engine::Quat rot, Object* parent);
  void Despawn(const std::string& effectID, Object& go);  // ignores what it has not given out
  Ref<Object> getEffect(const std::string& effectID);     // to make copies of; null when there is none

  static std::string pathOf(const std::string& effectID);  // of the client's own template
  void AddTemplateAndCache(const std::string& effectID, Ref<Object> go);

  void onCreated() override;

 private:
  Ref<Object> spawn(const std::string& effectID, engine::Vec3 pos, engine::Quat rot, Object* parent);
  Ref<Object> copyOf(const Object& source);
  void OnEffectAssetReady(const std::string& assetID, int32_t result, const engine::BundlePtr& bundle);
  void StartLoadEffect(const std::string& assetID, const engine::BundlePtr& bundle);
  static void ErrorHandle(int32_t e, const std::string& msg);

  engine::OrderedMap<std::string, Pool<Object>> cacheList;
  std::map<std::string, Ref<Object>> templateList;
  std::map<std::string, std::vector<Ref<Object>>> activeList;  // given out and not back yet
  std::set<std::string> prepareList;                           // on their way
  Ref<Object> shelf;  // switched off, so that nothing on it plays while it is made
};
