/*
 * Serves pictures by category and name out of AssetBundleCacher: some methods ask for one to be
 * loaded, others only look at what is there. Robots, weapons, items and parts go by their id
 * directly. Pilots go by a number, so asking for their picture also notes the name it was asked
 * under, and look-ups depend on that note. What widgets show can be locked in the cache. The atlas
 * of skills and states is loaded apart from this, through Init.
 */
#include "assets/ImageManager.h"

#include "assets/AssetBundleCacher.h"
#include "core/Common.h"
#include "core/Debug.h"
#include "engine/system/Preferences.h"
#include "engine/text/text.h"
#include "engine/ui/Picture.h"
#include "wire/master/shop.h"

COMPONENT(ImageManager)

using engine::TexturePtr;
using Bundles = AssetBundleManager;
using Quality = Common::PictureQuaType;

namespace {

constexpr const char* qualityKey = "GLOBAL_PIC_QUA";

void prepare(const char* category, const std::string& name, ImageManager::Taken callback,
             ImageManager::Policy policy, const std::string& tag = "", bool singleThread = false) {
  AssetBundleCacher::Instance()->PrepareResource(category, name, std::move(callback), tag, policy,
                                                 singleThread);
}

TexturePtr cached(const char* category, const std::string& name) {
  return AssetBundleCacher::Instance()->GetResouce<TexturePtr>(category, name);
}

bool isCached(const char* category, const std::string& name) {
  return AssetBundleCacher::Instance()->IsResouceCached(category, name);
}

// Null for a pilot whose picture was never asked for here; the look-ups then say that there is
// none, whatever the cache holds.
const std::string* nameOf(const std::map<int32_t, std::string>& names, int32_t pilotID) {
  const auto name = names.find(pilotID);
  return name == names.end() ? nullptr : &name->second;
}

}  // namespace

Quality ImageManager::quality() {
  // A stored 0 counts as no choice, and LowQuality is saved in its place before the value is read.
  if (engine::preferences().getInt(qualityKey) == 0) setQuality(Quality::LowQuality);
  return static_cast<Quality>(engine::preferences().getInt(qualityKey));
}

void ImageManager::setQuality(Quality quality) {
  engine::preferences().setInt(qualityKey, static_cast<int32_t>(quality));
  engine::preferences().save();
}

std::string ImageManager::IMAGE_SUFFIX() {
  return quality() == Quality::LowQuality ? IMAGE_SUFFIX_LQ : IMAGE_SUFFIX_HQ;
}

// --- requests ---

void ImageManager::PerparePilotIcon(int32_t pilotID, const std::string& pinName, Taken callback,
                                    Policy policy, const std::string& tag) {
  // Noted before the load, so that GetPilotIcon knows the name by the time the callback runs;
  // "abc" becomes "abc_icon".
  const std::string& name = pilotIconKeyMap[pilotID] = pinName + ICON_SUFFIX;
  prepare(Bundles::ASSET_CATEGORY_PILOT_ICON, name, std::move(callback), policy, tag);
}

void ImageManager::PerparePilotImage(int32_t pilotID, const std::string& pinName, Taken callback,
                                     Policy policy, bool singleThread, const std::string& tag) {
  // The suffix is fixed at this moment: "abc" is noted as "abc_cg_1024" at LowQuality. After
  // setQuality, look-ups go on using that name until the picture is asked for again.
  const std::string& name = pilotImageKeyMap[pilotID] = pinName + IMAGE_SUFFIX();
  prepare(Bundles::ASSET_CATEGORY_PILOT_IMAGE, name, std::move(callback), policy, tag, singleThread);
}

