/*
 * Fills the arena's panel and keeps it up to date. One table ties each tab's button to its part
 * and its name, and changePage finds a page by that name. Events of the store rewrite where the
 * player stands, while a timer rewrites the action points, which are an estimate that moves with
 * the clock. The ways to the shop and to the rewards hide the panel and leave word to show it
 * again; the menu removes it.
 */
#include "events/arena/ArenaPanel.h"

#include "assets/ButtonAddSound.h"
#include "core/Debug.h"
#include "data/store/DataManager.h"
#include "data/store/PointCommon.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "events/arena/PVPRankPanel.h"
#include "home/HomeMenu.h"
#include "home/HomeStatus.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "rewards/purchase/ChargeShopCommon.h"
#include "rules/ArenaCommon.h"
#include "rules/AutoReCoverCommon.h"
#include "rules/shop/offers.h"
#include "rules/shop/payment.h"
#include "shop/screens/NewShopPanel.h"
#include "ui/widgets/captions.h"
#include "wire/battle/rankings.h"
#include "wire/player/account.h"

COMPONENT(ArenaPanel, UnitPart, RankPart, RecordPart, BattlePart, UnitButton, RankButton, RecordButton,
          BattleButton, ShopButton, BackButton, ApRecover, rankReward, TitleLabel, scoreLabel, ScoreCaption,
          rankLabel, RankCaption, pointLabel, pointCaption, rankSprite, APLabel, APMaxLabel, APTimeLabel,
          APCation, changePage)
SCREEN(ArenaPanel)

namespace {

constexpr int gradeHeight = 65;

// Pointers to members let a constant table name the fields of a panel that does not exist yet;
// OninitDo applies them to this one.
struct Page {
  const char* name;
  Ref<engine::Button> ArenaPanel::*button;
  Ref<Object> ArenaPanel::*part;
  const char* caption;
};
// The names are keys for changePage and are compared as they are written here, "unit" in small
// letters too. Other classes pass them as plain strings, so a new name has to be changed there as
// well.
constexpr std::array pages{
    Page{"unit", &ArenaPanel::UnitButton, &ArenaPanel::UnitPart, "[20455]"},
    Page{"Rank", &ArenaPanel::RankButton, &ArenaPanel::RankPart, "[20457]"},
    Page{"Record", &ArenaPanel::RecordButton, &ArenaPanel::RecordPart, "[20458]"},
    Page{"Battle", &ArenaPanel::BattleButton, &ArenaPanel::BattlePart, "[ARENA_OPPONENTS]"}};

}  // namespace

void ArenaPanel::OninitDo() {
  for (const Page& page : pages) {
    tabman.addPage(page.name, this->*page.button, this->*page.part);
    TabManager::captionButton(this->*page.button, page.caption);
  }
  // Comes after the loop, because a page can be found by name only once it has been added.
  changePage("unit");
  caption(TitleLabel, "[M20006]");
  caption(pointCaption, "[20454]");
  caption(APCation, "[20454A]");
  caption(ApRecover, "[ARENA_REFILL]");
  caption(ShopButton, "[20456]");
  caption(rankReward, "[20459A]");
  caption(ScoreCaption, "[20459B]");
  caption(RankCaption, "[20459C]");
  rankSprite->object().parent()->setLocalScale({0.5f, 0.5f, 1});
  updateInfo();
  updatePVPAP();
}

void ArenaPanel::onFirstActive() {
  ButtonAddSound::addCancelBtnSound(BackButton)->clicked.add(this, &ArenaPanel::removeThis);
  ButtonAddSound::addNormalBtnSound(ShopButton)->clicked.add(this, &ArenaPanel::openShop);
  ButtonAddSound::addNormalBtnSound(rankReward)->clicked.add(this, &ArenaPanel::openRewards);
  ButtonAddSound::addNormalBtnSound(ApRecover)->clicked.add(
      this, [] { ChargeShopCommon::MakeBuyAPPanel(ChargeShopCommon::PPRecover, 99999, [] {}); });
  // One handler serves all four events, since updateInfo reads the account, its points, its items
  // and its calculated limits together.
  for (auto* change : {&DataManager::AccountDataUdatedEvent, &DataManager::PointUpdateEvent,
                       &DataManager::StackItemListUpdateEvent, &DataManager::AccountDataCalcAttriUdatedEvent})
    change->add(this, &ArenaPanel::updateInfo);
  HomeStatus::MenuEvent.add(this, &ArenaPanel::onMenu);
  // Points recover and the countdown runs without any event from the store. At half a second
  // between calls a label that counts seconds lags only a little.
  setInterval("action points", 0.5f, [this] { updatePVPAP(); });
}

