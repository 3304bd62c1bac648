/*
 * Builds the panel, sets its texts and adds a row for each name and count; the back button removes
 * the panel. The methods that change the rows lay out the grid again and return the panel, so
 * calls can be chained.
 */
#include "ui/lists/ListItemPanel.h"

#include "assets/ButtonAddSound.h"
#include "engine/ui/Button.h"
#include "engine/ui/Grid.h"
#include "ui/lists/OneLabelLabel.h"
#include "ui/widgets/captions.h"

COMPONENT(ListItemPanel, ButtonBack, titleLabel, gridObject)
COMPONENT(OneLabelLabel, NameLabel, CountLabel)

using Self = ListItemPanel::Self;

Self ListItemPanel::Create(Object& parent, const std::string& title) {
  const auto panel = BaseUIPanel::Create(parent);
  caption(panel->ButtonBack, "[20007]");
  panel->titleLabel->text = title;
  return panel;
}

void ListItemPanel::onFirstActive() {
  ButtonAddSound::addCancelBtnSound(ButtonBack)->clicked.add(this, &ListItemPanel::removeThis);
}

Self ListItemPanel::addItem(const std::string& title, const std::string& count) {
  const auto row = OneLabelLabel::Create(gridObject->object());
  row->NameLabel->text = title;
  row->CountLabel->text = count;
  gridObject->place();
  return this;
}

Self ListItemPanel::addItems(const std::vector<std::pair<std::string, std::string>>& items) {
  for (const auto& [name, count] : items) addItem(name, count);
  return this;
}

Self ListItemPanel::clearItems() {
  // The rows must be gone before the grid is laid out, or it could still keep places for them.
  for (const auto& row : gridObject->object().children()) row->destroyNow();
  gridObject->place();
  return this;
}
