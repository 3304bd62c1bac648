// Object templates: screens, rows, effects and scenes as data.
//
// `content/templates/<path>.json` holds a tree of named objects with components and their settings:
//
//   { "name": "Login", "layer": "UI", "position": [0, 40, 0], "components": [{"is": "LoginPanel", "title":
//   "Frame/Title"}],
//     "children": [{"template": "ui/Button", "name": "Enter"}] }
//
// An entry with "template" starts as that template and is changed by what it says itself.
//
// Where no file exists the engine makes a stand-in: an empty object that adds a component when first asked
// for it by type, with a child for each reference that the component lists. A child that is to be a Button
// starts as the template "ui/Button", and so on. So a screen works before anyone draws it.
//
// Scenes are `content/scenes/<name>.json`: { "objects": [ ... ] }.
#pragma once

#include "engine/core/Ref.h"
#include "engine/json/Json.h"

#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

namespace engine {

class Bundle;
class ComponentType;
class Object;

class Templates {
 public:
  bool exists(const std::string& path) const;
  Ref<Object> instantiate(const std::string& path, Object* parent = nullptr);
  // Out of a bundle that need not be open. What is made keeps it, and so stays whole.
  Ref<Object> instantiate(const std::shared_ptr<const Bundle>& from, const std::string& path,
                          Object* parent = nullptr);
  Ref<Object> assemble(const Json& description, Object* parent = nullptr, const std::string& file = {});
  Ref<Object> standIn(const std::string& name, const ComponentType* kind, Object* parent = nullptr);

  void check(const std::string& path);  // the log names its mistakes; no hook runs

  void openScene(const std::string& name);

 private:
  struct Source;
  struct Pending;
  const Json* read(const std::string& path) const;  // null when there is no readable file
  Object& compose(const Json& description, Object* parent,
                  const std::string& file);  // hooks are still to run
  Object& build(const Json& description, Object* parent, const Source& source, Pending& pending);
  void describe(Object& object, const Json& description, const Source& source, Pending& pending);
  static void describeSelf(Object& object, const Json& description);
  static void addComponents(Object& object, const Json& description, const Source& source, Pending& pending);
  static void finish(const std::vector<Object*>& roots, const Pending& pending);

  mutable std::unordered_map<std::string, Json> read_;
  mutable int readAt_ = 0;  // Resources::changes
};

}  // namespace engine
