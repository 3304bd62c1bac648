/*
 * Runs the workshop as a set of pages with one open at a time, and receives the server's answers
 * to enhancing and building. Page changes go through changePart(), which records the step in
 * m_panel_stack, lets show() start the slides and then prepares the new page. The end of a slide
 * comes back to settle(), which switches off the page that left and lifts the blocker. The target
 * UIDs and m_action are shared with the pages and decide where the way back leads, so they must be
 * right before a page is changed.
 */
#include "robots/workshop/UpgradePartsPanel.h"

#include "assets/SoundManager.h"
#include "core/Debug.h"
#include "core/async/GetOrAddComponent.h"
#include "core/async/HelpDelayer.h"
#include "core/texts/Localize.h"
#include "engine/core/Engine.h"
#include "home/HomeMenu.h"
#include "home/HomeStatus.h"
#include "net/NetworkManager.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "rewards/model/ItemGotPanel.h"
#include "robots/workshop/PartAnimation.h"
#include "robots/workshop/PartsMenuPart.h"
#include "robots/workshop/PartsPreviewPart.h"
#include "robots/workshop/PartsProductionPart.h"
#include "robots/workshop/PartsResultPanel.h"
#include "robots/workshop/UpgradePartsDetailPanel.h"
#include "robots/workshop/UpgradeSelectedParts.h"
#include "robots/workshop/UpgradeWeaponDetailPanel.h"
#include "ui/panels/BlockerScripts.h"
#include "ui/panels/Lessons.h"
#include "ui/panels/ScreenManager.h"
#include "ui/panels/screens.h"
#include "ui/widgets/SlideSet.h"
#include "wire/player/inventory.h"
#include "wire/player/items.h"
#include "wire/player/workshop.h"

#include <algorithm>

COMPONENT(UpgradePartsPanel, m_MenuPart, m_PreviewPart, m_ProductionPart, m_resultPart, m_selectPart,
          MenuTween, selectTween, PreviewTween, ProductionTween, startAction, openPage, produceFrom)
SCREEN(UpgradePartsPanel)

namespace {

using enum UpgradePartsPanel::nextPanel;

constexpr auto blockerLayer = BlockerScripts::UPGRADE_PARTS;  // of slides, and of the way out
// init() and show() use the root of each of these without a test, so only values for which page()
// has a case belong here.
constexpr std::array pages{MenuPart, targetPart, PreviewPart, ProductionPart, ResultPart};
// Must keep the order of nextPanel: openPage() turns a position into a value, and remember() uses
// the value as a position.
constexpr std::array pageNames{"None",         "MenuPart", "PreviewPart", "ProductionPart", "targetPart",
                               "SelectedPart", "AniPart",  "ResultPart",  "WeaponPart",     "PartsPart"};

// Weapons first.
std::vector<Equipment> builtItems(const ResponseCreatePartsOrWeapon& reply) {
  std::vector<Equipment> built;
  const auto add = [&](const auto& item) {
    // An item that equipment() cannot resolve is left out, so the list may be shorter than the
    // reply, or empty.
    if (const auto known = item ? equipment(*item) : std::nullopt) built.push_back(*known);
  };
  std::ranges::for_each(reply.resultWeaponList, add);
  std::ranges::for_each(reply.resultPartList, add);
  // The single fields count only when the lists gave nothing; otherwise an item named in both
  // would appear twice.
  if (built.empty()) add(reply.resultWeapon), add(reply.resultPart);
  return built;
}

}  // namespace

// --- coming and going ---

Ref<UpgradePartsPanel> UpgradePartsPanel::Create(Object& parent) {
  const auto made = engine::Engine::get().templates.instantiate(prefabPath, &parent);
  made->setLocalScale({1, 1, 1});
  made->setLocalPosition({0, 0, 0});
  const auto workshop = GetOrAddComponent<UpgradePartsPanel>(*made);
  workshop->init();
  return workshop;
}

