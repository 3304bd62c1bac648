/*
 * Runs the achievement screen: tabs choose a type of mission, and the list shows those missions
 * with the claimable ones on top. A click on a row either sends a claim or follows the mission's
 * link. The answer to a claim plays the closing animation of the row and shows a message, while
 * the list itself is filled anew by the store's update events. The table of pages ties tab,
 * caption and mission type together, and its order is also the order of the tabs.
 */
#include "rewards/achievements/AchievementPanel.h"

#include "assets/ButtonAddSound.h"
#include "data/store/DataManager.h"
#include "home/HomeMenu.h"
#include "home/HomeSceneLink.h"
#include "home/HomeStatus.h"
#include "net/NetworkManager.h"
#include "rewards/achievements/OneAchievement.h"
#include "rewards/model/ItemGotPanel.h"
#include "rules/AchievementCommon.h"
#include "ui/buttons/setClick.h"
#include "ui/lists/InfiniteItemBehavior.h"
#include "ui/panels/HelpTweener.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "ui/widgets/captions.h"
#include "wire/master/stories.h"
#include "wire/player/items.h"
#include "wire/player/mail.h"

#include <algorithm>
#include <array>

COMPONENT(AchievementPanel, infList, TitleLabel, BackButton, MainButton, EveryDayButton, EveryWeekButton,
          EventButton, CompleteButton)
SCREEN(AchievementPanel)

namespace {

// The button is a pointer to a member, so that the table can be constant and is applied to the
// panel at hand in OninitDo.
struct Page {
  const char* name;
  Ref<engine::Button> AchievementPanel::*button;
  const char* caption;
  int32_t type;  // of its missions; below 1: all that are claimed
};
// getSortedList uses the tab's index to look up its page here, so the tabs have to be added in
// this order.
constexpr std::array pages{
    Page{"Main", &AchievementPanel::MainButton, "[20526]", AchievementCommon::Once},
    Page{"Day", &AchievementPanel::EveryDayButton, "[20527]", AchievementCommon::Daily},
    Page{"Week", &AchievementPanel::EveryWeekButton, "[20528]", AchievementCommon::Weekly},
    Page{"Event", &AchievementPanel::EventButton, "[20529]", AchievementCommon::DateWithin},
    Page{"Complete", &AchievementPanel::CompleteButton, "[20530]", -1}};

// Where something waits to be claimed.
const Page& firstPage() {
  // Starts one above DateWithin, then takes the lowest type among the finished missions. If no
  // page has the resulting type, as when nothing waits, the first page opens.
  int32_t type = AchievementCommon::DateWithin + 1;
  for (const auto& mission : AchievementCommon::getFinishMission()) type = std::min(type, mission->Type);
  const auto page = std::ranges::find(pages, type, &Page::type);
  return page == pages.end() ? pages.front() : *page;
}

void tell(const char* key) {
  SimpleMessageBoxPanel::Create(Localize::Get(key), SimpleMessageBoxPanel::OK_ONLY);
}

}  // namespace

void AchievementPanel::OninitDo() {
  caption(TitleLabel, "[M20007]");
  for (const Page& page : pages) {
    const Ref<engine::Button>& button = this->*page.button;
    TabManager::captionButton(button, page.caption);
    tabman.addPage(page.name, button, nullptr, [this] { setupList(); });
  }
  infList->sayWhenEmpty(Localize::Get("[ACHIEVEMENTS_NONE]"));
  infList->rows<OneAchievement>([this](OneAchievement& row, const Ptr<MissionDS>& mission) {
    // Row and click are bound together for the mission now shown. The handler holds its own
    // pointer to the mission, so it does not depend on what the row shows later.
    row.setup(mission);
    setClick(row.getButton, this, [this, mission] { onGetClick(*mission); });
  });
  // Comes last, because the callback of a page fills the list and needs the tabs and the row setup
  // above.
  gotoPage(firstPage().name);
}

