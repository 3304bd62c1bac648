#include "engine/draw/Display.h"

#include "engine/core/log.h"
#include "engine/draw/Changes.h"
#include "engine/draw/gpu.h"

#include <GLES3/gl3.h>
#include <SDL.h>

#ifdef __SANITIZE_ADDRESS__
// SDL looks for a session bus, and the bus library loses some memory on a desktop that has none. The software
// renderer now and then loses a picture of its own.
extern "C" const char* __lsan_default_suppressions() { return "leak:libdbus\nleak:swrast_dri"; }
extern "C" const char* __lsan_default_options() { return "print_suppressions=0"; }
// The leak checker guesses where a driver that was loaded late keeps its thread-local memory, and may crash
// there.
extern "C" const char* __asan_default_options() { return "intercept_tls_get_addr=0"; }
#endif

namespace engine {
namespace {

struct Context {
  Display::Kind kind = Display::Kind::none;
  SDL_Window* window = nullptr;
  SDL_GLContext gl = nullptr;
  uint32_t number = 0;
};

// Under the leak checker, a graphics driver that has been unloaded is blamed for all it ever held. There, a
// context stays open until the process ends, and the next display of the same kind takes it over.
#ifdef __SANITIZE_ADDRESS__
constexpr bool keepsContext = true;
#else
constexpr bool keepsContext = false;
#endif
Context kept;

void close(Context& context) {
  if (context.gl) SDL_GL_DeleteContext(context.gl);
  if (context.window) SDL_DestroyWindow(context.window);
  if (context.kind != Display::Kind::none) SDL_QuitSubSystem(SDL_INIT_VIDEO);
  context = {};
}

bool openWindow(Context& context, int width, int height, const std::string& title, uint32_t look) {
  const int place = SDL_WINDOWPOS_CENTERED;
  context.window = SDL_CreateWindow(title.c_str(), place, place, width, height, SDL_WINDOW_OPENGL | look);
  if (context.window) context.gl = SDL_GL_CreateContext(context.window);
  if (context.gl) return true;
  if (context.window) SDL_DestroyWindow(std::exchange(context.window, nullptr));
  return false;
}

Context open(Display::Kind kind, int width, int height, const std::string& title) {
  const bool hidden = kind == Display::Kind::offscreen;
  if (hidden) {
    SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_OVERRIDE);
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
  }
  Context context;
  if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return context;
  context.kind = kind;
  // What the library falls back to where there is no screen would run a game that nobody sees.
  if (!hidden && SDL_GetCurrentVideoDriver() == std::string_view("offscreen")) {
    close(context);
    SDL_SetError("there is no screen to open a window on");
    return context;
  }
  if (!hidden) SDL_InitSubSystem(SDL_INIT_GAMECONTROLLER);  // one may be plugged in, now or later
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
  SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);
  if (hidden)
    openWindow(context, 16, 16, title, SDL_WINDOW_HIDDEN);
  else
    openWindow(context, width, height, title, SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
  if (!context.gl) {
    close(context);
    return context;
  }
  SDL_GL_SetSwapInterval(hidden ? 0 : 1);
  static uint32_t opened = 0;
  context.number = ++opened;
  return context;
}

std::string driverName() { return reinterpret_cast<const char*>(glGetString(GL_RENDERER)); }

}  // namespace

struct Display::Surface {
  Context context;
  int width, height;
  gpu::Sheet sheet;  // what is drawn goes here, and from here onto the window
  Changes changes;
  bool keepsWindow = false;  // what has been shown stays in the window's buffer

  bool isPicture() const { return context.kind == Kind::offscreen; }
  void begin(int width, int height, bool smoothEdges) {
    gpu::smoothEdges(smoothEdges);
    sheet.drawOn(width, height);
  }
};

