/*
 * Runs the guild's base: two pages of building buttons over a ground that hangs under CoverBGcam's
 * root, and the guild's own pages in a part that drops down. OninitDo builds pages and ground,
 * onFirstActive binds buttons and events, and later guild, member, chat and war updates redraw
 * what they touch. The drop-down, the detail, the container and the chat each put an entry on
 * BackAction and take it off by number when they close. changeBase swaps the two pages, and
 * cdSetup and onStep run the cooldown bar.
 */
#include "social/guild/GuildMapPanel.h"

#include "assets/ButtonAddSound.h"
#include "data/store/DataManager.h"
#include "engine/core/Engine.h"
#include "engine/ui/foresee.h"
#include "home/HomeMenu.h"
#include "home/HomeStatus.h"
#include "net/NetworkManager.h"
#include "net/handlers/CBHandleGuildDataSync.h"
#include "rules/GuildCommon.h"
#include "rules/TimeCommon.h"
#include "rules/war/NationWarCommon.h"
#include "social/chat/ChatCommon.h"
#include "social/chat/ChatPanel.h"
#include "social/guild/CoverBGcam.h"
#include "social/guild/GuildBuildingDetailPanel.h"
#include "social/guild/GuildContainerPanel.h"
#include "social/guild/GuildEff.h"
#include "social/members/GuildFunctionPanel.h"
#include "social/members/GuildInputBoxPanel.h"
#include "social/members/GuildMemberPanel.h"
#include "ui/buttons/ButtonEnDisable.h"
#include "ui/panels/HelpTweener.h"
#include "ui/panels/ScreenManager.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "ui/panels/screens.h"
#include "ui/widgets/captions.h"
#include "wire/master/places.h"
#include "wire/player/guild.h"

#include <algorithm>

COMPONENT(GuildMapPanel, GuildDataPart, BuildPanelPart, ChatPanelPart, FullScreenMapPart, GuildBuildPanelPart,
          FontBuildPanelPart, GuildBuildingButtons, FontBuildingButtons, DetailPart, MemberPart, SettingPart,
          SettingButton, MemberButton, WaitMemberButton, OtherFunctionButton, ResourceButton, FontBaseButton,
          BackFontBaseButton, MainGuildButton, ChatButton, BackButton, MainGuildButtonTri, cdBar, cdLabel)
SCREEN(GuildMapPanel)

namespace {

constexpr float closedTriangle = 90;  // degrees
// Local positions of the camera root, one for each page; the ground and the buttons hang under
// that root.
const engine::Vec3 normalView(0, 0, -179), frontView(0, 0, 0);

// Every stage other than None counts as war.
bool isWar() { return NationWarCommon::getNowWorldWarStatus() != NationWarCommon::WorldWarStage::None; }

// The chip beside the name tells the level.
void labelBuilding(const Ref<engine::Button>& button, const Ptr<GuildData>& guild, int32_t id) {
  // Levels count from 0 in the data and from 1 on screen: a stored 3 is shown as 4. Without a row
  // for that level the name is blank, but the chip is still written.
  const int32_t level = GuildCommon::getBuildingLvByID(guild, id);
  const auto row = GuildCommon::getBuilding(id, level);
  writeOn(button, row ? std::string(row->name) : "");
  caption(button->object().findNearest("Level")->component<engine::Label>(), "[20344]", level + 1);
}

}  // namespace

// --- opening and closing ---

void GuildMapPanel::OninitDo() {
  // Without a guild status nothing below is built, and bgEff stays null. The message's OK then
  // removes the panel.
  if (!GuildCommon::getMyGuildStatus()) return tellThatHeIsOut();
  const auto guild = GuildCommon::getMyGuild();
  writeOn(MainGuildButton, guild ? std::string(guild->guildName) : "");
  caption(SettingButton, "[20387]");
  caption(MemberButton, "[20388]");
  caption(WaitMemberButton, "[20389]");
  caption(OtherFunctionButton, "[20390]");
  caption(ResourceButton, "[20390A]");
  addPages();
  for (const auto& part : {GuildDataPart, DetailPart, MemberPart}) part->setActive(false);
  pageButtonUpdate();
  tabman.ChangePage(tabman.getPageByName("MainDetail"));
  MapChagneButtonUpdate();
  MapButtonUpdate();
  // This takes the buttons out of the panel's own tree, so they no longer go when it is destroyed;
  // onDestroyed has to see to that.
  FullScreenMapPart->setParent(CoverBGcam::getInstance()->camRoot.get(), Object::Keep::local);
  // nPage is Normal already, so this counts as no change of page and puts up the ground without a
  // loading screen.
  changeBase(Normal);
  engine::foresee("templates", GuildEff::frontPath);
}

