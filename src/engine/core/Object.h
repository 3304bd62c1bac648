// A scene object: a name, a place, children, and the components that make it something.
//
// Objects form trees. A parent owns its children, the engine owns the roots; everyone else holds a Ref.
// Destroying takes effect at the end of the frame: until then the object still exists and is still a child.
#pragma once

#include "engine/core/ComponentType.h"
#include "engine/core/Event.h"
#include "engine/core/Task.h"
#include "engine/math/vector.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

class Bundle;
class World;

class Object final : public Tracked {
 public:
  static Ref<Object> make(std::string name, Object* parent = nullptr);
  ~Object() override;

  const std::string& name() const { return name_; }
  void rename(std::string name) { name_ = std::move(name); }
  int layer = 0;
  void setLayer(int layer);  // of the whole subtree

  // Hierarchy. Children keep their order.
  Object* parent() const { return parent_; }
  enum class Keep { local, world };  // what stays as it is when the parent changes
  void setParent(Object* parent, Keep keep = Keep::world);
  size_t childCount() const { return children_.size(); }
  Object& child(size_t index) const { return *children_.at(index); }
  std::vector<Ref<Object>> children() const;    // a snapshot
  bool isWithin(const Object& ancestor) const;  // itself included
  Object* find(std::string_view path) const;    // "Camera/Panel/Loading Panel"; null when there is none
  // A child by name at any depth, searched level by level.
  Object* findNearest(std::string_view name, bool alsoInactive = true) const;

  // Components. Those of a base class are found too.
  template <class T>
  Ref<T> add() {
    return static_cast<T*>(&add(ComponentType::of<T>()));
  }
  Component& add(const ComponentType& type);
  template <class T>
  Ref<T> component() const;  // null when there is none
  template <class T>
  T* existing() const;  // the same, but a stand-in does not become what it is asked for
  template <class T>
  std::vector<Ref<T>> components() const;
  template <class T>
  Ref<T> componentInChildren(bool alsoInactive = false) const;  // depth first, itself included
  template <class T>
  std::vector<Ref<T>> componentsInChildren(bool alsoInactive = false) const;
  template <class T>
  Ref<T> componentInParents() const;  // the nearest, itself included
  // Calls the operation of that name on every component that lists it; returns how many did.
  int send(std::string_view operation, const Json& argument = {});

  // Activity. Inactive objects get no steps, tasks, input or ray hits, but their methods still work.
  bool isActiveSelf() const { return activeSelf_; }
  bool isActive() const { return active_; }  // in the hierarchy
  void setActive(bool active);
  Running run(Task task);
  bool isStandIn() const { return isStandIn_; }  // for a template without a file: see Templates
  // Out of which it was made, if any: what it loads later lies there too. See Resources::InHand.
  const std::shared_ptr<const Bundle>& bundle() const { return bundle_; }

  // End of life.
  void destroy();                    // at the end of the frame
  void destroyAfter(float seconds);  // game time
  void destroyNow();                 // hooks run and handles read null inside the call
  void surviveSceneChange();
  bool survivesSceneChange() const { return survives_; }
  int scene() const { return scene_; }  // of a root: the scene it came with

  Ref<Object> clone(Object* parent = nullptr) const;  // references inside the subtree point into the clone

  // Place. Angles are in degrees, turned z, x, y.
  Vec3 localPosition() const { return localPosition_; }
  Quat localRotation() const { return localRotation_; }
  Vec3 localScale() const { return localScale_; }
  Vec3 localAngles() const;
  void setLocalPosition(Vec3 position);
  void setLocalRotation(Quat rotation);
  void setLocalScale(Vec3 scale);
  void setLocalAngles(Vec3 degrees);
  Vec3 position() const;
  Quat rotation() const;
  Vec3 worldScale() const;
  void setPosition(Vec3 position);
  void setRotation(Quat rotation);
  Vec3 forward() const { return rotation() * Vec3(0, 0, 1); }
  Vec3 right() const { return rotation() * Vec3(1, 0, 0); }
  Vec3 up() const { return rotation() * Vec3(0, 1, 0); }
  void lookAt(Vec3 target, Vec3 up = Vec3(0, 1, 0));
  Vec3 toWorld(Vec3 local) const;
  Vec3 toLocal(Vec3 world) const;
  Mat4 localMatrix() const;
  const Mat4& worldMatrix() const;
  // From this object's space to the other's; also while an object above both is scaled to nothing.
  Mat4 matrixTo(const Object& other) const;

