/*
 * Makes a row from an owned part's name and grade, and sends taps to the AssemblyParts of the open
 * garage, which must exist by then.
 */
#include "robots/garage/ButtonParts.h"

#include "engine/ui/Button.h"
#include "robots/garage/AssemblyPanel.h"
#include "robots/garage/AssemblyParts.h"
#include "rules/robots/ownedItems.h"
#include "wire/master/parts.h"

COMPONENT(ButtonParts, nameLabel, UnitNo, statusSprite, RareBG)

Ref<ButtonParts> ButtonParts::Create(Object& parent, int64_t uid, int32_t robot) {
  const auto row = BaseCreatable::Create(parent);
  row->PartsID = uid;
  // PartsID is already set, so a row whose part is not found still reports its id when tapped.
  if (const auto part = ownedPart(uid)) row->show(part.row->Name, part.row->Rare, robot);
  return row;
}

void ButtonParts::onFirstActive() {
  component<engine::Button>()->clicked.add(
      this, [this] { AssemblyPanel::instance->m_assemblyParts->onItemClick(PartsID); });
}