void AchievementPanel::onFirstActive() {
  ButtonAddSound::addCancelBtnSound(BackButton)->clicked.add(this, &AchievementPanel::removeThis);
  HomeStatus::MenuEvent.add(this, &AchievementPanel::HidePanelM);
  NetworkManager::MissionGiftEvent.add(this, &AchievementPanel::onMissionRespond);
  // Claims, progress records and quest history all feed the state of a mission, so a change in any
  // of the three refreshes the list.
  for (auto* change : {&DataManager::CollectionUpsdateEvent, &DataManager::MissionRecordUpdateEvent,
                       &DataManager::questHistoryListUdatedEvent})
    change->add(this, &AchievementPanel::DelaySetupList);
}

void AchievementPanel::noretActionDo() { HomeMenu::ShowPanel(); }

void AchievementPanel::gotoPage(const std::string& pageName) {
  if (auto* page = tabman.getPageByName(pageName)) tabman.ChangePage(page);
}

// --- the list ---

List<MissionDS> AchievementPanel::getSortedList() const {
  const auto page = static_cast<size_t>(tabman.getNowPageIdx());
  std::vector<std::pair<std::pair<bool, int32_t>, Ptr<MissionDS>>> keyed;
  // The key puts false before true, so finished missions lead, and the ID decides within each
  // group: finished 12, unfinished 3 and finished 7 become 7, 12, 3.
  for (const auto& mission : AchievementCommon::getVaildMission(pages[page].type))
    keyed.push_back({{!AchievementCommon::isThisMissionFinish(*mission), mission->ID}, mission});
  std::ranges::sort(keyed, {}, [](const auto& entry) { return entry.first; });
  List<MissionDS> sorted;
  for (const auto& [key, mission] : keyed) sorted.push_back(mission);
  return sorted;
}

void AchievementPanel::setupList() { infList->InitTableViewShortCut(getSortedList()); }

// The row that was claimed closes in the meantime.
void AchievementPanel::DelaySetupList() {
  DelayDoActivOnlyFunc([this] { setupList(); }, 0.25f);
}

// --- claiming ---

void AchievementPanel::onGetClick(const MissionDS& data) {
  if (!AchievementCommon::isThisMissionFinish(data)) return follow(data);
  // A second click while the first claim is unanswered sends nothing.
  if (claiming.isWaiting()) return;
  // The snapshot has to be taken before the request, since showItemGotPannel finds what is new by
  // comparing with it.
  storeCollection();
  claiming.send(make<RequestMissionGift>({.ID = data.ID}), Asking::Cover::small);
}

Ref<ItemGotPanel> AchievementPanel::showItemGotPannel(const List<GiftData>& gotGift) {
  const auto received = ItemGotPanel::Create(*object().parent());
  received->setTitle(Localize::Get("[20535]"))
      ->setupList(gotGift, GiftRelatedStaticFunc::diffListFromSnapShotOfCollection(
                               GiftRelatedStaticFunc::referencesOf(gotGift)));
  return received;
}

// To where it is earned. What leads nowhere ends at home.
void AchievementPanel::follow(const MissionDS& data) {
  using Link = HomeSceneLink;
  const auto target = static_cast<Link::LinkType>(data.TargetType);
  // A mission without a target leaves the panel open.
  if (target == Link::NONE) return;
  // Target and text are copied, because the link may be followed after the panel and the mission
  // reference are gone.
  const auto go = [target, value = std::to_string(data.TargetValue)] { Link::LinkTo(target, value); };
  if (target == Link::WEB || target == Link::RATING || target == Link::GOLD) return go();
  // Set before the panel closes. Targets from LINE upwards set no action, so for them the panel
  // just closes.
  if (target > Link::NONE && target < Link::LINE) returnAction = go;
  removeThis();
}

void AchievementPanel::onMissionRespond(const Ptr<ResponseMissionGift>& data) {
  using Result = AchievementCommon::ResponseMissionGiftResult;
  // The event also reaches a panel that has asked for nothing; such an answer is dropped.
  if (!claiming.answered()) return;
  switch (static_cast<Result>(data->resultCode)) {
    case Result::success:
      // Rows are reused, so the claimed one is found by the mission it shows now. If it has been
      // scrolled away, just the message appears.
      for (const auto& row : infList->getAllChild())
        if (const auto shown = row->component<OneAchievement>();
            shown->gData && shown->gData->ID == data->MissionID)
          row->component<HelpTweener>()->PlayFinishTween();
      return tell("[M21029]");
    case Result::already_got:
      return tell("[M21031]");
    default:
      return tell("[M21030]");
  }
}
