/*
 * Fills the labels of a window from whichever half of the pair is set, once setup is called after
 * creation; a war expedition also gets a line for its type, which a normal one leaves blank.
 */
#include "war/expeditions/ExpeditionDetailPanel.h"

#include "assets/ButtonAddSound.h"
#include "engine/text/format.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "rules/war/NationWarCommon.h"
#include "ui/widgets/captions.h"
#include "wire/master/expeditions.h"

COMPONENT(ExpeditionDetailPanel, TitleCaption, TypeLabel, DetailLabel, ButtonClose)

void ExpeditionDetailPanel::onFirstActive() {
  ButtonAddSound::addCancelBtnSound(ButtonClose)->clicked.add(this, &ExpeditionDetailPanel::removeThis);
}

void ExpeditionDetailPanel::setup(const Expedition& expedition) {
  gData = expedition;
  // The war half is looked at first. With both halves null the labels keep their former texts.
  if (const auto& [war, normal] = expedition; war) {
    writeOn(TitleCaption, NationWarCommon::getExpeditionName(war));
    caption(TypeLabel, "[20501]",
            Localize::Get(engine::formatText("[ExpeditionType{0:0000}]", war->expeditType)));
    writeOn(DetailLabel, NationWarCommon::getExpeditionDescription(war));
  } else if (normal) {
    writeOn(TitleCaption, normal->Name);
    writeOn(TypeLabel, "");
    writeOn(DetailLabel, normal->CondDescription);
  }
}