void GuildMapPanel::onFirstActive() {
  bindButtons();
  NetworkManager::GuildRequestReplyEvent.add(this, &GuildMapPanel::onRequestReply);
  DataManager::GuildListUdatedEvent.add(this, &GuildMapPanel::checkGuildExist);
  DataManager::GuildMemberListUdatedEvent.add(this, &GuildMapPanel::pageButtonUpdate);
  DataManager::GuildMsgUdatedEvent.add(this, &GuildMapPanel::updateChatButton);
  DataManager::WarWorldInfoUpdateEvent.add(this, &GuildMapPanel::MapChagneButtonUpdate);
  HomeStatus::MenuEvent.add(this, [] { RemovePanel(); });
  updateChatButton();
}

void GuildMapPanel::bindButtons() {
  const auto leads = [this](const Ref<engine::Button>& button, auto action) {
    ButtonAddSound::addNormalBtnSound(button)->clicked.add(this, action);
  };
  leads(MainGuildButton, [this] { onMainGuildClick(); });
  leads(ChatButton, [this] { onChatClick(); });
  leads(ResourceButton, [this] { onResourceClick(); });
  leads(FontBaseButton, [this] { changeBase(Front); });
  leads(BackFontBaseButton, [this] { changeBase(Normal); });
  const auto leadToBuildings = [&](const auto& buttons, const auto& ids) {
    // Button and building belong together by position, so the prefab's buttons must stand in the
    // order of the ids. The shorter list sets the end: a fifth button with only four ids gets no
    // action.
    for (size_t i = 0; i < std::min(buttons.size(), ids.size()); ++i)
      leads(buttons[i], [this, button = buttons[i], id = ids[i]] { onBuildClick(*button, id); });
  };
  leadToBuildings(GuildBuildingButtons, GuildCommon::mainBuildIdx);
  leadToBuildings(FontBuildingButtons, GuildCommon::warBuildIdx);
  ButtonAddSound::addCancelBtnSound(BackButton)->clicked.add(this, [this] {
    // What is open is closed first, one entry for each click. The map itself goes only when back()
    // finds nothing to do.
    if (!BackAction.back()) RemovePanel();
  });
}

void GuildMapPanel::RemovePanel() {
  // The instance is cleared before anything is closed, so a second call, as from the menu event
  // after the back button, returns at the next line and does not start the loading screen again.
  const Ref<GuildMapPanel> closing = std::exchange(instance, nullptr);
  if (!closing) return;
  GuildFunctionPanel::HidePanel();
  GuildInputBoxPanel::HidePanel();
  closing->object().destroy();
  ScreenManager::instance()->showLoadingTransation(HomeMenu::LoadingTime, [] { HomeMenu::ShowPanel(); });
}

// Hiding keeps the panel with its page and open parts for ShowPanel; RemovePanel destroys it.
void GuildMapPanel::HidePanel() {
  if (instance) instance->object().setActive(false);
}
void GuildMapPanel::ShowPanel() {
  if (instance) instance->object().setActive(true);
}

// Both hang under CoverBGcam's root and not under this panel, so they would stay on screen after
// it. Either may be gone already, hence the checks.
void GuildMapPanel::onDestroyed() {
  if (FullScreenMapPart) FullScreenMapPart->destroy();
  if (bgEff) bgEff->object().destroy();
}

void GuildMapPanel::tellThatHeIsOut() {
  SimpleMessageBoxPanel::Create(Localize::Get("[20341]"), SimpleMessageBoxPanel::OK_ONLY)->setOKDo(this, [] {
    RemovePanel();
  });
}

void GuildMapPanel::checkGuildExist() {
  MapButtonUpdate();
  // A player who leaves by his own choice has destoryGuilding set, which keeps this message away
  // when the guild list changes.
  if (!GuildCommon::getMyGuildStatus() && !destoryGuilding) tellThatHeIsOut();
}

void GuildMapPanel::cancelLeaving() {
  // The flag has to fall first, since checkGuildExist stays silent while it is set.
  destoryGuilding = false;
  checkGuildExist();
}

void GuildMapPanel::onRequestReply(int64_t kind, int64_t result, int64_t /*account*/) {
  using Kind = CBHandleGuildDataSync::RequestType;
  const bool isFarewell =
      kind == static_cast<int64_t>(Kind::DestroyGuild) || kind == static_cast<int64_t>(Kind::Resign);
  // Only a failed farewell matters here. After a success the flag stays set, so the update that
  // takes the guild away passes without a message.
  if (isFarewell && result != 0) cancelLeaving();
}

// --- the guild's pages ---

