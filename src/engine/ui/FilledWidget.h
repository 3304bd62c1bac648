// What sprites and pictures share: either can be shown in part, as a bar that fills or a clock that runs
// down.
#pragma once

#include "engine/ui/Widget.h"

namespace engine {

class FilledWidget : public Widget {
 public:
  enum class Fill {
    horizontal,  // from the left
    vertical,    // from below
    radial       // from the top, as a clock's hand goes
  };

  Look<Fill> fillDirection{this, Fill::horizontal};
  Look<float> fillAmount{this, 1};
  Look<bool> fillFromEnd{this, false};  // from the other end, or against the clock
  Watched<Blend, Widget, Change::order> blend{this, Blend::alpha};

 protected:
  // The quads of the part that is shown, of a picture that lies at `uv` in its texture.
  void drawFilled(std::vector<Quad>& out, const Rect& uv) const;

 private:
  void drawRadial(std::vector<Quad>& out, const Rect& uv, float amount) const;
};

}  // namespace engine
