#include "ui/widgets/PreDownloadCacheMgr.h"

#include "assets/ImageManager.h"
#include "assets/SoundManager.h"
#include "assets/VoiceManager.h"
#include "core/Debug.h"
#include "core/async/waitGroupObj.h"
#include "data/store/DataManager.h"
#include "engine/text/text.h"
#include "engine/ui/Picture.h"
#include "ui/panels/ScreenManager.h"
#include "ui/widgets/PictureSlot.h"
#include "wire/master/parts.h"
#include "wire/master/pilots.h"
#include "wire/master/shop.h"

#include <algorithm>

COMPONENT(PreDownloadCacheMgr)

namespace {

using Action = PreDownloadCacheMgr::Action;
constexpr auto policy = BundleErrorHandleMethod::RETRY_WITH_MSGBOX;

// Runs the action once its result has been called that many times.
Action afterAll(size_t count, Action onFinish) {
  const auto latch = std::make_shared<waitGroupObj>(static_cast<int>(count), std::move(onFinish));
  return [latch] { latch->notify(); };
}

// --- pictures ---

void fetchPilot(const PilotDSData& pilot, const std::string& tag, const Action& done) {
  if (!PreDownloadCacheMgr::isVaildResourceName(pilot.PinName)) return done();
  const auto both = [half = afterAll(2, done)](const engine::TexturePtr&) { half(); };
  const auto& images = ImageManager::Instance();
  images->PerparePilotImage(pilot.ID, pilot.PinName, both, policy, false, tag);
  images->PerparePilotIcon(pilot.ID, pilot.PinName, both, policy, tag);
}

void fetchIcon(ImageManager::Request request, const std::string& pinName, const Action& done) {
  if (!PreDownloadCacheMgr::isVaildResourceName(pinName)) return done();
  ((*ImageManager::Instance()).*request)(
      pinName,
      [pinName, done](const engine::TexturePtr&) {
        Debug::Log("icon fin:", pinName);
        done();
      },
      policy);
}

void fetchIcon(int32_t kind, int64_t id, const Action& done) {
  enum { RobotPart = 1, Pilot = 2, Weapon = 3, StackItem = 4 };
  const auto& store = *DataManager::instance();
  const auto isIt = [id](const auto& row) { return row.ID == id; };
  if (kind == RobotPart) {
    if (const auto part = store.GetRobotPartDataList().first(isIt))
      return fetchIcon(&ImageManager::PerpareRobotPartIcon, part->PINID, done);
  } else if (kind == Pilot) {
    if (const auto pilot = store.GetPilotDataList().first(isIt);
        pilot && PreDownloadCacheMgr::isVaildResourceName(pilot->PinName))
      return ImageManager::Instance()->PerparePilotIcon(
          pilot->ID, pilot->PinName, [done](const engine::TexturePtr&) { done(); }, policy);
  } else if (kind == Weapon) {
    if (const auto weapon = store.GetWeaponDataList().first(isIt))
      return fetchIcon(&ImageManager::PerpareWeaponIcon, weapon->PINID, done);
  } else if (kind == StackItem) {
    if (const auto item = store.GetItemDataList().first(isIt))
      return fetchIcon(ImageManager::requestFor(*item), item->PINID, done);
  }
  done();
}

// --- sounds ---

Task finish(Task loading, Action done) {
  co_await std::move(loading);
  done();
}

template <class Load>
void fetchSounds(const PreDownloadCacheMgr::IDs& ids, Action onFinish, Load load) {
  const Action done = afterAll(ids.size(), std::move(onFinish));
  for (const std::string& id : ids)
    if (PreDownloadCacheMgr::isVaildResourceName(id))
      PreDownloadCacheMgr::Instance()->run(finish(load(id), done));
    else
      done();
}

template <class Load>
void fetchBehindBar(const PreDownloadCacheMgr::IDs& ids, Action onFinish, Load load) {
  if (ids.empty()) return onFinish();
  ScreenManager::instance()->ShowDownload();
  const auto finished = [onFinish = std::move(onFinish)] {
    ScreenManager::instance()->HideDownload();
    onFinish();
  };
  fetchSounds(ids, finished, load);
}

// Its picture is 1024 units high.
void place(engine::Picture& picture, const PilotDSData& pilot) {
  constexpr float height = 1024, whole = 10000;
  picture.takeNaturalSize();
  const float scale = static_cast<float>(pilot.ScalingRatio) / whole;
  picture.object().setLocalScale({scale, scale, 1});
  picture.object().setLocalPosition({-pilot.XaxisSet, pilot.YaxisSet, 0});
  const float factor = height / static_cast<float>(*picture.height);
  picture.width = std::trunc(static_cast<float>(*picture.width) * factor);
  picture.height = std::trunc(static_cast<float>(*picture.height) * factor);
}

}  // namespace

