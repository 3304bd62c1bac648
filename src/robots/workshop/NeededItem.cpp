/*
 * Shows one item's name, picture and count against what is needed, and reports taps by the id last
 * shown.
 */
#include "robots/workshop/NeededItem.h"

#include "assets/ButtonAddSound.h"
#include "assets/ImageManager.h"
#include "data/store/DataManager.h"
#include "ui/widgets/PictureSlot.h"
#include "ui/widgets/captions.h"
#include "wire/master/shop.h"
#include "wire/player/items.h"

COMPONENT(NeededItem, Icon, NameLabel, CountLabel)

void NeededItem::onFirstActive() {
  // The id is read at the tap, so one subscription serves every later `show`.
  if (const auto button = object().component<engine::Button>())
    ButtonAddSound::addNormalBtnSound(button)->clicked.add(this, [this] { tapped(itemID_); });
}

void NeededItem::show(int32_t itemID, int32_t needed) {
  const auto store = DataManager::instance();
  const auto row = store->GetItemDataList().first(&ItemDSData::ID, itemID);
  object().setActive(row && needed > 0);
  // Leaving here also keeps a null `row` from being read below.
  if (!object().isActiveSelf()) return;
  itemID_ = itemID;
  writeOn(NameLabel, row->Name);
  PictureSlot::of(Icon)->show([&](PictureSlot::Answer answer) {
    ImageManager::Instance()->PerpareItemIcon(row->PINID, std::move(answer));
  });
  // No entry in the store counts as owning 0.
  const auto owned = store->GetItemInsList().first(&ItemInstance::ItemID, itemID);
  writeNeed(CountLabel, needed, owned ? owned->Count : 0);
}

void writeNeed(const Ref<engine::Label>& label, int64_t needed, int64_t owned) {
  caption(label, "[10241]", needed, owned);
  // Just enough is enough: 5 of 5 needed stays white, 4 turns red.
  label->color = owned < needed ? engine::Color{1, 0, 0, 1} : engine::Color{1, 1, 1, 1};
}
