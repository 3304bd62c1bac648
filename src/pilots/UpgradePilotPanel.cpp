/*
 * Switches the workshop's pages and keeps the player from touching them while they move.
 * `changePart` notes the page in `m_panel_stack` and has `show` slide the old one out and the new
 * one in; `settle` holds touches until the old one is out. The effect and the result go straight
 * through `show`, so they leave no trace on the way back. A feeding runs from the server's reply
 * in `CBUpgradePilot` through the effect page to `EndEffect`.
 */
#include "pilots/UpgradePilotPanel.h"

#include "assets/ImageManager.h"
#include "assets/SoundManager.h"
#include "core/Debug.h"
#include "core/async/GetOrAddComponent.h"
#include "core/async/HelpDelayer.h"
#include "engine/animation/Animator.h"
#include "engine/core/Engine.h"
#include "engine/ui/foresee.h"
#include "home/HomeBG.h"
#include "home/HomeMenu.h"
#include "home/HomeStatus.h"
#include "net/NetworkManager.h"
#include "pilots/FeedingPilot.h"
#include "pilots/PilotMenuPart.h"
#include "pilots/UpgradeEffect.h"
#include "pilots/UpgradePilotDetailPart.h"
#include "pilots/UpgradePilotResult.h"
#include "pilots/UpgradeSelectPilot.h"
#include "rewards/selling/SellPreviewPanel.h"
#include "ui/panels/BlockerScripts.h"
#include "ui/panels/Lessons.h"
#include "ui/panels/ScreenManager.h"
#include "ui/panels/screens.h"
#include "ui/widgets/SlideSet.h"
#include "wire/player/inventory.h"
#include "wire/player/workshop.h"

#include <algorithm>
#include <array>

COMPONENT(UpgradePilotPanel, m_menuPart, m_FeedingPart, m_selectPart, m_effectPart, m_resultPart, MenuTween,
          ChoosingTween, SelectTween, effectAni, startAction, openPage, train, OnBackClick, endEffectAni,
          playPilotVoice, PlaySE)
SCREEN(UpgradePilotPanel)

namespace {

using enum UpgradePilotPanel::nextPanel;

constexpr auto blockerLayer = BlockerScripts::UPGRADE_PILOTS;  // of slides, and of the way out
// In the order of `nextPanel`, since its values serve as indices: "FeedingPart" stands at 2, as in
// the enum.
constexpr std::array pageNames{"None", "MenuPart", "FeedingPart", "TargetPart", "SelectedPart", "DetailPart"};

}  // namespace

// --- coming and going ---

Ref<UpgradePilotPanel> UpgradePilotPanel::Create(Object& parent) {
  const auto made = engine::Engine::get().templates.instantiate(prefabPath, &parent);
  made->setLocalScale({1, 1, 1});
  made->setLocalPosition({0, 0, 0});
  const auto workshop = GetOrAddComponent<UpgradePilotPanel>(*made);
  workshop->init();
  return workshop;
}

void UpgradePilotPanel::init() {
  // The details have no place here, because `showDetails` makes them anew each time.
  places_ = {{Page::menu, &m_menuPart->object(), MenuTween},
             {Page::feeding, &m_FeedingPart->object(), ChoosingTween},
             {Page::list, &m_selectPart->object(), SelectTween},
             {Page::effect, &m_effectPart->object(), nullptr},
             {Page::result, &m_resultPart->object(), nullptr}};
  for (const Place& place : places_) {
    place.root->setActive(place.page == open_);
    if (!place.slides) continue;
    place.slides->put(place.page == open_);
    place.slides->ended.add(this, [this, root = place.root](bool isIn) {
      // Called for pages that have come in, too. A page that is out is switched off before
      // `settle`, which would otherwise still count it as leaving and hold the touches.
      if (!isIn) root->setActive(false);
      settle();
      if (!isIn) Lessons::screenStands();
    });
  }
  engine::foresee("pictures", HomeBG::pathOf("upgrade_bg"));  // which comes with an enhancement
  ScreenManager::instance()->HideLoading(0);
  Lessons::screenStands();
}