 private:
  friend class Component;
  friend class Tasks;
  friend class Templates;
  friend class World;

  explicit Object(std::string name);
  static Object& build(std::string name, Object* parent);  // without running any hook
  Component& attach(const ComponentType& type);
  Component* standIn(const ComponentType& type) const;
  void bindUnset(Component& component);
  void awaken();  // runs the creation hooks of a subtree that was built in one go
  void updateActive(bool parentActive);
  void markActive(bool parentActive);
  void updateComponents();
  std::unique_ptr<Object> detach();
  void endComponents();
  void markMoved();
  template <class F>
  bool visit(bool alsoInactive, F&& visitor) const;

  std::string name_;
  Object* parent_ = nullptr;
  std::vector<std::unique_ptr<Object>> children_;
  std::vector<std::unique_ptr<Component>> components_;
  bool activeSelf_ = true;
  bool active_ = false;
  bool ending_ = false;
  bool survives_ = false;
  bool hearsMoves_ = false;
  bool isStandIn_ = false;  // adds a component when first asked for it: see Templates
  int scene_ = 0;
  std::shared_ptr<const Bundle> bundle_;
  std::vector<std::weak_ptr<TaskRun>> tasks_;  // that it runs; some may be over

  Vec3 localPosition_{0, 0, 0};
  Quat localRotation_{1, 0, 0, 0};
  Vec3 localScale_{1, 1, 1};
  mutable Mat4 world_{1};
  mutable bool worldStale_ = true;
};

template <class T>
T* Object::existing() const {
  for (const auto& component : components_)
    if (T* found = dynamic_cast<T*>(component.get()); found && component->life()->alive) return found;
  return nullptr;
}

template <class T>
Ref<T> Object::component() const {
  if (T* found = existing<T>()) return found;
  if (isStandIn_) return dynamic_cast<T*>(standIn(ComponentType::of<T>()));
  return {};
}

template <class T>
std::vector<Ref<T>> Object::components() const {
  std::vector<Ref<T>> all;
  for (const auto& component : components_)
    if (T* found = dynamic_cast<T*>(component.get()); found && component->life()->alive) all.push_back(found);
  return all;
}

// Depth first; stops and returns true once the visitor does. By index, since a visitor may be a hook that
// adds components and children.
template <class F>
bool Object::visit(bool alsoInactive, F&& visitor) const {
  if (!alsoInactive && !active_) return false;
  for (size_t i = 0; i < components_.size(); ++i)
    if (components_[i]->life()->alive && visitor(*components_[i])) return true;
  for (size_t i = 0; i < children_.size(); ++i)
    if (children_[i]->visit(alsoInactive, visitor)) return true;
  return false;
}

template <class T>
Ref<T> Object::componentInChildren(bool alsoInactive) const {
  T* found = nullptr;
  visit(alsoInactive, [&](Component& c) { return (found = dynamic_cast<T*>(&c)) != nullptr; });
  if (!found && isStandIn_) return component<T>();
  return found;
}

template <class T>
std::vector<Ref<T>> Object::componentsInChildren(bool alsoInactive) const {
  std::vector<Ref<T>> all;
  visit(alsoInactive, [&](Component& c) {
    if (T* found = dynamic_cast<T*>(&c)) all.push_back(found);
    return false;
  });
  return all;
}

template <class T>
Ref<T> Object::componentInParents() const {
  for (const Object* at = this; at; at = at->parent_)
    if (T* found = at->existing<T>()) return found;
  return {};
}

template <class T>
Ref<T> Component::component() const {
  return object().template component<T>();
}
template <class T>
Ref<T> Component::componentInChildren(bool alsoInactive) const {
  return object().template componentInChildren<T>(alsoInactive);
}
template <class T>
Ref<T> Component::componentInParents() const {
  return object().template componentInParents<T>();
}

template <class T>
Ref<T> Setting<Ref<T>>::from(Object& object, size_t number) {
  if constexpr (std::is_same_v<T, Object>) {
    return &object;
  } else {
    if (number == 1) return object.component<T>();
    const auto all = object.components<T>();
    return number - 1 < all.size() ? all[number - 1] : Ref<T>();
  }
}

}  // namespace engine
