/*
 * Builds trees of scene objects and takes them through switching, moving, cloning and ending.
 * Making goes in steps: build() links a bare, inactive object, components are attached and bound,
 * their creation hooks run, and updateActive() then starts what should run. State flows down the
 * tree: active_ follows from the parent's, and cached world matrices are marked stale from the
 * top. Hooks may change the tree while it is walked, so loops around them use snapshots of Refs or
 * go by index. Ending stops the components, runs their last hooks and expires the handles before
 * the memory is handed over.
 */
#include "engine/core/Object.h"

#include "engine/core/Engine.h"
#include "engine/core/log.h"
#include "engine/math/angles.h"

#include <algorithm>
#include <cmath>
#include <deque>

namespace engine {

// --- making ---

Object::Object(std::string name) : name_(std::move(name)) {}
Object::~Object() = default;

// The object stays inactive until updateActive() is called on it. The returned reference survives
// the move into the list, since the unique_ptr moves and the object does not.
Object& Object::build(std::string name, Object* parent) {
  auto made = std::unique_ptr<Object>(new Object(std::move(name)));
  Object& object = *made;
  object.parent_ = parent;
  object.bundle_ = Engine::get().resources.inHand();
  if (parent) {
    object.layer = parent->layer;
    parent->children_.push_back(std::move(made));
  } else {
    object.scene_ = Engine::get().scenes.current();
    Engine::get().world.roots_.push_back(std::move(made));
  }
  return object;
}

Ref<Object> Object::make(std::string name, Object* parent) {
  Object& object = build(std::move(name), parent);
  object.updateActive(!parent || parent->active_);
  return &object;
}

// Links the component without binding members or running hooks; clone() needs this to copy members
// before onCreated() sees them.
Component& Object::attach(const ComponentType& type) {
  if (!type.make) throw std::logic_error("the component " + type.name + " cannot be made");
  components_.push_back(type.make());
  Component& component = *components_.back();
  component.object_ = this;
  component.type_ = &type;
  hearsMoves_ |= type.hearsMoves;
  return component;
}

// Binding comes first so that onCreated() finds its members filled. created_ is set before the
// hook, so an awaken() from inside it does not pick this component again. active_ is read after
// the hook, which may have switched the object.
Component& Object::add(const ComponentType& type) {
  Component& component = attach(type);
  bindUnset(component);
  component.created_ = true;
  guarded(type.name, [&] { component.onCreated(); });
  component.updateRunning(active_);
  return component;
}

void Object::bindUnset(Component& component) {
  for (const Member* member : component.type().members(component)) {
    if (!member->bind || !member->isNull(component)) continue;
    Object* child = findNearest(member->name);
    if (!child && isStandIn_)
      child = Engine::get()
                  .templates
                  .standIn(std::string(member->name), member->target ? &member->target() : nullptr, this)
                  .get();
    if (child) member->bind(component, *child);
  }
}

// A stand-in becomes what it is asked for, but never a type inside itself.
Component* Object::standIn(const ComponentType& type) const {
  if (!type.make || ending_) return nullptr;
  for (const Object* at = parent_; at && at->isStandIn_; at = at->parent_)
    for (const auto& component : at->components_)
      if (type.is(*component)) return nullptr;
  return &const_cast<Object*>(this)->add(type);
}

// The components are collected before the first hook runs, as Refs, because a hook may destroy a
// later one. What a hook adds through add() has had its own onCreated() there and is not in the
// list. Activity comes last, so the listed hooks have run before this call starts anything.
void Object::awaken() {
  std::vector<Ref<Component>> subtree;
  visit(true, [&](Component& component) {
    if (!component.created_) subtree.emplace_back(&component);
    return false;
  });
  for (const auto& component : subtree) {
    if (!component) continue;
    component->created_ = true;
    guarded(component->type().name, [&] { component->onCreated(); });
  }
  updateActive(!parent_ || parent_->active_);
}

// Works in two passes. The first builds the tree and records each twin in remap; the second copies
// the members. In one pass, a component that refers to a child would be copied before that child's
// twin existed, and the reference could not be turned into the clone.
Ref<Object> Object::clone(Object* parent) const {
  std::vector<std::pair<const Component*, Component*>> twins;
  Remap remap;
  const Object* top = nullptr;
  auto copy = [&](auto& self, const Object& from, Object* under) -> Object& {
    Object& to = build(from.name_, under);
    if (!top) top = &to;
    // build() took the layer from the new parent and the bundle from what is in hand; the clone
    // takes both from its source instead.
    to.layer = from.layer;
    to.activeSelf_ = from.activeSelf_;
    to.isStandIn_ = from.isStandIn_;
    to.bundle_ = from.bundle_;
    to.localPosition_ = from.localPosition_;
    to.localRotation_ = from.localRotation_;
    to.localScale_ = from.localScale_;
    remap[&from] = &to;
    for (const auto& component : from.components_) {
      Component& twin = to.attach(component->type());
      twin.enabled_ = component->enabled_;
      remap[component.get()] = &twin;
      twins.emplace_back(component.get(), &twin);
    }
    for (const auto& child : from.children_)
      if (child.get() != top) self(self, *child, &to);  // a clone may be made inside what is cloned
    return to;
  };
  Object& made = copy(copy, *this, parent);
  for (auto [from, to] : twins)
    for (const Member* member : from->type().members(*from))
      if (member->copy) member->copy(*from, *to, remap);
  made.awaken();
  return &made;
}

// --- hierarchy ---

void Object::setLayer(int value) {
  layer = value;
  for (const auto& child : children_) child->setLayer(value);
}

// The result is the sole owner, so dropping it deletes the object. parent_ still names the old
// parent afterwards, and the caller must set it or give the object up. The object must be in its
// parent's list, or among the roots, when this is called.
std::unique_ptr<Object> Object::detach() {
  auto& siblings = parent_ ? parent_->children_ : Engine::get().world.roots_;
  auto at = std::ranges::find(siblings, this, &std::unique_ptr<Object>::get);
  std::unique_ptr<Object> self = std::move(*at);
  siblings.erase(at);
  return self;
}

void Object::setParent(Object* parent, Keep keep) {
  if (parent == parent_) return;
  if (parent && parent->isWithin(*this)) throw std::logic_error("an object cannot be its own ancestor");
  // Read before the move, since these depend on the old ancestors.
  const Vec3 place = position(), size = worldScale();
  const Quat turn = rotation();
  if (!parent) {  // it stays in the scene in which it was
    const Object* root = this;
    while (root->parent_) root = root->parent_;
    scene_ = root->scene_;
    survives_ = root->survives_;
  }
  // detach() finds the list through the old parent_, so the link changes after it.
  std::unique_ptr<Object> self = detach();
  parent_ = parent;
  (parent ? parent->children_ : Engine::get().world.roots_).push_back(std::move(self));
  if (keep == Keep::world) {
    const Vec3 outer = parent ? parent->worldScale() : Vec3(1);
    // A world size of 6 under an outer scale of 2 becomes a local 3. Under an outer scale of 0 no
    // local value would keep the size, so 0 is taken rather than a division by zero.
    for (int i = 0; i < 3; ++i) localScale_[i] = outer[i] == 0 ? 0 : size[i] / outer[i];
    markMoved();
    setRotation(turn);
    setPosition(place);
  }
  // With Keep::local no setter has run, yet the world place has changed. After the branch above
  // this returns at once, unless something has read the matrix in between.
  markMoved();
  visit(true, [](Component& component) {
    guarded(component.type().name, [&] { component.onReparented(); });
    return false;
  });
  updateActive(!parent || parent->active_);
}

std::vector<Ref<Object>> Object::children() const {
  std::vector<Ref<Object>> all;
  for (const auto& child : children_) all.emplace_back(child.get());
  return all;
}

bool Object::isWithin(const Object& ancestor) const {
  for (const Object* at = this; at; at = at->parent_)
    if (at == &ancestor) return true;
  return false;
}

// Names may repeat among siblings: for "A/B" with two children called A, a first one without B
// does not end the search, and the second is tried.
Object* Object::find(std::string_view path) const {
  const size_t slash = path.find('/');
  const std::string_view first = path.substr(0, slash);
  for (const auto& child : children_) {
    if (child->name_ != first) continue;
    if (slash == path.npos) return child.get();
    if (Object* found = child->find(path.substr(slash + 1))) return found;
  }
  return nullptr;
}

// A queue makes the search go level by level, so a shallow match wins over a deeper one that comes
// earlier in the tree. Without alsoInactive, an inactive child is skipped together with what lies
// below it.
Object* Object::findNearest(std::string_view name, bool alsoInactive) const {
  std::deque<const Object*> level{this};
  while (!level.empty()) {
    const Object* at = level.front();
    level.pop_front();
    for (const auto& child : at->children_) {
      if (!alsoInactive && !child->active_) continue;
      if (child->name_ == name) return child.get();
      level.push_back(child.get());
    }
  }
  return nullptr;
}

// Goes through a snapshot, so a component that an earlier call destroyed reads null and is passed
// over.
int Object::send(std::string_view operation, const Json& argument) {
  int heard = 0;
  for (const auto& component : components<Component>()) {
    const Member* member = component ? component->type().member(*component, operation) : nullptr;
    if (!member || !member->call) continue;
    ++heard;
    member->call(*component, argument);
  }
  return heard;
}

// --- activity ---

void Object::setActive(bool active) {
  activeSelf_ = active;
  updateActive(!parent_ || parent_->active_);
}

void Object::updateActive(bool parentActive) {
  markActive(parentActive);
  updateComponents();
}

// The whole subtree at first, so that a hook may play, or start, what lies below.
void Object::markActive(bool parentActive) {
  // An object switched on under an inactive parent stays inactive but keeps activeSelf_, and so
  // comes on with the parent. An ending object cannot be switched on again.
  const bool active = parentActive && activeSelf_ && !ending_;
  if (active != active_) {
    active_ = active;
    if (!active && !tasks_.empty()) Engine::get().tasks.endAllOf(*this);
  }
  for (size_t i = 0; i < children_.size(); ++i) children_[i]->markActive(active);
}

// Components that came while the object was off are met here too. A hook may switch the object again, or move
// a child elsewhere.
void Object::updateComponents() {
  // If a hook switches the object, the nested updateActive() has already brought the subtree up to
  // date. The comparison with this earlier value then stops the outer pass from undoing that.
  const bool active = active_;
  for (const auto& component : components<Component>())
    if (component && active_ == active) component->updateRunning(active);
  for (const auto& child : children())
    if (child && child->parent_ == this && active_ == active) child->updateComponents();
}

Running Object::run(Task task) {
  if (!active_) {
    logWarning("a task was not started: " + name_ + " is switched off");
    return {};
  }
  return Engine::get().tasks.run(std::move(task), this);
}

// --- end of life ---

void Object::destroy() { Engine::get().world.doom(*this); }
void Object::destroyAfter(float seconds) { Engine::get().world.doom(*this, seconds); }

// The exchange makes a second call from one of the hooks do nothing. Since ending_ is already set,
// updateActive() switches the subtree off, so components stop running before they end.
void Object::destroyNow() {
  if (std::exchange(ending_, true)) return;
  updateActive(false);
  endComponents();
  Engine::get().world.bury(detach());
}

void Object::endComponents() {
  ending_ = true;
  bool hasMore = true;  // a hook may add to what ends, or move a child out of it
  // Ended children read null in the next round, which so meets what hooks have added since. A
  // round that finds nothing ends the loop, and endingRounds bounds it when hooks keep adding.
  for (int round = 0; round < endingRounds && std::exchange(hasMore, false); ++round) {
    for (const auto& component : components<Component>()) {
      if (component) component->end();
      hasMore = true;
    }
    for (const auto& child : children()) {
      if (!child || child->parent_ != this) continue;
      child->endComponents();
      hasMore = true;
    }
  }
  // Comes last, so that handles to this object still work in the hooks of what it holds.
  expire();
}

// The flag is kept on the root, so calling this on a child lets its whole tree survive.
void Object::surviveSceneChange() {
  Object* root = this;
  while (root->parent_) root = root->parent_;
  root->survives_ = true;
}

// --- place ---

void Object::markMoved() {
  // This holds because worldMatrix() refreshes the ancestors first, so a fresh object has no stale
  // one above it. It also means that onMoved() is not repeated for further moves until the matrix
  // has been read again.
  if (worldStale_) return;  // then the whole subtree is
  worldStale_ = true;
  if (hearsMoves_)
    for (size_t i = 0; i < components_.size(); ++i)  // by index: the hook may add more
      if (components_[i]->type().hearsMoves) components_[i]->onMoved();
  for (size_t i = 0; i < children_.size(); ++i) children_[i]->markMoved();
}

// Scaling the first three columns equals rotation times scale, so a point is scaled, then turned,
// then moved.
Mat4 Object::localMatrix() const {
  Mat4 local(localRotation_);
  for (int axis = 0; axis < 3; ++axis) local[axis] *= localScale_[axis];
  local[3] = Vec4(localPosition_, 1);
  return local;
}

const Mat4& Object::worldMatrix() const {
  if (worldStale_) {
    world_ = parent_ ? parent_->worldMatrix() * localMatrix() : localMatrix();
    worldStale_ = false;
  }
  return world_;
}

// Climbs from both objects to their nearest common ancestor and leaves out what lies above, so a
// zero scale up there is never inverted. When one object lies two levels below the other, the
// result is the product of two local matrices, without an inverse. In separate trees common ends
// as null, and both climbs go up to the roots.
Mat4 Object::matrixTo(const Object& other) const {
  const Object* common = this;
  while (common && !other.isWithin(*common)) common = common->parent_;
  const auto climb = [&](const Object* at) {
    Mat4 matrix(1);
    for (; at != common; at = at->parent_) matrix = at->localMatrix() * matrix;
    return matrix;
  };
  return &other == common ? climb(this) : inverse(climb(&other)) * climb(this);
}

// One infinite or NaN coordinate makes the sum non-finite too, so a single test covers the three.
void Object::setLocalPosition(Vec3 position) {
  // Within a parent that is scaled to nothing, a point of the world has no place: it stays where it was.
  if (position == localPosition_ || !std::isfinite(position.x + position.y + position.z)) return;
  localPosition_ = position;
  markMoved();
}
void Object::setLocalRotation(Quat rotation) {
  if (rotation == localRotation_) return;
  localRotation_ = rotation;
  markMoved();
}
void Object::setLocalScale(Vec3 scale) {
  if (scale == localScale_) return;
  localScale_ = scale;
  markMoved();
}
Vec3 Object::localAngles() const { return toAngles(localRotation_); }
void Object::setLocalAngles(Vec3 degrees) { setLocalRotation(fromAngles(degrees)); }

Vec3 Object::position() const { return worldMatrix()[3]; }
// Built from the quaternions and not from the matrix, so that scales, even zero, do not affect it.
Quat Object::rotation() const { return parent_ ? parent_->rotation() * localRotation_ : localRotation_; }
// Multiplied axis by axis without the rotations, so it is inexact when a turned object lies under
// an unevenly scaled one.
Vec3 Object::worldScale() const { return parent_ ? parent_->worldScale() * localScale_ : localScale_; }
void Object::setPosition(Vec3 position) { setLocalPosition(parent_ ? parent_->toLocal(position) : position); }
// Takes the parent's turn off first: for 90 degrees in the world under a parent turned by 30 about
// the same axis, the local turn is 60.
void Object::setRotation(Quat rotation) {
  setLocalRotation(parent_ ? inverse(parent_->rotation()) * rotation : rotation);
}
void Object::lookAt(Vec3 target, Vec3 up) { setRotation(lookRotation(target - position(), up)); }

Vec3 Object::toWorld(Vec3 local) const { return worldMatrix() * Vec4(local, 1); }
Vec3 Object::toLocal(Vec3 world) const { return inverse(worldMatrix()) * Vec4(world, 1); }

}  // namespace engine
