/*
 * Wires the buttons of the workshop's first page, each to an action and the page it opens, and
 * sets up the adjutant.
 */
#include "robots/workshop/PartsMenuPart.h"

#include "assets/ButtonAddSound.h"
#include "data/persist/ConfigData.h"
#include "home/adjutant/AdjutantPanel.h"
#include "robots/workshop/UpgradePartsPanel.h"
#include "ui/widgets/captions.h"

COMPONENT(PartsMenuPart, ButtonUpgrade, ButtonProduce, ButtonSell, ButtonShow, buttonBackward, Adjparent)

using Action = UpgradePartsPanel::curAction;
using Page = UpgradePartsPanel::nextPanel;

void PartsMenuPart::onFirstActive() {
  const std::tuple<Ref<engine::Button>, const char*, Action, Page> ways[]{
      {ButtonProduce, "[10140]", Action::production, Page::targetPart},
      {ButtonUpgrade, "[10141]", Action::upgrade, Page::targetPart},
      {ButtonSell, "[10142]", Action::sell, Page::SelectedPart},
      {ButtonShow, "[10182]", Action::detail, Page::targetPart}};
  // Three of the four ways open the same page and differ only in `m_action`, so that must be set
  // before `changePart`.
  for (const auto& [button, text, action, page] : ways) {
    caption(button, text);
    // Action and page are captured by value, since the table is gone by the time of a click.
    ButtonAddSound::addNormalBtnSound(button)->clicked.add(this, [action, page] {
      UpgradePartsPanel::instance->m_action = action;
      UpgradePartsPanel::instance->changePart(page, false);
    });
  }
  ButtonAddSound::addCancelBtnSound(buttonBackward)->clicked.add(this, [] {
    UpgradePartsPanel::HidePanel();
  });
  AdjutantPanel::Create(*Adjparent, false)->setup(ConfigData::Instance()->GetInt("[DEF_AdjutantID]", 0));
}
