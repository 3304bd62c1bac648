// The pictures of pilots, robots, weapons, items, parts, stories and missions, by id.
//
//   PictureSlot::of(icon)->show([id](PictureSlot::Answer answer) {
//     ImageManager::Instance()->PerpareRobotIcon(id, answer);
//   });
//
// They come out of the shared cache, which keeps them. Where there is none, the callback gets null.
#pragma once

#include "assets/AssetBundleManager.h"
#include "core/async/Registered.h"
#include "core/enumerations.h"
#include "engine/draw/Texture.h"
#include "engine/ui/Atlas.h"

#include <functional>
#include <map>
#include <memory>
#include <string>

namespace engine {
class Picture;
}
struct ItemDSData;

class ImageManager : public Registered<ImageManager> {
 public:
  using Policy = BundleErrorHandleMethod;
  using Taken = std::function<void(engine::TexturePtr)>;
  static constexpr const char* IMAGE_SUFFIX_LQ = "_cg_1024";
  static constexpr const char* IMAGE_SUFFIX_HQ = "_cg_2048";
  static constexpr const char* ICON_SUFFIX = "_icon";
  static constexpr const char* ICON_ATLAS = "iconatlas";

  static const Ref<ImageManager>& Instance() { return obtain(); }

  // As the player has chosen it, which decides on the suffix of pictures.
  static Common::PictureQuaType quality();
  static void setQuality(Common::PictureQuaType quality);
  static std::string IMAGE_SUFFIX();

  // Ask for one. `pinName` is what the pilot's row calls its pictures; see AssetBundleCacher for the rest.
  void PerparePilotIcon(int32_t pilotID, const std::string& pinName, Taken callback,
                        Policy policy = Policy::NO_RETRY, const std::string& tag = "");
  void PerparePilotImage(int32_t pilotID, const std::string& pinName, Taken callback,
                         Policy policy = Policy::NO_RETRY, bool singleThread = false,
                         const std::string& tag = "");
  void PerpareRobotIcon(const std::string& id, Taken callback, Policy policy = Policy::NO_RETRY);
  void PerpareWeaponIcon(const std::string& id, Taken callback, Policy policy = Policy::NO_RETRY);
  void PerpareItemIcon(const std::string& id, Taken callback, Policy policy = Policy::NO_RETRY);
  void PerpareRobotPartIcon(const std::string& id, Taken callback, Policy policy = Policy::NO_RETRY);
  void PrepareAVGBG(const std::string& name, Taken callback, Policy policy = Policy::NO_RETRY);
  void PrepareMissionIcon(const std::string& name, Taken callback, Policy policy = Policy::NO_RETRY);
  // What an item is asked for by: a blueprint shows what can be built of it.
  using Request = void (ImageManager::*)(const std::string& id, Taken callback, Policy policy);
  static Request requestFor(const ItemDSData& item);

  // What is there already, else null. A pilot's pictures are those that were asked for last.
  engine::TexturePtr GetPilotIcon(int32_t pilotID) const;
  engine::TexturePtr GetPilotImage(int32_t pilotID) const;
  engine::TexturePtr GetRobotIcon(const std::string& id) const;
  engine::TexturePtr GetItemIcon(const std::string& id) const;
  engine::TexturePtr GetWeaponIcon(const std::string& id) const;
  engine::TexturePtr GetRobotPartIcon(const std::string& id) const;
  engine::TexturePtr GetAVGBGImage(const std::string& name) const;

  bool IsPilotIconCached(int32_t pilotID) const;
  bool IsPilotImageCached(int32_t pilotID, const std::string& assetName = "") const;  // and is that one
  bool IsRobotIconCached(const std::string& id) const;
  bool IsWeaponIconCached(const std::string& id) const;
  bool IsItemIconCached(const std::string& id) const;
  bool IsRobotPartIconCached(const std::string& id) const;
  bool CheckPilotImageExist(const std::string& pinName) const;  // on the device, at the chosen quality

  // Let go what only ordinary screens hold.
  void Reset();  // pilots, stories and missions
  void ResetAVG();
  void ResetMissionIcon();
  void Reset_PilotImage();

  // While a widget is locked, what it shows stays in the cache.
  void addLockUITexture(const Ref<engine::Picture>& widget);
  void removeLockUITexture(const Ref<engine::Picture>& widget);

  Task Init();
  Task PreLoadResource();
  engine::AtlasPtr skillStatusIconAtlas;  // null: screens use their own atlas for skills and states

 private:
  using Names = std::map<int32_t, std::string>;  // by pilot

  Names pilotIconKeyMap, pilotImageKeyMap;
  std::map<engine::Picture*, std::shared_ptr<const std::function<const void*()>>> UITexLockMap;
  bool _isInit = false;
};
