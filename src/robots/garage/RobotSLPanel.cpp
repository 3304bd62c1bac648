/*
 * Lists the saved builds and previews the chosen one as seven buttons and a model. Setup gives the
 * SavedSets list its actions for saving or loading, then initByG fills it; a change in the list
 * leads to show, which redraws the preview. When the stored builds are updated, initByG fills the
 * list again. Holding an item opens its details, with the garage hidden until the player returns.
 */
#include "robots/garage/RobotSLPanel.h"

#include "assets/ButtonAddSound.h"
#include "assets/SoundDefine.h"
#include "core/texts/Localize.h"
#include "data/store/DataManager.h"
#include "engine/ui/Button.h"
#include "home/HomeStatus.h"
#include "net/NetworkManager.h"
#include "rewards/selling/ButtonSellItem.h"
#include "robots/garage/AssemblyPanel.h"
#include "robots/models/ShowingUnit.h"
#include "robots/models/showRobot.h"
#include "rules/robots/AssemblyCommon.h"
#include "rules/robots/ownedItems.h"
#include "ui/buttons/LongPressDetection.h"
#include "ui/panels/SavedSets.h"
#include "wire/player/teams.h"

COMPONENT(RobotSLPanel, BackButton, sets, HLABW123, m_showingUnit)

namespace {
// Slots 0 to 3 of a Build are body, lower body, hand and backpack; 4 to 6 are weapons.
constexpr size_t partPlaces = 4;
}

void RobotSLPanel::OninitDo() {
  sets->changed.add(this, &RobotSLPanel::show);
  HomeStatus::MenuEvent.add(this, &RobotSLPanel::HidePanelM);  // from the first frame on
}

void RobotSLPanel::onFirstActive() {
  ButtonAddSound::addSound(BackButton, SoundDefine::SE_BACK)->clicked.add(this, &RobotSLPanel::removeThis);
  // The index of a button is used as the index into a Build, so HLABW123 must stand in the same
  // order.
  for (size_t slot = 0; slot < HLABW123.size(); ++slot) {
    const auto hold = GetOrAddComponent<LongPressDetection>(*HLABW123[slot]);
    hold->pressWaitTime = ButtonAssemblyItem::WAIT_TIME;
    hold->OnLongPress.add(this, [this, slot] { showDetail(slot); });
  }
  DataManager::RobotSettingSaveListUpdatedEvent.add(this, &RobotSLPanel::initByG);
  NetworkManager::ResponseSaveRobotSetEvent.add(sets.get(), &SavedSets::onReply);
}

// The garage gives way, too, or its robot stands behind the details.
void RobotSLPanel::showDetail(size_t slot) {
  const auto build = selecting();
  const int64_t uid = build ? buildOf(*build).at(slot) : 0;
  const bool isPart = slot < partPlaces;
  const auto part = isPart ? ownedPart(uid) : OwnedPart();
  const auto weapon = isPart ? OwnedWeapon() : ownedWeapon(uid);
  const char* screen = isPart ? "PartDetailPanel" : "WeaponCollectionDetailPanel";
  // The screens get the item's master row and a null instance, not the player's own copy. If
  // neither visit succeeds, the garage stays as it is.
  if (!(part && visit(screen, part.row, Ptr<RobotPartsInstance>())) &&
      !(weapon && visit(screen, weapon.row, Ptr<WeaponInstance>())))
    return;
  const auto garage = AssemblyPanel::instance;
  if (garage) garage->object().setActive(false);
  // The garage may be gone by the time the player returns, so it is tested again before it is
  // switched on.
  screens::returnTo(screens::shown(screen), [garage] {
    if (garage) garage->object().setActive(true);
    ShowPanel();
  });
}

void RobotSLPanel::Setup(bool save, const Build& saveSet, const std::string& pName) {
  const auto request = [](int64_t uid, const Build& build, const std::string& name) {
    const auto made = make<RequestSaveRobotSet>({.UID = uid, .Name = name});
    put(build, *made);
    return made;
  };
  // saveSet is copied into the action, so what is stored is the build as it was when Setup was
  // called.
  sets->store = [=](int64_t uid, const std::string& name) { return request(uid, saveSet, name); };
  // A rename sends the whole record again: the chosen build's own items under the new name. With
  // no build chosen there is no request.
  sets->rename = [=, this](int64_t uid, const std::string& name) {
    const auto build = selecting();
    return build ? request(uid, buildOf(*build), name) : nullptr;
  };
  if (!save)
    sets->load = [this] {
      // onLoadReturn is read at the moment of loading, which is why it can be set after Setup. If
      // it returns false the panel stays open; if it is not set, the panel just closes.
      if (!onLoadReturn || onLoadReturn(selecting())) removeThis();
    };
  sets->setup({save ? "[20681]" : "[20682]", save ? "[20684]" : "[20683]", "[20685B]", "[20686]"},
              Localize::Get("[20685]", pName));
  initByG();
}

Ptr<RobotSettingSave> RobotSLPanel::selecting() const {
  const int64_t uid = sets->chosen().value_or(0);
  return uid ? DataManager::instance()->GetRobotSettingSaveList().first(&RobotSettingSave::UID, uid)
             : nullptr;
}

void RobotSLPanel::initByG() {
  sets->fill(DataManager::instance()->GetRobotSettingSaveList(), AssemblyCommon::getRobotSaveSettingMax());
}

void RobotSLPanel::show() {
  using enum SellPreview::sellType;
  const auto build = selecting();
  // An empty place gives seven zeros, so the buttons and the model are redrawn for it and do not
  // keep the build shown before.
  const Build items = build ? buildOf(*build) : Build{};
  for (size_t i = 0; i < HLABW123.size(); ++i) {
    HLABW123[i]->init();
    HLABW123[i]->init(items.at(i), i < partPlaces ? parts : weapon);
  }
  // Part numbers start at 1 and slots at 0: place 1 takes items[0], the body, and place 4 takes
  // items[3], the backpack. Weapons are not put on the model here.
  for (int32_t place = 1; place <= 4; ++place)
    showPart(*m_showingUnit, static_cast<Common::RobotPart>(place), items[static_cast<size_t>(place - 1)]);
}
