// The base of everything that gives a scene object its behaviour.
//
// A component lives and dies with its object. The engine calls the hooks below; each call is guarded, so that
// a failing one is logged and the others go on. A hook that is not overridden costs nothing. Include
// Object.h, which has the look-ups by type.
#pragma once

#include "engine/core/Ref.h"
#include "engine/core/Task.h"

#include <string>
#include <typeinfo>

namespace engine {

class ComponentType;
class Object;

class Component : public Tracked {
 public:
  ~Component() override;

  virtual void onCreated() {}      // inside the call that adds it or instantiates its template
  virtual void onEnabled() {}      // whenever it becomes active and switched on
  virtual void onFirstActive() {}  // once, before its first step; may run a task
  virtual void onFixedStep() {}
  virtual void onStep() {}
  virtual void onLateStep() {}  // after all steps and tasks
  // Its object or an ancestor moved. Ask for the world matrix to be told of the next move.
  virtual void onMoved() {}
  virtual void onReparented() {}  // its object, or one above, has another parent
  virtual void onDisabled() {}
  virtual void onSwitched() {}   // `setEnabled` was called, on an active object or not
  virtual void onDestroyed() {}  // also when it was never active

  Object& object() const { return *object_; }
  const ComponentType& type() const { return *type_; }
  const std::string& name() const;  // the object's

  bool isCreated() const { return created_; }  // its settings are complete, and it is not destroyed yet
  bool isEnabled() const { return enabled_; }  // its own switch
  void setEnabled(bool enabled);
  bool isActive() const { return running_; }  // switched on, on an object that is active in the hierarchy

  template <class T>
  Ref<T> component() const;  // of the same object; null when there is none
  template <class T>
  Ref<T> componentInChildren(bool alsoInactive = false) const;
  template <class T>
  Ref<T> componentInParents() const;

  Running run(Task task);  // ends when the object is switched off or destroyed
  void destroy();          // this component alone, at the end of the frame
  void destroyNow();

 private:
  friend class Object;
  friend class World;
  void updateRunning(bool objectActive);
  void end();  // hooks, then handles read null

  Object* object_ = nullptr;
  const ComponentType* type_ = nullptr;
  bool enabled_ = true;
  bool running_ = false;
  bool started_ = false;
  bool created_ = false;
  bool ending_ = false;
  bool listed_ = false;  // stands in the world's step lists
};

std::string typeNameOf(const std::type_info& type);

}  // namespace engine
