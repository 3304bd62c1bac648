/*
 * Finds a button on a screen or in a message box and sends it `onPress(false)` and `onClick`. The
 * search by name gathers the matching buttons, `rank` picks one, and `simButtonTrigger` presses it
 * if a hit test shows that a touch would arrive. The helpers for boxes and screens decide where to
 * look, and try cancel before confirm.
 */
#include "ui/panels/KilnInternalAuto.h"

#include "core/Debug.h"
#include "engine/core/Engine.h"
#include "engine/core/log.h"
#include "engine/input/Input.h"
#include "engine/text/text.h"
#include "engine/ui/Button.h"
#include "engine/ui/TextInput.h"
#include "engine/view/Camera.h"
#include "ui/panels/MessageBoxPanel.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "ui/panels/screens.h"

#include <algorithm>
#include <tuple>

namespace KilnInternalAuto {
namespace {

using engine::Button;

Ref<engine::Camera> cameraOf(const Object& object) {
  const auto above = object.componentInParents<engine::Camera>();
  return above ? above : engine::Camera::forLayer(object.layer);
}

// Whether a touch there would go to the button or to what lies on it.
bool isInReach(const Object& button) {
  const auto camera = cameraOf(button);
  if (!camera) return false;
  const auto face = button.component<engine::Widget>();
  const engine::Vec2 middle = face ? face->rect().center() : engine::Vec2(0);
  const engine::Rect area = camera->pixels();
  engine::Vec2 pixel = engine::Vec2(camera->worldToScreen(button.toWorld({middle, 0})));
  // A button whose middle lies outside the view is tested at the nearest pixel inside. Right and
  // top edges are exclusive: an area from 0 to 800 allows x from 0 to 799.
  pixel = glm::clamp(pixel, engine::Vec2(area.x, area.y), engine::Vec2(area.right(), area.top()) - 1.0f);
  const Ref<Object> hit = engine::module<engine::Input>().objectAt(pixel);
  return hit && hit->isWithin(button);
}

// Those that a finger would reach come first (a page's own button may lie below a dialog), then those that
// can be seen, then those on top.
std::tuple<bool, int, int> rank(const Button& button) {
  const Object& look = button.tweenTarget ? *button.tweenTarget : button.object();
  const auto face = look.component<engine::Widget>();
  // Compared from left to right, so (true, 0, 0) beats (false, 1, 50).
  return {isInReach(button.object()), face ? 1 : 0, face ? *face->depth : 0};
}

void answer(const Ref<Button>& cancel, const Ref<Button>& confirm) {
  if (cancel && cancel->object().isActive()) {
    Debug::Log("Press cancel button!!");
    // What `simButtonTrigger` returns is dropped; only the result of `guarded` decides whether the
    // confirm button gets its turn.
    if (engine::guarded("the back key", [&] { simButtonTrigger(&cancel->object()); })) return;
    Debug::Log("No cancel button!!");
  }
  if (!confirm || !confirm->object().isActive()) return;
  Debug::Log("Press Ok button!!");
  simButtonTrigger(&confirm->object());
}

}  // namespace

bool simButtonTrigger(Object* trans) {
  // The hit test applies to objects with a Button; others need only be active.
  if (!trans || !trans->isActive() || (trans->existing<Button>() && !isInReach(*trans))) return false;
  // Held by a Ref, since a handler of `onPress` may destroy the object before the click is sent.
  const Ref<Object> pressed = trans;
  engine::notify(pressed, &engine::TouchReceiver::onPress, false);
  engine::notify(pressed, &engine::TouchReceiver::onClick);
  return true;
}

bool clickBtnInc(const Object& lastChild, std::span<const std::string_view> BtnNames) {
  auto buttons = lastChild.componentsInChildren<Button>();
  std::erase_if(buttons, [&](const Ref<Button>& button) {
    return std::ranges::none_of(BtnNames,
                                [&](auto name) { return engine::equalIgnoringCase(button->name(), name); });
  });
  if (buttons.empty()) return false;
  const auto byRank = [](const Ref<Button>& button) { return rank(*button); };
  // The result is not passed on: a matching name counts as found even if the press is refused, so
  // `commonOKCancelClick` does not go on to confirm when a covered cancel button exists.
  simButtonTrigger(&(*std::ranges::max_element(buttons, {}, byRank))->object());
  return true;
}

bool commonOKCancelClick(const Object& lastChild) {
  return clickBtnInc(lastChild, cancelBtnNames) || clickBtnInc(lastChild, okBtnNames);
}

// True means that a box was open, whether or not one of its buttons took the press.
bool killMsgbox() {
  const auto& world = engine::Engine::get().world;
  if (const auto box = world.findComponent<MessageBoxPanel>())
    return killWarningMsgbox(*box), true;  // on top
  if (const auto box = world.findComponent<SimpleMessageBoxPanel>()) return killMsgbox(*box), true;
  return false;
}
void killMsgbox(const SimpleMessageBoxPanel& popedmsgbox) {
  answer(popedmsgbox.ButtonCancel, popedmsgbox.ButtonOK);
}
void killWarningMsgbox(const MessageBoxPanel& popedmsgbox) {
  answer(popedmsgbox.ButtonCancel, popedmsgbox.ButtonConfirm);
}

bool killTopUI() {
  // The order is the priority. The first panel shown decides alone: if it has no matching button,
  // the result is false and later names are not tried.
  for (const char* name : {"SimpleInputBox", "RobotNamePanel", "AnnouncementPanel", "ChargeShopPanel",
                           "BuyAPRecoverPanel", "AccountDetailPanel", "ChatPanel"})
    if (const auto panel = screens::shown(name)) return commonOKCancelClick(panel->object());
  return false;
}

Ref<Object> isExist(const std::string& path) { return engine::Engine::get().world.find(path); }
Ref<Object> isExistEnable(const std::string& path) {
  const auto found = isExist(path);
  return found && found->isActive() ? found : nullptr;
}

bool ClickIfExist(const std::string& Checkpath, const std::string& ClickPath) {
  // A missing or inactive target arrives as null, which `simButtonTrigger` answers with false.
  if (!isExistEnable(Checkpath) || !simButtonTrigger(isExistEnable(ClickPath).get())) return false;
  Debug::Log("clicked:", ClickPath);
  return true;
}

// Replaces the field's whole text; false if the object is missing, inactive or has no TextInput.
bool AutoInput(const std::string& Checkpath, const std::string& name) {
  const auto found = isExistEnable(Checkpath);
  const auto input = found ? found->component<engine::TextInput>() : nullptr;
  if (input) input->text = name;
  return static_cast<bool>(input);
}

}  // namespace KilnInternalAuto
