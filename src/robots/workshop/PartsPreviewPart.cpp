/*
 * Leads an enhancement through two pages: what it costs, then what it brings. `init` resets the
 * choices and opens the first page, and every change there redraws it from `isCertain_` and the
 * workshop's target and material. The next page previews either a level gained or, at the cap, the
 * items to evolve into. Confirming sends the request, after a question where there was a choice or
 * a price. The target is looked up anew at each step, and without one the step stops.
 */
#include "robots/workshop/PartsPreviewPart.h"

#include "assets/ButtonAddSound.h"
#include "assets/SoundManager.h"
#include "data/store/DataManager.h"
#include "engine/ui/foresee.h"
#include "rewards/items/ItemDetailPanel.h"
#include "robots/garage/AssemblyDetail.h"
#include "robots/garage/AssemblyWeaponDetail.h"
#include "robots/workshop/ButtonEvolutionRank.h"
#include "robots/workshop/PartAnimation.h"
#include "robots/workshop/UpgradePartsPanel.h"
#include "robots/workshop/sheets.h"
#include "rules/GuildCommon.h"
#include "rules/enhancing.h"
#include "ui/panels/ScreenManager.h"
#include "ui/widgets/captions.h"
#include "wire/master/shop.h"
#include "wire/master/workshop.h"
#include "wire/player/account.h"
#include "wire/player/workshop.h"

COMPONENT(PartsPreviewPart, ResoursePart, ConfirmPart, Title, buttonBackward, Target, Material, ButtonTarget,
          ButtonMaterial, ButtonNextPage, buttonPayUpgrade, ReformGo, Reform2Go, ResourceCLabel,
          ResourceSLabel, MoneyLabel, payLabel, confirmLabel, NoNextReformLabel, enhacneLight, percentSprite,
          Result, UpLevelPart, EvolutionPart, PreviewPartsPart, PreviewWeaponPart, oldPartDetail,
          newPartDetail, oldWeaponDetail, newWeaponDetail, choices, buttonConfirm)

using Action = UpgradePartsPanel::curAction;
using Page = UpgradePartsPanel::nextPanel;

namespace {

constexpr engine::Color notChosen{0.3f, 0.3f, 0.3f, 1};

// A gap between them offers none.
size_t choiceCount(const Equipment& item) {
  // Counts the ids before the first zero, provided that only zeros follow. Ids 11, 12, 0 give 2;
  // 11, 0, 12 give 0, as do zeros alone.
  const auto end = std::ranges::find(item.rankUps, 0);
  return std::any_of(end, item.rankUps.end(), [](int32_t id) { return id != 0; })
             ? 0
             : static_cast<size_t>(end - item.rankUps.begin());
}

}  // namespace

void PartsPreviewPart::onFirstActive() {
  using Handler = void (PartsPreviewPart::*)();
  for (const auto& [button, action] :
       {std::pair<Ref<engine::Button>, Handler>{ButtonNextPage, &PartsPreviewPart::onNextPageClick},
        {buttonConfirm, &PartsPreviewPart::onConfirmClick},
        {buttonPayUpgrade, &PartsPreviewPart::onPayClick}})
    ButtonAddSound::addOKBtnSound(button)->clicked.add(this, action);
  ButtonAddSound::addNormalBtnSound(ButtonTarget)->clicked.add(this, [this] { chooseFromList(false); });
  ButtonAddSound::addNormalBtnSound(ButtonMaterial)->clicked.add(this, [this] { chooseFromList(true); });
  buttonBackward->clicked.add(this, &PartsPreviewPart::onBackClick);
  for (const Ref<NeededItem>& item : {ReformGo, Reform2Go})
    item->tapped.add(this, &PartsPreviewPart::onShowDetail);
  for (size_t i = 0; i < choices.size(); ++i)
    ButtonAddSound::addNormalBtnSound(choices[i]->button)->clicked.add(this, [this, i] { choose(i); });
}

// --- what it costs ---

void PartsPreviewPart::init() {
  // Cleared before the page is drawn, so that no choice, material or certain success carries over
  // from an earlier item.
  selectableReform = isCertain_ = false;
  selectedRankID = 1;
  ::caption(NoNextReformLabel, "[10138A]");
  ::caption(confirmLabel, "[10138]");
  ::caption(payLabel, "[10139]");
  partsWorkshop().targetLv = 1;
  partsWorkshop().materialUID = 0;
  engine::foresee("templates", PartAnimation::prefabPath);  // which comes with the answer
  setResourcePage();
}

