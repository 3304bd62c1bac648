/*
 * Loads robot clips by id and keeps them in animList. PrepareAnimation takes a clip from a
 * downloadable bundle if there is one, else from the client's own resources. Both ways end in keep
 * or ErrorHandle, which take the id off prepareList and raise the event. PreLoadAnimation relies
 * on that list running empty.
 */
#include "robots/models/RobotAnimManager.h"

#include "assets/AssetBundleManager.h"
#include "core/Common.h"
#include "core/Debug.h"
#include "engine/core/Engine.h"

COMPONENT(RobotAnimManager)

using Bundles = AssetBundleManager;

namespace {

constexpr const char* category = Bundles::ASSET_CATEGORY_ROBOT_ANIM;

std::string pathOf(const std::string& animID) { return "robotanim/" + animID; }
bool isShipped(const std::string& animID) {
  return engine::Engine::get().resources.bytes("clips", pathOf(animID) + ".json").has_value();
}

}  // namespace

Task RobotAnimManager::Init() {
  // Only the first call waits a frame; later ones end at once.
  if (!std::exchange(_isInit, true)) co_await engine::nextFrame();
}

engine::ClipPtr RobotAnimManager::GetAnim(const std::string& animID) const {
  const auto found = animList.find(animID);
  return found == animList.end() ? nullptr : found->second;
}

bool RobotAnimManager::HasAnim(const std::string& animID) const {
  return IsAnimCached(animID) || Bundles::Instance()->HasAssetBundle(category, animID) || isShipped(animID);
}

void RobotAnimManager::PrepareAnimation(const std::string& animID) {
  // A shipped clip is loaded within this call, so a listener must be attached before calling.
  if (!Bundles::Instance()->HasAssetBundle(category, animID))
    return isShipped(animID) ? keep(animID) : ErrorHandle(animID, Common::ERROR_ASSET_NOT_FOUND);
  // Entered before the request, because an answer within the call would otherwise erase nothing
  // and leave the id behind, and PreLoadAnimation would wait for ever.
  prepareList.insert(animID);
  Bundles::Instance()->RequestAsset(
      category, animID,
      [self = Ref<RobotAnimManager>(this)](const auto&, const std::string& assetID, int32_t result,
                                           const engine::BundlePtr& bundle) {
        if (!self) return;
        if (result == Bundles::RESULT_SUCCESS)
          self->StartLoadAnim(assetID, bundle);
        else
          self->ErrorHandle(assetID, Bundles::errorOf(result));
      },
      BundleErrorHandleMethod::RETRY_WITH_MSGBOX);
}

void RobotAnimManager::StartLoadAnim(const std::string& assetID, engine::BundlePtr bundle) {
  if (!bundle) return ErrorHandle(assetID, Common::ERROR_ASSET_IS_EMPTY);
  // Asked before the bundle is moved away in the next line. hand then lives to the end of the
  // function, and so through the load in keep.
  const bool isThere = bundle->holds("clips", pathOf(assetID));
  const engine::Resources::InHand hand(std::move(bundle));
  isThere ? keep(assetID) : ErrorHandle(assetID, Common::ERROR_ASSET_TYPE_INVALID);
  Bundles::Instance()->UnloadAsset(category, assetID);
}

void RobotAnimManager::keep(const std::string& animID) {
  // Taken off before the event, so that a listener may ask for the same clip again without losing
  // its new entry.
  prepareList.erase(animID);
  // A clip that is already there stays, so its earlier users and later ones share the same one.
  animList.try_emplace(animID, engine::Clip::load(pathOf(animID)));
  animReadyEvent(animID);
}

void RobotAnimManager::ErrorHandle(const std::string& animID, int32_t e) {
  Debug::LogError("Load Robot Animation Error: = ", e, " ", animID);
  prepareList.erase(animID);
  animFailedEvent(animID, e);
}

Task RobotAnimManager::PreLoadAnimation() {
  const auto links = Bundles::Instance()->GetLinks(category);  // a copy: another list may come meanwhile
  // A failed clip leaves the list too and does not hold up the wait.
  for (const auto& link : links) PrepareAnimation(link.name);
  while (!prepareList.empty()) co_await engine::nextFrame();
}
