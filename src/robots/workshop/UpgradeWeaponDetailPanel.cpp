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
  showCaptions();
  showFigures(*row, weapon->LV);
  showConditions(*row);
  if (brought)
    showSkills({brought->Skill01ID, brought->Skill02ID, brought->Skill03ID});
  else if (row->AdditionalPartID == 0)
    showSkills({row->IconID, row->IconID2, row->IconID3, row->Skill01ID, row->Skill02ID, row->Skill03ID});
  else
    showSkills({});
  AdditionalPart->setActive(static_cast<bool>(brought));
  normalPart->setActive(!brought);
  if (brought) AdditionalPartDe->setup(*brought, weapon->LV);
}

void UpgradeWeaponDetailPanel::showCaptions() const {
  const std::pair<const Ref<engine::Label>&, const char*> captions[]{
      {titleCaption, "[20280A]"},        {atkCaption, "[20267]"},       {timeCaption, "[20268]"},
      {hitCaption, "[20269]"},           {cdCaption, "[20270]"},        {rangeCaption, "[20271]"},
      {counterCaption, "[20272]"},       {rangeTypeCaption, "[20273]"}, {type01Caption, "[20274]"},
      {counterEffectCaption, "[20275]"}, {bigGroupCaption, "[20276]"},  {statusCaption, "[20277]"},
      {type03Caption, "[20278]"},        {condiCaption, "[20280B]"}};
  for (const auto& [label, key] : captions) caption(label, key);
  costCaption->text = Localize::Get("[10107]") + ":";
}

void UpgradeWeaponDetailPanel::showFigures(const WeaponDSData& row, int32_t level) const {
  const auto number = [](int32_t value) { return std::to_string(value); };
  const auto counted = [&](int32_t value, const char* none) {
    return value < 1 ? Localize::Get(none) : number(value);
  };
  costLabel->text = number(row.Loading);
  atkLabel->text = number(Common::levelValuePartsWeapon(row.Attack, row.AttackUP, level));
  hitLabel->text = number(Common::levelValuePartsWeapon(row.Hit, row.HitUP, level));
  caption(atkTimeLabel, "[20280]", row.AttackTime);
  timeLabel->text = counted(row.Time, "[10220]");
  cdLabel->text = counted(row.CDTime, "[10219]");
  caption(rangeLabel, "[20279]", row.MinRange, row.MaxRange);
  caption(counterLabel, row.Squelch == 1 ? "[00035]" : "[00036]");
  rangeTypeLabel->text = (row.AttackRangeType ? numbered("[WRT{0:0000}]", row.AttackRangeType) : "") +
                         number(row.AttackRangeValue1);
  type01Label->text = numbered("[ET{0:0000}]", row.Type01);
  counterEffectLabel->text = number(row.ShieldRate) + "%";
  BigTypeLabel->text = numbered("[WC{0:0000}]", row.BigGroup);
  statusTypeLabel->text = row.StatusID ? numbered("[WSTUS{0:0000}]", row.StatusID) : "";
  statusLabel->text = number(row.StatusRate) + "%";
  type03Label->text = numbered("[DTCL{0:0000}]", row.Type03);
  constexpr std::array shieldDef{"", "Orange_shield"};
  showSprite(counterEffSprite, spriteOf(shieldDef, row.DELStatus));
}

void UpgradeWeaponDetailPanel::showConditions(const WeaponDSData& row) const {
  showSprite(NationSprite, spriteOf(Common::CountryIcon, row.RobotCountry));
  showSprite(RobotSprite, Common::GetRobotCategoryIcon(row.RobotType));
  const auto place = [this](const Ref<engine::Sprite>& condition, bool holds) {
    condition->object().setParent(holds ? &NorConditionPar->object() : NoConditionPar.get(),
                                  Object::Keep::local);
  };
  place(NationSprite, row.RobotCountry != 0);
  place(RobotSprite, row.RobotType != 0);
  NorConditionPar->place();
  condiCaption->object().setActive(row.RobotCountry != 0 || row.RobotType != 0);
}
