/*
 * Opens help pages when its button is clicked. The names come from the config entry that `pages`
 * names, split at '|', and the viewer is called from the callback of the banner preparation.
 */
#include "tutorial/HelpButton.h"

#include "assets/ButtonAddSound.h"
#include "core/edition.h"
#include "data/persist/ConfigData.h"
#include "engine/ui/Button.h"
#include "rewards/banners/EventBannerManager.h"
#include "tutorial/TutorialManager.h"

COMPONENT(HelpButton, pages)

void HelpButton::onFirstActive() {
  ButtonAddSound::addNormalBtnSound(component<engine::Button>())->clicked.add(this, &HelpButton::onHelpClick);
  if (Common::isPaidElsewhere()) object().setActive(false);
}

// Not over another screen, should the player have gone on meanwhile.
void HelpButton::onHelpClick() {
  const auto names = ConfigData::Instance()->GetStringList(pages, '|');
  // The callback takes its own copy of the names, as this method has returned by then.
  EventBannerManager::PrepareEventBanners(names, true)->SafeSetCB(this, [this, names] {
    if (isActive()) TutorialManager::Instance()->ShowBattleTutorial(names);
  });
}
