/*
 * Runs the title screen: logos first, then the picture, the server choice and the way into the
 * game. onFirstActive starts two independent waits, one for the tables and atlas, which ends in
 * changeTitleBG, and one for the gateway, which ends in listServers. The servers are kept in
 * serverLists and, in the same order, in the items of the first list; each choice goes through
 * TitleMain::SetupServer. The buttons and the drop-down first ask isFree, so they do nothing
 * during a login.
 */
#include "title/TitleScene.h"

#include "app/GameMain.h"
#include "app/TitleMain.h"
#include "assets/AtlasManager.h"
#include "assets/ButtonAddSound.h"
#include "assets/SoundManager.h"
#include "assets/VoiceManager.h"
#include "core/Common.h"
#include "core/async/GroupedLinkCallback.h"
#include "core/texts/Localize.h"
#include "data/persist/CSVManager.h"
#include "data/persist/Credentials.h"
#include "device/publisher/ZentraSDKManager.h"
#include "engine/core/Engine.h"
#include "engine/system/Preferences.h"
#include "engine/text/text.h"
#include "rewards/banners/EventBannerTexture.h"
#include "title/StartSlash.h"
#include "title/account/InheritAccPanel.h"
#include "title/account/TermsConditionPanel.h"
#include "ui/effects/PointerEffect.h"
#include "ui/lists/CommonDropDownPanel.h"
#include "ui/panels/BackButtonTrigger.h"
#include "ui/panels/ScreenManager.h"
#include "ui/panels/screens.h"
#include "ui/widgets/LoopBaseEnableObjects.h"
#include "ui/widgets/TweenSqueen.h"

#include <algorithm>

COMPONENT(TitleScene, buttonTouch, buttonSystem, buttonChangeAcc, popupListServerList, versionLabel,
          warningLabel, popupListServerList2, userIdLabel, titleBG)

using engine::equalIgnoringCase;

namespace {

// During a login another server, or another account, would leave it without its answer.
bool isFree() { return GameMain::logining == GameMain::loginStatus::None; }

bool hasDeviceLogin() { return equalIgnoringCase(Common::locationFunctionControl, "jp"); }

// Whose emblems an edition shows.
std::vector<int32_t> logoOrder() {
  if (equalIgnoringCase(Common::locationFunctionControl, "cn"))
    return equalIgnoringCase(Common::SpPara, "cnn") ? std::vector{0, 2} : std::vector{0, 1, 2};
  // Both settings must name the same edition. The location en with the function control jp fits
  // neither round and gets the first logo alone.
  for (const char* code : {"en", "jp"})
    if (equalIgnoringCase(Common::location, code) && equalIgnoringCase(Common::locationFunctionControl, code))
      return {0, 1};
  return {0};
}

}  // namespace

void TitleScene::onFirstActive() {
  showLogos();
  // Added before the gateway is loaded, so that the list cannot be missed.
  TitleMain::onServersListed.add(this, &TitleScene::listServers);
  TitleMain::Instance()->LoadGatewayJson();
  ScreenManager::instance()->HideLoading(0);

  const auto answer = [this](const Ref<engine::Button>& button, void (TitleScene::*handler)()) {
    ButtonAddSound::addNormalBtnSound(button)->clicked.add(this, [this, handler] {
      // Asked at each click and not once at the start, since a login may begin at any time
      // between.
      if (isFree()) (this->*handler)();
    });
  };
  answer(buttonTouch, &TitleScene::OnTouchClick);
  answer(buttonSystem, &TitleScene::OnSystemClick);
  answer(buttonChangeAcc, &TitleScene::OnChangeAccClick);
  answer(popupListServerList2, &TitleScene::onPopUp);
  popupListServerList->changed.add(this, [this](const std::string&) { OnServerChange(); });
  // Hides the button where no such panel is registered, because OnSystemClick opens it without
  // asking.
  buttonSystem->object().setActive(screens::has("SettingPanel"));

  versionLabel->text = "v" + Common::version + " (" + std::to_string(Common::buildVersion) + ")";
  const std::string warning = Localize::Get("[MSG_TitleWarning]");
  // Getting the key itself back means that there is no text for it, and then the label stays
  // empty.
  warningLabel->text = warning == "[MSG_TitleWarning]" ? "" : warning;
  showUser();
  ZentraSDKManager::onUserForgotten.add(this, &TitleScene::showUser);

  SoundManager::PlayBGM(SoundDefine::BGM_TITLE);
  PointerEffect::Instance();
  BackButtonTrigger::Instance();
}

// Runs at the start and again when the user is forgotten. The ID is read anew each time, so the
// label then disappears if the preference is empty.
void TitleScene::showUser() {
  const std::string user = engine::preferences().getText("UserID");
  userIdLabel->object().setActive(!user.empty() && hasDeviceLogin());
  userIdLabel->text = Localize::Get("[00095A]", user);
}

// --- the picture, and the logos before it ---

const Ref<TweenSqueen>& TitleScene::loadingCover() {
  // Made on first use and kept, so the calls in showLogos and changeTitleBG all reach the same
  // cover.
  if (!_loadingCover) _loadingCover = StartSlash::Create(*ScreenManager::instance()->getTopUI())->tws;
  return _loadingCover;
}