void GuildMapPanel::addPages() {
  tabman
      .addPage("MainDetail", MainGuildButton, DetailPart,
               [this] { tabman.ChangePage(tabman.getPageByName("Setting")); })
      ->nonLighten = true;
  tabman.addPage("Setting", SettingButton, DetailPart);
  // Members and applicants share one list component in MemberPart, so its type is set anew on each
  // visit, before init and setupList fill it.
  const auto listPeople = [this](GuildMemberPanel::MemberShowType type) {
    return [this, type] {
      const auto list = MemberPart->componentInChildren<GuildMemberPanel>(true);
      list->nType = type;
      list->init();
      list->setupList(false);
    };
  };
  tabman.addPage("Member", MemberButton, MemberPart, {}, {}, listPeople(GuildMemberPanel::REAL_MEMBER));
  tabman.addPage("WaitMemberButton", WaitMemberButton, MemberPart, {}, {},
                 listPeople(GuildMemberPanel::WAIT_MEMBER));
  tabman.addPage("OtherFunction", OtherFunctionButton, SettingPart);
}

void GuildMapPanel::pageButtonUpdate(bool /*isPush*/) {
  const auto applicants = GetOrAddComponent<ButtonEnDisable>(*WaitMemberButton);
  applicants->setEnable(GuildCommon::isOfficer(), false);
  if (!GuildCommon::isOfficer()) return;
  SettingButton->object().setActive(true);
  // Reached by officers only, and it relies on an officer having a guild status, as the pointer is
  // not checked.
  if (GuildCommon::getMyGuildStatus()->position == GuildCommon::ENUM_CHAIRMAN)
    OtherFunctionButton->object().setActive(true);
}

void GuildMapPanel::onMainGuildClick() {
  if (isGameDetailShow) {
    // Closing by this button takes the entry off as well; otherwise the next Back would be spent
    // on a part that is already shut.
    BackAction.remove(guildData);
    return showGuildData(false);
  }
  // Everything else open is closed before the new entry is pushed; the other way round, the
  // drop-down would close itself.
  BackAction.closeAll();
  guildData = BackAction.push([this] { showGuildData(false); });
  showGuildData(true);
}

void GuildMapPanel::showGuildData(bool isShown) {
  // Set at once and not when the tween ends, so that a quick second click already sees the new
  // state.
  isGameDetailShow = isShown;
  const auto tweener = GetOrAddComponent<HelpTweener>(*GuildDataPart);
  if (isShown) {
    MainGuildButtonTri->setLocalAngles({0, 0, 0});
    GuildDataPart->setActive(true);
    tweener->PlayStartTween(true);
    return;
  }
  tweener->PlayFinishTween([this, map = Ref<GuildMapPanel>(this)] {
    // The part may have been opened again while it was folding up. The flag is then true, and
    // hiding it now would blank an open part.
    if (!map || isGameDetailShow) return;
    MainGuildButtonTri->setLocalAngles({0, 0, closedTriangle});
    GuildDataPart->setActive(false);
  });
}

// --- the base ---

void GuildMapPanel::changeBase(GuildPage page) {
  // Compared before nPage is overwritten at the end. Calling with the page already shown still
  // replaces the ground, but skips the loading screen.
  const bool isFront = page == Front, isNew = page != nPage;
  BackFontBaseButton->object().setActive(isFront);
  FontBaseButton->object().setActive(!isFront);
  FontBuildPanelPart->setActive(isFront);
  GuildBuildPanelPart->setActive(!isFront);
  const auto camRoot = CoverBGcam::getInstance()->camRoot;
  // The old ground is destroyed first, so that at most one hangs under the camera root.
  if (bgEff) bgEff->object().destroy();
  bgEff = engine::Engine::get()
              .templates.instantiate(isFront ? GuildEff::frontPath : GuildEff::normalPath, camRoot.get())
              ->component<GuildEff>();
  camRoot->setLocalPosition(isFront ? frontView : normalView);
  // On a real change cdSetup is handed to the loading transition. The map may be removed before
  // that runs, so the callback holds a reference it can test.
  if (isNew)
    ScreenManager::instance()->showLoadingTransation_Tips(
        HomeMenu::LoadingTime,
        [map = Ref<GuildMapPanel>(this)] {
          if (map) map->cdSetup();
        },
        false);
  else
    cdSetup();
  nPage = page;
  MapChagneButtonUpdate();
}

void GuildMapPanel::MapChagneButtonUpdate() {
  // On the front page during war the button back is showing, and the one to the front must not
  // join it. When the war ends, the button to the front is hidden, but the way back stays.
  if (isWar() && BackFontBaseButton->object().isActiveSelf()) return;
  FontBaseButton->object().setActive(isWar());
}

