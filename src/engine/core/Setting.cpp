/*
 * Finds the objects that template paths name, by climbing, descending or starting at a root, and
 * reads colours from text or arrays.
 */
#include "engine/core/Setting.h"

#include "engine/core/Object.h"

#include <charconv>
#include <stdexcept>

namespace engine {

Binder::Found Binder::find(std::string_view path) const {
  size_t number = 1;
  // "Frame#2" gives the path "Frame" and the number 2. Where the rest is not all digits, as in
  // "Frame#b", the mark stays part of the name.
  if (const size_t mark = path.rfind('#'); mark != path.npos) {
    const std::string_view digits = path.substr(mark + 1);
    size_t read = 0;
    const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), read);
    if (error == std::errc() && end == digits.data() + digits.size()) {
      number = read;
      path = path.substr(0, mark);
    }
  }
  if (path.starts_with('/')) return {fromTop(path.substr(1)), number};
  Object* at = &self_;
  bool isOutside = false;
  while (at && (path.starts_with("../") || path == "..")) {
    // Set on the step up from the template's root. A reference that finds nothing out there stays
    // empty instead of throwing.
    isOutside |= at == top_;
    at = at->parent();
    // A bare ".." has two characters, not three.
    path.remove_prefix(std::min<size_t>(3, path.size()));
  }
  return {!at || path.empty() || path == "." ? at : at->find(path), number, isOutside};
}

Object* Binder::fromTop(std::string_view path) const {
  if (top_ || !sceneRoots_) {
    Object* top = top_ ? top_ : &self_;
    while (!top_ && top->parent()) top = top->parent();
    return path.empty() ? top : top->find(path);
  }
  const size_t slash = path.find('/');
  // Roots may share a name: for "/Frame/Title" the first Frame that has a Title wins.
  for (Object* root : *sceneRoots_)
    if (root->name() == path.substr(0, slash))
      if (Object* found = slash == path.npos ? root : root->find(path.substr(slash + 1))) return found;
  return nullptr;
}

void Setting<Color>::read(Color& field, const Json& json) {
  // What the input leaves out keeps these values: "FF8000" gives 1, 0.502, 0 and an alpha of 1.
  float parts[4] = {0, 0, 0, 1};
  if (json.isText()) {
    const std::string& hex = json.asText();
    if (hex.size() != 6 && hex.size() != 8) throw std::invalid_argument("no colour: " + hex);
    for (size_t i = 0; i * 2 < hex.size(); ++i)
      parts[i] = static_cast<float>(std::stoi(hex.substr(i * 2, 2), nullptr, 16)) / 255.0f;
  } else {
    for (size_t i = 0; i < std::min<size_t>(4, json.size()); ++i)
      parts[i] = static_cast<float>(json[i].asDouble());
  }
  field = Color{parts[0], parts[1], parts[2], parts[3]};
}

}  // namespace engine
