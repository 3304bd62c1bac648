/*
 * Shows one pilot's picture and closes at a tap. setup finds his row, starts the picture and keeps
 * the button off until showFigure reports back; onNextClick then destroys the popup and runs
 * onAllFinish.
 */
#include "pilots/PopupPilotPanel.h"

#include "assets/ButtonAddSound.h"
#include "data/store/DataManager.h"
#include "ui/panels/ScreenManager.h"
#include "ui/widgets/pilotMarks.h"
#include "wire/master/pilots.h"

COMPONENT(PopupPilotPanel, Face, fullscreenBtn, defOffset, needLoading)

void PopupPilotPanel::onFirstActive() {
  ButtonAddSound::addNormalBtnSound(fullscreenBtn)->clicked.add(this, &PopupPilotPanel::onNextClick);
}

// A tap counts once it is known whether there is a picture.
Ref<PopupPilotPanel> PopupPilotPanel::setup(int64_t pilotID) {
  const auto pilot = DataManager::instance()->GetPilotDataList().first(
      [=](const PilotDSData& row) { return row.ID == pilotID; });
  // For an unknown ID nothing is loaded and the button is left as it was.
  if (!pilot) return this;
  fullscreenBtn->object().setActive(false);
  if (needLoading) ScreenManager::instance()->ShowLoading(true, 0);
  // The popup may be gone when this runs, so self is tested, and needLoading is copied so that the
  // cover is lifted even then.
  showFigure(*pilot, Face, [self = Ref(this), isCovered = needLoading] {
    if (isCovered) ScreenManager::instance()->HideLoading(0);
    if (self) self->fullscreenBtn->object().setActive(true);
  });
  // Added to the place that showFigure gave the picture, so it has to follow that call.
  Face->object().setLocalPosition(Face->object().localPosition() + defOffset);
  return this;
}

void PopupPilotPanel::onNextClick() {
  // Taken out first, because HidePanel destroys the popup that holds it.
  const auto then = std::move(onAllFinish);
  HidePanel();
  if (then) then();
}

void PopupPilotPanel::HidePanel() {
  // The instance is cleared before the object goes, so a second call finds nothing to destroy.
  if (const auto closing = std::exchange(instance, nullptr)) closing->object().destroy();
}