void ArenaPanel::changePage(const std::string& pt) {
  // An unknown name leaves the page as it is.
  if (auto* page = tabman.getPageByName(pt)) tabman.ChangePage(page);
}

// --- where he stands ---

void ArenaPanel::updateInfo() {
  const auto store = DataManager::instance();
  writeOn(scoreLabel, std::to_string(store->accountData()->Renown));
  // A player without such a point gets "-" in place of a number.
  const auto rank = PointCommon::getPointByID(PointCommon::PvpRank, PointCommon::player);
  writeOn(rankLabel, rank ? std::to_string(rank->Value) : "-");
  writeOn(pointLabel, std::to_string(ChargeShopCommon::GetAllCount(GiftRelatedStaticFunc::PVP_POINT, 0)));
  const auto limits = store->accountCalcAttri();
  if (limits) Debug::Log("your rank now::", limits->PvpRank);
  // The limits may not be there yet. Then the icon's name is empty, and the grade is set when a
  // later event calls this again.
  ArenaCommon::showGrade(*rankSprite, limits ? ArenaCommon::gradeIcon(limits->PvpRank) : "", gradeHeight);
  writeOn(APLabel, std::to_string(AutoReCoverCommon::getEstimatedBattleAP()));
  writeOn(APMaxLabel, std::to_string(AutoReCoverCommon::STD_BATTLE_AP_MAX()));
}

// The points are worked out once and used for both the label and the countdown, so the two agree.
// The countdown also takes the maximum, the time of the last update and the time one recovery
// needs.
void ArenaPanel::updatePVPAP() {
  const int32_t points = AutoReCoverCommon::getEstimatedBattleAP();
  writeOn(APLabel, std::to_string(points));
  writeOn(APTimeLabel,
          AutoReCoverCommon::getNextRecoverStr(points, AutoReCoverCommon::STD_BATTLE_AP_MAX(),
                                               DataManager::instance()->accountData()->PvpAPUpdateTime,
                                               AutoReCoverCommon::STD_BATTLE_APReCoverTime));
}

// --- ways out ---

void ArenaPanel::openShop() {
  // The shop becomes a sibling of this panel under the same parent, so hiding the arena does not
  // hide the shop with it.
  const auto shop = NewShopPanel::Create(*object().parent());
  shop->Setup(ChargeShopCommon::PVP_Shop, -1);
  shop->returnAction = &ArenaPanel::ShowPanel;
  HidePanel();
}

void ArenaPanel::openRewards() {
  // Hiding leaves the panel in its place under its parent, which is why the parent can still be
  // asked for in the next line.
  HidePanel();
  PVPRankPanel::Create(*object().parent())->returnAction = &ArenaPanel::ShowPanel;
}

// While he changes his team the menu asks before it comes back, and then the teams' screen leads there.
void ArenaPanel::onMenu() {
  // The exchange takes the hook away, so it cannot fire at a later showing of the menu. If there
  // was one, an action that does nothing replaces returnAction; otherwise returnAction stays as it
  // was. Either has to be settled before RemovePanel.
  if (std::exchange(HomeMenu::PreShowPanelHook, nullptr)) returnAction = [] {};
  RemovePanel();
}

void ArenaPanel::noretActionDo() {
  // Closed before the menu is shown, so that neither stays open over it.
  for (const char* popup : {"GuildFunctionPanel", "GuildInputBoxPanel"}) screens::close(popup);
  HomeMenu::ShowPanel();
}