void UpgradePilotPanel::onFirstActive() {
  HomeStatus::MenuEvent.add(this, &UpgradePilotPanel::ExitPanel);
  NetworkManager::EnhancePilotEvent.add(this, &UpgradePilotPanel::CBUpgradePilot);
}

void UpgradePilotPanel::startAction(int32_t action) {
  targetUID = 0;
  m_action = static_cast<curAction>(action);
}

void UpgradePilotPanel::openPage(const std::string& name) {
  // A name that is not in the table is ignored.
  const auto found = std::ranges::find(pageNames, name);
  if (found != pageNames.end()) changePart(static_cast<nextPanel>(found - pageNames.begin()), false);
}

void UpgradePilotPanel::train(int64_t pilotUID) {
  m_panel_stack.clear();
  targetUID = pilotUID;
  FeedingList.clear();
  m_action = curAction::upgrade;
  changePart(FeedingPart, false);
}

void UpgradePilotPanel::HidePanel() {
  if (instance) instance->ExitPanel();
}

// Touches are held until the workshop has gone: a slide that began now would hold them for ever.
void UpgradePilotPanel::ExitPanel() {
  // A second call would start a second delay and go back twice.
  if (std::exchange(isClosing_, true)) return;
  BlockerScripts::showLayeredBlocker(blockerLayer, false);
  HelpDelayer::Instance()->SafeDelayDo(this, HomeMenu::LoadingTime, [this] {
    goBack();
    object().destroy();
  });
}

void UpgradePilotPanel::noretActionDo() { HomeMenu::ShowPanel(); }

void UpgradePilotPanel::onDestroyed() {
  // The blocker does not belong to this object, so it would outlast it.
  BlockerScripts::hideLayeredBlocker(blockerLayer);
  ImageManager::Instance()->Reset_PilotImage();
}

// --- pages ---

void UpgradePilotPanel::changePart(nextPanel type, bool isBack) {
  if (isClosing_) return;
  remember(type, isBack);
  switch (type) {
    case MenuPart:
      return show(Page::menu);
    case FeedingPart:
      show(Page::feeding);
      return m_FeedingPart->init();
    case TargetPart:
    case SelectedPart:
      return showList(type);
    case DetailPart:
      return showDetails();
    case None:
      return;
  }
}

// Going on pushes, going back pops, and a page that is already on top changes nothing. From
// [FeedingPart], choosing a target gives [FeedingPart, TargetPart], and the way back gives
// [FeedingPart] again. The menu is not pushed. The pop does not look at what lies beneath:
// `before` decides where the player goes.
void UpgradePilotPanel::remember(nextPanel type, bool isBack) {
  if (m_panel_stack.empty() || m_panel_stack.back() != type) {
    if (isBack && !m_panel_stack.empty())
      m_panel_stack.pop_back();
    else if (type != MenuPart)
      m_panel_stack.push_back(type);
  }
  std::string way;
  for (const nextPanel one : m_panel_stack) way += std::string(pageNames.at(static_cast<size_t>(one))) + ",";
  Debug::Log("m_panel_stack:[" + way + "]");
}

// The list is as it was left when the player has only looked at somebody's details.
void UpgradePilotPanel::showList(nextPanel type) {
  using enum UpgradeSelectPilot::mode;
  // Asked before `show` overwrites `open_`.
  const bool isAsLeft = open_ == Page::detail;
  show(Page::list);
  if (!isAsLeft) m_selectPart->init(type == TargetPart ? targetMode : selectMode);
}

void UpgradePilotPanel::showDetails() {
  show(Page::detail);
  detail_ = UpgradePilotDetailPart::Create(object(), detailUID);
}

