/*
 * Empties SDL's event queue before a frame and turns what it finds into calls on Input, Engine,
 * Stage and the display. `take` sorts each event by type and passes it to a helper, which converts
 * positions to pixels from the lower left and drops what Input should not see. Two values outlive
 * an event: whether one finger alone counts, and where the stick stands. The stick is turned into
 * panning after the queue is empty, because SDL reports an axis when it changes and not while it
 * is held still.
 */
#include "engine/input/deviceEvents.h"

#include "engine/core/Engine.h"
#include "engine/core/log.h"
#include "engine/draw/Display.h"
#include "engine/input/Input.h"
#include "engine/view/Screen.h"
#include "engine/view/Stage.h"

#include <SDL.h>

namespace engine {
namespace {

// `takeKey` drops a key that has no row here. Letters need none, since they arrive as
// SDL_TEXTINPUT.
constexpr struct {
  SDL_Keycode code;
  Key key;
} keys[] = {
    {SDLK_ESCAPE, Key::back},    {SDLK_AC_BACK, Key::back}, {SDLK_RETURN, Key::enter},
    {SDLK_KP_ENTER, Key::enter}, {SDLK_TAB, Key::tab},      {SDLK_LEFT, Key::left},
    {SDLK_RIGHT, Key::right},    {SDLK_UP, Key::up},        {SDLK_BACKSPACE, Key::backspace},
    {SDLK_DOWN, Key::down},      {SDLK_HOME, Key::home},    {SDLK_END, Key::end},
    {SDLK_DELETE, Key::remove},
};

constexpr struct {
  SDL_GameControllerButton button;
  Key key;
} buttons[] = {
    {SDL_CONTROLLER_BUTTON_DPAD_LEFT, Key::left}, {SDL_CONTROLLER_BUTTON_DPAD_RIGHT, Key::right},
    {SDL_CONTROLLER_BUTTON_DPAD_UP, Key::up},     {SDL_CONTROLLER_BUTTON_DPAD_DOWN, Key::down},
    {SDL_CONTROLLER_BUTTON_B, Key::back},
};

bool takesOneFinger = false;
Vec2 stick{0, 0};  // where a controller's left one stands, from -1 to 1

// A key that is held writes on in a text, but closes one screen and sends one message.
bool repeats(Key key) { return key != Key::back && key != Key::enter; }

// The window counts in its own units from the top; pixels run from the bottom.
Vec2 toPixels(const Display& display, SDL_Window* window, int x, int y) {
  // Starting from 1 keeps the divisions below off zero if SDL writes no size.
  int width = 1, height = 1;
  SDL_GetWindowSize(window, &width, &height);
  // Going by shares of the window also covers screens with several pixels to a window unit. In a
  // window of 800 by 600 over 1600 by 1200 pixels, the point (200, 150) gives 0.25 and 0.25, hence
  // the pixel (400, 900).
  const auto across = static_cast<float>(x) / static_cast<float>(width);
  const auto down = static_cast<float>(y) / static_cast<float>(height);
  return {across * static_cast<float>(display.width()), (1 - down) * static_cast<float>(display.height())};
}

// A finger comes as a mouse too; it has its own events.
void takeMouse(const SDL_Event& event, const Display& display) {
  Input& input = module<Input>();
  const auto at = [&](const auto& mouse) {
    return toPixels(display, SDL_GetWindowFromID(mouse.windowID), mouse.x, mouse.y);
  };
  if (event.type == SDL_MOUSEMOTION) {
    if (event.motion.which != SDL_TOUCH_MOUSEID) input.move(Input::mouse, at(event.motion));
    return;
  }
  // SDL_Event is a union, so `button` may be read here because motion has already returned.
  // Without the test for SDL_TOUCH_MOUSEID a finger would press twice: under its own id and as the
  // mouse.
  if (event.button.which == SDL_TOUCH_MOUSEID || event.button.button != SDL_BUTTON_LEFT) return;
  if (event.type == SDL_MOUSEBUTTONDOWN)
    input.press(Input::mouse, at(event.button));
  else
    input.release(Input::mouse);
}

void takeFinger(const SDL_Event& event, const Display& display) {
  Input& input = module<Input>();
  const SDL_TouchFingerEvent& finger = event.tfinger;
  // SDL gives fingers as shares of the window from 0 to 1, so no window size is needed. On 1000 by
  // 2000 pixels, (0.25, 0.1) becomes (250, 1800).
  const Vec2 at{finger.x * static_cast<float>(display.width()),
                (1 - finger.y) * static_cast<float>(display.height())};
  const int id = static_cast<int>(finger.fingerId);
  // A finger that Input already holds as a touch passes even while others are down, so that its
  // moves and its release still arrive.
  if (takesOneFinger && SDL_GetNumTouchFingers(finger.touchId) > 1 && !input.touch(id)) return;
  if (event.type == SDL_FINGERDOWN) input.press(id, at);
  if (event.type == SDL_FINGERMOTION) input.move(id, at);
  if (event.type == SDL_FINGERUP) input.release(id);
}

void takeKey(const SDL_KeyboardEvent& event) {
  for (const auto& known : keys)
    if (known.code == event.keysym.sym && (!event.repeat || repeats(known.key)))
      module<Input>().key(known.key);
}

void takeController(const SDL_Event& event) {
  // SDL sends buttons and axes of opened controllers, so one is opened as soon as it appears.
  if (event.type == SDL_CONTROLLERDEVICEADDED) SDL_GameControllerOpen(event.cdevice.which);
  // A stick that was pushed when its controller went away would otherwise pan on. Controllers
  // share this one value, so the removal of any of them resets it.
  if (event.type == SDL_CONTROLLERDEVICEREMOVED) stick = {0, 0};
  if (event.type == SDL_CONTROLLERBUTTONDOWN)
    for (const auto& known : buttons)
      if (known.button == event.cbutton.button) module<Input>().key(known.key);
  if (event.type != SDL_CONTROLLERAXISMOTION) return;
  // The axis runs from -32768 to 32767, so 16384 becomes 0.5. SDL counts y downwards, hence the
  // minus sign for y below.
  const float place = static_cast<float>(event.caxis.value) / 32768;
  if (event.caxis.axis == SDL_CONTROLLER_AXIS_LEFTX) stick.x = place;
  if (event.caxis.axis == SDL_CONTROLLER_AXIS_LEFTY) stick.y = -place;
}

// It pans as long as it is held, and rests anywhere near the middle.
void panByStick() {
  constexpr float restful = 0.25f, speed = 5;
  // The length is measured, not each axis: (0.2, 0.2) is about 0.28 long and pans, though neither
  // part passes 0.25. Multiplying by the frame's time keeps the speed independent of the frame
  // rate; a full push to the right with a delta of 0.02 pans by 0.1.
  if (glm::length(stick) > restful) module<Input>().pan(stick * (speed * Engine::get().clock.realDelta()));
}

void takeWindow(uint8_t event, Display& display) {
  switch (event) {
    case SDL_WINDOWEVENT_FOCUS_GAINED:
      return Engine::get().focused.raise(true);
    case SDL_WINDOWEVENT_FOCUS_LOST:
      return Engine::get().focused.raise(false);
    case SDL_WINDOWEVENT_HIDDEN:
    case SDL_WINDOWEVENT_MINIMIZED:
      module<Stage>().rests = true;
      return;
    case SDL_WINDOWEVENT_SHOWN:
    case SDL_WINDOWEVENT_RESTORED:
    case SDL_WINDOWEVENT_EXPOSED:
      module<Stage>().rests = false;
      // SDL also reports a window as exposed that was never hidden, so this can run without a rest
      // before it.
      return display.forget();
    default:
      return;
  }
}

void take(const SDL_Event& event, Display& display) {
  Engine& engine = Engine::get();
  switch (event.type) {
    case SDL_QUIT:
      return engine.quit();
    case SDL_APP_DIDENTERBACKGROUND:
      return engine.paused.raise(true);
    case SDL_APP_WILLENTERFOREGROUND:
      return engine.paused.raise(false);
    case SDL_WINDOWEVENT:
      return takeWindow(event.window.event, display);
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
    case SDL_MOUSEMOTION:
      return takeMouse(event, display);
    case SDL_MOUSEWHEEL:
      // `preciseY` keeps the fractions of a step that smooth wheels and touchpads send.
      return module<Input>().scroll(event.wheel.preciseY);
    case SDL_FINGERDOWN:
    case SDL_FINGERMOTION:
    case SDL_FINGERUP:
      return takeFinger(event, display);
    case SDL_KEYDOWN:
      return takeKey(event.key);
    case SDL_TEXTINPUT:
      return module<Input>().type(event.text.text);
    default:
      return takeController(event);
  }
}

}  // namespace

void setMultiTouch(bool enabled) { takesOneFinger = !enabled; }

void takeDeviceEvents(Display& display) {
  SDL_Event event;
  while (SDL_PollEvent(&event)) guarded("device", [&] { take(event, display); });
  // After the loop, so that it uses the newest position of the stick, and once a frame however
  // many axis events came.
  panByStick();
  // The size is handed on in each frame, which is why `takeWindow` has no case for a resized
  // window.
  guarded("window size", [&] { module<Screen>().resize(display.width(), display.height()); });
}

}  // namespace engine
