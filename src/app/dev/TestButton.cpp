/*
 * Looks up the row of statusID on each hover change and shows it in the shared panel at this
 * object's position; an ID without a row hides the panel, as leaving does.
 */
#include "app/dev/TestButton.h"

#include "battle/view/details/StatusDetailPanel.h"
#include "data/store/DataManager.h"
#include "wire/master/skills.h"

COMPONENT(TestButton, statusID)

void TestButton::onHover(bool over) {
  const auto& panel = StatusDetailPanel::instance;
  if (!panel) return;
  const auto row = DataManager::instance()->GetStatusDataList().first(&StatusDSData::ID, statusID);
  if (over && row)
    panel->Show(*row, object().position());
  else
    panel->Hide();
}
