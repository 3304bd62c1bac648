/*
 * Fetches banner pictures from the web, keeps them as files on the device and hands out textures
 * made from them. A request is answered with the path of the file, or with an empty path if it
 * failed, and the texture is then asked for by that path. Requests for one address share a
 * download, and the decoding and saving happen on another thread. A few textures stay in memory:
 * the latest arrival is held weakly, and those in use are held in a short queue.
 */
#include "rewards/banners/EventBannerManager.h"

#include "core/Common.h"
#include "core/Debug.h"
#include "core/async/YieldCallbackWaiter.h"
#include "data/persist/ConfigData.h"
#include "data/store/DataManager.h"
#include "engine/core/Background.h"
#include "engine/core/Engine.h"
#include "engine/core/log.h"
#include "engine/http/Http.h"
#include "engine/system/device.h"
#include "engine/system/files.h"
#include "engine/ui/Picture.h"
#include "rules/shop/offers.h"
#include "ui/panels/ScreenManager.h"
#include "wire/master/home.h"
#include "wire/master/shop.h"

#include <algorithm>
#include <filesystem>

COMPONENT(EventBannerManager)

namespace {

using BannerType = EventBannerManager::BannerType;

struct Kind {
  const char* base;    // key of the address that its names are joined to
  const char* folder;  // on the device
};
// Indexed by the value of BannerType, so the order has to match that enum.
constexpr Kind kinds[] = {{"[EVENT_BANNER]", "EventBanner/"}, {"[Newbie]", "Newbie/"}, {"[TITLE]", "Title/"}};

const Kind& kindOf(BannerType type) { return kinds[static_cast<size_t>(type)]; }

// Names come from the server: none may lead out of the folder.
std::string fileOf(const std::string& name, BannerType type) {
  // An empty result stands for a refused name; fetch answers it with an empty path and
  // isBannerExist with false.
  return engine::isSafePath(name) ? Common::GetSaveDataPath(kindOf(type).folder + name) : "";
}

// As PNG, whatever came. Nothing when that is no picture, or there is no room for it.
std::optional<engine::Image> save(const std::string& content, const std::string& file) {
  auto picture = engine::decodeImage(content);
  const bool isPng = content.starts_with("\x89PNG");
  // Content that is already PNG is written byte for byte, anything else is encoded first. If
  // writing fails the picture is dropped as well, so that a path is not reported for a file that
  // is not there.
  if (picture && engine::writeFile(file, isPng ? content : engine::encodePng(*picture))) picture.reset();
  return picture;
}

// Puts exactly one slash between the two if the base ends in none or one: "a/b" and "a/b/" with
// "c.png" both give "a/b/c.png". An empty base leaves the name alone.
std::string joined(std::string base, const std::string& name) {
  return base.empty() || base.ends_with('/') ? base + name : base + "/" + name;
}

}  // namespace

// If the file is already on the device, the result has been triggered by the time it is returned.
LCB EventBannerManager::initBannerPic(const std::string& name, BannerType type) {
  LCB done = LCB::make();
  initBannerPic(name, type, [done](const std::string& file) { done->Trigger(file); });
  return done;
}

void EventBannerManager::initBannerPic(const std::string& name, BannerType type, const Taken& cb) {
  const std::string picture = name + ".png", base = ConfigData::Instance()->Get(kindOf(type).base);
  Instance()->fetch(joined(base, picture), fileOf(picture, type), cb);
}
void EventBannerManager::initEventBannerPic(const std::string& name, const Taken& cb) {
  initBannerPic(name, BannerType::EventBanner, cb);
}
void EventBannerManager::initNewbieBannerPic(const std::string& name, const Taken& cb) {
  initBannerPic(name, BannerType::Newbie, cb);
}

void EventBannerManager::initEventBannerPic_Full(const std::string& address, BannerType type,
                                                 const Taken& cb) {
  // Query and fragment are cut for the file name alone, and the download keeps the full address.
  // "a/spring.png?v=2" is stored as "spring.png", so another v finds the same file and is not
  // fetched anew. Without a slash, rfind gives npos, and npos + 1 is 0, which takes the whole
  // text.
  const std::string path = address.substr(0, address.find_first_of("?#"));
  Instance()->fetch(address, fileOf(path.substr(path.rfind('/') + 1), type), cb);
}

void EventBannerManager::fetch(const std::string& address, const std::string& file, const Taken& cb) {
  const auto answer = [&cb](const std::string& path) {
    if (cb) cb(path);
  };
  // The file is looked for before the address is checked, so a saved banner is found even when its
  // address is unusable. The callback then runs before this call returns.
  if (!file.empty() && std::filesystem::exists(file)) return answer(file);
  if (!engine::webAddress(address) || file.empty()) {
    Debug::LogWarning("banner path fail:", address);
    return answer("");
  }
  // Has to be asked before the next line, which creates the entry. Three requests for one address
  // lead to one download and three callbacks.
  const bool isOnItsWay = asynCBs.contains(address);
  asynCBs[address].push_back(cb);
  if (!isOnItsWay) run(DLImage(address, file));
}

