/*
 * Loads effect templates by id and hands out pooled copies of them. Prepare finds a template in
 * the client or asks for its bundle, AddTemplateAndCache files it in templateList and opens a pool
 * in cacheList, and effectReadyEvent tells the outcome. Spawn takes a copy from that pool and
 * notes it in activeList, and Despawn takes back only what is noted there. Spawn loads nothing
 * itself, so an effect has to be prepared first.
 */
#include "assets/effects/EffectManager.h"

#include "assets/AssetBundleManager.h"
#include "assets/effects/Effect.h"
#include "core/Common.h"
#include "core/Debug.h"
#include "engine/core/Engine.h"
#include "engine/text/text.h"

COMPONENT(EffectManager)

using Bundles = AssetBundleManager;

namespace {
constexpr const char* category = EffectManager::ASSET_CATEGORY;
}  // namespace

std::string EffectManager::pathOf(const std::string& id) { return "Effects/contents/" + id + "/" + id; }

void EffectManager::onCreated() {
  OnePerScene::onCreated();
  shelf = Object::make("Templates", &object());
  shelf->setActive(false);
}

// Loading.

void EffectManager::Prepare(const std::string& effectID) {
  // The trimmed id is the key of every list here. Spawn looks ids up as they are given, so " 12"
  // is prepared as "12" and has to be spawned as "12".
  const std::string id(engine::trim(effectID));
  // No event follows for an id that names no effect, so whoever counts answers must leave such ids
  // out.
  if (!isNamed(id)) return;
  auto& templates = engine::Engine::get().templates;
  if (!IsEffectCached(id)) {
    // The client's own template goes before a bundle. Its event fires before Prepare returns, so
    // listeners have to be added beforehand.
    if (templates.exists(pathOf(id))) {
      AddTemplateAndCache(id, templates.instantiate(pathOf(id), shelf.get()));
    } else if (Bundles::Instance()->HasAssetBundle(category, id)) {
      prepareList.insert(id);
      // Returns past the event below, because OnEffectAssetReady gives the answer once the bundle
      // is there.
      return Bundles::Instance()->RequestAsset(
          category, id,
          [self = Ref<EffectManager>(this)](const auto&, const std::string& assetID, int32_t result,
                                            const engine::BundlePtr& bundle) {
            // An answer may come after the manager has gone, and is then dropped.
            if (self) self->OnEffectAssetReady(assetID, result, bundle);
          },
          BundleErrorHandleMethod::RETRY_WITH_MSGBOX);
    } else {
      return ErrorHandle(Common::ERROR_ASSET_NOT_FOUND, id);
    }
  }
  effectReadyEvent(id);
}

void EffectManager::OnEffectAssetReady(const std::string& assetID, int32_t result,
                                       const engine::BundlePtr& bundle) {
  // Taken off before the result is looked at, so a failed effect does not stay listed as on its
  // way.
  prepareList.erase(assetID);
  if (result == Bundles::RESULT_SUCCESS) return StartLoadEffect(assetID, bundle);
  ErrorHandle(Bundles::errorOf(result), std::string(category) + "|" + assetID);
}

void EffectManager::StartLoadEffect(const std::string& assetID, const engine::BundlePtr& bundle) {
  if (!bundle) return ErrorHandle(Common::ERROR_ASSET_IS_EMPTY, assetID);
  const bool isThere = bundle->holds("templates", pathOf(assetID));
  if (isThere)
    AddTemplateAndCache(assetID,
                        engine::Engine::get().templates.instantiate(bundle, pathOf(assetID), shelf.get()));
  // The bundle is given back whether or not it held the template, but only after the template has
  // been instantiated from it.
  Bundles::Instance()->UnloadAsset(category, assetID);
  // The event comes last, so that a listener can spawn the effect at once.
  isThere ? effectReadyEvent(assetID) : ErrorHandle(Common::ERROR_ASSET_TYPE_INVALID, assetID);
}

