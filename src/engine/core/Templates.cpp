/*
 * Makes trees of objects from JSON in three passes. First build() and describe() create objects
 * and components and collect their settings in a Pending, then finish() writes those settings, and
 * last the roots awaken. For a template, compose() runs the first two passes and assemble() adds
 * the third; openScene() runs them for many roots that share one Pending. The collected settings
 * are plain pointers into the parsed JSON, the components and the sources, so all of these have to
 * stay in place until finish() is through.
 */
#include "engine/core/Templates.h"

#include "engine/core/Engine.h"
#include "engine/core/layers.h"
#include "engine/core/log.h"
#include "engine/math/angles.h"

#include <algorithm>
#include <deque>

namespace engine {

// The file in which a line stands, and the object that is its root: none for a scene.
struct Templates::Source {
  std::string file;
  // Serves as the top for paths, so "/Title" inside a nested template starts at the object which
  // that template describes, not at the outermost root.
  Object* root;
};

// Settings wait until the whole tree stands, since they may name any of its objects.
struct Templates::Pending {
  struct Settings {
    Component* component;
    const Json* json;
    const Source* source;
  };
  std::vector<Settings> settings;
  // A deque, since the settings point to its elements and adding at the end must not move them.
  std::deque<Source> sources;
  int depth = 0;  // of templates inside templates
  int parts = 0;  // that have been described
};

namespace {

// A key that describeSelf() or describe() learns to read has to be listed here too, or it is
// logged as unknown.
constexpr std::string_view objectKeys[] = {"name",  "template", "active",     "layer",   "position",
                                           "scale", "angles",   "components", "children"};

// Where an author finds what is wrong.
std::string placeOf(const std::string& file, const Object& object) {
  // Gives, for instance, "template ui/Panel, Panel/Frame/Title".
  std::string path = object.name();
  for (const Object* at = object.parent(); at; at = at->parent()) path.insert(0, at->name() + "/");
  return file + ", " + path;
}

int layerFrom(const Json& json) {
  const int layer = json.isText() ? layerNamed(json.asText()) : json.asInt();
  if (layer < 0 || layer > 31) throw std::invalid_argument("there is no layer " + json.write());
  return layer;
}

}  // namespace

const Json* Templates::read(const std::string& path) const {
  // A changed count throws away the whole cache, and with it whatever earlier calls returned a
  // pointer to.
  if (const int now = Engine::get().resources.changes(); std::exchange(readAt_, now) != now) read_.clear();
  const auto [known, isNew] = read_.try_emplace(Engine::get().resources.keyOf("templates", path));
  Json& json = known->second;
  // A file that is missing or broken stays in the cache as null, so it is not read and reported
  // again at each call.
  if (!isNew) return json.isNull() ? nullptr : &json;
  if (auto text = Engine::get().resources.text("templates", path + ".json"))
    guarded("template " + path, [&] { json = Json::parse(*text); });
  return json.isNull() ? nullptr : &json;
}

Ref<Object> Templates::instantiate(const std::shared_ptr<const Bundle>& from, const std::string& path,
                                   Object* parent) {
  const Resources::InHand hand(from);
  return instantiate(path, parent);
}

bool Templates::exists(const std::string& path) const { return read(path) != nullptr; }

Ref<Object> Templates::instantiate(const std::string& path, Object* parent) {
  if (const Json* description = read(path)) {
    Ref<Object> made;
    const bool isNamed = description->has("name");  // asked now: a hook may open content that replaces it
    if (guarded("not made", [&] { made = assemble(*description, parent, path); })) {
      // "ui/Button" becomes "Button". Without a slash rfind gives npos, and npos + 1 is 0, so the
      // whole path is the name. The object may be gone already if its awakening destroyed it.
      if (made && !isNamed) made->rename(path.substr(path.rfind('/') + 1));
      return made;
    }
  }
  return standIn(path.substr(path.rfind('/') + 1), nullptr, parent);
}

Ref<Object> Templates::standIn(const std::string& name, const ComponentType* kind, Object* parent) {
  const std::string look = kind ? "ui/" + kind->name : "";
  const bool isDrawn = kind && exists(look);
  // This cannot go round in circles: if making the look fails, instantiate() comes back here
  // without a kind, and then a plain object is made.
  Ref<Object> made = isDrawn ? instantiate(look, parent) : Object::make(name, parent);
  made->rename(name);
  made->isStandIn_ = true;
  // Whoever links the widgets has them arranged; the core knows none.
  if (const ComponentType* layout = ComponentType::named("StandInLayout"); layout && !isDrawn)
    made->add(*layout);
  return made;
}

Ref<Object> Templates::assemble(const Json& description, Object* parent, const std::string& file) {
  Object& root = compose(description, parent, file);
  root.awaken();
  return &root;
}

// Leaves the tree built and set but not awakened, which check() relies on to try a template out
// and destroy it again.
Object& Templates::compose(const Json& description, Object* parent, const std::string& file) {
  Pending pending;
  Source& source =
      pending.sources.emplace_back(Source{file.empty() ? "template" : "template " + file, nullptr});
  Object& root = build(description, parent, source, pending);
  // The source had to exist before its root did. Paths are first looked up in finish(), so the
  // root must be filled in before that.
  source.root = &root;
  finish({&root}, pending);
  return root;
}

void Templates::check(const std::string& path) {
  if (const Json* description = read(path))
    guarded("not made", [&] { compose(*description, nullptr, path).destroyNow(); });
}

void Templates::openScene(const std::string& name) {
  auto text = Engine::get().resources.text("scenes", name + ".json");
  if (!text) return;
  // All are built before the first awakes: an object of a scene may name and look for any other.
  const Json scene = Json::parse(*text);
  Pending pending;
  // Without a root, a path such as "/Title" is looked for among the scene's own root objects.
  pending.sources.push_back({"scene " + name, nullptr});
  std::vector<Object*> roots;
  // Each object is guarded by itself, so a broken one is left out and the others still come.
  for (const Json& description : scene["objects"].items())
    guarded("not made",
            [&] { roots.push_back(&build(description, nullptr, pending.sources.front(), pending)); });
  finish(roots, pending);
  // Awakening one root may destroy another, which a Ref notices and a plain pointer would not.
  const std::vector<Ref<Object>> made(roots.begin(), roots.end());
  for (const auto& root : made)
    if (root) root->awaken();
}

Object& Templates::build(const Json& description, Object* parent, const Source& source, Pending& pending) {
  Object& object = Object::build(description.get("name", std::string("Object")), parent);
  const size_t before = pending.settings.size();
  const int depth = pending.depth;
  try {
    describe(object, description, source, pending);
  } catch (...) {  // nothing half built stays behind
    // These settings point to components that are about to be destroyed, and finish() must not
    // meet them.
    pending.settings.resize(before);
    // The exception may have skipped the decrements in describe().
    pending.depth = depth;
    object.destroyNow();
    // Passed on through the parents, so one child that fails takes its whole root object along.
    throw;
  }
  return object;
}

// Applies the base template to the object first and this description on top. As the base's
// settings are also collected first, finish() writes them earlier and the description's own values
// win.
void Templates::describe(Object& object, const Json& description, const Source& source, Pending& pending) {
  constexpr int most = 100'000;  // thirty small templates that double each other would fill the memory
  // Counted over the whole Pending, so the objects of a scene add up together.
  if (++pending.parts > most) throw std::runtime_error("the template has too many parts");
  if (const Json* base = description.find("template")) {
    const std::string& path = base->asText();
    // A template that names itself would never end. 33 levels pass, as the depth counts from 0,
    // and the next one throws.
    if (pending.depth > 32) throw std::runtime_error("templates contain each other: " + path);
    const Json* json = read(path);
    // Not fatal: the object is still made from its own lines.
    if (!json) logError(placeOf(source.file, object) + ": there is no template " + path);
    ++pending.depth;
    if (json)
      describe(object, *json, pending.sources.emplace_back(Source{"template " + path, &object}), pending);
    --pending.depth;
  }
  // What the object has from a template before this is changed, not doubled.
  const size_t givenChildren = object.children_.size();
  // The nested calls stand outside this block, so a message gets its place once, from the
  // innermost object, and not again at every level.
  try {
    describeSelf(object, description);
    addComponents(object, description, source, pending);
  } catch (const std::exception& problem) {
    throw std::runtime_error(placeOf(source.file, object) + ": " + problem.what());
  }
  for (const auto& [key, value] : description.members())
    if (std::ranges::find(objectKeys, key) == std::end(objectKeys))
      logError(placeOf(source.file, object) + ": objects have no setting " + std::string(key));
  if (const Json* children = description.find("children"))
    for (const Json& child : children->items()) {
      const std::string name = child.get("name", std::string());
      // Only children from the template are compared. If it gave a Title and the list holds a
      // Title and two Icons, the Title is changed and both Icons are built.
      size_t i = 0;
      while (i < givenChildren && object.children_[i]->name_ != name) ++i;
      if (i < givenChildren)
        describe(*object.children_[i], child, source, pending);
      else
        build(child, &object, source, pending);
    }
}

// Touches just what the description gives; the rest keeps its value from the base template. The
// fields are written directly, except for the layer.
void Templates::describeSelf(Object& object, const Json& description) {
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
}

// Matches by type and order. With two Labels from the template and three in the list, the first
// two are changed in turn and the third is attached.
void Templates::addComponents(Object& object, const Json& description, const Source& source,
                              Pending& pending) {
  const size_t given = object.components_.size();
  // Marks what an earlier entry of this list has taken, so that a second entry of the same type
  // moves on to the next component.
  std::vector<bool> changed(given);
  const Json* components = description.find("components");
  if (!components) return;
  for (const Json& settings : components->items()) {
    const std::string& name = settings["is"].asText();
    const ComponentType* type = ComponentType::named(name);
    if (!type || !type->make) {
      logError(placeOf(source.file, object) + ": there is no component " + name);
      continue;
    }
    size_t i = 0;
    while (i < given && (changed[i] || &object.components_[i]->type() != type)) ++i;
    if (i < given) changed[i] = true;
    Component& component = i < given ? *object.components_[i] : object.attach(*type);
    // Just noted here: a path in the settings may name an object that is not built yet.
    pending.settings.push_back({&component, &settings, &source});
  }
}

// Runs when all the objects stand. A setting that fails is logged with its place and skipped, and
// the remaining ones are still written.
void Templates::finish(const std::vector<Object*>& roots, const Pending& pending) {
  for (auto [component, json, source] : pending.settings) {
    Object& object = component->object();
    const Binder binder(object, source->root, roots);
    for (const auto& [name, value] : json->members()) {
      // Already used by addComponents() to choose the type.
      if (name == "is") continue;
      try {
        const Member* member = component->type().member(*component, name);
        // Asked before the members, so that it goes through setEnabled() whatever the type
        // declares.
        if (name == "enabled")
          component->setEnabled(value.asBool());
        else if (member && member->read)
          member->read(*component, value, binder);
        else
          throw std::invalid_argument("there is no such setting");
      } catch (...) {
        logCurrentException(placeOf(source->file, object) + ", " + component->type().name + "." + name);
      }
    }
  }
  // Has to follow the loop above, since what is unset is known only once every given setting has
  // been written.
  for (Object* root : roots)
    root->visit(true, [](Component& component) {
      component.object().bindUnset(component);
      return false;
    });
}

}  // namespace engine
