/*
 * Shows a status as a layered icon and opens the shared detail panel for it. An icon holds either
 * a live status or only a row of the master data; both Setup overloads end in UpdateIcon, and
 * ShowDetail picks the panel's overload by what is there. Press and hover both lead to ShowDetail,
 * which notes whether this icon has the panel open.
 */
#include "battle/view/details/StatusIcon.h"

#include "battle/combat/Status.h"
#include "battle/view/details/StatusDetailPanel.h"
#include "core/async/GetOrAddComponent.h"
#include "data/store/DataManager.h"
#include "engine/core/Engine.h"
#include "engine/ui/Sprite.h"
#include "engine/view/Collider.h"
#include "ui/widgets/skillSign.h"
#include "wire/master/skills.h"

COMPONENT(StatusIcon, spriteBG, spriteIcon1, spriteIcon2, spriteCover)

Ref<StatusIcon> StatusIcon::Create(Object& parent, bool canHover) {
  const auto made = engine::Engine::get().templates.instantiate("prefabs/UI/Status Icon", &parent);
  // Without its collider the icon receives no touches and so never opens the panel.
  if (const auto area = made->component<engine::Collider>()) area->setEnabled(canHover);
  return GetOrAddComponent<StatusIcon>(*made);
}

void StatusIcon::Setup(Ptr<Status> src, bool enabling, int32_t size) {
  // Returning here leaves the icon as it was, shown or hidden.
  if (!src || !src->srcData) return;
  status = std::move(src);
  statusEnabled = enabling;
  UpdateIcon(*status->srcData, size);
  if (spriteCover) spriteCover->setActive(!enabling);
}

void StatusIcon::Setup(int32_t statusID, int32_t size) {
  const auto row = DataManager::instance()->GetStatusDataList().first(&StatusDSData::ID, statusID);
  if (!row) return;
  dsData = row;
  UpdateIcon(*row, size);
  if (spriteCover) spriteCover->setActive(false);
}

void StatusIcon::UpdateIcon(const StatusDSData& row, int32_t size) {
  // Needed for an icon that Reset has hidden and that is now used again.
  object().setActive(true);
  sID = row.ID;
  const std::array layers{spriteBG, spriteIcon1, spriteIcon2};
  showSign(layers, StatusDetailPanel::ground(row), row.IconID, row.IconID2);
  for (const auto& sprite : layers) sprite->resize(size, size);
}

void StatusIcon::Reset() {
  status = nullptr;
  for (const auto& sprite : {spriteBG, spriteIcon1, spriteIcon2}) sprite->sprite = "";
  object().setActive(false);
}

// It can go while the mouse lies on it, and hears of no release then.
void StatusIcon::onDisabled() {
  // The panel is shared, so an icon that did not open it must not close it: another icon may be
  // using it.
  if (isTold) ShowDetail(false);
}

void StatusIcon::ShowDetail(bool b) {
  isTold = b;
  const auto popup = StatusDetailPanel::instance;
  // A scene may have no panel; then the icon only shows itself.
  if (!popup) return;
  // A live status goes before a bare row, as it also knows its owner and duration.
  if (!b)
    popup->Hide();
  else if (status)
    popup->Show(*status, object().position(), statusEnabled);
  else if (dsData)
    popup->Show(*dsData, object().position());
}
