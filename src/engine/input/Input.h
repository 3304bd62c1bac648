// Touches, mouse and keys, and the events that they become on the objects under them.
//
// A mouse and a finger are one: a record with an id (the mouse has −1), a phase and a position in pixels from
// the lower left corner. What comes from the device is queued and taken up at the input step of a frame. Code
// that polls in fixed steps sees each phase in exactly one of them, however many or few run in a frame.
//
// A touch goes to the collider drawn on top: by panel depth, then widget depth, then nearness.
#pragma once

#include "engine/core/Object.h"
#include "engine/core/log.h"
#include "engine/input/TouchReceiver.h"

#include <string>
#include <vector>

namespace engine {

class Camera;

struct Touch {
  enum Phase : uint8_t { began, moved, held, ended };
  enum ClickRule : uint8_t { always, ifStill };  // when a release is a click

  int id = -1;
  Phase phase = began;
  Vec2 position{0, 0};
  Vec2 delta{0, 0};     // since the last step
  Vec2 movement{0, 0};  // since the press
  double since = 0;     // real time of the press

  ClickRule clickRule = always;
  bool dragging = false;
  bool longPressed = false;  // that took the click away
  Ref<Object> current{};     // what lies under it
  Ref<Object> pressed{};     // what it was pressed on
};

enum class Key { back, enter, tab, backspace, remove, left, right, home, end, up, down };

class Input {
 public:
  static constexpr int mouse = -1;

  Input();

  // From the device, or from a test.
  void press(int id, Vec2 position);
  void move(int id, Vec2 position);  // of a mouse without a pressed button too
  void release(int id);
  void scroll(float steps);
  void key(Key key);
  void type(std::string text);
  void pan(Vec2 way);  // of a controller's stick; arrow keys do the same

  // The touches of this step: inside a fixed step, those that the fixed steps see.
  const std::vector<Touch>& touches() const;
  const Touch* touch(int id) const;
  Touch* touch(int id);
  Vec2 pointer() const { return pointer_; }  // where the mouse or the last touch is

  // While an event is being delivered: the touch it comes from; afterwards the last one.
  int currentId = mouse;
  Ref<Camera> lastCamera;
  Ref<Object> lastHit;
  Vec3 lastPoint{0, 0, 0};  // in the world, where the last ray met the UI

  // The object that a touch at this pixel would reach; null when there is none.
  Ref<Object> objectAt(Vec2 position);

  // Whether keys or a controller were used last, and no mouse or finger since.
  bool isByController() const { return byController_; }

  Ref<Object> hovered() const { return hovered_; }    // lies under the mouse
  Ref<Object> selected() const { return selected_; }  // has the keyboard
  void select(Ref<Object> object);

  Event<> backPressed;             // the back key, which is Escape on a keyboard
  Event<const Touch&> touchBegan;  // every new touch, whatever lies under it
  Event<Key> keyPressed;
  Event<std::string> typed;

  float dragThreshold = 8;    // pixels of movement that make a press a drag
  float clickThreshold = 16;  // pixels up to which a touch with the rule `ifStill` still clicks
  float longPressTime = 1;    // real seconds

 private:
  struct Signal {
    enum Kind : uint8_t { press, move, release } kind;
    int id;
    Vec2 position;
  };
  // The touches as one kind of step sees them, and how far it has read the device's signals.
  struct View {
    std::vector<Touch> touches;
    std::vector<Signal> waiting;
    void advance(double now);
    bool take(const Signal& signal, double now);
  };

  void signal(Signal signal);
  void step();
  void deliver(Touch& touch);
  void release(Touch& touch);
  void hover(Ref<Object> object);

  struct Self : Tracked {
    ~Self() override = default;
  } self_;  // owns the frame handlers
  View frame_, fixed_;
  bool inFixedStep_ = false;
  Vec2 pointer_{0, 0};
  bool pointerIsMouse_ = true;
  bool byController_ = false;
  float scrolled_ = 0;
  Vec2 panned_{0, 0};
  std::vector<Key> keys_;
  std::string text_;
  Ref<Object> hovered_, selected_, lastClicked_;
  double lastClick_ = -1;
};

// Delivers a touch event to every component of the object that takes it:
// `notify(button, &TouchReceiver::onPress, true)`. Nothing happens when the object is gone or switched off.
template <class... P, class... A>
void notify(Ref<Object> object, void (TouchReceiver::*event)(P...), A&&... argument) {
  if (!object || !object->isActive()) return;
  for (const auto& component : object->components<Component>()) {
    auto* receiver =
        component && component->isActive() ? dynamic_cast<TouchReceiver*>(component.get()) : nullptr;
    if (receiver) guarded("touch event", [&] { (receiver->*event)(argument...); });
  }
}

}  // namespace engine