void UpgradePartsPanel::init() {
  for (const nextPanel which : pages) {
    const Page one = page(which);
    one.root->setActive(which == open_);
    if (!one.slides) continue;
    // Pages are put in place without a movement at the start. From then on the end of each slide
    // is reported to settle().
    one.slides->put(which == open_);
    one.slides->ended.add(this, [this, which](bool isIn) { settle(which, isIn); });
  }
  ScreenManager::instance()->HideLoading(0);
  Lessons::screenStands();
}

void UpgradePartsPanel::onFirstActive() {
  HomeStatus::MenuEvent.add(this, &UpgradePartsPanel::ExitPanel);
  NetworkManager::EnhancePartsOrWeaponEvent.add(this, &UpgradePartsPanel::UpdatedPartsOrWeaponEvent);
  NetworkManager::CreatePartsOrWeaponEvent.add(this, &UpgradePartsPanel::UpdatedCreateEvent);
  // A skip only sets a flag, which playCard() reads before it makes the next card.
  PartAnimation::onSkipClick.add(this, [this] { isSkipped_ = true; });
}

void UpgradePartsPanel::startAction(int32_t action) {
  // A new errand starts without a target, since target() and before() would otherwise still work
  // with the last one.
  targetPartsUID = targetWeaponUID = targetItemUID = 0;
  m_action = static_cast<curAction>(action);
}

void UpgradePartsPanel::openPage(const std::string& name) {
  const auto found = std::ranges::find(pageNames, name);
  // The position found is the page's value. An unknown name changes nothing.
  if (found != pageNames.end()) changePart(static_cast<nextPanel>(found - pageNames.begin()), false);
}

void UpgradePartsPanel::produceFrom(int64_t blueprintUID) {
  targetItemUID = blueprintUID;
  // Opening the list first puts it on m_panel_stack beneath the production page and sets
  // selectMode.
  changePart(SelectedPart, false);
  changePart(ProductionPart, false);
}

void UpgradePartsPanel::HidePanel() {
  Debug::Log("UpgradePartsPanel HidePanel");
  if (instance) instance->ExitPanel();
}

// By a timer, which goes on while a popup has switched the workshop off.
void UpgradePartsPanel::ExitPanel() {
  // Only the first call gets through, so the panel is left and destroyed once. From here on
  // changePart() refuses to move, and settle() leaves the blocker up.
  if (std::exchange(isClosing_, true)) return;
  BlockerScripts::showLayeredBlocker(blockerLayer, false);
  HelpDelayer::Instance()->SafeDelayDo(this, HomeMenu::LoadingTime, [this] {
    goBack();
    object().destroy();
  });
}

void UpgradePartsPanel::noretActionDo() { HomeMenu::ShowPanel(); }

// Lifts the blocker that ExitPanel() put up, or one left by a slide that did not come to its end.
void UpgradePartsPanel::onDestroyed() { BlockerScripts::hideLayeredBlocker(blockerLayer); }

std::optional<Equipment> UpgradePartsPanel::target() const {
  return equipment(isOnParts(), isOnParts() ? targetPartsUID : targetWeaponUID);
}

// --- pages ---

UpgradePartsPanel::Page UpgradePartsPanel::page(nextPanel which) const {
  switch (which) {
    case MenuPart:
      return {&m_MenuPart->object(), MenuTween};
    case targetPart:
      return {&m_selectPart->object(), selectTween};
    case PreviewPart:
      return {&m_PreviewPart->object(), PreviewTween};
    case ProductionPart:
      return {&m_ProductionPart->object(), ProductionTween};
    case ResultPart:
      return {&m_resultPart->object(), nullptr};
    default:
      return {};
  }
}

void UpgradePartsPanel::changePart(nextPanel type, bool isBack) {
  if (isClosing_) return;
  // The step is recorded and the page switched on before its own setup below runs.
  remember(type, isBack);
  show(type);
  switch (type) {
    case MenuPart:
      materialUID = 0;
      return;
    case PreviewPart:
      return showPreview();
    case ProductionPart:
      // With this action before() leads from the result to the list, and from the list to the
      // menu.
      m_action = curAction::production;
      return m_ProductionPart->init();
    case targetPart:
      return showList(mode::targetMode);
    case SelectedPart:
      return showList(mode::selectMode);
    case WeaponPart:
    case PartsPart:
      return showDetails(type);
    default:
      return;
  }
}

