// A button of the story. A tap on it runs the event that is bound to its name.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Picture.h"
#include "story/stage/CanvasObject.h"

namespace Novel {

class ButtonObject : public CanvasObject {
 public:
  void set(const Params& said) override;
  bool canBeTapped() const override { return isShow && rootObject->isActive(); }

 protected:
  void setAlpha(float alpha) override;

 private:
  bool goToCorner(const std::string& anchor);  // the others leave it where it is
  void onClick();

  Ref<engine::Picture> picture;
};

}  // namespace Novel
