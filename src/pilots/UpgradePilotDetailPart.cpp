/*
 * Shows one owned pilot over the screen and lets the player lock him or take him to the workshop.
 * `Create` stores the UID and the way out, then fills the page; `pilot` looks him up anew by that
 * UID, so the page works on what the inventory holds now. Locking waits for the server's reply.
 * Training closes the page first and goes on in callbacks that hold the UID but not the page.
 */
#include "pilots/UpgradePilotDetailPart.h"

#include "assets/ButtonAddSound.h"
#include "assets/ImageManager.h"
#include "core/async/HelpDelayer.h"
#include "core/edition.h"
#include "data/store/DataManager.h"
#include "engine/ui/Button.h"
#include "engine/ui/Sprite.h"
#include "home/HomeBG.h"
#include "home/HomeStatus.h"
#include "net/NetworkManager.h"
#include "pilots/PilotDetail.h"
#include "pilots/PortraitView.h"
#include "pilots/pilotVoice.h"
#include "rules/teams/GroupCommon.h"
#include "ui/panels/BlockerScripts.h"
#include "ui/widgets/captions.h"
#include "wire/master/pilots.h"
#include "wire/player/inventory.h"
#include "wire/player/items.h"
#include "wire/player/teams.h"

COMPONENT(UpgradePilotDetailPart, ButtonBackward, upLVButton, lockButton, CVButton, FaceButton, LockSprite,
          SkillGrid, m_pilotDetail, portrait)
SCREEN(UpgradePilotDetailPart, int64_t, bool, std::function<void()>)

namespace {
constexpr const char* workshop = "UpgradePilotPanel";
}

Ref<UpgradePilotDetailPart> UpgradePilotDetailPart::Create(Object& parent, int64_t pilotUID, bool onlyInforms,
                                                           std::function<void()> leaves) {
  const auto page = BaseUIPanel::Create(parent);
  page->selectPilotID = pilotUID;
  page->skills.grid = page->SkillGrid;
  // This has to stand before `updateDetail`, because `canBeTrained` asks for `onChangePanel`. The
  // wrapped `leaves` runs at once and reports a free way, so `onUplvClick` can treat both kinds of
  // way out alike.
  if (leaves && !onlyInforms)
    page->onChangePanel = [leaves = std::move(leaves)] {
      leaves();
      return LinkCallBack::DirectExec(true);
    };
  page->updateDetail();
  page->checkStauts();
  return page;
}

void UpgradePilotDetailPart::onFirstActive() {
  ButtonAddSound::addCancelBtnSound(ButtonBackward)->clicked.add(this, &UpgradePilotDetailPart::onBackClick);
  ButtonAddSound::addNormalBtnSound(upLVButton)->clicked.add(this, &UpgradePilotDetailPart::onUplvClick);
  ButtonAddSound::addNormalBtnSound(lockButton)->clicked.add(this, &UpgradePilotDetailPart::onLockClick);
  // Reads `pilotData` at the click, so it follows later updates and does nothing before a pilot
  // was found.
  CVButton->clicked.add(this, [this] {
    if (pilotData) sayAnything(*pilotData);
  });
  ButtonAddSound::addNormalBtnSound(FaceButton)->clicked.add(portrait.get(), &PortraitView::goToFacePlay);
  FaceButton->object().setActive(!Common::isPaidElsewhere());
  caption(CVButton, "[10253]");
  caption(FaceButton, "[PILOT_PORTRAIT]");
  caption(upLVButton, "[PILOT_TRAIN]");
  NetworkManager::RequestLockCardEvent.add(this, &UpgradePilotDetailPart::lockcardResponse);
  HomeStatus::MenuEvent.add(this, &UpgradePilotDetailPart::HidePanelM);
}

// --- what it shows ---

Ptr<PilotInstance> UpgradePilotDetailPart::pilot() const {
  return DataManager::instance()->GetPilotInsList().first(&PilotInstance::UID, selectPilotID);
}