void UpgradePartsPanel::remember(nextPanel type, bool isBack) {
  // Cards and results are not recorded, nor is the same page twice in a row. A step back takes off
  // one entry: menu, list, preview becomes menu, list.
  if (type != AniPart && type != ResultPart && (m_panel_stack.empty() || m_panel_stack.back() != type)) {
    if (isBack && !m_panel_stack.empty())
      m_panel_stack.pop_back();
    else
      m_panel_stack.push_back(type);
  }
  std::string way;
  for (const nextPanel one : m_panel_stack) way += std::string(",") + pageNames.at(static_cast<size_t>(one));
  Debug::Log("m_panel_stack:", way);
}

// The pages slide over each other; a card or a result takes their place at once.
void UpgradePartsPanel::show(nextPanel which) {
  // Choosing from the list and choosing a target share one page, so SelectedPart is shown as
  // targetPart.
  open_ = which == SelectedPart ? targetPart : which;
  const bool atOnce = which == AniPart || which == ResultPart;
  bool isMoving = false;
  for (const nextPanel other : pages) {
    const Page one = page(other);
    const bool isComing = other == open_;
    if (!isComing && !one.root->isActiveSelf()) continue;
    // A page without slides is simply switched. For a card or a result the pages that leave are
    // switched off too, without sliding out.
    if (!one.slides || (atOnce && !isComing)) {
      one.root->setActive(isComing);
      continue;
    }
    // A page that was off starts from its outer position; one that is still on its way out is not
    // moved there first.
    if (!one.root->isActiveSelf()) one.slides->put(false);
    one.root->setActive(true);
    one.slides->slide(isComing);
    isMoving = true;
  }
  isMoving ? BlockerScripts::showLayeredBlocker(blockerLayer, false)
           : BlockerScripts::hideLayeredBlocker(blockerLayer);
}

void UpgradePartsPanel::settle(nextPanel which, bool isIn) const {
  if (!isIn) page(which).root->setActive(false);
  // The blocker goes when the new page has arrived. If the open one has no slides, as with the
  // details of a part, no arrival will follow, so the end of a departure is enough.
  if (!isClosing_ && (isIn || !page(open_).slides)) BlockerScripts::hideLayeredBlocker(blockerLayer);
  if (isIn && (which == targetPart || which == ProductionPart)) Lessons::screenStands();
}

void UpgradePartsPanel::showPreview() {
  // The action is read and set back to upgrade in one go, so a return with a chosen material or
  // with details holds for one opening. The next one starts the preview anew unless the action is
  // set again.
  switch (std::exchange(m_action, curAction::upgrade)) {
    case curAction::material:
      return m_PreviewPart->setResourcePage();
    case curAction::detail:
      return m_PreviewPart->setConfirmData();
    default:
      return m_PreviewPart->init();
  }
}

void UpgradePartsPanel::showList(mode picking) {
  m_mode = picking;
  m_selectPart->init();
}

void UpgradePartsPanel::showDetails(nextPanel which) const {
  Object& parent = *object().parent();
  if (which == PartsPart)
    UpgradePartsDetailPanel::Create(parent)->setDetail(detailPartsID);
  else
    UpgradeWeaponDetailPanel::Create(parent)->setDetail(detailWeaponID);
}

// --- the way back ---

void UpgradePartsPanel::OnBackClick(bool isBack) {
  SoundManager::PlaySE(SoundDefine::SE_BACK);
  if (open_ == MenuPart) return HidePanel();
  // None means that there is no way back from here, as while a card is shown, and the tap has no
  // effect.
  if (const nextPanel next = before(isBack); next != None) changePart(next, isBack);
}

