// A banner in the strip of the home menu: a tap follows its link, a drag turns the page.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Picture.h"
#include "ui/lists/InfiniteItemBehavior.h"

struct LeafletDS;

class OneEventBanner : public Component {
 public:
  Ref<engine::Picture> icon;
  Ref<engine::Button> SelectButton;

  std::function<void(const Ptr<LeafletDS>&)> OnClickCB;

  static Ref<OneEventBanner> Create(Object& parent);
  void init(const Ptr<LeafletDS>& dsd);

  void onFirstActive() override;

 private:
  void OnClickk();
  void onDragDetected(engine::Vec2 delta);

  Ptr<LeafletDS> gdata;
};
