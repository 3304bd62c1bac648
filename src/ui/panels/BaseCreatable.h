// The base of everything that code makes from an object template: screens, pop-ups, list rows.
//
//   class PriceDisplay : public BaseCreatable<PriceDisplay> {
//    public:
//     static constexpr auto prefabPath = "prefabs/Shop/PriceDisplay";
//     Ref<engine::Label> price;
//     void OninitDo() override { price->text = "0"; }
//   };
//   COMPONENT(PriceDisplay, price)
//
//   PriceDisplay::Create(row)->price->text = "120";
//
// `OninitDo` has run when `Create` returns. A screen that there is once at a time is a BaseUIPanel.
#pragma once

#include "core/async/GetOrAddComponent.h"

class BaseUI_Kiln_Event_Trigger;

// What does not depend on the class.
class Creatable : public Component {
 public:
  ~Creatable() override;
  virtual void OnDestroyDo() {}  // after the object's other components have ended

 protected:
  virtual void OninitDo() {}
  virtual void init();  // ends the general loading cover, too
  void start();

  static Object& instantiate(const char* prefabPath, Object& parent);
  static Object* homeParent();  // logs when there is none

 private:
  Ref<BaseUI_Kiln_Event_Trigger> relay;
};

template <class T>
class BaseCreatable : public Creatable {
 public:
  static Ref<T> Create(Object& parent) {
    const Ref<T> made = GetOrAddComponent<T>(instantiate(T::prefabPath, parent));
    static_cast<BaseCreatable*>(made.get())->start();
    return made;
  }
  // Among the screens of the home scene; null elsewhere.
  static Ref<T> Create() {
    Object* parent = homeParent();
    return parent ? Create(*parent) : nullptr;
  }
};