UpgradePartsPanel::nextPanel UpgradePartsPanel::before(bool isBack) {
  if (open_ == PreviewPart || open_ == ProductionPart) return targetPart;
  // An enhancement returns to the preview of the item; what was built leads back to the list.
  if (open_ == ResultPart) return m_action == curAction::upgrade ? PreviewPart : targetPart;
  if (open_ != targetPart) return None;
  if (m_action == curAction::material) return PreviewPart;
  if (m_action != curAction::upgrade) return MenuPart;
  const size_t depth = m_panel_stack.size();
  // With menu, list on the stack the entry before the last is the menu, so the target is dropped
  // and the menu opens. With menu, list, preview, list it is the preview, which opens again if a
  // target is still set.
  if (isBack && (depth < 2 || m_panel_stack[depth - 2] == MenuPart)) {
    targetPartsUID = targetWeaponUID = 0;
    return MenuPart;
  }
  return (isOnParts() ? targetPartsUID : targetWeaponUID) ? PreviewPart : MenuPart;
}

void UpgradePartsPanel::OnDetailBackClick() {
  // Without isDetailUID the details return to the preview. Otherwise they return to the list,
  // which is in selectMode while selling.
  if (!isDetailUID) return changePart(PreviewPart, true);
  changePart(m_action == curAction::sell ? SelectedPart : targetPart, true);
}

// --- what the server answers ---

// After a late answer: the player has been told that none came, and may have gone on.
void UpgradePartsPanel::refresh() {
  if (open_ == PreviewPart) m_PreviewPart->init();
  if (open_ == ProductionPart) m_ProductionPart->init();
}

void UpgradePartsPanel::UpdatedPartsOrWeaponEvent(Ptr<ResponseEnhacePartsOrWeapon> reply) {
  // The reply carries a part or a weapon, and its UID is matched with the request that is waiting;
  // 0 is used if it carries neither.
  const int64_t uid = reply->resultPart     ? reply->resultPart->UID
                      : reply->resultWeapon ? reply->resultWeapon->UID
                                            : 0;
  if (!asking.answered(uid) || !asked) return refresh();
  changePart(AniPart, false);
  m_aniPart = PartAnimation::Create(*object().parent(), *reply, *asked);
}

void UpgradePartsPanel::UpdatedCreateEvent(Ptr<ResponseCreatePartsOrWeapon> reply) {
  if (!asking.answered()) return refresh();
  // Reset for each answer, or a skip during an earlier build would suppress these cards too.
  isSkipped_ = false;
  changePart(AniPart, false);
  playCard(reply, 0);
}

void UpgradePartsPanel::playCard(const Ptr<ResponseCreatePartsOrWeapon>& reply, size_t position) {
  const std::vector<Equipment> built = builtItems(*reply);
  // Each card calls this again with the next position. Three items play at 0, 1 and 2, the last
  // one marked as such, and position 3 ends in showBuilt(), as does a skip.
  if (isSkipped_ || position >= built.size()) return showBuilt(built);
  PartAnimation::CreateAndPlayANI(*object().parent(), *reply, built[position], position + 1 == built.size())
      ->SafeSetCB(
          this, [this, reply, position] { playCard(reply, position + 1); }, true);
}

void UpgradePartsPanel::showBuilt(const std::vector<Equipment>& built) {
  // A single item gets the result page; several are listed together in a popup.
  if (built.size() == 1) return changePart(ResultPart, false);
  if (built.empty()) return changePart(targetPart, true);  // nothing that this client could show
  std::vector<TICU> things;
  for (const Equipment& item : built)
    things.emplace_back(item.isPart ? GiftRelatedStaticFunc::Robot_Part : GiftRelatedStaticFunc::Weapon,
                        item.ID, 1, item.UID);
  object().setActive(false);
  const auto received = ItemGotPanel::Create(*object().parent());
  // The list is compared with the snapshot that the production page took just before its request.
  received->setTitle(Localize::Get("[10151A]"))
      ->setupList(things, GiftRelatedStaticFunc::diffListFromSnapShotOfCollection(things));
  // The workshop may have been destroyed by the timer of ExitPanel() while the popup was open,
  // hence the test. Otherwise it is switched on again before it changes to the list.
  received->returnAction = [workshop = Ref(this)] {
    if (!workshop) return;
    workshop->object().setActive(true);
    workshop->targetItemUID = 0;
    workshop->changePart(targetPart, true);
  };
}
