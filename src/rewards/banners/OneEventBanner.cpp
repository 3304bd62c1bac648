/*
 * Fills a banner with the picture of a leaflet row and hands that row to OnClickCB on a tap. The
 * owner sets the callback; without one a tap does nothing.
 */
#include "rewards/banners/OneEventBanner.h"

#include "assets/ButtonAddSound.h"
#include "core/async/GetOrAddComponent.h"
#include "engine/core/Engine.h"
#include "rewards/banners/EventBannerTexture.h"
#include "ui/buttons/DragDetection.h"
#include "ui/lists/RestrictedReboundingSV.h"
#include "wire/master/home.h"

COMPONENT(OneEventBanner, icon, SelectButton)

Ref<OneEventBanner> OneEventBanner::Create(Object& parent) {
  return GetOrAddComponent<OneEventBanner>(
      *engine::Engine::get().templates.instantiate("prefabs/Main Menu/OneHomeBanner", &parent));
}

void OneEventBanner::onFirstActive() {
  ButtonAddSound::addNormalBtnSound(SelectButton)->clicked.add(this, &OneEventBanner::OnClickk);
  GetOrAddComponent<DragDetection>(*this)->OnActivePluse.add(this, &OneEventBanner::onDragDetected);
}

void OneEventBanner::init(const Ptr<LeafletDS>& dsd) {
  gdata = dsd;
  const auto picture = GetOrAddComponent<EventBannerTexture>(*icon);
  picture->icon = icon;
  picture->setImg_full(dsd->PicName);
}

void OneEventBanner::OnClickk() {
  if (OnClickCB) OnClickCB(gdata);
}

void OneEventBanner::onDragDetected(engine::Vec2 delta) {
  // The nearest strip above gets the drag, however deep the banner sits in it; without a strip the
  // drag is dropped. A delta.x of 5 gives the step 1, and -5 gives -1, as does 0.
  for (Object* above = object().parent(); above; above = above->parent())
    if (const auto strip = above->component<RestrictedReboundingSV>())
      return strip->MovePage(delta.x > 0 ? 1 : -1, false, false);
}
