/*
 * Chooses the screen that explains a reward by its kind and by whether the player owns a
 * particular copy, told by its uid. Parts, weapons and pilots go through openOnce, which opens a
 * screen by name; items have their own panel and go through openItem. Either way the result is
 * null if nothing was opened, so a caller can tell whether to wait for a screen.
 */
#include "rewards/model/rewardDetails.h"

#include "data/store/DataManager.h"
#include "rewards/items/ItemDetailPanel.h"
#include "rewards/items/StackItemCommon.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "rules/TICU.h"
#include "ui/panels/screens.h"
#include "wire/master/parts.h"
#include "wire/master/pilots.h"
#include "wire/master/shop.h"
#include "wire/player/inventory.h"

namespace {

using Gift = GiftRelatedStaticFunc;

template <class... Given>
Ref<Component> openOnce(const char* screen, Object& parent, const Given&... given) {
  return screens::has(screen) && !screens::shown(screen) ? screens::open(screen, parent, given...) : nullptr;
}

Ref<Component> openItem(Object& parent, int64_t id, std::function<void()> leaves) {
  const auto row = StackItemCommon::getItemDS(id);
  // The panel's own instance serves as the test for being open, as this one is not opened by name.
  if (!row || ItemDetailPanel::instance) return nullptr;
  const auto detail = ItemDetailPanel::Create(parent, row);
  // The route is set right after creation, and an empty `leaves` is allowed.
  detail->getActionHandle()->SetRoute(ItemDetailPanel::ChangePanel,
                                      LinkCallBack::FromCB([leaves = std::move(leaves)] {
                                        if (leaves) leaves();
                                      }));
  detail->hideUse();
  detail->banRedirect();
  return detail;
}

}  // namespace

Ref<Component> openRewardDetail(Object& parent, const TICU& reward, std::function<void()> leaves,
                                bool onlyInforms) {
  const auto store = DataManager::instance();
  const auto id = static_cast<int32_t>(reward.id);
  if (reward.type == Gift::Robot_Part) {
    const auto row = store->GetRobotPartDataList().first(&RobotPartsDSData::ID, id);
    // The owned copy is an extra: the row alone decides whether the screen opens, here and for
    // weapons.
    const auto owned = store->GetRobotPartInsList().first(&RobotPartsInstance::UID, reward.uid);
    return row ? openOnce("PartDetailPanel", parent, row, owned) : nullptr;
  }
  if (reward.type == Gift::Weapon) {
    const auto row = store->GetWeaponDataList().first(&WeaponDSData::ID, id);
    const auto owned = store->GetWeaponInsList().first(&WeaponInstance::UID, reward.uid);
    return row ? openOnce("WeaponCollectionDetailPanel", parent, row, owned) : nullptr;
  }
  // An owned pilot must be tested first, since the next case takes any pilot. This is also the one
  // screen that receives `onlyInforms`.
  if (reward.type == Gift::Pilot && reward.uid != 0)
    return openOnce("UpgradePilotDetailPart", parent, reward.uid, onlyInforms, std::move(leaves));
  if (reward.type == Gift::Pilot) {
    const auto row = store->GetPilotDataList().first(&PilotDSData::ID, id);
    return row ? openOnce("PilotDetailPanel", parent, row) : nullptr;
  }
  return reward.type == Gift::StackItem ? openItem(parent, reward.id, std::move(leaves)) : nullptr;
}
