/*
 * Wires the menu of the workshop: each of its three ways sets an action on the one
 * UpgradePilotPanel and then changes that panel's part, while the back button hands over to the
 * same panel. It also sets up the assistant and the campaign's sign. The campaign is looked up
 * once, at the first activation, so a menu that stays open does not notice its start or end.
 */
#include "pilots/PilotMenuPart.h"

#include "assets/ButtonAddSound.h"
#include "core/async/HelpDelayer.h"
#include "data/persist/ConfigData.h"
#include "data/store/DataManager.h"
#include "engine/ui/Sprite.h"
#include "home/adjutant/AdjutantPanel.h"
#include "pilots/UpgradePilotPanel.h"
#include "ui/widgets/captions.h"

#include <cmath>

COMPONENT(PilotMenuPart, buttonBackward, ButtonUpgrade, ButtonSell, ButtonShow, Adjparent, SuccessUpObject)

using Action = UpgradePilotPanel::curAction;
using Page = UpgradePilotPanel::nextPanel;

namespace {

constexpr int pictures = 3;

// Both ends belong to the campaign, to the whole second.
bool isCampaignOn() {
  const auto store = DataManager::instance();
  const int64_t start = store->getGvarIntDef("GreatSuccessStartTime", 0);
  const int64_t end = store->getGvarIntDef("GreatSuccessEndTime", 0);
  // A bound that is not set comes back as 0, and without both bounds there is no campaign.
  if (start <= 0 || end <= 0) return false;
  const auto since = [&](int64_t time) {
    // Seconds from the given time until now, negative before it. Rounding keeps the ends inside:
    // 0.4 seconds past the end becomes 0 and still counts, 0.6 becomes 1 and does not.
    return std::nearbyint((DataManager::CurrentDateTime() - DataManager::getToTime(time)).totalSeconds());
  };
  return since(start) >= 0 && since(end) <= 0;
}

}  // namespace

void PilotMenuPart::onFirstActive() {
  // Selling goes straight to the selected part; the other two begin at the target part.
  const std::tuple<Ref<engine::Button>, const char*, Action, Page> ways[]{
      {ButtonUpgrade, "[10164]", Action::upgrade, Page::TargetPart},
      {ButtonShow, "[10163]", Action::show, Page::TargetPart},
      {ButtonSell, "[10165]", Action::sell, Page::SelectedPart}};
  for (const auto& [button, text, action, page] : ways) {
    caption(button, text);
    ButtonAddSound::addNormalBtnSound(button)->clicked.add(this, [action, page] {
      // The action is set first, so that it is in force when changePart runs.
      UpgradePilotPanel::instance->m_action = action;
      UpgradePilotPanel::instance->changePart(page, false);
    });
  }
  buttonBackward->clicked.add(this, [] { UpgradePilotPanel::instance->OnBackClick(); });
  AdjutantPanel::Create(*Adjparent, false)->setup(ConfigData::Instance()->GetInt("[DEF_AdjutantID]", 0));
  showCampaign();
}

void PilotMenuPart::showCampaign() {
  constexpr float pictureTime = 0.333f;
  const bool isOn = isCampaignOn();
  SuccessUpObject->object().setActive(isOn);
  const auto tile = ButtonUpgrade->component<engine::Sprite>();
  // The face is changed on the tile for now and on the button as its normal state.
  tile->sprite = ButtonUpgrade->normalSprite = isOn ? "success_up" : "UI_blue_box";
  ButtonUpgrade->pressedSprite = isOn ? "success_up_on" : "UI_blue_box_on";
  if (!isOn) return;
  // The counter lives in the callback and the first picture already stands, so the left edge of
  // the part goes to 1/3, 2/3, 0 and round again, each a third of the strip wide.
  HelpDelayer::Instance()->SetTimeInterval_Safe(pictureTime, this, [this, shown = 0]() mutable {
    shown = (shown + 1) % pictures;
    SuccessUpObject->part = {static_cast<float>(shown) / pictures, 0, 1.0f / pictures, 1};
  });
}