// Whoever waits for an effect hears that one is missing, or the battle would never begin.
void EffectManager::ErrorHandle(int32_t e, const std::string& msg) {
  Debug::LogError("Load Effect Error: = " + std::to_string(e) + ":msg:" + msg);
  // The id is told in the log alone; listeners learn that one effect failed, not which.
  effectReadyEvent({});
}

void EffectManager::AddTemplateAndCache(const std::string& effectID, Ref<Object> go) {
  // A second template for the same id is ignored, which keeps the existing pool and its idle
  // copies.
  if (!templateList.emplace(effectID, go).second) return;
  Pool<Object> pool{[this, go]() -> Ref<Object> { return go ? copyOf(*go) : nullptr; }, {}};
  // One copy is made while loading, so that the first Spawn need not clone.
  pool.give(pool.make());
  cacheList.set(effectID, std::move(pool));
}

// The copy is made under the inactive shelf and switched off itself before it moves to the
// manager's object. In the other order it could start to play there.
Ref<Object> EffectManager::copyOf(const Object& source) {
  const Ref<Object> copy = source.clone(shelf.get());
  copy->setActive(false);
  copy->setParent(&object());
  return copy;
}

// In the battle.

Ref<Object> EffectManager::Spawn(const std::string& effectID, engine::Vec3 pos, engine::Quat rot,
                                 Object* parent) {
  // Without a manager in the scene the result is null, and nothing is logged.
  return instance ? instance->spawn(effectID, pos, rot, parent) : nullptr;
}

Ref<Object> EffectManager::spawn(const std::string& effectID, engine::Vec3 pos, engine::Quat rot,
                                 Object* parent) {
  Pool<Object>* pool = cacheList.find(effectID);
  if (!pool) {
    std::string known;
    for (const auto& [id, idle] : cacheList) known += ",|" + id + "|";
    Debug::LogError("eff Spawn not in cacheList|" + effectID + "|");
    Debug::LogError("eff Spawn  cacheList:(" + known);
    return nullptr;
  }
  const Ref<Object> go = pool->take();
  if (!go) {
    Debug::LogError("eff Spawn  go is null|" + effectID + "|");
    return nullptr;
  }
  if (parent) go->setParent(parent);
  go->setPosition(pos);
  go->setRotation(rot);
  // Switched on only after it is placed, so that it starts in the right spot.
  go->setActive(true);
  // A pooled copy keeps its callback, so Init runs only on its first use. The callback leads back
  // to Despawn; a copy without an Effect has to be despawned by other code.
  if (const Ref<Effect> effect = go->existing<Effect>(); effect && !effect->Inited())
    effect->Init(effectID, [self = Ref<EffectManager>(this)](const std::string& id, Object& ended) {
      if (self) self->Despawn(id, ended);
    });
  auto& active = activeList[effectID];
  std::erase(active, nullptr);  // shells destroy themselves, and others go with what they hang on
  active.push_back(go);
  return go;
}

void EffectManager::Despawn(const std::string& effectID, Object& go) {
  // A second Despawn of the same object ends here. Otherwise it would lie in the pool twice and
  // two spawns would share it. Passing this check also proves that the template and pool used
  // below exist, as spawn lists only effects with a pool.
  if (std::erase(activeList[effectID], &go) == 0) return;
  go.setActive(false);
  go.setParent(&object());
  go.setLocalScale(
      templateList.at(effectID)->localScale());  // what it hung on may have been scaled to nothing
  cacheList.find(effectID)->give(&go);
}

Ref<Object> EffectManager::getEffect(const std::string& effectID) {
  Pool<Object>* pool = cacheList.find(effectID);
  if (!pool) return nullptr;
  // With no idle copy the template itself is returned, so callers should clone the result and not
  // change it. A copy taken here is not in activeList, and Despawn ignores it.
  return pool->idle.empty() ? templateList.at(effectID) : pool->take();
}
