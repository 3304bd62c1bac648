/*
 * Shows the player's points and top levels for a raid chapter, next to the cost of the draw.
 * setup() stores the chapter and fills everything; later the points and levels are read again
 * every 5 seconds, and the cost whenever the item list changes. The figures come from
 * OneBossReward::progress(), so the hub and the milestone rows count alike.
 */
#include "events/raids/StrongEnemy2DGuiPanel.h"

#include "assets/ButtonAddSound.h"
#include "core/async/HelpDelayer.h"
#include "core/edition.h"
#include "data/persist/ConfigData.h"
#include "data/store/DataManager.h"
#include "data/store/PointCommon.h"
#include "events/raids/OneBossReward.h"
#include "events/raids/T3DMenuPanel.h"
#include "rewards/banners/EventBannerManager.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "ui/panels/Lessons.h"
#include "ui/widgets/captions.h"
#include "wire/master/events.h"

COMPONENT(StrongEnemy2DGuiPanel, BackButton, RewardButton, GachaItems, MenuMoveChar, GachaButton, helpButton,
          MarkCaption, MarkLabel, LowLvCation, LowLvLabel, HighLvCation, HighLvLabel)

constexpr float refreshTime = 5;  // seconds

static std::vector<std::string> helpPages() {
  return Lessons::GetHelpPicList(ConfigData::Instance()->Get("[STRONGENEMY_HELP_IMAGE]"));
}

void StrongEnemy2DGuiPanel::OninitDo() {
  caption(MarkCaption, "[20575]");
  caption(LowLvCation, "[20576]");
  caption(HighLvCation, "[20577]");
  caption(GachaButton, "[RAID_DRAW]");
  caption(helpButton, "[RAID_HELP]");
  begin();
}

void StrongEnemy2DGuiPanel::onFirstActive() {
  listen(this);
  ButtonAddSound::addNormalBtnSound(GachaButton)->clicked.add(this, [this] { onGachaClick(); });
  ButtonAddSound::addNormalBtnSound(helpButton)->clicked.add(this, [] { onHelpClick(); });
  HelpDelayer::Instance()->SetTimeInterval_Safe(refreshTime, this, [this] { updateMarkInfo(); });
  DataManager::itemListUpdatedEvent.add(this, &StrongEnemy2DGuiPanel::setupList);
  helpButton->object().setActive(!Common::isPaidElsewhere() && !helpPages().empty());
}

void StrongEnemy2DGuiPanel::setup(const Ptr<EventChapterDS>& chds) {
  gdata = chds;
  updateMarkInfo();
  setupList();
}

void StrongEnemy2DGuiPanel::updateMarkInfo() {
  // The timer starts at the first activation and can fire before setup() has brought a chapter.
  if (!gdata) return;
  // Asked for only to tell a missing record from an empty one: no record shows a dash, a record of
  // 0 shows 0. For the levels below, 0 itself becomes the dash.
  const auto points = PointCommon::getPointByID(PointCommon::StrongEnemy, PointCommon::player);
  using Mode = OneBossReward::RowMode;
  writeOn(MarkLabel, points ? std::to_string(OneBossReward::progress(Mode::SumS, gdata)) : "-");
  for (const auto& [label, mode] : {std::pair{LowLvLabel, Mode::LowDiff}, {HighLvLabel, Mode::HighDiff}}) {
    const int64_t level = OneBossReward::progress(mode, gdata);
    writeOn(label, level ? Localize::Get("[20578]", level) : "-");
  }
}

void StrongEnemy2DGuiPanel::onGachaClick() const {
  // The banner goes only if leaveForDraw() returns true; otherwise it stays as it was.
  if (leaveForDraw()) T3DMenuPanel::HidePanel();
}

void StrongEnemy2DGuiPanel::onHelpClick() {
  // The tutorial opens from the callback of the prepared pictures, and reads the list of pages
  // again there.
  EventBannerManager::PrepareEventBanners(helpPages(), true)->SetCB([] {
    Lessons::now().ShowBattleTutorial(helpPages());
  });
}
