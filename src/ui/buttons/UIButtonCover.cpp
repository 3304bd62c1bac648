/*
 * Turns the light of a button on and off with presses, hovering and selection, and restyles
 * certain back buttons once. The events go through `light`, which runs `start` first, so the setup
 * is done whichever comes first, an event or the first activation. As `start` puts the light out,
 * it has to come before the wanted state is set.
 */
#include "ui/buttons/UIButtonCover.h"

#include "engine/core/Engine.h"
#include "engine/input/Input.h"
#include "engine/text/text.h"
#include "engine/ui/Button.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/WidgetCollider.h"

COMPONENT(UIButtonCover, coverGo)

namespace {

constexpr const char* topRightSprite = "UI_playerInfo_TopRight";

bool isNamed(const Object* object, std::initializer_list<std::string_view> names) {
  return object && std::ranges::any_of(
                       names, [&](auto name) { return engine::equalIgnoringCase(object->name(), name); });
}

}  // namespace

void UIButtonCover::onFirstActive() { start(); }

void UIButtonCover::start() {
  if (std::exchange(mStarted, true)) return;
  restyleBackButton();
  if (coverGo) coverGo->setActive(false);
}

void UIButtonCover::onEnabled() {
  // `onDisabled` put the light out, so a button that comes back under a resting mouse is lit again
  // here.
  if (mStarted) light(engine::module<engine::Input>().hovered() == &object());
}

void UIButtonCover::light(bool lit) {
  start();
  if (coverGo) coverGo->setActive(lit);
}

void UIButtonCover::onSelect(bool selected) {
  // Being selected lights the button only for a controller; losing the selection darkens it in any
  // case.
  if (!selected || engine::module<engine::Input>().isByController()) light(selected);
}

void UIButtonCover::restyleBackButton() {
  const Object* parent = object().parent();
  const Object* above = parent ? parent->parent() : nullptr;
  const bool isInCorner = isNamed(parent, {"Top Right"});
  // The names may match at the parent, the one above it or the next one up. That last one may be
  // null, which `isNamed` takes as no match.
  if (!isNamed(&object(), {"Button Backward", "Button Backward (1)"}) || !above ||
      !(isInCorner || isNamed(above, {"Top Right widget", "Top Right"}) ||
        isNamed(above->parent(), {"Top Right widget"})))
    return;
  const Object* ground = object().find("Background");
  const auto sprite = ground ? ground->component<engine::Sprite>() : nullptr;
  if (!sprite || (*sprite->sprite != "second_0012_Back_Btn" && *sprite->sprite != topRightSprite)) return;
  sprite->atlas = engine::Atlas::load("UI/Atlas/AssemblyUI");
  auto* area = object().existing<engine::WidgetCollider>();
  // Half of what is lacking to 164.31 goes into the margin: a width of 100 adds 32.155, while one
  // of 200 takes 17.845 off.
  if (const auto touched = area ? area->bounds() : std::nullopt)
    area->margin.x += (164.31f - touched->size.x) / 2;
  if (auto* button = object().existing<engine::Button>()) button->normalSprite = topRightSprite;
  sprite->sprite = topRightSprite;
  sprite->takeNaturalSize();
  object().setLocalPosition(isInCorner ? engine::Vec3(-44, -31.8f, 0) : engine::Vec3(524, 288.2f, 0));
  if (!coverGo) return;
  coverGo->setLocalPosition({-20, 1, 0});
  if (const auto cover = coverGo->component<engine::Sprite>()) cover->resize(126, 58);
}
