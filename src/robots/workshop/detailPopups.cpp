// The details of a part or weapon outside of the workshop, for lists and icons. Both are known as screens:
//
//   screens::open("PartDetailPanel", *host, row, owned);  // `owned` may be null
//
// Closed, they lead back to the catalogue, unless the opener says otherwise.
#include "rewards/items/ListShowItemPanel.h"
#include "robots/workshop/UpgradePartsDetailPanel.h"
#include "robots/workshop/UpgradePartsPanel.h"
#include "robots/workshop/UpgradeWeaponDetailPanel.h"
#include "wire/master/parts.h"
#include "wire/player/inventory.h"

namespace {

template <class Panel, class Row, class Item>
Ref<Component> open(Object& parent, std::vector<Payload>& given) {
  const auto row = payloadAs<Ptr<Row>>(given.at(0).value);
  const auto owned = payloadAs<Ptr<Item>>(given.at(1).value);
  const Ref<Panel> panel = Panel::Create(parent);
  panel->returnAction = [] { ListShowItemPanel::ShowPanel(); };
  panel->hideRobot();
  UpgradePartsPanel::isDetailUID = owned != nullptr;
  panel->setDetail(owned ? owned->UID : row->ID);
  return panel;
}

template <class Panel, class Row, class Item>
bool addPopup(const char* name) {
  screens::Screen screen = screens::describe<Panel>(name);
  screen.open = &open<Panel, Row, Item>;
  return screens::add(screen);
}

[[maybe_unused]] const bool popups[]{
    addPopup<UpgradePartsDetailPanel, RobotPartsDSData, RobotPartsInstance>("PartDetailPanel"),
    addPopup<UpgradeWeaponDetailPanel, WeaponDSData, WeaponInstance>("WeaponCollectionDetailPanel")};

}  // namespace
