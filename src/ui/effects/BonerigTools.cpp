/*
 * Loads skeletal models, drives the tracks of their skeletons and gives their materials their
 * shaders again. The animation functions look the skeleton up anew through getVaildAni, so a model
 * without one is passed over quietly. No state is kept here between calls: what has to last
 * longer, such as the handlers of a play or a load that waits, lives in the closures and the
 * coroutine that hold it.
 */
#include "ui/effects/BonerigTools.h"

#include "assets/AssetBundleCacher.h"
#include "core/Common.h"
#include "engine/view/SurfaceView.h"
#include "ui/effects/smallEffects.h"

namespace BonerigTools {
namespace {

using Entry = engine::SkeletalAnimation::Entry;

constexpr int baseTrack = 0, mainTrack = 1;
constexpr float mixSeconds = 0.5f;

// `parent` may be switched off, or go meanwhile.
Task place(TemplatePtr model, Ref<Object> parent, LCB loaded) {
  // The parameters are taken by value, so they stay valid in the coroutine while it waits here.
  co_await foreseePictures(*model);
  if (!parent) co_return;
  const Ref<Object> made = model->instantiate(parent.get());
  made->setLocalPosition({0, 0, 0});
  made->setLocalScale({1, 1, 1});
  made->setLayer(Common::LAYER_UI);
  made->add<BonerigApplyShader>();
  loaded->Trigger(made);
}

struct Play : engine::Tracked {  // owns the handlers of one play
  ~Play() override = default;
};

}  // namespace

LCB LoadAdjutant(const std::string& resourceName, Object& parent) {
  constexpr const char* category = AssetBundleManager::ASSET_CATEGORT_ADJUTANT;
  const LCB loaded = LCB::make();
  // The parent is kept as a Ref, since the model may come later: it is tested when the model
  // arrives, and again in place after the wait for the pictures.
  const std::function<void(TemplatePtr)> take = [loaded, parent = Ref<Object>(&parent)](TemplatePtr model) {
    if (model && parent) AssetBundleCacher::Instance()->run(place(model, parent, loaded));
  };
  if (AssetBundleManager::Instance()->HasAssetBundle(category, resourceName))
    AssetBundleCacher::Instance()->PrepareResource(category, resourceName, take);
  else
    take(loadShipped<TemplatePtr>("Adjutant/" + resourceName));
  return loaded;
}

Ref<engine::SkeletalAnimation> getVaildAni(const Ref<Object>& model) {
  return model ? model->componentInChildren<engine::SkeletalAnimation>(true) : nullptr;
}

LCB playAnimation(const Ref<Object>& model, const std::string& name, Ptr<Pair<int32_t, int32_t>> msgversion,
                  bool loop, EventCallback eventCB) {
  const LCB chain = LCB::make();
  const auto skeleton = getVaildAni(model);
  // The link handed back here is not fired, so a caller must not count on it to go on.
  if (!skeleton) return chain;
  const auto play = std::make_shared<Play>();
  // Registered before the tracks are set below, so that the start they cause is not missed. Both
  // handlers hold play by value, which keeps the owner alive while either is registered.
  // msgversion must not be null.
  skeleton->started.add(play.get(), [=](const Entry&) {
    skeleton->started.removeAll(play.get());
    const int32_t version = ++msgversion->Key;
    skeleton->completed.add(play.get(), [=](const Entry& entry) {
      skeleton->completed.removeAll(play.get());
      skeleton->keyed.removeAll(play.get());
      // With a key of 4 this play takes version 5; if another start has made the key 6 by the time
      // this one completes, 5 no longer matches and the link stays silent.
      if (entry.track == mainTrack && version == msgversion->Key)
        chain->Trigger(make<Pair<int32_t, int32_t>>({version, 0}));
    });
  });
  if (eventCB) skeleton->keyed.add(play.get(), std::move(eventCB));
  // Only an empty base track is filled, so a later play leaves the base alone and mixes in on the
  // main track.
  if (!skeleton->current(baseTrack)) skeleton->set(baseTrack, name, false);
  skeleton->set(mainTrack, name, loop)->mix = mixSeconds;
  return chain;
}

void addAnimation(const Ref<Object>& model, const std::string& name, bool loop, float delay) {
  if (const auto skeleton = getVaildAni(model)) skeleton->add(mainTrack, name, loop, delay)->mix = mixSeconds;
}

std::string currentAnimationName(const Ref<Object>& model, int32_t track) {
  const auto skeleton = getVaildAni(model);
  // The range is tested first, so an index below zero or past the last track gives an empty name.
  const auto entry =
      skeleton && track >= 0 && track < skeleton->trackCount() ? skeleton->current(track) : nullptr;
  return entry ? entry->animation : "";
}

void ApplyShaderToObject(const Object& object) {
  const auto view = object.component<engine::SurfaceView>();
  if (!view) return;
  for (const auto& material : view->materials) {
    if (!material || material->shader.empty()) continue;
    // Kept and put back after the shader is assigned, so that the material's place in the draw
    // order survives whatever useShader does to it.
    const int queue = material->queue;  // its own
    material->useShader(std::string(material->shader));
    material->queue = queue;
  }
}

void bonerigApplyShader(const Object& object) {
  for (const auto& view : object.componentsInChildren<engine::SurfaceView>(true))
    ApplyShaderToObject(view->object());
}

void SetAnimationEventCallback(const Ref<Object>& model, engine::Tracked* owner, EventCallback callback) {
  // Adds to the handlers already there instead of replacing them. An empty callback is not
  // registered, as calling it would throw.
  if (const auto skeleton = getVaildAni(model); skeleton && callback)
    skeleton->keyed.add(owner, std::move(callback));
}

}  // namespace BonerigTools
