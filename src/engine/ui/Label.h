// A text: wrapped, aligned, fitted into the widget's box, with colour codes inside, outline or shadow.
#pragma once

#include "engine/draw/text.h"
#include "engine/ui/Widget.h"

#include <string>

namespace engine {

class Label : public Widget {
 public:
  enum class Overflow {
    shrink,       // letters get smaller until the text fits the box
    clamp,        // what does not fit is left out
    grow,         // the box takes the size of the text
    growDownward  // only its height does
  };
  using Align = TextStyle::Align;
  using Effect = TextStyle::Effect;

  Look<std::string> text{this};
  Look<float> fontSize{this, 20};
  Look<bool> bold{this, false};
  Look<Overflow> overflow{this, Overflow::shrink};
  Look<Align> align{this, Align::center};
  Look<int> maxLines{this, 0};        // 0: any number
  Look<bool> colorCodes{this, true};  // off for what players have written
  Look<Vec2> spacing{this, Vec2(0)};
  Look<Effect> effect{this, Effect::none};
  Look<Color> effectColor{this, {0, 0, 0, 1}};
  Look<Vec2> effectDistance{this, Vec2(1)};
  Look<bool> gradient{this, false};
  Look<Color> gradientTop{this};
  Look<Color> gradientBottom{this};
  Look<float> magnified{this, 1};  // by what it lies in, for good: its letters are drawn that much sharper

  Vec2 textSize() const;                      // what the text takes up
  Vec2 roomFor(std::string_view text) const;  // what another one would, in one line
  std::string shownText() const;              // without colour codes, as it fits

  void onCreated() override { fitBox(); }
  void changed(Change change) override;

 protected:
  void draw(std::vector<Quad>& out) override;
  Paint paint() const override { return {Font::atlas()}; }
  bool isCrisp() const override { return true; }

 private:
  TextStyle style() const;
  void fitBox();

  bool fitting_ = false;
};

}  // namespace engine
