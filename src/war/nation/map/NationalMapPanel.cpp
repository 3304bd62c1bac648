/*
 * Builds one mark for each zone, keeps marks and outline in step with the war data, and leads to
 * the panel of a zone that is clicked. World updates redraw everything through `UpdateMap`; stage
 * and participant updates go through `checkWarStatus`, which either refreshes the glow or sends
 * the player away. Hiding keeps the instance for a later `ShowPanel`, while `RemovePanel` gives it
 * up for good. The land is moved out to the home background and so has to be destroyed separately.
 */
#include "war/nation/map/NationalMapPanel.h"

#include "assets/ButtonAddSound.h"
#include "core/async/HelpDelayer.h"
#include "core/texts/Localize.h"
#include "data/store/DataManager.h"
#include "engine/core/Engine.h"
#include "engine/ui/Button.h"
#include "engine/ui/Sprite.h"
#include "home/HomeBG.h"
#include "home/HomeMenu.h"
#include "home/HomeStatus.h"
#include "quests/MissionPanel.h"
#include "rules/war/NationWarCommon.h"
#include "ui/panels/ScreenManager.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "ui/panels/screens.h"
#include "war/nation/joining/JoinNationPanel.h"
#include "war/nation/map/AreaSelectedPanel.h"
#include "war/nation/map/HexOutline.h"
#include "war/nation/map/NationFunctionPanel.h"
#include "war/nation/map/OneLandMark.h"
#include "war/nation/map/OverMap.h"
#include "wire/battle/war.h"
#include "wire/master/war.h"

#include <algorithm>
#include <array>

COMPONENT(NationalMapPanel, BackButton, hexMapOrg1, hexMapOrg2, LineParent, FullScreenMapPart, allPointAreas,
          funcParent, bookSession)
SCREEN(NationalMapPanel)

using Rules = NationWarCommon;

// --- coming and going ---

void NationalMapPanel::OninitDo() {
  // The order of the children is the numbering of the zones: child 4 belongs to zone 5. A child
  // whose zone is missing still takes its place in the list, as null, so later loops have to skip
  // it.
  for (size_t i = 0; i < allPointAreas->childCount(); ++i) {
    const auto zone =
        DataManager::instance()->GetWarLocalDSDSList().first(&WarLocalDS::ID, static_cast<int32_t>(i) + 1);
    const auto& mark =
        allLankMark.emplace_back(zone ? OneLandMark::Create(allPointAreas->child(i)) : nullptr);
    if (!mark) continue;
    mark->setup(zone);
    mark->onClickCB = [this](const Ptr<WarLocalDS>& data) { onAreaClick(data); };
  }
  // Comes after the loop, because it reads the zone's ID from each mark's `gData`, which `setup`
  // fills.
  UpdateMap();
  NationFunctionPanel::Create(*funcParent);
  follow();
}

// Also while it has not been seen yet: it may open behind the panel of a zone.
void NationalMapPanel::follow() {
  ButtonAddSound::addCancelBtnSound(BackButton)->clicked.add(this, &NationalMapPanel::RemovePanel);
  HomeStatus::MenuEvent.add(this, &NationalMapPanel::RemovePanel);
  DataManager::WarWorldInfoUpdateEvent.add(this, &NationalMapPanel::UpdateMap);
  DataManager::WarStageListUpdateEvent.add(this, &NationalMapPanel::checkWarStatus);
  DataManager::WarParticipantListUpdateEvent.add(this, &NationalMapPanel::checkWarStatus);
  // The background is scaled; the land keeps its size there, or it slips from under its outline.
  if (!HomeBG::instance) return;
  // From here on the land is no child of this panel, so hiding or destroying the panel does not
  // reach it.
  FullScreenMapPart->setParent(HomeBG::instance->getBGOBJ().parent());
  FullScreenMapPart->setPosition({0, 0, 0});
}

void NationalMapPanel::onDestroyed() {
  // Without this the land would stay behind on the home background after the panel is gone.
  if (FullScreenMapPart) FullScreenMapPart->destroy();
}

void NationalMapPanel::ShowPanel() {
  if (instance) instance->object().setActive(true);
}
void NationalMapPanel::HidePanel() {
  if (instance) instance->object().setActive(false);
}
void NationalMapPanel::RemovePanel() {
  // The instance is cleared before anything else runs, so a second call returns at once, and
  // whatever `goBack` starts finds no map to show or hide.
  const Ref<NationalMapPanel> closing = std::exchange(instance, nullptr);
  if (!closing) return;
  closing->goBack();
  closing->object().destroy();
}

void NationalMapPanel::noretActionDo() {
  ScreenManager::instance()->showLoadingTransation(HomeMenu::LoadingTime, [] { HomeMenu::ShowPanel(); });
}

// --- the zones ---

float NationalMapPanel::AngleBetweenVector2(engine::Vec2 vec1, engine::Vec2 vec2) {
  // From (0, 1) to (1, 0) the cross term is 1 and the dot product 0, which gives 90 degrees. The
  // other way round gives -90, which becomes 270.
  const float turn =
      glm::degrees(std::atan2(vec1.y * vec2.x - vec1.x * vec2.y, glm::dot(vec1, vec2)));  // to the right
  return turn < 0 ? turn + 360 : turn;
}

