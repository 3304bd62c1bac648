// What a frame costs with 2,000 visible widgets, of which 20 change: the time, what is drawn and what is sent
// to the graphics card.
#include "engine/core/Engine.h"
#include "engine/draw/View.h"
#include "engine/input/Input.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/UiRoot.h"
#include "engine/ui/WidgetCollider.h"
#include "engine/view/Camera.h"
#include "engine/view/Stage.h"

#include <benchmark/benchmark.h>

namespace engine {
namespace {

// Forty windows with twenty-five rows each: a picture with a text on it.
class Screenful {
 public:
  Engine engine{CONTENT_DIR};
  std::vector<Ref<Sprite>> sprites;
  std::vector<Ref<Label>> labels;
  std::vector<Ref<Object>> windows;

  Screenful() {
    module<Stage>();
    module<Input>();
    const Ref<Object> root = Object::make("UI Root");
    root->add<UiRoot>();
    root->add<Panel>();
    auto camera = Object::make("Camera", root.get())->add<Camera>();
    camera->object().setPosition({0, 0, -10});
    camera->orthographic = camera->takesTouches = true;
    const AtlasPtr atlas = Atlas::load("common");
    for (int i = 0; i < 40; ++i) {
      windows.push_back(Object::make("Window", root.get()));
      windows.back()->setLocalPosition({i % 8 * 140 - 490, 240 - i / 8 * 120, 0});
      for (int row = 0; row < 25; ++row) addRow(*windows.back(), atlas, row);
    }
    for (int i = 0; i < 3; ++i) engine.step(frame);
  }

  void step(benchmark::State& state) {
    drawCount() = {};
    engine.step(frame);
    state.counters["draw calls"] = drawCount().calls;
    state.counters["bytes sent"] = static_cast<double>(drawCount().uploadedBytes);
  }

 private:
  static constexpr float frame = 1.0f / 60;

  void addRow(Object& window, const AtlasPtr& atlas, int row) {
    const Ref<Object> object = Object::make("Row", &window);
    object->setLocalPosition({0, -row * 4, 0});
    sprites.push_back(object->add<Sprite>());
    sprites.back()->atlas = atlas;
    sprites.back()->sprite = "Row";
    sprites.back()->resize(130, 20);
    object->add<WidgetCollider>();
    labels.push_back(Object::make("Text", object.get())->add<Label>());
    labels.back()->text = "Robot " + std::to_string(1000 + row);
    labels.back()->fontSize = 12;
    labels.back()->depth = 1;
    labels.back()->resize(120, 18);
  }
};

void frameAtRest(benchmark::State& state) {
  Screenful screen;
  for (auto _ : state) screen.step(state);
}
BENCHMARK(frameAtRest)->Unit(benchmark::kMicrosecond);

void frameWithTwentyChanges(benchmark::State& state) {
  Screenful screen;
  int round = 0;
  for (auto _ : state) {
    ++round;
    for (size_t i = 0; i < 10; ++i) {
      screen.labels[i * 97]->text = "Robot " + std::to_string(1000 + round % 9000);
      screen.sprites[i * 89]->setAlpha(round % 2 ? 0.5f : 1);
    }
    screen.step(state);
  }
}
BENCHMARK(frameWithTwentyChanges)->Unit(benchmark::kMicrosecond);

// A window slides in: its fifty widgets move together.
void frameWithASlidingWindow(benchmark::State& state) {
  Screenful screen;
  int round = 0;
  for (auto _ : state) {
    const Vec3 place = screen.windows[7]->localPosition();
    screen.windows[7]->setLocalPosition({place.x + (++round % 2 ? 1.0f : -1.0f), place.y, place.z});
    screen.step(state);
  }
}
BENCHMARK(frameWithASlidingWindow)->Unit(benchmark::kMicrosecond);

// A widget comes or goes, which changes the order of all that is drawn.
void frameWithAWidgetMoreOrLess(benchmark::State& state) {
  Screenful screen;
  for (auto _ : state) {
    Object& widget = screen.sprites[777]->object();
    widget.setActive(!widget.isActive());
    screen.step(state);
  }
}
BENCHMARK(frameWithAWidgetMoreOrLess)->Unit(benchmark::kMicrosecond);

// A list with a bar, as rows that are used again fill its window. At rest it is not laid out: it costs what
// its rows would cost without it.
void listAtRest(benchmark::State& state) {
  Screenful screen;
  const Ref<Object> window = screen.windows[7];
  const auto panel = window->add<Panel>();
  panel->region = {0, -50, 130, 60};
  panel->clipping = Panel::Clipping::soft;
  if (state.range(0)) {
    const auto list = window->add<ScrollView>();
    list->movement = ScrollView::Movement::vertical;
    list->verticalScrollBar = Object::make("Bar", window->parent())->add<ScrollBar>();
  }
  for (int i = 0; i < 60; ++i) screen.engine.step(1.0f / 60);
  for (auto _ : state) screen.step(state);
}
BENCHMARK(listAtRest)->Arg(0)->Arg(1)->ArgName("scrolls")->Unit(benchmark::kMicrosecond);

// The whole screen is made, seen once, and goes.
void screenOpensAndCloses(benchmark::State& state) {
  for (auto _ : state) Screenful().step(state);
}
BENCHMARK(screenOpensAndCloses)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace engine