// Takes its texts by value, because the coroutine goes on after the caller's strings are gone.
Task EventBannerManager::DLImage(std::string address, std::string file) {
  const engine::TransferHandle transfer = engine::httpGet(address);
  co_await transfer->finished();
  struct Kept {
    std::optional<engine::Image> picture;
    bool isDone = false;
  };
  // Shared by the coroutine and the background work, so it lives until both are through with it.
  const auto kept = std::make_shared<Kept>();
  if (!transfer->error().empty())
    kept->isDone = true;
  else  // on another thread, as packing a large picture takes as long as twenty frames
    engine::module<engine::Background>().run([content = transfer->body(), file, kept] {
      engine::guarded("a banner", [&] { kept->picture = save(content, file); });
      // Set after the guarded work, whether or not a picture came of it; otherwise the coroutine
      // would wait forever.
      return [kept] { kept->isDone = true; };
    });
  const auto isDone = [kept] { return kept->isDone; };
  co_await engine::until(isDone);
  // Whoever shows it now need not read it again.
  const engine::TexturePtr arrived =
      kept->picture ? engine::Texture::make(std::move(*kept->picture), file) : nullptr;
  // This reference is weak, and the local one keeps the texture alive while the callbacks run. A
  // callback that calls getTexture finds it there and moves it into the queue; if none does, it is
  // freed.
  fresh = arrived;
  if (!arrived) {
    Debug::Log("DLImage fail,err:", transfer->error(), ", link:", address);
    file.clear();
  }
  // The list is taken out before the first callback runs, as a callback may change asynCBs.
  const std::vector<Taken> waiting = std::move(asynCBs[address]);
  asynCBs.erase(address);  // a callback may ask for the same once more
  // Guarded one by one, so that a failing callback does not keep the others from their answer.
  for (const Taken& cb : waiting)
    if (cb) engine::guarded("a banner", [&] { cb(file); });
}

// --- many at once ---

int32_t EventBannerManager::PrepareAllActiveEventBanner(std::function<void()> OnFinish) {
  std::vector<Request> requests;
  for (const auto& offer : DataManager::instance()->GetChargeShopDataList())
    if (offer->ItemType == static_cast<int32_t>(ChargeShopCommon::ChargeShopItemType::GachaDraw) &&
        ChargeShopCommon::isStackItemVaildToShow(*offer))
      requests.push_back([name = offer->PicName](const Taken& cb) { initEventBannerPic(name, cb); });
  for (const auto& banner : DataManager::instance()->GetLeafletDSList())
    if (isBannerVaildToShow(*banner))
      requests.push_back([address = banner->PicName](const Taken& cb) {
        initEventBannerPic_Full(address, BannerType::EventBanner, cb);
      });
  // Counts what was asked for, not what arrived. With nothing to fetch, OnFinish runs before the 0
  // is returned.
  const auto count = static_cast<int32_t>(requests.size());
  const auto end = [OnFinish = std::move(OnFinish)](const Paths&) {
    if (OnFinish) OnFinish();
  };
  if (requests.empty())
    end({});
  else
    Instance()->run(fetchAll(std::move(requests), end));
  return count;
}

LCB EventBannerManager::PrepareEventBanners(const std::vector<std::string>& relPaths, bool newBie) {
  LCB done = LCB::make();
  ScreenManager::instance()->ShowLoading(false, ScreenManager::GachaEventBanner);
  ScreenManager::instance()->ShowDownload();
  std::vector<Request> requests;
  for (const std::string& name : relPaths)
    requests.push_back([name, type = newBie ? BannerType::Newbie : BannerType::EventBanner](const Taken& cb) {
      // A list may mix full addresses with bare names, which are joined to the configured base.
      engine::webAddress(name) ? initEventBannerPic_Full(name, type, cb) : initBannerPic(name, type, cb);
    });
  Instance()->run(fetchAll(std::move(requests), [done](const Paths& files) {
    // Failed downloads answer too, with an empty path, so the loading screens opened above are
    // closed in the end.
    ScreenManager::instance()->HideDownload();
    ScreenManager::instance()->HideLoading(ScreenManager::GachaEventBanner);
    done->Trigger(files);
  }));
  return done;
}

