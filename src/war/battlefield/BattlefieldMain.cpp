/*
 * Brings the battlefield scene up and drives it from the fixed step. mainState runs from Standby
 * through Prepare and Init to Running: prepare starts the loading and asks for the server's rows,
 * and CheckAllReady moves on to Init when pictures, assets and rows are all there, in whatever
 * order they came. A preview has no subscriptions, no first request and no team timers, and so
 * waits for the pictures and assets alone. NotReady stands before the start and after leaving, and
 * stops the steps.
 */
#include "war/battlefield/BattlefieldMain.h"

#include "assets/SoundManager.h"
#include "assets/VoiceDefine.h"
#include "battle/flow/BattleResourceManager.h"
#include "core/Common.h"
#include "core/Debug.h"
#include "core/async/YieldCallbackWaiter.h"
#include "core/texts/Localize.h"
#include "data/persist/ConfigData.h"
#include "data/store/DataManager.h"
#include "engine/core/Engine.h"
#include "engine/system/Preferences.h"
#include "engine/text/text.h"
#include "engine/view/Camera.h"
#include "engine/view/Collider.h"
#include "net/NetworkManager.h"
#include "rewards/banners/EventBannerManager.h"
#include "rules/war/NationWarCommon.h"
#include "ui/panels/Lessons.h"
#include "ui/panels/ScreenManager.h"
#include "ui/scenes/GameManager.h"
#include "war/battlefield/bar/BFControlPanel.h"
#include "war/battlefield/bar/BFInfoPanel.h"
#include "war/battlefield/map/BFCameraControl.h"
#include "war/battlefield/map/BFHUDManager.h"
#include "war/battlefield/map/BFStronghold.h"
#include "war/battlefield/map/Battlefield.h"
#include "wire/master/pilots.h"
#include "wire/master/shop.h"
#include "wire/master/war.h"

using engine::Engine;

COMPONENT(BattlefieldMain, mainCam, uiCam)

// --- in and out ---

void BattlefieldMain::ShowBattlefield(int32_t warlocal, bool preview) {
  // Both are static and set before the scene changes, because the component in the new scene reads
  // them when it first becomes active.
  isPreview = preview;
  warZone = warlocal;
  ScreenManager::instance()->ShowLoading(true, 0);
  GameManager::ChangeScene(GameManager::Scenes::Battlefield);
}

void BattlefieldMain::ExitBattlefield() {
  ScreenManager::instance()->ShowLoading(true, 0);
  GameManager::ChangeScene(GameManager::Scenes::Home);
}

// The war is over, or there is no such zone.
void BattlefieldMain::leaveFinishedWar() {
  mainState = MainState::NotReady;
  // Nothing is waited for any more, so the inquiry is closed before the player is told.
  map.answered();
  if (!DataManager::instance()->DataPatched()) return;  // a logout leads elsewhere
  ScreenManager::instance()->ShowMessage("", Localize::Get("[MSG00023]"), Localize::Get("[BTN00004]"),
                                         &BattlefieldMain::ExitBattlefield);
}

// --- the way up ---

void BattlefieldMain::onFirstActive() {
  // The two events have opposite senses: paused reports true on going away, focused on coming
  // back. Hence the negation for the first; either return forces a full sync.
  const auto catchUp = [this](bool isBack) {
    if (isBack) SyncBattlefield(true);
  };
  Engine::get().paused.add(this, [catchUp](bool isPaused) { catchUp(!isPaused); });
  Engine::get().focused.add(this, catchUp);

  dsData = DataManager::instance()->GetWarLocalDSDSList().first(&WarLocalDS::ID, warZone);
  if (!dsData) Debug::LogError("warZone (", warZone, ") dsData not found !!!");
  // A zone without a row is left even in a preview, since everything below reads dsData.
  if (!dsData || !(isPreview || NationWarCommon::isYourStrongHoldWarHappening())) return leaveFinishedWar();
  SoundManager::PlayBGMFadeIn(SoundDefine::BGM_GUILD_WAR);
  mainState = MainState::Standby;
}

void BattlefieldMain::onFixedStep() {
  switch (mainState) {
    case MainState::NotReady:
      break;
    case MainState::Standby:
      prepare();
      break;
    case MainState::Prepare:
      waitForRows();
      break;
    case MainState::Init:
      start();
      break;
    case MainState::Running:
      HandleInput();
      break;
  }
  // The state is tested again after the switch, as waitForRows may just have left the war. The
  // timers run during the preparation too.
  if (mainState == MainState::NotReady || isPreview) return;
  UpdateTeamInfoTimer();
  updateStart();
}