void ImageManager::PerpareRobotIcon(const std::string& id, Taken callback, Policy policy) {
  prepare(Bundles::ASSET_CATEGORY_ROBOT_ICON, id, std::move(callback), policy);
}
void ImageManager::PerpareWeaponIcon(const std::string& id, Taken callback, Policy policy) {
  prepare(Bundles::ASSET_CATEGORY_WEAPON_ICON, id, std::move(callback), policy);
}
void ImageManager::PerpareItemIcon(const std::string& id, Taken callback, Policy policy) {
  prepare(Bundles::ASSET_CATEGORY_ITEM_ICON, id, std::move(callback), policy);
}
void ImageManager::PerpareRobotPartIcon(const std::string& id, Taken callback, Policy policy) {
  prepare(Bundles::ASSET_CATEGORY_ROBOT_PART_ICON, id, std::move(callback), policy);
}
void ImageManager::PrepareAVGBG(const std::string& name, Taken callback, Policy policy) {
  prepare(Bundles::ASSET_CATEGORT_AVGBG, name, std::move(callback), policy);
}
void ImageManager::PrepareMissionIcon(const std::string& name, Taken callback, Policy policy) {
  prepare(Bundles::ASSET_CATEGORT_MISSION_ICON, name, std::move(callback), policy);
}

// The result is a pointer to a member, to be called on an instance; default arguments do not reach
// through it, so the policy must be passed. Type 4 with FunctionType 3 leads to PerpareWeaponIcon,
// while type 4 with FunctionType 2 falls through to PerpareItemIcon.
ImageManager::Request ImageManager::requestFor(const ItemDSData& item) {
  constexpr int32_t blueprint = 4, ofPart = 1, ofWeapon = 3;
  if (item.Type == blueprint && item.FunctionType == ofWeapon) return &ImageManager::PerpareWeaponIcon;
  if (item.Type == blueprint && item.FunctionType == ofPart) return &ImageManager::PerpareRobotIcon;
  return &ImageManager::PerpareItemIcon;
}

// --- what is there ---

TexturePtr ImageManager::GetPilotIcon(int32_t pilotID) const {
  const std::string* name = nameOf(pilotIconKeyMap, pilotID);
  return name ? cached(Bundles::ASSET_CATEGORY_PILOT_ICON, *name) : nullptr;
}
TexturePtr ImageManager::GetPilotImage(int32_t pilotID) const {
  const std::string* name = nameOf(pilotImageKeyMap, pilotID);
  return name ? cached(Bundles::ASSET_CATEGORY_PILOT_IMAGE, *name) : nullptr;
}
TexturePtr ImageManager::GetRobotIcon(const std::string& id) const {
  return cached(Bundles::ASSET_CATEGORY_ROBOT_ICON, id);
}
TexturePtr ImageManager::GetItemIcon(const std::string& id) const {
  return cached(Bundles::ASSET_CATEGORY_ITEM_ICON, id);
}
TexturePtr ImageManager::GetWeaponIcon(const std::string& id) const {
  return cached(Bundles::ASSET_CATEGORY_WEAPON_ICON, id);
}
TexturePtr ImageManager::GetRobotPartIcon(const std::string& id) const {
  return cached(Bundles::ASSET_CATEGORY_ROBOT_PART_ICON, id);
}
TexturePtr ImageManager::GetAVGBGImage(const std::string& name) const {
  return cached(Bundles::ASSET_CATEGORT_AVGBG, name);
}

bool ImageManager::IsPilotIconCached(int32_t pilotID) const {
  const std::string* name = nameOf(pilotIconKeyMap, pilotID);
  return name && isCached(Bundles::ASSET_CATEGORY_PILOT_ICON, *name);
}
// An empty assetName accepts whichever picture was asked for last. Otherwise it must be the whole
// name with its suffix, such as "abc_cg_1024"; the bare "abc" does not match it.
bool ImageManager::IsPilotImageCached(int32_t pilotID, const std::string& assetName) const {
  const std::string* name = nameOf(pilotImageKeyMap, pilotID);
  return name && (assetName.empty() || assetName == *name) &&
         isCached(Bundles::ASSET_CATEGORY_PILOT_IMAGE, *name);
}
bool ImageManager::IsRobotIconCached(const std::string& id) const {
  return isCached(Bundles::ASSET_CATEGORY_ROBOT_ICON, id);
}
bool ImageManager::IsWeaponIconCached(const std::string& id) const {
  return isCached(Bundles::ASSET_CATEGORY_WEAPON_ICON, id);
}
bool ImageManager::IsItemIconCached(const std::string& id) const {
  return isCached(Bundles::ASSET_CATEGORY_ITEM_ICON, id);
}
bool ImageManager::IsRobotPartIconCached(const std::string& id) const {
  return isCached(Bundles::ASSET_CATEGORY_ROBOT_PART_ICON, id);
}