Display::Display(Kind kind, int width, int height, const std::string& title) : surface_(new Surface) {
  surface_->width = std::max(1, width);
  surface_->height = std::max(1, height);
  if (kind == Kind::none) return;
  if (gpu::isReady()) {
    logError("there is a display already; the second one draws nothing");
    return;
  }

  Context& context = surface_->context;
  if (kept.kind == kind) {
    context = std::exchange(kept, {});
  } else {
    context = open(kind, width, height, title);
    if (!context.gl) {
      logWarning(std::string("nothing will be drawn: ") + SDL_GetError());
      return;
    }
  }
  gpu::useContext(context.number);
  // On X11 this driver has a single buffer, and copies it to the screen. Others may take turns with several.
  const char* const windows = SDL_GetCurrentVideoDriver();
  surface_->keepsWindow =
      windows && std::string_view(windows) == "x11" && driverName().starts_with("llvmpipe");
  smoothEdges = kind == Kind::offscreen || hasGraphicsCard();
  surface_->begin(this->width(), this->height(), smoothEdges);
}

Display::~Display() {
  if (!canDraw()) return;
  gpu::useContext(0);
  if (keepsContext)
    kept = surface_->context;
  else
    close(surface_->context);
}

bool Display::canDraw() const { return surface_->context.gl; }

bool Display::hasGraphicsCard() const {
  if (!canDraw()) return false;
  // Mesa's and Google's drivers of these names draw with the processor.
  const std::string name = driverName();
  for (const char* processor : {"llvmpipe", "softpipe", "SwiftShader"})
    if (name.find(processor) != name.npos) return false;
  return true;
}

int Display::width() const {
  if (!canDraw() || surface_->isPicture()) return surface_->width;
  int width = 0;
  SDL_GL_GetDrawableSize(surface_->context.window, &width, nullptr);
  return width;
}

int Display::height() const {
  if (!canDraw() || surface_->isPicture()) return surface_->height;
  int height = 0;
  SDL_GL_GetDrawableSize(surface_->context.window, nullptr, &height);
  return height;
}

void Display::resize(int width, int height) {
  surface_->width = std::max(1, width);
  surface_->height = std::max(1, height);
  if (!canDraw()) return;
  if (surface_->isPicture())
    surface_->begin(surface_->width, surface_->height, smoothEdges);
  else
    SDL_SetWindowSize(surface_->context.window, width, height);
}

void Display::show(const std::function<void()>& draw) {
  begin();
  const auto places = surface_->changes.draw(width(), height(), [&] {
    gpu::clear(ground({0, 0, 0, 1}));
    draw();
  });
  if (places.empty() || !canDraw()) return;
  if (const GLenum error = glGetError())
    logError("the graphics driver reports error " + std::to_string(error));
  if (surface_->isPicture()) return;
  if (surface_->keepsWindow)
    for (const Rect& place : places) surface_->sheet.copyToWindow(place);
  else
    surface_->sheet.copyToWindow(ground({}).viewport);
  SDL_GL_SwapWindow(surface_->context.window);
}

void Display::spoil(const Rect& place) { surface_->changes.spoil(place); }
void Display::forget() { gpu::drawAnew(); }

void Display::clear(Color color) {
  begin();
  gpu::clear(ground(color));
  forget();
}

void Display::begin() {
  drawCount() = {};
  if (!canDraw()) return;
  gpu::sweep();
  surface_->begin(width(), height(), smoothEdges);
}

View Display::ground(Color color) const {
  View whole;
  whole.viewport = {0, 0, static_cast<float>(width()), static_cast<float>(height())};
  whole.clearsColor = true;
  whole.background = color;
  return whole;
}

Image Display::read() const {
  Image image(width(), height(), {0, 0, 0, 1});
  if (!canDraw()) return image;
  surface_->sheet.copyTo(image);
  // What is drawn has its colours multiplied with their alpha, a picture has not.
  for (size_t i = 0; i < image.pixels.size(); i += 4)
    if (const int alpha = image.pixels[i + 3]; alpha > 0 && alpha < 255)
      for (size_t k = i; k < i + 3; ++k)
        image.pixels[k] = static_cast<uint8_t>(std::min(255, (image.pixels[k] * 255 + alpha / 2) / alpha));
  return image;
}

}  // namespace engine
