/*
 * Fills the details of one part and handles the way out of them. setDetail() gets the part through
 * the inherited show() and adds the catalogue figures, captions and skills. Closing leads back
 * into the workshop only if no returnAction was set.
 */
#include "robots/workshop/UpgradePartsDetailPanel.h"

#include "assets/ButtonAddSound.h"
#include "data/store/DataManager.h"
#include "home/HomeStatus.h"
#include "net/NetworkManager.h"
#include "robots/workshop/UpgradePartsPanel.h"
#include "ui/widgets/captions.h"
#include "ui/widgets/marks.h"
#include "wire/master/parts.h"

COMPONENT(UpgradePartsDetailPanel, buttonBackward, lockButton, LockSprite, nameLabel, riftbornNameLabel,
          IconPar, gridObject, costLabel, nationLabel, landSprite, hpLabel, posLabel, affordLabel,
          mobileLabel, compLabel, moveLabel, apLabel, aeLabel, csfLabel, hpCaption, posCaption, landCaption,
          nationCaption, affordCaption, mobileCaption, compCaption, moveCaption, apCaption, aeCaption,
          csCaption, costCaption, setDetail)
SCREEN(UpgradePartsDetailPanel)

void UpgradePartsDetailPanel::onFirstActive() {
  ButtonAddSound::addCancelBtnSound(buttonBackward)->clicked.add(this, &UpgradePartsDetailPanel::onBackClick);
  ButtonAddSound::addNormalBtnSound(lockButton)->clicked.add(this, [this] { onLockClick(); });
  // The lock is confirmed by an event from the network, not by the click, so the reply is handled
  // separately.
  NetworkManager::RequestLockCardEvent.add(
      this, [this](const Ptr<ResponseLockCard>& reply) { lockcardResponse(reply); });
  HomeStatus::MenuEvent.add(this, &UpgradePartsDetailPanel::HidePanelM);
}

void UpgradePartsDetailPanel::onBackClick() {
  // Read before removeThis(), so that nothing of the panel's own is needed afterwards. The
  // workshop itself may be gone, hence the test of its instance.
  const bool isWorkshops = !returnAction;
  removeThis();
  if (isWorkshops && UpgradePartsPanel::instance) UpgradePartsPanel::instance->OnDetailBackClick();
}

void UpgradePartsDetailPanel::setDetail(int64_t partID) {
  // Looked up by Landform, so the order matters: 2 stands for "ms_type_airforce".
  constexpr std::array landDef{"", "ms_type_army", "ms_type_airforce", "ms_type_navy", ""};
  const Equipment* part = show(true, partID);
  if (!part) return;
  const auto row = DataManager::instance()->GetRobotPartDataList().first(&RobotPartsDSData::ID, part->ID);
  showFigures(*row, part->LV);
  caption(landCaption, "[20258]");
  caption(nationCaption, "[20259]");
  caption(affordCaption, "[20260]");
  caption(costCaption, "[20266D]");
  costLabel->text = std::to_string(row->Cost);
  // The number is padded to four digits, so Country 3 gives the key "[N0003]".
  caption(nationLabel, engine::formatText("[N{0:0000}]", row->Country));
  showSprite(landSprite, spriteOf(landDef, row->Landform));
  showSkills({row->Skill01ID, row->Skill02ID, row->Skill03ID});
}