// Goes past the cache and the noted names: the name is built anew from the present quality, so the
// answer can change with setQuality.
bool ImageManager::CheckPilotImageExist(const std::string& pinName) const {
  return Bundles::Instance()->CheckAssetExist(Bundles::ASSET_CATEGORY_PILOT_IMAGE, pinName + IMAGE_SUFFIX());
}

// --- letting go, and holding ---

void ImageManager::Reset() {
  // Cached pictures are dropped category by category, while the noted pilot names stay. Robots,
  // weapons, items and parts are left alone.
  Reset_PilotImage();
  AssetBundleCacher::Instance()->Reset(Bundles::ASSET_CATEGORY_PILOT_ICON, "");
  ResetAVG();
  ResetMissionIcon();
}
void ImageManager::ResetAVG() { AssetBundleCacher::Instance()->Reset(Bundles::ASSET_CATEGORT_AVGBG, ""); }
void ImageManager::ResetMissionIcon() {
  AssetBundleCacher::Instance()->Reset(Bundles::ASSET_CATEGORT_MISSION_ICON, "");
}
void ImageManager::Reset_PilotImage() {
  if (const auto& cache = AssetBundleCacher::Instance())
    cache->Reset(Bundles::ASSET_CATEGORY_PILOT_IMAGE, "");
}

void ImageManager::addLockUITexture(const Ref<engine::Picture>& widget) {
  // The lock is a question rather than a fixed texture: it gives the address of what the widget
  // shows when it is called, so a change of picture needs no new lock. Once the widget is gone it
  // gives null.
  const auto lock = std::make_shared<const std::function<const void*()>>(
      [widget]() -> const void* { return widget ? (*widget->texture).get() : nullptr; });
  // A widget has one lock at most; without this, the map would lose the earlier one, and it could
  // not be removed any more.
  removeLockUITexture(widget);
  UITexLockMap[widget.get()] = lock;
  AssetBundleCacher::Instance()->addLock(lock);
}

void ImageManager::removeLockUITexture(const Ref<engine::Picture>& widget) {
  // For a widget that was not locked this gives an empty node, so a needless call does nothing.
  const auto lock = UITexLockMap.extract(widget.get());
  const auto& cache = AssetBundleCacher::Instance();
  if (lock && cache) cache->removeLock(lock.mapped());
}

// --- the atlas of skills and states ---

Task ImageManager::Init() {
  // The flag is set once the load is over, whether an atlas came or not, so a later Init does not
  // try again after a failure.
  if (_isInit) co_return;
  co_await PreLoadResource();
  _isInit = true;
}

// Screens of the edition that has no such atlas use their own.
Task ImageManager::PreLoadResource() {
  // Compared in lower case, so "JP" counts, too. skillStatusIconAtlas is left untouched on this
  // path.
  if (engine::toLower(Common::locationFunctionControl) == "jp") {
    co_await engine::nextFrame();
    co_return;
  }
  // Shared with the callback, which may still come when this task is gone; the manager may be gone
  // as well, hence the check of self.
  const auto isDone = std::make_shared<bool>(false);
  const auto taken = [self = Ref<ImageManager>(this), isDone](engine::AtlasPtr atlas, int32_t error) {
    *isDone = true;
    // An error is only logged: the wait ends all the same, and what came with it is stored.
    if (error != Common::ERROR_NONE) Debug::LogError("Load image Error: = ", error);
    if (self) self->skillStatusIconAtlas = std::move(atlas);
  };
  fetchAsset<engine::AtlasPtr>(Bundles::ASSET_CATEGORY_SKILL_STATUS_ICON, ICON_ATLAS,
                               Policy::RETRY_WITH_MSGBOX, false, taken);
  while (!*isDone) co_await engine::endOfFrame();
}