void PartsPreviewPart::setResourcePage() {
  ResoursePart->setActive(true);
  ConfirmPart->setActive(false);
  enhacneLight->sprite = isCertain_ ? "Guild_GreenLight" : "Guild_RedLight";
  ::caption(buttonPayUpgrade, isCertain_ ? "[20312B]" : "[20312C]");
  const auto item = partsWorkshop().target();
  if (!item) return;
  caption(*item);
  partsWorkshop().targetLv = item->LV;
  Target->show(*item);
  // Worked out before `showCosts` writes it; `onConfirmClick` later names the same sum in its
  // question.
  money = certainSuccessPrice(item->LV, item->Reform);
  showCosts(*item);
  // Below the cap only the way on is offered. At the cap with a rank above, the material slot
  // joins it; at the cap without one, only the note remains.
  NoNextReformLabel->object().setActive(item->isAtCap() && !item->canRankUp());
  ButtonMaterial->object().setActive(item->isAtCap() && item->canRankUp());
  ButtonNextPage->object().setActive(!item->isAtCap() || item->canRankUp());
  if (item->isAtCap() && item->canRankUp()) showMaterial(*item);
}

void PartsPreviewPart::caption(const Equipment& item) {
  // The truth values serve as indices: a weapon below its cap takes "[10135]", a part at its cap
  // "[10132]".
  const char* const titles[2][2]{{"[10135]", "[10136]"}, {"[10131]", "[10132]"}};
  ::caption(Title, titles[item.isPart][item.isAtCap()]);
}

void PartsPreviewPart::showCosts(const Equipment& item) {
  const auto store = DataManager::instance();
  const auto row = store->GetPartUpLvDataList().first(&PartUpLvDS::ID, item.UpLVCostID);
  // Without a cost row the labels, the chance and the pay button keep what they showed before.
  if (!row) return;
  const EnhanceCost cost = enhanceCost(*row, item.LV);
  ReformGo->show(row->ReformID, cost.Reform);
  Reform2Go->show(row->Reform2ID, cost.Reform2);
  writeNeed(ResourceSLabel, cost.ResourceS, store->accountData()->ResourceS);
  writeNeed(ResourceCLabel, cost.ResourceC, store->accountData()->ResourceC);
  writeOn(MoneyLabel, std::to_string(isCertain_ ? money : 0));

  const int32_t chance = successRate(cost, GuildCommon::getGuildBuildChanceUPVal());
  // Certain success is not offered at the cap, nor where the chance is already 100. Once chosen it
  // stays visible below the cap, so that it can be taken back.
  buttonPayUpgrade->object().setActive(!item.isAtCap() && (isCertain_ || chance < 100));
  showChance(isCertain_ ? 100 : chance);
}

void PartsPreviewPart::showChance(int32_t percent) {
  // Fills the digits from the last to the first and pads with zeros: on three sprites 75 shows as
  // 0, 7, 5.
  for (size_t i = percentSprite.size(); i-- > 0; percent /= 10)
    percentSprite[i]->sprite = "UI_text_" + std::to_string(percent % 10);
}

// Until one is chosen it shows, darkly, that one of the same kind serves.
void PartsPreviewPart::showMaterial(const Equipment& item) {
  partsWorkshop().needMaterialID = item.ID;
  // While `materialUID` is 0 nothing is chosen and the target itself stands in as the pattern.
  // Either way the mark shows level 1.
  const auto chosen = equipment(item.isPart, partsWorkshop().materialUID);
  Material->show(chosen ? *chosen : item, 1);
  Material->Icon->color = chosen ? engine::Color{} : notChosen;
}

void PartsPreviewPart::onPayClick() {
  // The light, the button's text, the price and the chance all depend on this, hence the full
  // redraw.
  isCertain_ = !isCertain_;
  setResourcePage();
}

void PartsPreviewPart::onNextPageClick() {
  // Only `showChoices` raises it again, so a mere gain of a level must not inherit it from an
  // earlier preview.
  selectableReform = false;
  // Below the highest level no material is asked for; from there on one must have been chosen, or
  // the error appears.
  if (partsWorkshop().targetLv < Equipment::highestLevel || partsWorkshop().materialUID)
    return setConfirmData();
  ScreenManager::instance()->ShowError(Localize::Get("[10249]"), Localize::Get("[10250]"));
}

void PartsPreviewPart::onBackClick() {
  // Back goes one step at a time: from the preview to the costs, and from the costs out of this
  // page.
  if (!ConfirmPart->isActiveSelf()) return partsWorkshop().OnBackClick();
  SoundManager::PlaySE(SoundDefine::SE_BACK);
  setResourcePage();
}