void UpgradePilotDetailPart::updateDetail() {
  // Empties the page first: if the pilot is gone or his row is unknown, no skills and no button
  // for training remain.
  m_pilotDetail->Init();
  skills.clear();
  upLVButton->object().setActive(false);
  const auto own = pilot();
  const auto row =
      own ? DataManager::instance()->GetPilotDataList().first(&PilotDSData::ID, own->pilotID) : nullptr;
  if (!row) return;
  pilotData = row;
  showLock(own->lockCard == 1);
  m_pilotDetail->updateDetail(*own, row);
  upLVButton->object().setActive(canBeTrained());
  skills.show(GroupCommon::getPilotSkillsStatus(*row, own->LV));
  portrait->load(*row);
}

void UpgradePilotDetailPart::showLock(bool isLocked) const {
  caption(lockButton, isLocked ? "[10255]" : "[10254]");
  LockSprite->object().setActive(isLocked);
}

// Needs `pilotData`. The workshop must be open already, or the home screen must be there together
// with a way out: opened from home without `onChangePanel`, a normal pilot gets no button.
bool UpgradePilotDetailPart::canBeTrained() const {
  constexpr int32_t normal = 1;
  const bool leadsThere =
      screens::shown(workshop) || (screens::has(workshop) && screens::home() && onChangePanel);
  return pilotData->Type == normal && leadsThere;
}

// Who is away with his team cannot be trained.
void UpgradePilotDetailPart::checkStauts() const {
  constexpr int32_t mainTeams = 1;
  using enum GroupCommon::WarInUseStatus;
  const auto away = GroupCommon::isInExpeditionOrSHProcessing_TS(
      GroupCommon::CheckPilotUsingTeamSlot(selectPilotID, mainTeams));
  upLVButton->setEnabled(away != StrongHold && away != Expedition);
}

// --- the lock ---

// The pilot counts as locked once the server says so.
void UpgradePilotDetailPart::onLockClick() {
  const auto own = pilot();
  if (!own || locking.isWaiting()) return;
  // The wish is a copy, so the inventory keeps the old lock if the request fails.
  auto wish = make<PilotInstance>(*own);
  wish->lockCard = own->lockCard == 1 ? 0 : 1;
  locking.send(make<RequestLockCard>({.pilotIns = wish}));
}

void UpgradePilotDetailPart::lockcardResponse(const Ptr<ResponseLockCard>& reply) {
  locking.answered(reply->pilotIns ? reply->pilotIns->UID : 0);
  // Taken from the inventory and not from the reply, which may carry no pilot.
  if (const auto own = pilot()) showLock(own->lockCard == 1);
}

// --- the ways out ---

// The workshop closes the page itself, when its next one comes.
void UpgradePilotDetailPart::onBackClick() {
  ImageManager::Instance()->Reset_PilotImage();
  const auto shop = screens::shown(workshop);
  // Inside the workshop its `OnBackClick` chooses the page to return to, and showing that one
  // removes this.
  if (returnAction || !shop)
    removeThis();
  else
    shop->object().send("OnBackClick", true);
}

// Goes on after the page has closed.
void UpgradePilotDetailPart::onUplvClick() {
  // Copied, because the page's own members must not be read after `removeThis`.
  const auto makeWay = onChangePanel;
  const int64_t uid = selectPilotID;
  removeThis();
  ImageManager::Instance()->Reset_PilotImage();
  if (!makeWay) return enterWorkshop(uid);
  // Captures the UID alone, as the page has closed before the answer comes. If the way is not
  // free, nothing more happens.
  makeWay()->SetCB([uid](bool isFree) {
    if (isFree) enterWorkshop(uid);
  });
}

void UpgradePilotDetailPart::enterWorkshop(int64_t pilotUID) {
  constexpr float untilOthersHaveLeft = 0.5f;
  BlockerScripts::showBlocker();
  HelpDelayer::Instance()->DelayDo(untilOthersHaveLeft, [pilotUID] {
    BlockerScripts::hideBlocker();
    // Looked up after the wait, since screens may have come or gone in it. An open workshop is
    // used again; without one and without a home screen nothing is opened.
    auto shop = screens::shown(workshop);
    Object* host = screens::home();
    if (!shop && host) {
      if (HomeBG::instance) HomeBG::instance->changeBG("main_bg_Full blur");
      shop = screens::open(workshop, *host);
    }
    if (shop) shop->object().send("train", engine::Json(pilotUID));
  });
}