void BattlefieldMain::prepare() {
  mainState = MainState::Prepare;  // some rows may be there within the calls
  // The order matters: the pilots' resources are looked up through the team list, and the
  // strongholds must be counted from the table before server rows count their former owners out.
  // The subscriptions come before the request, so that no answer to it is missed.
  PrepareTeamInfoList();
  PrepareStrongholdInfoList();
  if (!isPreview) {
    follow();
    map.whenRefused = nullptr;  // that was some command
    map.ask([this] { SyncBattlefield(false); });
    PrepareTeamPilotResources();
  }
  PrepareItemIcon();
  BattleResourceManager::PrepareBattlefield(dsData->StrongholdPIN);
  // The help pictures are begun after the assets have come; takeHelpImages then makes the check
  // that leads to Init.
  BattleResourceManager::PrepareAssets([this] {
    bfResourceReady = true;
    PrepareHelpImage();
  });
}

void BattlefieldMain::follow() {
  followStore();
  NetworkManager::RequestWorldWarActionReplyEvent.add(this, &BattlefieldMain::onRequestCallback);
  NetworkManager::RequestLocalAreaBattleResultEvent.add(this, &BattlefieldMain::OnLocalAreaBattleResultEvent);
  NetworkManager::LocalAreaDefendResultEvent.add(this, &BattlefieldMain::OnLocalAreaDefendResultEvent);
  NetworkManager::StrongholdWarReportEvent.add(this, &BattlefieldMain::OnStrongholdWarReportEvent);
  NetworkManager::StrongholdBattleFinishedEvent.add(this, &BattlefieldMain::onWarFinished);

  // Answers that went with a connection do not come any more.
  NetworkManager::syncFinishedEvent.add(this, [this](int64_t) {
    // The old waits are ended first, or they would go on blocking new commands.
    endWaits();
    SyncBattlefield(false);
  });
}

void BattlefieldMain::SyncBattlefield(bool isForce) {
  // The start may have passed while the game was away.
  if (!isPreview) updateStart();
  DataManager::instance()->SyncStrongholdWarData(isForce);
}

// What the results of the teams' fights show and say. A team without a leader never fights.
void BattlefieldMain::PrepareTeamPilotResources() {
  for (const auto& [slot, team] : bfTeamInfos) {
    const auto pilot = DataManager::instance()->GetPilotDataList().first(&PilotDSData::ID, team.pilotID);
    if (!pilot) continue;
    BattleResourceManager::PreparePilotImage(pilot->ID, pilot->PinName);
    // A blank second name means that the pilot has no second picture.
    if (!engine::trim(pilot->PinName02).empty())
      BattleResourceManager::PreparePilotImage2(pilot->ID, pilot->PinName02);
    BattleResourceManager::PreparePilotIcon(pilot->ID, pilot->PinName);
    for (const char* line : {VoiceDefine::VOICE_SUFFIX_RETREAT, VoiceDefine::VOICE_SUFFIX_MVP})
      BattleResourceManager::PreparePilotCV(pilot->CVID + line);
    teamLeaderMap[slot] = pilot->ID;
  }
}

void BattlefieldMain::PrepareItemIcon() {
  const auto store = DataManager::instance();
  // From the shop row to the item it sells to that item's icon; a package with a missing link is
  // passed over.
  for (const int32_t package : {BattlefieldCommon::PACKAGE_CRYSTAL, BattlefieldCommon::PACKAGE_STEEL}) {
    const auto offer = store->GetChargeShopDataList().first(&ChargeShopDS::ID, package);
    const auto item = offer ? store->GetItemDataList().first(&ItemDSData::ID, offer->Item01GroupID) : nullptr;
    if (item) BattleResourceManager::PrepareItemIcon(item->PINID);
  }
}

void BattlefieldMain::PrepareHelpImage() {
  std::vector<std::string> names = ConfigData::Instance()->GetStringList("[STRONGHOLD_HELP_IMAGE]", '|');
  // A name becomes part of a file path, so those with a separator are dropped, as are empty ones
  // and "0".
  std::erase_if(names, [](const std::string& name) {
    return name.empty() || name == "0" || name.find_first_of("/\\") != std::string::npos;
  });
  // Takes copies of all the names, because a download ends after this method has returned and
  // missing is rewritten into paths below. From "a|0|b" with a on the device, b alone is fetched,
  // but a and b are both loaded.
  const auto take = [this, names] { run(takeHelpImages(names)); };
  std::vector<std::string> missing = names;
  std::erase_if(missing, [](const std::string& name) {
    return EventBannerManager::isBannerExist(name, EventBannerManager::BannerType::Newbie);
  });
  if (missing.empty()) return take();
  for (std::string& name : missing) name = Localize::Get("[00091]") + "/" + name + ".png";  // where they lie
  EventBannerManager::PrepareEventBanners(missing, true)->SafeSetCB(this, take);
}