bool PreDownloadCacheMgr::isVaildResourceName(const std::string& resID, const IDs& blackList) {
  const std::string_view id = engine::trim(resID);
  return !id.empty() && std::ranges::find(blackList, id) == blackList.end();
}

void PreDownloadCacheMgr::PreCachePilot(const std::vector<int64_t>& pilotIDs, Action onFinishCB,
                                        const std::string& tag) {
  std::vector<Ptr<PilotDSData>> pilots;
  for (const int64_t id : pilotIDs)
    if (auto pilot = DataManager::instance()->GetPilotDataList().first(
            [id](const PilotDSData& row) { return row.ID == id; }))
      pilots.push_back(std::move(pilot));
  const Action done = afterAll(pilots.size(), std::move(onFinishCB));
  for (const auto& pilot : pilots) fetchPilot(*pilot, tag, done);
}

void PreDownloadCacheMgr::PreCacheIcons(const Entries& entries, Action onFinishCB) {
  const Action done = afterAll(entries.size(), std::move(onFinishCB));
  for (const auto& [kind, id] : entries) fetchIcon(kind, id, done);
}

void PreDownloadCacheMgr::PreCacheVoice(const IDs& voiceIDs, Action onFinishCB) {
  fetchSounds(voiceIDs, std::move(onFinishCB),
              [](const std::string& id) { return VoiceManager::PrepareVoice(id, policy); });
}

void PreDownloadCacheMgr::PreCacheBGM(const IDs& bgmIDs, Action onFinishCB) {
  fetchBehindBar(bgmIDs, std::move(onFinishCB),
                 [](const std::string& id) { return SoundManager::Instance()->PerpareBgm(id); });
}

void PreDownloadCacheMgr::PreCacheSE(const IDs& seIDs, Action onFinishCB) {
  fetchBehindBar(seIDs, std::move(onFinishCB),
                 [](const std::string& id) { return SoundManager::Instance()->PerpareSE(id); });
}

void PreDownloadCacheMgr::getPilotImage_texIns(int32_t pilotID, const std::string& pinName,
                                               Ref<engine::Picture> tex, Action cb, bool singleThread) {
  const auto pilot = DataManager::instance()->GetPilotDataList().first(&PilotDSData::ID, pilotID);
  if (!pilot) {
    Debug::Log("getPilotImage_texIns data null =", pilotID);
    return cb();
  }
  PictureSlot::of(tex)->show([&](const PictureSlot::Answer& answer) {
    const auto taken = [=](const engine::TexturePtr& picture) {
      Debug::Log("loaded tex=", picture ? picture->name : "");
      answer(picture);
      const bool isShown = picture && tex && tex->isEnabled() && tex->texture == picture;
      if (isShown) place(*tex, *pilot);
      cb();
    };
    ImageManager::Instance()->PerparePilotImage(pilotID, pinName, taken, policy, singleThread);
  });
}

Task PreDownloadCacheMgr::getPilotImage_tex(int32_t pilotID, std::string pinName, Ref<engine::Picture> tex,
                                            Action cb) {
  getPilotImage_texIns(pilotID, pinName, std::move(tex), std::move(cb));
  co_await engine::nextFrame();
}