// Labels both pages, the hidden one too, so changeBase has no texts to write. It ends with cdSetup
// because new guild data can carry a new buildingCDTime.
void GuildMapPanel::MapButtonUpdate() {
  const auto guild = GuildCommon::getMyGuild();
  if (!guild) return;
  for (size_t i = 0; i < std::min(GuildBuildingButtons.size(), GuildCommon::mainBuildIdx.size()); ++i)
    labelBuilding(GuildBuildingButtons[i], guild, GuildCommon::mainBuildIdx[i]);
  for (size_t i = 0; i < std::min(FontBuildingButtons.size(), GuildCommon::warBuildIdx.size()); ++i)
    labelBuilding(FontBuildingButtons[i], guild, GuildCommon::warBuildIdx[i]);
  cdSetup();
}

void GuildMapPanel::cdSetup() {
  const auto guild = GuildCommon::getMyGuild();
  if (!guild) return;
  // The bar needs a cooldown still ahead and the button to the front hidden. With an end at 1000
  // and the time at 940 it shows; at 1000 it does not.
  const bool isBuilding =
      guild->buildingCDTime > DataManager::GetUTCNow() && !FontBaseButton->object().isActiveSelf();
  if (isBuilding) GuildBuildingDetailPanel::closeUnlessWaiting();
  cdBar->setActive(isBuilding);
  if (isBuilding) UpdateCd();
}

void GuildMapPanel::onStep() {
  // The bar's own state says whether there is anything to count: once UpdateCd hides it, steps do
  // nothing until cdSetup shows it again.
  if (cdBar->isActiveSelf()) UpdateCd();
}

void GuildMapPanel::UpdateCd() {
  const auto guild = GuildCommon::getMyGuild();
  if (!guild || guild->buildingCDTime <= DataManager::GetUTCNow()) return cdBar->setActive(false);
  writeOn(cdLabel, TimeCommon::GetTimeRemain(guild->buildingCDTime));
}

LCB GuildMapPanel::showUplvEff(int32_t buildID) {
  const auto slotIn = [buildID](const auto& ids) {
    // The id's place in its page's list is its slot on the ground. An id that is not in the list
    // gives the list's length, which ShowUpgradeEff turns away if the ground has no more positions
    // than that.
    return static_cast<size_t>(std::ranges::find(ids, buildID) - ids.begin());
  };
  // Stays hidden after the light is gone, until FinishShowUplvEff is called or the next building
  // or container is opened.
  BuildPanelPart->setActive(false);
  return bgEff->ShowUpgradeEff(nPage == Front ? slotIn(GuildCommon::warBuildIdx)
                                              : slotIn(GuildCommon::mainBuildIdx));
}

// --- what opens over it ---

void GuildMapPanel::onBuildClick(const engine::Button& from, int32_t building) {
  // One detail at a time: further clicks on buildings are ignored while one is open.
  if (GuildBuildingDetailPanel::instance) return;
  BuildPanelPart->setActive(true);
  const auto detail = GuildBuildingDetailPanel::Create(*BuildPanelPart);
  detail->comeFrom(from.object().position());
  detail->setup(building);
  const int number = BackAction.push(&GuildBuildingDetailPanel::RemovePanel);
  // The number ties the closing to this one entry, whatever has been pushed since. The map is held
  // by a reference that can be tested, as it may go first.
  detail->levels->onFinishCB = [map = Ref<GuildMapPanel>(this), number] {
    if (map) map->hideBuildPart(number);
  };
}

void GuildMapPanel::onResourceClick() {
  // Toggles the drop-down: if it is open, this folds it and takes off its entry, so the
  // container's entry is not stacked on it.
  onMainGuildClick();
  BuildPanelPart->setActive(true);
  const auto container = GuildContainerPanel::Create(*BuildPanelPart);
  const int number = BackAction.push(&GuildContainerPanel::RemovePanel);
  container->returnAction = [map = Ref<GuildMapPanel>(this), number] {
    if (map) map->hideBuildPart(number);
  };
}

// The next one may be open by then.
void GuildMapPanel::hideBuildPart(int closed) {
  BackAction.remove(closed);
  // The part is shared by both panels, so it is hidden only when neither is open.
  if (!GuildBuildingDetailPanel::instance && !GuildContainerPanel::instance) BuildPanelPart->setActive(false);
}

void GuildMapPanel::onChatClick() {
  // The same button opens and closes the chat. The return action below drops the entry and brings
  // the button back.
  if (ChatPanel::instance) return ChatPanel::HidePanel();
  const auto window = ChatPanel::Create(*ChatPanelPart);
  const int number = BackAction.push(&ChatPanel::HidePanel);
  window->returnAction = [map = Ref<GuildMapPanel>(this), number] {
    if (!map) return;
    map->BackAction.remove(number);
    map->updateChatButton();
  };
  updateChatButton();
}

void GuildMapPanel::updateChatButton() {
  // The button gives way while the chat exists, so this has to run after each opening and closing.
  ChatButton->object().setActive(!ChatPanel::instance);
  ChatCommon::updateChatButton(*ChatButton);
}
