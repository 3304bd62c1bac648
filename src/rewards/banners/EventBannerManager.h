// Pictures that are no part of a bundle: banners, help pages, the title's background. Each is fetched from
// the web once and then kept on the device.
//
//   EventBannerManager::initBannerPic("summer", BannerType::Title)->SafeSetCB(this, [](std::string file) {
//   ... });
//
// A name stands for an address that the table "Config" begins; some rows hold a whole address. Callers get
// the path of the file, or an empty one; whoever asks for a picture that is on its way waits for the same
// download.
#pragma once

#include "core/async/LinkCallBack.h"
#include "core/async/Singleton.h"
#include "engine/draw/Texture.h"

#include <deque>
#include <functional>
#include <map>
#include <string>
#include <vector>

namespace engine {
class Picture;
}
struct LeafletDS;

class EventBannerManager : public Singleton<EventBannerManager> {
 public:
  enum class BannerType : int32_t { EventBanner, Newbie, Title };
  using Taken = std::function<void(const std::string& filePath)>;

  static LCB initBannerPic(const std::string& name, BannerType type);
  static void initBannerPic(const std::string& name, BannerType type, const Taken& cb);
  static void initEventBannerPic(const std::string& name, const Taken& cb);
  static void initNewbieBannerPic(const std::string& name, const Taken& cb);
  static void initEventBannerPic_Full(const std::string& address, BannerType type, const Taken& cb);

  // Those of all draws and home banners that are on now, one after the other. Returns how many; with none,
  // `OnFinish` runs at once.
  static int32_t PrepareAllActiveEventBanner(std::function<void()> OnFinish);
  // One after the other, behind the bar, by names or whole addresses. Fires with the paths as a
  // std::vector<std::string>.
  static LCB PrepareEventBanners(const std::vector<std::string>& relPaths, bool newBie);

  static bool isBannerVaildToShow(const LeafletDS& row);  // a banner of the home menu, and now is its time
  static bool isBannerExist(const std::string& name, BannerType type);

  // Reads a picture beside the game, for whoever then takes it. At once when nothing is left to do.
  static void prepareTexture(const std::string& filePath, std::function<void()> ready);
  static engine::TexturePtr getTexture(const std::string& filePath);  // null when there is none
  static std::vector<engine::TexturePtr> getTextures(const std::vector<std::string>& filePaths);
  // Into a widget, which takes this size or that of the picture. False, and an empty widget, without a
  // picture.
  static bool setIcon(const std::string& filePath, engine::Picture& icon, int32_t BannerW, int32_t BannerH,
                      bool focreSize);

 private:
  static engine::TexturePtr readTexture(const std::string& filePath);
  engine::TexturePtr known(const std::string& filePath) const;
  void keep(engine::TexturePtr texture);
  Task DLImage(std::string address, std::string file);
  using Request = std::function<void(const Taken& cb)>;
  using Paths = std::vector<std::string>;
  static Task fetchAll(std::vector<Request> requests, std::function<void(const Paths&)> atEnd);
  void fetch(const std::string& address, const std::string& file, const Taken& cb);

  std::map<std::string, std::vector<Taken>> asynCBs;  // by the address of a download under way
  std::deque<engine::TexturePtr> latest;
  std::weak_ptr<engine::Texture> fresh;  // the last that has arrived
};
