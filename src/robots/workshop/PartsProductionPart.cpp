/*
 * Turns a blueprint into an order for a weapon or part and sends it. The blueprint is looked up
 * again at each step by the workshop's targetItemUID, which therefore has to be set before init()
 * runs. A tap on a box or a new count changes selectedRankID or buildCount and then redraws
 * through setResourse(), which also fills the bluePrintID and tmoney that the confirmation and the
 * request use.
 */
#include "robots/workshop/PartsProductionPart.h"

#include "assets/ButtonAddSound.h"
#include "assets/ImageManager.h"
#include "core/Common.h"
#include "core/texts/Localize.h"
#include "data/persist/PostDSManager.h"
#include "data/store/DataManager.h"
#include "engine/ui/foresee.h"
#include "rewards/items/ShopCntPanel.h"
#include "rewards/model/ButtonGiftItem.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "robots/workshop/PartAnimation.h"
#include "robots/workshop/PartBox.h"
#include "robots/workshop/UpgradePartsPanel.h"
#include "ui/panels/ScreenManager.h"
#include "ui/widgets/PictureSlot.h"
#include "ui/widgets/captions.h"
#include "ui/widgets/marks.h"
#include "wire/battle/battle.h"
#include "wire/master/postData.h"
#include "wire/master/shop.h"
#include "wire/master/workshop.h"
#include "wire/player/items.h"

#include <algorithm>

COMPONENT(PartsProductionPart, buttonBackward, buttonConfirm, buttonQuality, Title, ChooseTitle, tipsLabel,
          MoneyLabel, ResourceSLabel, ResourceCLabel, TMoneyLabel, ItemName, ItemFarme, ItemRare, PlanRare,
          ItemIcon, boxes)

namespace {

enum FunctionType : int32_t { makesPart = 1, makesWeapon = 3 };

// Nothing is kept between calls, so callers test for null: the item may not be in the list.
Ptr<ItemInstance> blueprint() {
  return DataManager::instance()->GetItemInsList().first(&ItemInstance::UID, partsWorkshop().targetItemUID);
}

}  // namespace

void PartsProductionPart::onFirstActive() {
  caption(Title, "[10144]");
  caption(ChooseTitle, "[10146]");
  caption(buttonConfirm, "[10151]");
  buttonBackward->clicked.add(this, [] { partsWorkshop().OnBackClick(); });
  ButtonAddSound::addNormalBtnSound(buttonQuality)->clicked.add(this, &PartsProductionPart::onQualiyBtnClick);
  ButtonAddSound::addOKBtnSound(buttonConfirm)->clicked.add(this, &PartsProductionPart::onConfirmClick);
  for (size_t i = 0; i < boxes.size(); ++i) {
    // Boxes are numbered from 1 here, so the first one, at i = 0, reports 1 and leaves 0 free for
    // "none chosen".
    boxes[i]->tapped.add(this, [this, i] { onRankClick(static_cast<uint8_t>(i + 1)); });
    boxes[i]->Item->onLongPressCB = [this, i] { showDetails(*boxes[i]->Item); };
  }
}

// The first callback hides this page and the second brings it back. Both hold a Ref and test it,
// as the page may be gone by the time they run.
void PartsProductionPart::showDetails(ButtonGiftItem& item) {
  const auto setShown = [page = Ref(this)](bool isShown) {
    return [page, isShown] {
      if (page) page->object().setActive(isShown);
    };
  };
  item.CommonLongPressAction(*partsWorkshop().object().parent(), setShown(false), setShown(true), nullptr,
                             true);
}

void PartsProductionPart::init() {
  // setResourse() returns early when there is no recipe. The dashes and the bluePrintID of 0 then
  // remain, instead of the values of the blueprint before.
  for (const auto& label : {MoneyLabel, ResourceSLabel, ResourceCLabel}) writeOn(label, "-");
  bluePrintID = 0;
  selectedRankID = 0;
  buildCount = 1;
  engine::foresee("templates", PartAnimation::prefabPath);  // which comes with the answer
  setupGrid();
  setResourse();
}

void PartsProductionPart::setupGrid() {
  // Hidden before the early returns below, so that no box of the previous blueprint stays in view.
  for (const auto& box : boxes) box->object().setActive(false);
  const auto owned = blueprint();
  if (!owned) return;
  const auto item = DataManager::instance()->GetItemDataList().first(&ItemDSData::ID, owned->ItemID);
  const auto sure =
      PostDSManager::Instance()->GetPartsCreateInfoList().first(&PartsCreateInfo::ID, owned->ItemID);
  // Place 0 is read for a weapon, places 1 to 4 for the four boxes of a part. A missing row or a
  // short list gives null.
  const auto sureAt = [&](size_t place) {
    return sure && place < sure->MustGetItems.size() ? sure->MustGetItems[place] : nullptr;
  };
  if (!item) return;
  if (item->FunctionType == makesWeapon)
    boxes.front()->show(Localize::Get("[WORKSHOP_WEAPON]"), "input_weapon", sureAt(0));
  // A weapon keeps its single box at any count, while the boxes of a part are offered only when
  // one is built.
  if (item->FunctionType != makesPart || buildCount > 1) return;
  constexpr std::array placeholders{"input_chest", "input_leg", "input_hand", "input_backpack"};
  // The box at i = 0 takes the text "[FILTN0004_0001]" and the sure item at place 1. More than
  // four boxes would run past the placeholders, and at() would throw.
  for (size_t i = 0; i < boxes.size(); ++i)
    boxes[i]->show(Localize::Get(engine::formatText("[FILTN0004_{0:0000}]", i + 1)), placeholders.at(i),
                   sureAt(i + 1));
}

