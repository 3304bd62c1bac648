#include "engine/input/deviceEvents.h"

#include "engine/core/Engine.h"
#include "engine/core/log.h"
#include "engine/draw/Display.h"
#include "engine/input/Input.h"
#include "engine/view/Screen.h"

#include <SDL.h>

namespace engine {
namespace {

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

bool takesOneFinger = false;

// A key that is held writes on in a text, but closes one screen and sends one message.
bool repeats(Key key) { return key != Key::back && key != Key::enter; }

// The window counts in its own units from the top; pixels run from the bottom.
Vec2 toPixels(const Display& display, SDL_Window* window, int x, int y) {
  int width = 1, height = 1;
  SDL_GetWindowSize(window, &width, &height);
  const auto across = static_cast<float>(x) / static_cast<float>(width);
  const auto down = static_cast<float>(y) / static_cast<float>(height);
  return {across * static_cast<float>(display.width()), (1 - down) * static_cast<float>(display.height())};
}

void take(const SDL_Event& event, Display& display) {
  Engine& engine = Engine::get();
  Input& input = module<Input>();
  switch (event.type) {
    case SDL_QUIT:
      engine.quit();
      break;
    case SDL_APP_DIDENTERBACKGROUND:
      engine.paused.raise(true);
      break;
    case SDL_APP_WILLENTERFOREGROUND:
      engine.paused.raise(false);
      break;
    case SDL_WINDOWEVENT:
      if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED) engine.focused.raise(true);
      if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) engine.focused.raise(false);
      break;
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP: {
      // A finger comes as a mouse too; it has its own events.
      if (event.button.which == SDL_TOUCH_MOUSEID || event.button.button != SDL_BUTTON_LEFT) break;
      const Vec2 at =
          toPixels(display, SDL_GetWindowFromID(event.button.windowID), event.button.x, event.button.y);
      event.type == SDL_MOUSEBUTTONDOWN ? input.press(Input::mouse, at) : input.release(Input::mouse);
      break;
    }
    case SDL_MOUSEMOTION:
      if (event.motion.which == SDL_TOUCH_MOUSEID) break;
      input.move(Input::mouse, toPixels(display, SDL_GetWindowFromID(event.motion.windowID), event.motion.x,
                                        event.motion.y));
      break;
    case SDL_MOUSEWHEEL:
      input.scroll(event.wheel.preciseY);
      break;
    case SDL_FINGERDOWN:
    case SDL_FINGERMOTION:
    case SDL_FINGERUP: {
      const Vec2 at{event.tfinger.x * static_cast<float>(display.width()),
                    (1 - event.tfinger.y) * static_cast<float>(display.height())};
      const int id = static_cast<int>(event.tfinger.fingerId);
      if (takesOneFinger && SDL_GetNumTouchFingers(event.tfinger.touchId) > 1 && !input.touch(id)) break;
      if (event.type == SDL_FINGERDOWN) input.press(id, at);
      if (event.type == SDL_FINGERMOTION) input.move(id, at);
      if (event.type == SDL_FINGERUP) input.release(id);
      break;
    }
    case SDL_KEYDOWN:
      for (const auto& known : keys)
        if (known.code == event.key.keysym.sym && (!event.key.repeat || repeats(known.key)))
          input.key(known.key);
      break;
    case SDL_TEXTINPUT:
      input.type(event.text.text);
      break;
    default:
      break;
  }
}

}  // namespace

void setMultiTouch(bool enabled) { takesOneFinger = !enabled; }

void takeDeviceEvents(Display& display) {
  SDL_Event event;
  while (SDL_PollEvent(&event)) guarded("device", [&] { take(event, display); });
  guarded("window size", [&] { module<Screen>().resize(display.width(), display.height()); });
}

}  // namespace engine
