/*
 * Shows a weapon's master row at the weapon's level, with its effects, conditions and skills, and
 * handles the lock and the way back. `setDetail` leads: it has the weapon found by `show`, then
 * passes the row to one method for each section. Whether its argument is a UID or a master ID
 * depends on `UpgradePartsPanel::isDetailUID`, which the opener sets beforehand. A `returnAction`
 * marks a panel that was opened outside of the workshop's pages.
 */
#include "robots/workshop/UpgradeWeaponDetailPanel.h"

#include "assets/ButtonAddSound.h"
#include "core/sprites.h"
#include "data/store/DataManager.h"
#include "home/HomeStatus.h"
#include "net/NetworkManager.h"
#include "robots/workshop/AdditionalPartDetail.h"
#include "robots/workshop/UpgradePartsPanel.h"
#include "rules/formulas.h"
#include "ui/widgets/captions.h"
#include "ui/widgets/marks.h"
#include "wire/master/parts.h"

COMPONENT(UpgradeWeaponDetailPanel, buttonBackward, lockButton, LockSprite, nameLabel, riftbornNameLabel,
          IconPar, gridObject, atkLabel, atkTimeLabel, timeLabel, hitLabel, cdLabel, rangeLabel, counterLabel,
          rangeTypeLabel, type01Label, counterEffectLabel, BigTypeLabel, statusTypeLabel, statusLabel,
          type03Label, costLabel, costCaption, atkCaption, timeCaption, hitCaption, cdCaption, rangeCaption,
          counterCaption, rangeTypeCaption, type01Caption, counterEffectCaption, bigGroupCaption,
          statusCaption, type03Caption, titleCaption, condiCaption, counterEffSprite, RobotSprite,
          NationSprite, NorConditionPar, NoConditionPar, normalPart, AdditionalPart, AdditionalPartDe,
          setDetail)
SCREEN(UpgradeWeaponDetailPanel)

namespace {

// Builds the key first and then looks up its text: `[WRT{0:0000}]` with 7 becomes `[WRT0007]`.
std::string numbered(const char* key, int32_t number) {
  return Localize::Get(engine::formatText(key, number));
}

}  // namespace

void UpgradeWeaponDetailPanel::onFirstActive() {
  ButtonAddSound::addCancelBtnSound(buttonBackward)
      ->clicked.add(this, &UpgradeWeaponDetailPanel::onBackClick);
  ButtonAddSound::addNormalBtnSound(lockButton)->clicked.add(this, [this] { onLockClick(); });
  NetworkManager::RequestLockCardEvent.add(
      this, [this](const Ptr<ResponseLockCard>& reply) { lockcardResponse(reply); });
  HomeStatus::MenuEvent.add(this, &UpgradeWeaponDetailPanel::HidePanelM);
}

void UpgradeWeaponDetailPanel::onBackClick() {
  // Asked before `removeThis`, as the panel's own fields should not be read once it is removed.
  // With a `returnAction`, as the popups set, the workshop is not told, even if one is open.
  const bool isWorkshops = !returnAction;
  removeThis();
  if (isWorkshops && UpgradePartsPanel::instance) UpgradePartsPanel::instance->OnDetailBackClick();
}

void UpgradeWeaponDetailPanel::setDetail(int64_t weaponID) {
  const Equipment* weapon = show(false, weaponID);
  if (!weapon) return;
  const auto store = DataManager::instance();
  const auto row = store->GetWeaponDataList().first(&WeaponDSData::ID, weapon->ID);
  const auto brought = store->GetRobotPartDataList().first(&RobotPartsDSData::ID, row->AdditionalPartID);
  showFigures(*row, weapon->LV);
  showEffects(*row);
  showConditions(*row);
  // Three cases: a part that the weapon brings shows its own skills in place of the weapon's; a
  // weapon without such a part shows its six; an ID whose part has no row shows none.
  if (brought)
    showSkills({brought->Skill01ID, brought->Skill02ID, brought->Skill03ID});
  else if (row->AdditionalPartID == 0)
    showSkills({row->IconID, row->IconID2, row->IconID3, row->Skill01ID, row->Skill02ID, row->Skill03ID});
  else
    showSkills({});
  AdditionalPart->setActive(static_cast<bool>(brought));
  normalPart->setActive(!brought);
  // The part has no level of its own here and is shown at the weapon's.
  if (brought) AdditionalPartDe->setup(*brought, weapon->LV);
}

void UpgradeWeaponDetailPanel::showEffects(const WeaponDSData& row) const {
  caption(titleCaption, "[20280A]");
  caption(rangeTypeCaption, "[20273]");
  caption(counterEffectCaption, "[20275]");
  caption(statusCaption, "[20277]");
  const std::string area = std::to_string(row.AttackRangeValue1);
  // Type 0 has no text, so the number stands alone. With type 2 and value 3, the text of
  // `[WRT0002]` is followed by 3.
  writeOn(rangeTypeLabel, row.AttackRangeType ? numbered("[WRT{0:0000}]", row.AttackRangeType) + area : area);
  writeOn(counterEffectLabel, std::to_string(row.ShieldRate) + "%");
  writeOn(statusTypeLabel, row.StatusID ? numbered("[WSTUS{0:0000}]", row.StatusID) : "");
  writeOn(statusLabel, std::to_string(row.StatusRate) + "%");
  constexpr std::array shieldDef{"", "Orange_shield"};
  // `DELStatus` serves as the index into the table, so 1 gives the orange shield.
  showSprite(counterEffSprite, spriteOf(shieldDef, row.DELStatus));
}

void UpgradeWeaponDetailPanel::showConditions(const WeaponDSData& row) const {
  caption(condiCaption, "[20280B]");
  showSprite(NationSprite, spriteOf(Common::CountryIcon, row.RobotCountry));
  showSprite(RobotSprite, Common::GetRobotCategoryIcon(row.RobotType));
  // Moves the icon either way, not just into the grid, so that a condition left from a weapon
  // shown before does not stay there.
  const auto place = [this](const Ref<engine::Sprite>& condition, bool holds) {
    condition->object().setParent(holds ? &NorConditionPar->object() : NoConditionPar.get(),
                                  Object::Keep::local);
  };
  // 0 means that the weapon asks for nothing in this respect. With a country but no type, the
  // nation's icon goes into the grid, the robot's goes out of it, and the caption stays visible.
  place(NationSprite, row.RobotCountry != 0);
  place(RobotSprite, row.RobotType != 0);
  // Only after both icons have their parent, so that the grid lays out just those that remain in
  // it.
  NorConditionPar->place();
  condiCaption->object().setActive(row.RobotCountry != 0 || row.RobotType != 0);
}