void PartsProductionPart::setResourse() {
  // With selectedRankID 2 the box at i = 1 is marked; with 0 none is, as i + 1 starts at 1.
  for (size_t i = 0; i < boxes.size(); ++i) boxes[i]->select(selectedRankID == i + 1);
  const auto store = DataManager::instance();
  const auto owned = blueprint();
  const auto recipe =
      owned ? store->GetPartCreateDataList().first(&PartCreateDS::ID, owned->ItemID) : nullptr;
  if (!recipe) return;
  writeOn(buttonQuality, std::to_string(buildCount));
  const auto item = store->GetItemDataList().first(&ItemDSData::ID, owned->ItemID);
  if (!item) return;
  bluePrintID = recipe->ID;
  showBlueprint(*item);
  // The fee depends on the rarity of the item and is due only for a chosen box, so it is worked
  // out again after each tap.
  tmoney = selectedRankID ? Common::RareUpgradeMoney.at(static_cast<size_t>(item->Rare)) : 0;
  // Prices are for one piece and are multiplied here: 500 at a count of 3 is written as 1,500.
  for (const auto& [label, price] : {std::pair{TMoneyLabel, tmoney},
                                     {ResourceSLabel, recipe->ResourceS},
                                     {ResourceCLabel, recipe->ResourceC},
                                     {MoneyLabel, recipe->Money}})
    writeOn(label, engine::formatText("{0:#,0}", price * buildCount));
}

void PartsProductionPart::showBlueprint(const ItemDSData& item) {
  if (item.FunctionType == makesWeapon) caption(tipsLabel, "[10232]");
  if (item.FunctionType == makesPart) caption(tipsLabel, buildCount > 1 ? "[10231A]" : "[10231]");
  writeOn(ItemName, item.Name);
  showSprite(ItemFarme, spriteOf(Common::PRareFrame, item.Rare));
  showSprite(ItemRare, spriteOf(Common::RareText, item.Rare));
  showSprite(PlanRare, spriteOf(Common::CreateRare, item.CreateRare));
  // requestFor() picks the ImageManager method that suits the item, and the slot's callback goes
  // along with the request to take the picture.
  PictureSlot::of(ItemIcon)->show([&](PictureSlot::Answer answer) {
    (ImageManager::Instance().get()->*ImageManager::requestFor(item))(item.PINID, std::move(answer),
                                                                      ImageManager::Policy::NO_RETRY);
  });
}

// Another tap takes the choice back.
void PartsProductionPart::onRankClick(uint8_t box) {
  const auto owned = blueprint();
  const auto item =
      owned ? DataManager::instance()->GetItemDataList().first(&ItemDSData::ID, owned->ItemID) : nullptr;
  // The box of a weapon has the same tap handler but offers no choice, so its taps end here.
  if (!item || item->FunctionType != makesPart) return;
  selectedRankID = selectedRankID == box ? 0 : box;
  setResourse();
}

void PartsProductionPart::onQualiyBtnClick() {
  constexpr int64_t mostAtOnce = 10;
  const auto owned = blueprint();
  if (!owned) return;
  // The count lies between 1 and the smaller of the stock and ten: 4 blueprints allow 4, 25 allow
  // 10.
  ShopCntPanel::Create()
      ->setdefInput(std::to_string(buildCount))
      ->setMax(std::min(owned->Count, mostAtOnce))
      ->setMin(1)
      ->setTitle(Localize::Get("[M21066]"))
      ->setOkBtnText(Localize::Get("[20678]"))
      ->setOkdo([self = Ref(this)](int64_t count) -> LCB {
        if (self) self->setCount(static_cast<int32_t>(count));
        return nullptr;
      });
}

void PartsProductionPart::setCount(int32_t count) {
  buildCount = count;
  // Cleared before the redraw, so that setResourse() brings tmoney to 0 and onConfirmClick() no
  // longer asks about a fee.
  if (count > 1) selectedRankID = 0;  // boxes are for a single part
  setupGrid();
  setResourse();
}

void PartsProductionPart::onConfirmClick() {
  if (!selectedRankID) return sendRequest();
  // Only the choice of a box costs the extra fee, so only then is the player asked. tmoney is the
  // whole fee, since a choice goes with a count of 1.
  ScreenManager::instance()->ShowMessage(Localize::Get("[10238]"), Localize::Get("[10240]", tmoney),
                                         {this, [this] { sendRequest(); }}, nullptr);
}

void PartsProductionPart::sendRequest() const {
  if (partsWorkshop().asking.isWaiting()) return;
  // The snapshot has to be taken before the request goes out: the workshop's showBuilt() later
  // compares the collection with it.
  GiftRelatedStaticFunc::MakeSnapShotOfCollection();
  partsWorkshop().asking.send(make<RequestCreatePartsOrWeapon>(
      {.bluePrintID = bluePrintID, .boxID = selectedRankID, .count = buildCount}));
  engine::foresee("templates", PartAnimation::prefabPath);  // which comes with the answer
}
