/*
 * Covers the scene during long waits and changes tip and picture every tipTime seconds. Show
 * shuffles the tips into suffedList and calls showNextTip, which sets text and picture, books its
 * own next call through HelpDelayer and has PrePareTips fetch the pictures. ShowTimeID ties each
 * booked call to the Show it came from. A pilot's picture is used only when the data is patched,
 * the lessons allow it and the image exists; otherwise ownPicture stands in.
 */
#include "ui/panels/PanelTipsLoading.h"

#include "assets/AssetBundleCacher.h"
#include "assets/ImageManager.h"
#include "core/Common.h"
#include "core/Debug.h"
#include "core/async/HelpDelayer.h"
#include "core/async/IListExtend.h"
#include "core/texts/Localize.h"
#include "data/store/DataManager.h"
#include "engine/core/Engine.h"
#include "engine/text/text.h"
#include "engine/ui/foresee.h"
#include "ui/panels/Lessons.h"
#include "ui/panels/PanelExit.h"
#include "ui/panels/ScreenManager.h"
#include "ui/widgets/PictureSlot.h"
#include "ui/widgets/PreDownloadCacheMgr.h"
#include "wire/master/home.h"
#include "wire/master/pilots.h"

COMPONENT(PanelTipsLoading, labelLoading, hintsLabel, charTexture, alphaTweenR, alphaTweenL, alphaTweenC,
          downLoadBar)

namespace {

constexpr float tipTime = 15;
constexpr const char* ownPicture = "UI/BG/000_Vave_cg_1024";

bool mayPrepare() { return DataManager::instance()->DataPatched() && PanelTipsLoading::canPrePare(); }

// Tips name pilots by decimal ID, so a PicName of "12" finds the pilot with ID 12, while "012"
// finds none.
Ptr<PilotDSData> pilotOf(const HelpTipsDS& tip) {
  return DataManager::instance()->GetPilotDataList().first(
      [&](const PilotDSData& pilot) { return std::to_string(pilot.ID) == tip.PicName; });
}

}  // namespace

void PanelTipsLoading::onCreated() {
  const std::string loading = Localize::Get("[NOWLOADING]");
  text.set(loading);
  labelLoading->text = loading;
  engine::foresee("pictures", ownPicture);
  alphaTweenC->finished.add(this, &PanelTipsLoading::onFaded);
  object().setActive(false);
}

void PanelTipsLoading::onFirstActive() { ImageManager::Instance()->addLockUITexture(charTexture); }

void PanelTipsLoading::onStep() {
  if (engine::toLower(Common::location) != "cn")
    text.update(engine::Engine::get().clock.delta(), *labelLoading);
}

void PanelTipsLoading::resetFading() {
  for (auto& tween : {alphaTweenR, alphaTweenL, alphaTweenC}) tween->reset();
}

void PanelTipsLoading::onFaded() {
  // The end of the backward run comes here too and must not turn the tweens again.
  if (alphaTweenC->direction() < 0) return;
  for (auto& tween : {alphaTweenR, alphaTweenL, alphaTweenC}) tween->playReverse();
  text.roll(*labelLoading);
}

void PanelTipsLoading::Show() {
  PanelExit::show(object());
  text.set(Localize::Get("[NOWLOADING]"));
  labelLoading->text = Localize::Get("[NOWLOADING]");
  resetFading();
  // Without patched data the list stays as it was, and if it is empty showNextTip falls back on a
  // general text.
  if (auto store = DataManager::instance(); store->DataPatched()) {
    const auto tips = store->GetHelpTipsDSList();
    suffedList.assign(tips.begin(), tips.end());
    IListExtend::Shuffle(suffedList);
  }
  nowHintsPos = 0;
  // Outdates a call still booked by an earlier Show, which would otherwise change tips alongside
  // the new one.
  ++ShowTimeID;
  showNextTip();
  // The bar in the corner gives way to the cover's own, if it has one.
  if (const auto bar = ScreenManager::instance()->getDownLoading(); bar && bar->isActive() && downLoadBar) {
    bar->setActive(false);
    downLoadBar->setActive(true);
  }
}

void PanelTipsLoading::KeepShow() {
  // No reshuffle and no new ShowTimeID, so the tip and its running timer go on undisturbed.
  PanelExit::show(object());
  resetFading();
}

void PanelTipsLoading::Hide() {
  if (object().isActiveSelf()) PanelExit::hide(object());
}

void PanelTipsLoading::showNextTip() {
  if (suffedList.empty()) {
    hintsLabel->text = Localize::Get("[GENEAL_TIPS]");
    return showPicture(nullptr);
  }
  // Starts over after the last tip: with three of them, position 3 becomes 0.
  if (nowHintsPos >= suffedList.size()) nowHintsPos = 0;
  const Ptr<HelpTipsDS> tip = suffedList[nowHintsPos++];
  hintsLabel->text = tip->TipsText;
  showPicture(tip.get());
  HelpDelayer::Instance()->SafeDelayDo(this, tipTime, [this, shown = ShowTimeID] {
    if (object().isActiveSelf() && shown == ShowTimeID) showNextTip();
  });
  PrePareTips(nullptr);
}

// That of a pilot whom the device has already, or the client's own.
void PanelTipsLoading::showPicture(const HelpTipsDS* tip) {
  // tip is null when the list is empty, which leads to the client's own picture.
  const auto pilot = tip && mayPrepare() ? pilotOf(*tip) : nullptr;
  if (pilot && ImageManager::Instance()->CheckPilotImageExist(pilot->PinName)) {
    Debug::Log("loading tips char:", pilot->PinName);
    PreDownloadCacheMgr::getPilotImage_texIns(pilot->ID, pilot->PinName, charTexture, [] {});
    return;
  }
  PictureSlot::of(charTexture)->show(engine::loadPicture(ownPicture));
  charTexture->takeNaturalSize();
  charTexture->object().setLocalScale({1.35f, 1.35f, 1});
  charTexture->object().setLocalPosition({-447, 136, 1});
}

bool PanelTipsLoading::canPrePare() {
  constexpr int32_t firstOfTour = 3;
  // Step 3 still refuses; 4 is the first that passes while the lessons run.
  return Lessons::now().isFinished || Lessons::now().getCurStep() > firstOfTour;
}

// Whoever prepares the game waits for the end, so it comes in any case.
void PanelTipsLoading::PrePareTips(Action onFinish) {
  constexpr const char* tag = "Tips";
  std::vector<int64_t> pilots;
  if (mayPrepare() && AssetBundleManager::Instance()->IsReady())
    for (const auto& tip : suffedList)
      if (const auto pilot = pilotOf(*tip); pilot && !AssetBundleCacher::Instance()->IsResouceCached(
                                                         AssetBundleManager::ASSET_CATEGORY_PILOT_IMAGE,
                                                         pilot->PinName + ImageManager::IMAGE_SUFFIX(), tag))
        pilots.push_back(pilot->ID);
  const auto finished = [onFinish = std::move(onFinish)] {
    if (onFinish) onFinish();
  };
  // Called even with no pilots to fetch, since it alone receives the callback.
  PreDownloadCacheMgr::PreCachePilot(pilots, finished, tag);
}
