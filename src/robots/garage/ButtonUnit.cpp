/*
 * Makes a button labelled with a robot's name and hands its id to the garage's AssemblyUnit on a
 * tap. AssemblyPanel::instance must exist by then.
 */
#include "robots/garage/ButtonUnit.h"

#include "core/Debug.h"
#include "data/store/DataManager.h"
#include "engine/ui/Button.h"
#include "robots/garage/AssemblyPanel.h"
#include "robots/garage/AssemblyUnit.h"
#include "wire/player/inventory.h"

COMPONENT(ButtonUnit, nameLabel)

Ref<ButtonUnit> ButtonUnit::Create(Object& parent, int64_t uid) {
  const auto button = BaseCreatable::Create(parent);
  button->id = uid;
  // For an unknown robot the label stays as the prefab has it, but the id is kept.
  if (const auto robot = DataManager::instance()->GetRobotInsList().first(&RobotInstance::UID, uid))
    button->nameLabel->text = std::string(robot->GroupName);
  return button;
}

void ButtonUnit::onFirstActive() {
  component<engine::Button>()->clicked.add(this, [this] {
    Debug::Log("OnClick:", id);
    AssemblyPanel::instance->m_assemblyUnit->onButtonUnitClick(id);
  });
}
