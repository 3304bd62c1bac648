/*
 * Builds the function menu from a fixed table and sends each click on its way. Create makes the
 * panel and Init walks the table, hiding the entries that isThere rules out and letting fill dress
 * the rest. A click first starts the closing and then runs the entry's handler. Closing is a tween
 * played backwards: when it finishes, the object is destroyed, and onDestroyed clears the shared
 * instance.
 */
#include "menu/FunctionPanel.h"

#include "assets/ButtonAddSound.h"
#include "assets/SoundManager.h"
#include "core/Common.h"
#include "core/async/GetOrAddComponent.h"
#include "core/async/HelpDelayer.h"
#include "core/edition.h"
#include "core/texts/Localize.h"
#include "data/store/DataManager.h"
#include "engine/core/Engine.h"
#include "engine/text/text.h"
#include "engine/ui/Sprite.h"
#include "home/HomeSceneLink.h"
#include "home/doors.h"
#include "net/NetworkManager.h"
#include "ui/buttons/ButtonEnDisable.h"
#include "ui/panels/BlockerScripts.h"
#include "ui/panels/ScreenManager.h"
#include "ui/panels/screens.h"
#include "ui/scenes/GameManager.h"
#include "ui/scenes/logOut.h"

#include <map>
#include <set>
#include <string_view>

COMPONENT(FunctionPanel, ButtonCollection, ButtonFriend, ButtonItem, ButtonMail, ButtonGPS, ButtonBattle,
          ButtonAchievement, ButtonEntrust, ButtonSetting, ButtonNovel, ButtonLogout, ButtonEmail,
          PositionTweener, MenuLabel, ButtonClose, ButtonCheat, ButtonBGM, BGMLabel, onCheatClick, onBGMClick)

namespace {

// These numbers index NormalBtnList and btnList alike, so the three orders must change together.
// The button members' names don't follow: Email is 8, which is ButtonSetting in btnList and opens
// MailPanel.
enum Entry : size_t {
  Album,
  Friend,
  Item,
  Announcement,
  GPS,
  Battle,
  Achievement,
  Entrust,
  Email,
  Setting,
  Logout,
  SerialCode
};

// Icon sizes by sprite name, compared as text. A sprite that isn't listed keeps the size its
// template gave it.
const std::map<std::string_view, std::pair<int, int>> spr2Size{{"main_album", {120, 120}},
                                                               {"main_friend", {100, 100}},
                                                               {"main_item", {100, 100}},
                                                               {"main_mail", {90, 100}},
                                                               {"Location_icon", {74, 74}},
                                                               {"main_vs", {92, 92}},
                                                               {"main_achievement", {94, 94}},
                                                               {"main_entrust", {100, 100}},
                                                               {"main_system", {100, 100}},
                                                               {"menu_logout", {100, 100}},
                                                               {"info", {70, 70}}};

void leaveGame() {
  // The loading cover goes up before the wait of 0.3 seconds, and is taken down in logOut's
  // callback.
  ScreenManager::instance()->ShowLoading(true, 0);
  HelpDelayer::Instance()->DelayDo(0.3f,
                                   [] { logOut([] { ScreenManager::instance()->HideLoading(0); }, true); });
}

// Over the menu, which stays.
void openHere(const char* screen) {
  if (screens::has(screen)) screens::open(screen, *screens::home());
}

}  // namespace

// One row per Entry, in that order. The lambdas capture nothing, which lets them be plain function
// pointers. The trailing false disables the GPS button even where isThere lets it show.
const std::array<FunctionPanel::FunctionButton, 12> FunctionPanel::NormalBtnList{{
    {"main_album", "[M20001]", [] { leaveFor({.screen = "CollectionPanel", .noBlackMask = true}); }},
    {"main_friend", "[M20002]", [] { HomeSceneLink::gotoFriend(); }},
    {"main_item", "[M20003]", [] { leaveFor({.screen = "UseItemPanel"}); }},
    {"info", "[M20004]", [] { HomeSceneLink::showAnnouncement("", [] {}); }},
    {"Location_icon", "[M20013]", [] { HomeSceneLink::gotoGPS(); }, false},
    {"main_vs", "[M20006]", [] { HomeSceneLink::gotoPVP(); }},
    {"main_achievement", "[M20007]", [] { HomeSceneLink::gotoAchievement(); }},
    {"main_entrust", "[M20008]", [] { HomeSceneLink::gotoExpedition(); }},
    {"main_mail", "[M20014]", [] { leaveFor({.screen = "MailPanel"}); }},
    {"main_system", "[M20010]", [] { openHere("SettingPanel"); }},
    {"menu_logout", "[M20009]", &leaveGame},
    {"main_system", "[M20012]", [] { openHere("SerailCodePanel"); }},
}};

