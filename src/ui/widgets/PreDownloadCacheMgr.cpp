/*
 * Starts a batch of loads and counts them down on a shared latch, which calls the caller back when
 * the batch is through. The PreCache methods size the latch and pass it on to one fetch for each
 * thing. Every fetch has to notify it once, also for an empty name or an unknown row, or the
 * callback would not come. Pictures report through callbacks of ImageManager, while sounds are
 * awaited in tasks run on the singleton. getPilotImage_texIns goes further and puts a pilot's
 * picture into a widget by way of PictureSlot.
 */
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

using Manager = PreDownloadCacheMgr;
using Action = Manager::Action;
using Latch = Manager::Latch;
constexpr auto policy = BundleErrorHandleMethod::RETRY_WITH_MSGBOX;

Latch afterAll(size_t count, Action onFinish) {
  return std::make_shared<waitGroupObj>(static_cast<int>(count), std::move(onFinish));
}

auto iconTaken(const std::string& pinName, const Latch& latch) {
  // Holds copies of the name and the latch, since it may run long after the caller has returned.
  // The texture is not looked at, so an empty result counts as done too.
  return [=](const engine::TexturePtr&) {
    Debug::Log("icon fin:", pinName);
    latch->notify();
  };
}

// The request is a pointer to a method of ImageManager, so that all kinds of icon share one name
// check and one way to notify.
void fetchIcon(ImageManager::Request request, const std::string& pinName, const Latch& latch) {
  if (!Manager::isVaildResourceName(pinName)) return latch->notify();
  ((*ImageManager::Instance()).*request)(pinName, iconTaken(pinName, latch), policy);
}

void fetchIcon(int32_t kind, int64_t id, const Latch& latch) {
  enum { RobotPart = 1, Pilot = 2, Weapon = 3, StackItem = 4 };
  const auto& store = *DataManager::instance();
  const auto isIt = [id](const auto& row) { return row.ID == id; };
  if (kind == RobotPart) {
    if (const auto part = store.GetRobotPartDataList().first(isIt))
      return Manager::getRobotPartIcon(part->PINID, latch);
  } else if (kind == Pilot) {
    if (const auto pilot = store.GetPilotDataList().first(isIt))
      return Manager::getPliotIcon(pilot->ID, pilot->PinName, latch);
  } else if (kind == Weapon) {
    if (const auto weapon = store.GetWeaponDataList().first(isIt))
      return Manager::getWeaponIcon(weapon->PINID, latch);
  } else if (kind == StackItem) {
    if (const auto item = store.GetItemDataList().first(isIt))
      return fetchIcon(ImageManager::requestFor(*item), item->PINID, latch);
  }
  // Reached only for an unknown kind or an id without a row. The branches above return because the
  // fetch they call notifies the latch itself.
  latch->notify();
}

using FetchSound = Task (*)(std::string id, Latch latch);

void fetchSounds(const Manager::IDs& ids, Action onFinish, FetchSound fetch) {
  const Latch latch = afterAll(ids.size(), std::move(onFinish));
  for (const std::string& id : ids) Manager::Instance()->run(fetch(id, latch));
}

void fetchBehindBar(const Manager::IDs& ids, Action onFinish, FetchSound fetch) {
  // With nothing to load, the bar is not shown at all.
  if (ids.empty()) return onFinish();
  ScreenManager::instance()->ShowDownload();
  const auto finished = [onFinish = std::move(onFinish)] {
    // The bar goes before the callback runs, since that may start another batch and show it anew.
    ScreenManager::instance()->HideDownload();
    onFinish();
  };
  fetchSounds(ids, finished, fetch);
}

// Its picture is 1024 units high.
void place(engine::Picture& picture, const PilotDSData& pilot) {
  constexpr float height = 1024, whole = 10000;
  // Comes first because the factor below is reckoned from the texture's own height, not from what
  // the widget had before.
  picture.takeNaturalSize();
  // A ScalingRatio of 8500 gives a scale of 0.85.
  const float scale = static_cast<float>(pilot.ScalingRatio) / whole;
  picture.object().setLocalScale({scale, scale, 1});
  picture.object().setLocalPosition({-pilot.XaxisSet, pilot.YaxisSet, 0});
  // Height is brought to 1024 and width follows in proportion, without fractions: 700 by 1000
  // gives a factor of 1.024 and so 716 by 1024.
  const float factor = height / static_cast<float>(*picture.height);
  picture.width = std::trunc(static_cast<float>(*picture.width) * factor);
  picture.height = std::trunc(static_cast<float>(*picture.height) * factor);
}

}  // namespace

bool PreDownloadCacheMgr::isVaildResourceName(const std::string& resID, const IDs& blackList) {
  // Spaces around the id do not count, so " 0 " is refused like "0". The blacklist is compared
  // with the whole id: "10" passes.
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
  // Counts the rows found, not the ids asked for: three ids of which one is unknown make a latch
  // of 2.
  const Latch latch = afterAll(pilots.size(), std::move(onFinishCB));
  for (const auto& pilot : pilots)
    getPilotImage(pilot->ID, pilot->PinName, tag)->SetCB([latch] { latch->notify(); }, true);
}