void PartsPreviewPart::chooseFromList(bool isMaterial) const {
  // Target and material are picked on the same page, which can tell them apart by `m_action`.
  partsWorkshop().m_action = isMaterial ? Action::material : Action::upgrade;
  partsWorkshop().changePart(Page::targetPart, false);
}

void PartsPreviewPart::onShowDetail(int32_t item) {
  const auto row = DataManager::instance()->GetItemDataList().first(&ItemDSData::ID, item);
  // While one detail panel is open, further taps do nothing.
  if (!row || ItemDetailPanel::instance) return;
  ItemDetailPanel::Create(*partsWorkshop().object().parent(), row)
      ->getActionHandle()
      ->SetRoute(ItemDetailPanel::ChangePanel, LinkCallBack::FromCB(this, [] {
                   partsWorkshop().returnAction = [] {};  // something else comes than the main menu
                   UpgradePartsPanel::HidePanel();
                 }));
}

// --- what it brings ---

void PartsPreviewPart::setConfirmData() {
  ResoursePart->setActive(false);
  ConfirmPart->setActive(true);
  const auto item = partsWorkshop().target();
  if (!item) return;
  caption(*item);
  partsWorkshop().targetLv = item->LV;
  ::caption(buttonConfirm, item->isAtCap() ? "[10223A]" : "[10223]");
  Result->show(*item, item->LV + 1);
  UpLevelPart->setActive(!item->isAtCap());
  EvolutionPart->setActive(item->isAtCap());
  // Exactly one of the two previews is filled, matching the half made visible above.
  item->isAtCap() ? showChoices(*item) : showGrowth(*item);
}

void PartsPreviewPart::showGrowth(const Equipment& item) {
  const bool asPart = showSheets(item, {oldPartDetail, oldWeaponDetail}, item.LV);
  // At level 4 the old sheet shows 4 and the new one 5, with 4 handed along as the level to
  // compare with.
  showSheets(item, {newPartDetail, newWeaponDetail}, item.LV + 1, item.LV);
  PreviewPartsPart->setActive(asPart);
  PreviewWeaponPart->setActive(!asPart);
}

void PartsPreviewPart::showChoices(const Equipment& item) {
  const size_t count = choiceCount(item);
  // A single way up needs no choice, so by itself it raises no question on confirming.
  selectableReform = count > 1;
  for (size_t i = 0; i < choices.size(); ++i) {
    choices[i]->object().setActive(i < count);
    if (i >= count) continue;
    choices[i]->itemID = item.rankUps[i];
    if (const auto result = equipmentRow(item.isPart, item.rankUps[i])) choices[i]->show(*result);
  }
  // Ranks are kept from 1 and tiles from 0. The last chosen rank 2 of a part marks tile 1 again; a
  // weapon starts at the first tile.
  choose(item.isPart ? selectedRankID - 1u : 0);
}

void PartsPreviewPart::choose(size_t rank) {
  selectedRankID = static_cast<uint8_t>(rank + 1);
  for (size_t i = 0; i < choices.size(); ++i) choices[i]->selected->setActive(i == rank);
}

void PartsPreviewPart::onConfirmClick() {
  // A free enhancement without a choice goes out at once. With both a choice and a price, the text
  // for the choice is used, and it too receives the sum.
  if (!selectableReform && !isCertain_) return sendRequest();
  ScreenManager::instance()->ShowMessage(Localize::Get("[10238]"),
                                         Localize::Get(selectableReform ? "[10239A]" : "[10239]", money),
                                         {this, [this] { sendRequest(); }}, nullptr);
}

void PartsPreviewPart::sendRequest() const {
  const auto item = partsWorkshop().target();
  // A second confirmation while an answer is pending sends nothing.
  if (!item || partsWorkshop().asking.isWaiting()) return;
  const auto request = make<RequestEnhacePartsOrWeapon>({.uid = item->UID,
                                                         .type = item->isPart ? 0 : 1,
                                                         .enhacneMode = isCertain_,
                                                         .upRankChoice = selectedRankID});
  // A material goes along only at the cap; a gain of a level uses up no other part or weapon.
  if (item->isAtCap()) request->materialUIDList = {partsWorkshop().materialUID};
  // Stored before sending, so the item asked about is in place whenever the answer comes.
  partsWorkshop().asked = item;
  partsWorkshop().asking.send(request);
  engine::foresee("templates", PartAnimation::prefabPath);  // which comes with the answer
}