void NationalMapPanel::UpdateMap() {
  const auto world = DataManager::instance()->warWorldInfo();
  const int32_t front = Rules::getFontEndLocalID();
  for (const auto& mark : allLankMark) {
    if (!mark) continue;
    const int32_t zone = mark->gData->ID;
    // Without world data no zone is at war, and every mark gets the status `None`; its nation is
    // still set.
    const bool isAtWar = world && std::ranges::find(world->warRegionList, zone) != world->warRegionList.end();
    mark->setNation(Rules::getOppcupyCountry(zone));
    // The front zone takes its icons from another set than the rest, so a move of the front
    // changes icons even where the status stays the same.
    mark->setFightStatus(isAtWar ? Rules::getAreaADStatus(zone) : Rules::AreaStatus::None,
                         zone == front ? Rules::WarType::FontEnd : Rules::WarType::BackEnd);
  }
  HexMapGeneration();
  updateMapLandMark();
}

void NationalMapPanel::HexMapGeneration() {
  static constexpr std::array countryLine{"map_hexagon_0", "map_hexagon_red", "map_hexagon_blue"},
      countryLine_COMP{"map_hexagon_0_c", "map_hexagon_red_c", "map_hexagon_blue_c"};
  constexpr float turn = 60;
  // The outline is rebuilt from nothing on each update; pieces left over would lie under the new
  // ones in old colours.
  for (const auto& piece : LineParent->children()) piece->destroyNow();
  // The two markers give the first place and, by their difference, the cell size, so moving the
  // second one rescales the whole outline.
  const HexOutline outline(hexMapOrg1->localPosition(), hexMapOrg2->localPosition());
  for (const auto& piece : outline.around(HexOutline::mapDef(), &Rules::getOppcupyCountry)) {
    const auto line = engine::Engine::get().templates.instantiate(
        piece.isCorner ? "prefabs/NationalWar/OneHexLineComp" : "prefabs/NationalWar/OneHexLine",
        LineParent.get());
    line->setLocalPosition({piece.place, 0});
    // Direction 2 turns the piece to 120 degrees. The prefab at angle 0 is therefore the left side
    // of a cell.
    line->setLocalAngles({0, 0, turn * static_cast<float>(piece.direction)});
    // The country is the index: 0 plain, 1 red, 2 blue. Any other value makes `at` throw.
    line->componentInChildren<engine::Sprite>(true)->sprite =
        (piece.isCorner ? countryLine_COMP : countryLine).at(static_cast<size_t>(piece.country));
  }
}

// The front glows while a session goes on there.
void NationalMapPanel::updateMapLandMark() {
  const auto event = Rules::getNowEvent();
  // There may be no event at all, and one of another type or with status 0 does not light the
  // front either.
  const bool isFighting = event && event->ID == Rules::StrongHoldWarType && event->status != 0;
  const int32_t front = Rules::getFontEndLocalID();
  for (const auto& mark : allLankMark)
    if (mark) mark->onOffEffect(isFighting && mark->gData->ID == front && !OverMap::isAny());
}

void NationalMapPanel::hideAllEffect() {
  for (const auto& mark : allLankMark)
    if (mark) mark->onOffEffect(false);
}

void NationalMapPanel::onAreaClick(const Ptr<WarLocalDS>& data) {
  // The map is only hidden, so its marks and subscriptions live on behind the zone's panel.
  HidePanel();
  AreaSelectedPanel::Create(*object().parent())->Setup(data);
}

void NationalMapPanel::bookSession() {
  constexpr float afterOpening = 0.2f;
  const auto front = Rules::getFontEndDS();
  if (!front) return;
  // Has to come before the delay: it creates the `AreaSelectedPanel` whose instance is handed over
  // and used there.
  onAreaClick(front);
  HelpDelayer::Instance()->SafeDelayDo(AreaSelectedPanel::instance, afterOpening,
                                       [] { AreaSelectedPanel::instance->onBookClick(); });
}

// --- when there is no place for him here any more ---

void NationalMapPanel::checkWarStatus() {
  // With the war on and a nation chosen the player may stay, and only the glow can have changed.
  if (Rules::getNowWorldWarStatus() == Rules::WorldWarStage::WarPeriod && Rules::getMyCountry() != 0)
    return updateMapLandMark();
  // Stage and participant updates may follow each other; while the message stands, no second one
  // is opened.
  if (box) return;
  const std::string reason = Rules::isLeftToChairman() ? " " + Localize::Get("[CHAIRMAN_CHOOSES]") : "";
  box = SimpleMessageBoxPanel::Create(Localize::Get("[M21017]") + reason, SimpleMessageBoxPanel::OK_ONLY);
  box->setOKDo(this, &NationalMapPanel::leaveForChoice);
}

// Whatever stands over the map goes with it. The zone panel goes before the expeditions, which would bring it
// back.
void NationalMapPanel::leaveForChoice() {
  // Taken before `RemovePanel` destroys this object, because the new choice is created under the
  // same parent afterwards.
  Object& host = *object().parent();
  if (MissionPanel::instance) MissionPanel::DestoryPanelOnly();  // else it brings the main menu back
  for (const char* name : {"AreaSelectedPanel", "ExpeditionPanel", "StrongHoldBookingPanel", "WarRankPanel",
                           "WARBattleRecordPanel", "NewShopPanel"})
    if (const auto screen = screens::shown(name)) {
      // Each screen gets an empty return action before it is closed, or closing it could bring
      // back what lay beneath.
      screens::returnTo(screen, [] {});
      screens::close(name);
    }
  // Only a map without a return action gets the empty one; an action set by whoever opened the map
  // stays in force.
  if (!returnAction) returnAction = [] {};
  RemovePanel();
  JoinNationPanel::Create(host, false);
}