void PreDownloadCacheMgr::PreCacheIcons(const Entries& entries, Action onFinishCB) {
  // Here the full number is right, because fetchIcon notifies for unknown entries as well.
  const Latch latch = afterAll(entries.size(), std::move(onFinishCB));
  for (const auto& [kind, id] : entries) fetchIcon(kind, id, latch);
}

void PreDownloadCacheMgr::PreCacheVoice(const IDs& voiceIDs, Action onFinishCB) {
  fetchSounds(voiceIDs, std::move(onFinishCB), getVoice);
}

void PreDownloadCacheMgr::PreCacheBGM(const IDs& bgmIDs, Action onFinishCB) {
  fetchBehindBar(bgmIDs, std::move(onFinishCB), getBGM);
}

void PreDownloadCacheMgr::PreCacheSE(const IDs& seIDs, Action onFinishCB) {
  fetchBehindBar(seIDs, std::move(onFinishCB), getSE);
}

// --- one thing each ---

LCB PreDownloadCacheMgr::getPilotImage(int32_t pilotID, const std::string& pinName, const std::string& tag) {
  if (!isVaildResourceName(pinName)) return LinkCallBack::DirectExec();
  const auto finished = LCB::make();
  // Picture and icon get the same callback with one latch of 2, so whichever comes second triggers
  // finished.
  const auto both = [latch = afterAll(2, [finished] { finished->Trigger(); })](const engine::TexturePtr&) {
    latch->notify();
  };
  const auto& images = ImageManager::Instance();
  images->PerparePilotImage(pilotID, pinName, both, policy, false, tag);
  images->PerparePilotIcon(pilotID, pinName, both, policy, tag);
  return finished;
}

void PreDownloadCacheMgr::getPliotIcon(int32_t ID, const std::string& pinName, const Latch& wobj) {
  if (!isVaildResourceName(pinName)) return wobj->notify();
  // Does not go through the shared fetchIcon, as this request also takes the pilot's ID.
  ImageManager::Instance()->PerparePilotIcon(ID, pinName, iconTaken(pinName, wobj), policy);
}
void PreDownloadCacheMgr::getRobotPartIcon(const std::string& pinName, const Latch& wobj) {
  fetchIcon(&ImageManager::PerpareRobotPartIcon, pinName, wobj);
}
void PreDownloadCacheMgr::getWeaponIcon(const std::string& pinName, const Latch& wobj) {
  fetchIcon(&ImageManager::PerpareWeaponIcon, pinName, wobj);
}
void PreDownloadCacheMgr::getRobotIcon(const std::string& pinName, const Latch& wobj) {
  fetchIcon(&ImageManager::PerpareRobotIcon, pinName, wobj);
}
void PreDownloadCacheMgr::getItemIcon(const std::string& pinName, const Latch& wobj) {
  fetchIcon(&ImageManager::PerpareItemIcon, pinName, wobj);
}

// Takes name and latch by value: the task keeps its own copies across co_await, when the caller's
// list may be gone. The notify stands outside the condition, so a skipped name is counted as well.
// The two tasks below work alike.
Task PreDownloadCacheMgr::getBGM(std::string voiceID, Latch wobj) {
  if (isVaildResourceName(voiceID)) co_await SoundManager::Instance()->PerpareBgm(voiceID);
  wobj->notify();
}
Task PreDownloadCacheMgr::getSE(std::string voiceID, Latch wobj) {
  if (isVaildResourceName(voiceID)) co_await SoundManager::Instance()->PerpareSE(voiceID);
  wobj->notify();
}
Task PreDownloadCacheMgr::getVoice(std::string voiceID, Latch wobj) {
  if (isVaildResourceName(voiceID)) co_await VoiceManager::PrepareVoice(voiceID, policy);
  wobj->notify();
}

void PreDownloadCacheMgr::getPilotImage_texIns(int32_t pilotID, const std::string& pinName,
                                               Ref<engine::Picture> tex, Action cb, bool singleThread) {
  const auto pilot = DataManager::instance()->GetPilotDataList().first(&PilotDSData::ID, pilotID);
  if (!pilot) {
    Debug::Log("getPilotImage_texIns data null =", pilotID);
    // Calls back even without a row, so that whoever waits for cb can go on.
    return cb();
  }
  // Capturing by reference is enough here, because show calls this function before it returns. The
  // inner callback copies what it needs, as the picture may come much later.
  PictureSlot::of(tex)->show([&](const PictureSlot::Answer& answer) {
    const auto taken = [=](const engine::TexturePtr& picture) {
      Debug::Log("loaded tex=", picture ? picture->name : "");
      answer(picture);
      // Placing is right only while the widget shows this very texture; an answer overtaken by a
      // later call must not resize another pilot's picture. cb runs either way.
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
  // Waits for one frame, not for the picture; its arrival is told by cb alone.
  co_await engine::nextFrame();
}