// The names are taken by value, since the coroutine outlives its caller. Pictures are loaded one
// after another, which keeps helpImages in the order of the list; one that cannot be had is left
// out and does not hold up the start.
Task BattlefieldMain::takeHelpImages(std::vector<std::string> names) {
  for (const std::string& name : names) {
    const std::string file = Lessons::GetNewbieImagePath() + name + ".png";
    const YieldCallbackWaiter waiter;
    const std::function<void()> prepare = [file, waiter] {
      EventBannerManager::prepareTexture(file, [waiter] { waiter.setDone(); });
    };
    co_await waiter.yieldWaitCallback(prepare);
    if (const auto picture = EventBannerManager::getTexture(file)) helpImages.push_back(picture);
  }
  bfHelpImageReady = true;
  CheckAllReady();
}

void BattlefieldMain::CheckAllReady() {
  const bool hasRows = bfPopulationInfoReady && bfStrongholdInfoReady && bfPlayerInfoReady && bfTeamInfoReady;
  if (hasRows || finalWinner != 0) map.answered();  // nothing comes after the end
  // The test for Prepare keeps later updates, which also end in this check, from starting the map
  // a second time.
  if (mainState == MainState::Prepare && bfHelpImageReady && bfResourceReady && !map.isDue())
    mainState = MainState::Init;
}

// The session may end without a word on its end.
void BattlefieldMain::waitForRows() {
  // Once a winner is known the scene is kept, because start still has to show the end.
  if (!isPreview && finalWinner == 0 && !NationWarCommon::isYourStrongHoldWarHappening()) leaveFinishedWar();
}

void BattlefieldMain::onWarFinished(int32_t winner) {
  OnStrongholdBattleFinishedEvent(winner);
  // A winner known by now closes the inquiry, so a war that ends during the loading does not wait
  // for rows for ever.
  CheckAllReady();
}

void BattlefieldMain::start() {
  // The map is initialised before the camera, which is given its object, and bfAllReady is raised
  // after the panels are. The end of a war that finished meanwhile is shown last, when the loading
  // screen is gone.
  mainState = MainState::Running;
  Battlefield::instance->Init(isPreview);
  BFCameraControl::instance->Init(Battlefield::instance->object(), isPreview, [](int32_t) {});
  BFHUDManager::instance->Init();
  BFControlPanel::instance->Init(isPreview);
  BFInfoPanel::instance->Init(isPreview);
  bfAllReady = true;  // results find a map to be shown on
  if (engine::preferences().getInt("isShowStrongholdTutorial") == 0)
    Lessons::now().ShowBattleTutorial(helpImages);
  engine::preferences().setInt("isShowStrongholdTutorial", 1);
  engine::preferences().save();
  ScreenManager::instance()->HideLoading(0);
  if (finalWinner != 0) showEnd();
}

// --- the map ---

void BattlefieldMain::HandleInput() {
  if (!allowInput) return;
  BFCameraControl::instance->HandleInput();
  // Taps are not read while the camera moves by itself.
  if (BFCameraControl::instance->isTweening()) return;
  const auto touch = mapTouch.released();
  // A drag belongs to the camera; a tap alone can choose a stronghold.
  if (!touch || !touch->isTap) return;
  const auto hits =
      engine::castRay(mainCam->rayThrough(touch->position), Common::LAYER_MASK_BATTLEFIELD, 2000);
  const auto sh = hits.empty() ? nullptr : hits.front().collider->component<BFStronghold>();
  if (sh) onStrongholdTapped(sh);
}

engine::Vec3 BattlefieldMain::WorldPointToUIPoint(engine::Vec3 worldPos) const {
  // The cameras have the viewport in common, so the point goes through it from one to the other.
  // Its depth is dropped to lie flat in the interface.
  const engine::Vec3 point = uiCam->viewportToWorld(mainCam->worldToViewport(worldPos));
  return {point.x, point.y, 0};
}
