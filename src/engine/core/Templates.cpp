#include "engine/core/Templates.h"

#include "engine/core/Engine.h"
#include "engine/core/layers.h"
#include "engine/core/log.h"
#include "engine/math/angles.h"

namespace engine {

// Settings wait until the whole tree stands, since they may name any of its objects.
struct Templates::Pending {
  struct Settings {
    Component* component;
    const Json* json;
  };
  std::vector<Settings> settings;
  int depth = 0;  // of templates inside templates
};

namespace {

int layerFrom(const Json& json) {
  const int layer = json.isText() ? layerNamed(json.asText()) : json.asInt();
  if (layer < 0 || layer > 31) throw std::invalid_argument("there is no layer " + json.write());
  return layer;
}

}  // namespace

const Json* Templates::read(const std::string& path) const {
  if (const int now = Engine::get().resources.changes(); std::exchange(readAt_, now) != now) read_.clear();
  if (auto known = read_.find(path); known != read_.end())
    return known->second.isNull() ? nullptr : &known->second;
  Json& json = read_[path];
  if (auto text = Engine::get().resources.text("templates", path + ".json"))
    guarded("template " + path, [&] { json = Json::parse(*text); });
  return json.isNull() ? nullptr : &json;
}

bool Templates::exists(const std::string& path) const { return read(path) != nullptr; }

Ref<Object> Templates::instantiate(const std::string& path, Object* parent) {
  if (const Json* description = read(path)) {
    Ref<Object> made;
    const bool isNamed = description->has("name");  // asked now: a hook may open content that replaces it
    if (guarded("template " + path, [&] { made = assemble(*description, parent); })) {
      if (made && !isNamed) made->rename(path.substr(path.rfind('/') + 1));
      return made;
    }
  }
  return standIn(path.substr(path.rfind('/') + 1), nullptr, parent);
}

Ref<Object> Templates::standIn(const std::string& name, const ComponentType* kind, Object* parent) {
  const std::string look = kind ? "ui/" + kind->name : "";
  const bool isDrawn = kind && exists(look);
  Ref<Object> made = isDrawn ? instantiate(look, parent) : Object::make(name, parent);
  made->rename(name);
  made->isStandIn_ = true;
  // Whoever links the widgets has them arranged; the core knows none.
  if (const ComponentType* layout = ComponentType::named("StandInLayout"); layout && !isDrawn)
    made->add(*layout);
  return made;
}

Ref<Object> Templates::assemble(const Json& description, Object* parent) {
  Pending pending;
  Object& root = build(description, parent, pending);
  finish({&root}, false, pending);
  root.awaken();
  return &root;
}

void Templates::openScene(const std::string& name) {
  auto text = Engine::get().resources.text("scenes", name + ".json");
  if (!text) return;
  // All are built before the first awakes: an object of a scene may name and look for any other.
  const Json scene = Json::parse(*text);
  Pending pending;
  std::vector<Object*> roots;
  for (const Json& description : scene["objects"].items())
    guarded("scene " + name, [&] { roots.push_back(&build(description, nullptr, pending)); });
  finish(roots, true, pending);
  const std::vector<Ref<Object>> made(roots.begin(), roots.end());
  for (const auto& root : made)
    if (root) root->awaken();
}

Object& Templates::build(const Json& description, Object* parent, Pending& pending) {
  Object& object = Object::build(description.get("name", std::string("Object")), parent);
  const size_t before = pending.settings.size();
  const int depth = pending.depth;
  try {
    describe(object, description, pending);
  } catch (...) {  // nothing half built stays behind
    pending.settings.resize(before);
    pending.depth = depth;
    object.destroyNow();
    throw;
  }
  return object;
}

void Templates::describe(Object& object, const Json& description, Pending& pending) {
  if (const Json* base = description.find("template")) {
    if (pending.depth > 32) throw std::runtime_error("templates contain each other: " + base->asText());
    const Json* json = read(base->asText());
    if (!json) logError("a template is missing: " + base->asText());
    ++pending.depth;
    if (json) describe(object, *json, pending);
    --pending.depth;
  }
  const Binder binder(object);
  if (const Json* name = description.find("name")) object.name_ = name->asText();
  if (const Json* active = description.find("active")) object.activeSelf_ = active->asBool();
  if (const Json* layer = description.find("layer"))
    object.setLayer(layerFrom(*layer));  // what it has from a template before this comes along
  if (const Json* position = description.find("position"))
    Setting<Vec3>::read(object.localPosition_, *position, binder);
  if (const Json* scale = description.find("scale")) Setting<Vec3>::read(object.localScale_, *scale, binder);
  if (const Json* angles = description.find("angles")) {
    Vec3 degrees{0, 0, 0};
    Setting<Vec3>::read(degrees, *angles, binder);
    object.localRotation_ = fromAngles(degrees);
  }
  // What the object has from a template before this is changed, not doubled.
  const size_t given = object.components_.size();
  std::vector<bool> changed(given);
  if (const Json* components = description.find("components"))
    for (const Json& settings : components->items()) {
      const std::string& name = settings["is"].asText();
      const ComponentType* type = ComponentType::named(name);
      if (!type || !type->make) {
        logError("a template names the unknown component " + name);
        continue;
      }
      size_t i = 0;
      while (i < given && (changed[i] || &object.components_[i]->type() != type)) ++i;
      if (i < given) changed[i] = true;
      pending.settings.push_back(
          {i < given ? object.components_[i].get() : &object.attach(*type), &settings});
    }
  const size_t givenChildren = object.children_.size();
  if (const Json* children = description.find("children"))
    for (const Json& child : children->items()) {
      const std::string name = child.get("name", std::string());
      size_t i = 0;
      while (i < givenChildren && object.children_[i]->name_ != name) ++i;
      if (i < givenChildren)
        describe(*object.children_[i], child, pending);
      else
        build(child, &object, pending);
    }
}

void Templates::finish(const std::vector<Object*>& roots, bool isScene, const Pending& pending) {
  for (auto [component, json] : pending.settings) {
    const Binder binder(component->object(), roots, isScene);
    for (const auto& [name, value] : json->members()) {
      if (name == "is") continue;
      guarded(component->type().name + "." + std::string(name), [&] {
        if (name == "enabled") return component->setEnabled(value.asBool());
        const Member* member = component->type().member(*component, name);
        if (!member || !member->read) throw std::invalid_argument("the component has no such setting");
        member->read(*component, value, binder);
      });
    }
  }
  for (Object* root : roots)
    root->visit(true, [](Component& component) {
      component.object().bindUnset(component);
      return false;
    });
}

}  // namespace engine
