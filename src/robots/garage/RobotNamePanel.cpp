/*
 * Opens a box with the present name in its input and, on confirmation, gives the typed text to the
 * garage's UnitStatusPart. Create fills the input; closing the box by the other button changes
 * nothing.
 */
#include "robots/garage/RobotNamePanel.h"

#include "assets/ButtonAddSound.h"
#include "robots/garage/AssemblyPanel.h"
#include "robots/garage/UnitStatusPart.h"
#include "ui/widgets/captions.h"

COMPONENT(RobotNamePanel, TitleLabel, ButtonChange, ButtonClose, NmaeInput)
SCREEN(RobotNamePanel)

Ref<RobotNamePanel> RobotNamePanel::Create(Object& parent, const std::string& name) {
  const auto box = BaseUIPanel::Create(parent);
  box->NmaeInput->text = name;
  return box;
}

void RobotNamePanel::OninitDo() {
  caption(TitleLabel, "[20700]");
  caption(NmaeInput, "[20701]");
  caption(ButtonChange, "[10032]");
  ButtonAddSound::addNormalBtnSound(ButtonChange)->clicked.add(this, &RobotNamePanel::onSettingClick);
  ButtonAddSound::addNormalBtnSound(ButtonClose)->clicked.add(this, &RobotNamePanel::onCloseClick);
}

void RobotNamePanel::onSettingClick() {
  const auto& garage = AssemblyPanel::instance;
  // The name is taken only while the status page is open. Otherwise it is dropped, and the box
  // closes all the same.
  if (garage && garage->isOpen(AssemblyPanel::nextPanel::StatusPart))
    garage->m_UnitStatusPart->ChangeName(*NmaeInput->text);
  removeThis();
}