// The conditions add up, and the set absorbs repeats: with a differing server version and the
// location "JP", but not paid elsewhere, entries 3, 4, 8 and 11 are absent, which leaves 8 of 12.
bool FunctionPanel::isThere(size_t entry) {
  std::set<size_t> absent;
  if (DataManager::instance()->serverVersion != Common::buildVersion)
    absent.insert({SerialCode, Announcement});
  if (Common::isPaidElsewhere()) absent.insert({Battle, Album, GPS});
  if (engine::equalIgnoringCase(Common::locationFunctionControl, "jp"))
    absent.insert({GPS, Email, SerialCode});
  return !absent.contains(entry);
}

std::array<Ref<engine::Button>, 12> FunctionPanel::btnList() const {
  return {ButtonCollection,  ButtonFriend,  ButtonItem,    ButtonMail,  ButtonGPS,    ButtonBattle,
          ButtonAchievement, ButtonEntrust, ButtonSetting, ButtonNovel, ButtonLogout, ButtonEmail};
}

Ref<FunctionPanel> FunctionPanel::Create(Object& parent) {
  // An existing panel is returned as it is, and parent is then ignored.
  if (instance) return instance;
  const auto made = engine::Engine::get().templates.instantiate("prefabs/Main Menu/Function Panel", &parent);
  instance = GetOrAddComponent<FunctionPanel>(*made);
  instance->Init();
  return instance;
}

void FunctionPanel::Init() {
  const auto buttons = btnList();
  for (size_t i = 0; i < buttons.size(); ++i) {
    buttons[i]->object().setActive(isThere(i));
    if (isThere(i)) fill(*buttons[i], NormalBtnList[i]);
  }
  MenuLabel->text = Localize::Get("[20730]");
}

void FunctionPanel::fill(engine::Button& button, const FunctionButton& entry) {
  button.object().componentInChildren<engine::Label>(true)->text = Localize::Get(entry.ShowName);
  const auto icon = button.object().findNearest("Icon")->component<engine::Sprite>();
  icon->sprite = entry.sprName;
  if (const auto size = spr2Size.find(entry.sprName); size != spr2Size.end())
    icon->resize(size->second.first, size->second.second);
  GetOrAddComponent<ButtonEnDisable>(button)->setEnable(entry.enable, false, true);
  // Adds a listener each time, so fill must run once per button; Init sees to that by running only
  // on creation. HidePanel goes first, so the menu is already closing when the handler opens
  // something else.
  ButtonAddSound::addNormalBtnSound(&button)->clicked.add(this, [handle = entry.HandleFn] {
    HidePanel();
    handle();
  });
}

void FunctionPanel::onFirstActive() {
  ButtonAddSound::addCancelBtnSound(ButtonClose)->clicked.add(this, [] { HidePanel(); });
  // Opening ends with this event too, so only a backward run may destroy the panel.
  PositionTweener->finished.add(this, [this] {
    if (PositionTweener->direction() < 0) object().destroy();
  });
}

void FunctionPanel::HidePanel() {
  if (!instance) return;
  BlockerScripts::showLayeredBlocker(BlockerScripts::FUNCTION_PANEL, false);
  instance->PositionTweener->restart(false);
}

void FunctionPanel::onCheatClick() { NetworkManager::Cheat(Common::CHEAT_AUTO_ADD_PILOT); }
void FunctionPanel::onBGMClick() { SoundManager::PlayBGM(BGMLabel->text); }

Task FunctionPanel::GoToNovelScene() {
  co_await engine::seconds(0.2f);
  GameManager::ChangeScene(GameManager::Scenes::Novel);
}

void FunctionPanel::onDestroyed() {
  // Done here so that the blocker also goes when the panel is destroyed without HidePanel.
  BlockerScripts::hideLayeredBlocker(BlockerScripts::FUNCTION_PANEL);
  // Cleared only if it still refers to this panel, so the end of one can't drop another.
  if (instance.get() == this) instance = nullptr;
}