// They stay until the tables and the picture of an event are there.
void TitleScene::showLogos() {
  loadingCover()->flashSwich->setDisplayIndex(logoOrder());
  loadingCover()->StartTrigger(0);
  loadingCover()->setCanHide(false);
  const auto both = Shared<GroupedLinkCallback>::make();
  both->AddCB(CSVManager::Instance()->ExecuteAfterRemoteCSVSuccess())
      ->AddCB(AtlasManager::Instance()->ExecuteAfterTitleNeedAtlasSuccess());
  // FinishAddCB closes the group after both waits are in it; the title then follows once, when
  // both are done.
  both->FinishAddCB()->SafeSetCB(this, [this] { changeTitleBG(); });
}

void TitleScene::changeTitleBG() {
  constexpr auto title = EventBannerManager::BannerType::Title;
  const std::string name = engine::preferences().getText("TitleBG");
  // Holds its own reference to the cover and tests it, since the cover destroys itself when its
  // sequence ends.
  const auto showTitle = [cover = loadingCover()] {
    if (cover) cover->setCanHide(true);
  };
  if (!name.empty() && EventBannerManager::isBannerExist(name, title)) {
    // The logos may go when the picture has been set, so the player does not see the title change
    // under him.
    titleBG->setImg(name, title)->SafeSetCB(this, showTitle);
    return;
  }
  // A picture that is not there yet does not hold up the title: it is asked for, and the title
  // opens with the background it has.
  if (!name.empty()) EventBannerManager::initBannerPic(name, title, nullptr);  // for the next start
  showTitle();
}

// --- servers ---

void TitleScene::listServers() {
  for (const auto& server : TitleMain::gateway->GameServerList)
    AddServerRecord(server.Server_ID, server.Server_Name);
  FinishAddServerRecord();
}

// Both lists grow together, because OnServerChange uses an index of the one in the other.
void TitleScene::AddServerRecord(int32_t serverID, const std::string& serverName) {
  popupListServerList->items.push_back(serverName);
  serverLists.push_back({serverName, serverID});
}

void TitleScene::FinishAddServerRecord() {
  if (serverLists.empty()) return;
  const int32_t last = engine::preferences().getInt("LastSelectedServer", -1);
  // With the servers 1, 2 and 3, a remembered 2 is chosen again. A remembered 9, or the -1 for
  // none, leads to the first.
  const auto found = std::ranges::find(serverLists, last, &Server::Value);
  const Server chosen = found == serverLists.end() ? serverLists.front() : *found;
  popupListServerList->value = chosen.Key;
  OnPopUpListChange(chosen);
}

void TitleScene::OnServerChange() {
  const int index = popupListServerList->index();
  // A negative index means that no entry is chosen, and the server stays as it is.
  if (index >= 0) TitleMain::Instance()->SetupServer(serverLists.at(static_cast<size_t>(index)).Value);
}

// The common end of a first choice and of one from the drop-down: it drops the reference to the
// drop-down, sets the server up and writes its name on the button.
void TitleScene::OnPopUpListChange(const Server& data) {
  CDDP = nullptr;
  TitleMain::Instance()->SetupServer(data.Value);
  popupListServerList2->componentInChildren<engine::Label>()->text =
      Localize::Get("[SERVER_CAPTION]") + data.Key;
}

// All but the one in use. The one that follows it is offered first.
void TitleScene::onPopUp() {
  const auto makeRow = [](Object& parent) {
    return engine::Engine::get().templates.instantiate("prefabs/Title/OneServerSelect", &parent);
  };
  CDDP = CommonDropDownPanel::Create(*popupListServerList2->object().parent(), popupListServerList2, 300,
                                     makeRow);
  if (!CDDP || serverLists.empty()) return;
  std::vector<CommonDropDownPanelItem> others;
  int32_t next = -1;
  for (const Server& server : serverLists) {
    // The server in use is left out, and the count so far is the index its follower will get. With
    // A, B and C and B in use, next is 1, which is C in the list of A and C.
    if (server.Key == Common::serverName)
      next = static_cast<int32_t>(others.size());
    else
      others.push_back({.displayName = server.Key, .data = server});
  }
  // When the last server is in use nothing follows it, so the offer moves back to the last entry:
  // with C in use, 2 becomes 1, which is B. A single server leaves no others and gives -1.
  next = std::min(next, static_cast<int32_t>(others.size()) - 1);
  CDDP->setBG("common", "Panel")->setCellSize(42);
  CDDP->setup(others, next, CommonDropDownPanel::UP);
  CDDP->onSelectCB.add(this, [this](std::any server) {
    // A login may have begun while the drop-down was open, so this is asked again.
    if (isFree()) OnPopUpListChange(std::any_cast<Server>(server));
  });
  CDDP->onExitCB.add(this, [this] { CDDP = nullptr; });
}

// --- buttons ---

void TitleScene::OnTouchClick() {
  // Without a stored login name the terms come first, and the login starts from their callback.
  // Other editions and known accounts go straight on.
  if (hasDeviceLogin() && Credentials::load().loginName.empty())
    TermsConditionPanel::Create(object(), {this, &TitleScene::OnTouchClickFunc});
  else
    OnTouchClickFunc();
}

void TitleScene::OnTouchClickFunc() {
  VoiceManager::PlayVoice(VoiceDefine::LOGIN_START_VOICE);
  GameMain::instance()->Login();
}

void TitleScene::OnSystemClick() { screens::open("SettingPanel", object()); }

void TitleScene::OnChangeAccClick() {
  if (hasDeviceLogin())
    InheritAccPanel::Create(object());
  else
    GameMain::instance()->ChangeAcc();
}