// From menu to list, the menu slides out while the list is put outside and slides in. From feeding
// to effect, which has no slides, the feeding page goes at once.
void UpgradePilotPanel::show(Page page) {
  open_ = page;
  if (detail_) detail_->removeThis();
  const auto coming = std::ranges::find(places_, page, &Place::page);
  const bool atOnce = coming != places_.end() && !coming->slides;
  for (const Place& place : places_) {
    const bool isComing = place.page == page;
    if (!isComing && !place.root->isActiveSelf()) continue;
    if (!place.slides || (atOnce && !isComing)) {
      place.root->setActive(isComing);
      continue;
    }
    // A page that is called back while still on its way out is active, and so is not put outside
    // again.
    if (!place.root->isActiveSelf()) place.slides->put(false);
    place.root->setActive(true);
    place.slides->slide(isComing);
  }
  settle();
}

// Touches wait until the last leaving page is out.
void UpgradePilotPanel::settle() {
  const bool isLeaving = std::ranges::any_of(places_, [](const Place& place) {
    return place.slides && place.root->isActiveSelf() && !place.slides->isIn();
  });
  // `isClosing_` keeps a slide that ends during the way out from releasing the touches.
  holdTouches(isLeaving || isClosing_);
}

void UpgradePilotPanel::holdTouches(bool isHeld) const {
  isHeld ? BlockerScripts::showLayeredBlocker(blockerLayer, false)
         : BlockerScripts::hideLayeredBlocker(blockerLayer);
}

// --- the way back ---

void UpgradePilotPanel::OnBackClick(bool isBack) {
  SoundManager::PlaySE(SoundDefine::SE_BACK);
  if (open_ == Page::menu) return HidePanel();
  // Kept, because `changePart` changes `open_`.
  const bool hasSeenResult = open_ == Page::result;
  // The menu counts as a way back whatever `isBack` says, so that the stack is popped and not left
  // as it was.
  if (const nextPanel next = before(isBack); next != None) changePart(next, isBack || next == MenuPart);
  if (hasSeenResult) Lessons::screenStands();
}

UpgradePilotPanel::nextPanel UpgradePilotPanel::before(bool isBack) {
  if (open_ == Page::feeding) return TargetPart;
  if (open_ == Page::result) return FeedingPart;
  if (open_ == Page::detail)
    return m_selectPart->m_mode == UpgradeSelectPilot::mode::selectMode ? SelectedPart : TargetPart;
  if (open_ != Page::list) return None;
  if (m_action != curAction::upgrade) return MenuPart;
  // After [FeedingPart, TargetPart] the list returns to the feeding. With [TargetPart] alone, a
  // confirmed choice (`isBack` false) goes on to the feeding, while a plain way back drops the
  // target and ends in the menu.
  if (!isBack || m_panel_stack.size() > 1) return FeedingPart;
  targetUID = 0;
  return MenuPart;
}

// --- what the server answers ---

void UpgradePilotPanel::CBUpgradePilot(const Ptr<ResponseEnhancePilot>& reply) {
  Debug::Log("CBUpgradePilot");
  if (!SellPreviewPanel::asking.answered(reply->result ? reply->result->UID : 0)) {
    if (open_ == Page::feeding) m_FeedingPart->init();  // too late: the player has gone on
    return;
  }
  show(Page::effect);
  // Has to follow `show`, whose `settle` has just released the touches. `setEffect` or `EndEffect`
  // ends the hold.
  holdTouches(true);
  m_effectPart->perpare(reply);
}

void UpgradePilotPanel::endEffectAni() { m_effectPart->endAni(); }
void UpgradePilotPanel::playPilotVoice() { m_effectPart->playPilotVoice(); }
void UpgradePilotPanel::PlaySE() { SoundManager::PlaySE("S21"); }

void UpgradePilotPanel::EndEffect(const Ptr<ResponseEnhancePilot>& reply) {
  holdTouches(false);
  if (HomeBG::instance) HomeBG::instance->changeBG("main_bg_Full blur");
  // Without a result the player chooses again, from an empty list.
  if (!reply->result) {
    FeedingList.clear();
    return changePart(FeedingPart, true);
  }
  show(Page::result);
  m_resultPart->setDetail(*reply);
}
