#include "ui/panels/PanelTipsLoading.h"

#include "app/ScreenManager.h"
#include "core/Common.h"
#include "core/async/HelpDelayer.h"
#include "core/async/IListExtend.h"
#include "core/texts/Localize.h"
#include "data/store/DataManager.h"
#include "engine/core/Engine.h"
#include "engine/text/numbers.h"
#include "engine/text/text.h"
#include "ui/panels/PanelExit.h"
#include "wire/master/home.h"
#include "wire/master/pilots.h"

COMPONENT(PanelTipsLoading, labelLoading, hintsLabel, charTexture, alphaTweenR, alphaTweenL, alphaTweenC,
          downLoadBar)

namespace {

constexpr float tipTime = 15;

bool mayPrepare() {
  return DataManager::instance()->DataPatched() &&
         (!PanelTipsLoading::canPrePare || PanelTipsLoading::canPrePare());
}

Ptr<PilotDSData> pilotOf(const HelpTipsDS& tip) {
  const auto id = engine::toNumber<int32_t>(tip.PicName);
  return id ? DataManager::instance()->GetPilotDataList().first(&PilotDSData::ID, *id) : nullptr;
}

}  // namespace

void PanelTipsLoading::onCreated() {
  const std::string loading = Localize::Get("[NOWLOADING]");
  text.set(loading);
  labelLoading->text = loading;
  alphaTweenC->finished.add(this, &PanelTipsLoading::onFaded);
  object().setActive(false);
}

void PanelTipsLoading::onStep() {
  if (engine::toLower(Common::location) != "cn")
    text.update(engine::Engine::get().clock.delta(), *labelLoading);
}

void PanelTipsLoading::resetFading() {
  for (auto& tween : {alphaTweenR, alphaTweenL, alphaTweenC}) tween->reset();
}

void PanelTipsLoading::onFaded() {
  if (alphaTweenC->direction() < 0) return;
  for (auto& tween : {alphaTweenR, alphaTweenL, alphaTweenC}) tween->playReverse();
  text.roll(*labelLoading);
}

void PanelTipsLoading::Show() {
  PanelExit::show(object());
  text.set(Localize::Get("[NOWLOADING]"));
  labelLoading->text = Localize::Get("[NOWLOADING]");
  resetFading();
  if (auto store = DataManager::instance(); store->DataPatched()) {
    const auto tips = store->GetHelpTipsDSList();
    suffedList.assign(tips.begin(), tips.end());
    IListExtend::Shuffle(suffedList);
  }
  nowHintsPos = 0;
  ++ShowTimeID;
  showNextTip();
  if (const auto bar = ScreenManager::instance()->getDownLoading(); bar && bar->isActive() && downLoadBar) {
    bar->setActive(false);
    downLoadBar->setActive(true);
  }
}

void PanelTipsLoading::KeepShow() {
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
  if (nowHintsPos >= suffedList.size()) nowHintsPos = 0;
  const Ptr<HelpTipsDS> tip = suffedList[nowHintsPos++];
  hintsLabel->text = tip->TipsText;
  showPicture(tip.get());
  HelpDelayer::Instance()->SafeDelayDo(this, tipTime, [this, shown = ShowTimeID] {
    if (object().isActiveSelf() && shown == ShowTimeID) showNextTip();
  });
  PrePareTips(nullptr);
}

void PanelTipsLoading::showPicture(const HelpTipsDS* tip) {
  if (tip && showPilot && mayPrepare())
    if (const auto pilot = pilotOf(*tip); pilot && showPilot(*pilot, charTexture)) return;
  charTexture->texture = engine::loadPicture("UI/BG/000_Vave_cg_1024");
  charTexture->takeNaturalSize();
  charTexture->object().setActive(true);
  charTexture->object().setLocalScale({1.35f, 1.35f, 1});
  charTexture->object().setLocalPosition({-447, 136, 1});
}

// Whoever prepares the game waits for the end, so it comes in any case.
void PanelTipsLoading::PrePareTips(Action onFinish) {
  if (!fetchPilots || !mayPrepare()) {
    if (onFinish) onFinish();
    return;
  }
  std::vector<int64_t> pilots;
  for (const auto& tip : suffedList)
    if (const auto pilot = pilotOf(*tip)) pilots.push_back(pilot->ID);
  fetchPilots(pilots, std::move(onFinish));
}