// Runs the requests one after another. The result has one path per request in the same order,
// empty where the fetch failed.
Task EventBannerManager::fetchAll(std::vector<Request> requests, std::function<void(const Paths&)> atEnd) {
  const auto report = [](float progress) {
    ScreenManager::instance()->UpdateDownloadProgress(progress, ScreenManager::GachaEventBanner, true);
  };
  const auto files = std::make_shared<Paths>();
  for (size_t i = 0; i < requests.size(); ++i) {
    // Reports the share already done: four requests give 0, 0.25, 0.5 and 0.75. The -1 after the
    // loop marks the end.
    report(static_cast<float>(i) / static_cast<float>(requests.size()));
    const YieldCallbackWaiter waiter;
    const std::function<void()> start = [request = requests[i], files, waiter] {
      request([files, waiter](const std::string& file) {
        files->push_back(file);
        waiter.setDone();
      });
    };
    co_await waiter.yieldWaitCallback(start);
  }
  report(-1);
  atEnd(*files);
}

// --- what is there ---

bool EventBannerManager::isBannerVaildToShow(const LeafletDS& row) {
  const auto now = DataManager::CurrentDateTime();
  return row.Type == 1 && DataManager::getServerTime(row.TimeStart) <= now &&
         now <= DataManager::getServerTime(row.TimeEnd);
}

bool EventBannerManager::isBannerExist(const std::string& name, BannerType type) {
  // Adds ".png" as initBannerPic does, so the name has to come without it.
  const std::string file = fileOf(name + ".png", type);
  return !file.empty() && std::filesystem::exists(file);
}

// Looks textures up by their name, which is the path of the file they were made from.
engine::TexturePtr EventBannerManager::known(const std::string& filePath) const {
  if (const auto arrived = fresh.lock(); arrived && arrived->name == filePath) return arrived;
  const auto found = std::ranges::find(latest, filePath, &engine::Texture::name);
  return found == latest.end() ? nullptr : *found;
}

// Lists of banners show the same few again and again.
void EventBannerManager::keep(engine::TexturePtr texture) {
  constexpr size_t most = 8;
  // A texture already in the queue keeps its place, so the one added first leaves first, however
  // often it is used: the ninth pushes out the first.
  if (!texture || std::ranges::find(latest, texture) != latest.end()) return;
  latest.push_back(std::move(texture));
  if (latest.size() > most) latest.pop_front();
}

void EventBannerManager::prepareTexture(const std::string& filePath, std::function<void()> ready) {
  // Turns the weak hold on a fresh arrival into a firm one, so that it is still there when ready
  // asks for it.
  if (const auto held = Instance()->known(filePath)) Instance()->keep(held);
  if (filePath.empty() || Instance()->known(filePath)) return ready();
  const auto then =
      std::make_shared<std::function<void()>>(std::move(ready));  // the other thread copies none
  engine::module<engine::Background>().run([filePath, then] {
    engine::TexturePtr texture;
    engine::guarded("a picture", [&] { texture = readTexture(filePath); });  // somebody waits all the same
    // The queue is changed in this returned function and not in the work itself, which touches no
    // member. If reading failed, keep ignores the null and ready is called all the same.
    return [then, texture] {
      Instance()->keep(texture);
      (*then)();
    };
  });
}

// Reads and decodes on the spot if the texture is not held, which blocks the caller;
// prepareTexture does that work beforehand. Null means that there is no usable file.
engine::TexturePtr EventBannerManager::getTexture(const std::string& filePath) {
  const auto manager = Instance();
  const auto held = manager->known(filePath);
  const auto texture = held ? held : readTexture(filePath);
  manager->keep(texture);
  return texture;
}

// On any thread.
engine::TexturePtr EventBannerManager::readTexture(const std::string& filePath) {
  auto content = filePath.empty() ? std::nullopt : engine::readFile(filePath);
  if (!content) return nullptr;
  auto texture = engine::Texture::decode(std::move(*content), filePath);
  std::error_code none;
  // The error code keeps a failed removal from throwing.
  if (!texture) std::filesystem::remove(filePath, none);  // a damaged one is fetched again next time
  return texture;
}

// Files that cannot be read are left out, so the result may be shorter than the paths and its
// indexes need not match theirs.
std::vector<engine::TexturePtr> EventBannerManager::getTextures(const std::vector<std::string>& filePaths) {
  std::vector<engine::TexturePtr> textures;
  for (const std::string& path : filePaths)
    if (const auto texture = getTexture(path)) textures.push_back(texture);
  return textures;
}

bool EventBannerManager::setIcon(const std::string& filePath, engine::Picture& icon, int32_t BannerW,
                                 int32_t BannerH, bool focreSize) {
  const engine::TexturePtr& shown = *icon.texture;
  // A picture that already shows this file is not loaded again. If loading fails, the old texture
  // is replaced by none, and the size stays as it was.
  if (!shown || shown->name != filePath) icon.texture = getTexture(filePath);  // lists are filled anew often
  if (!*icon.texture) return false;
  if (focreSize)
    icon.resize(BannerW, BannerH);
  else
    icon.takeNaturalSize();
  return true;
}
