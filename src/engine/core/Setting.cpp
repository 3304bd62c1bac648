#include "engine/core/Setting.h"

#include "engine/core/Object.h"

#include <stdexcept>

namespace engine {

Object* Binder::find(const std::string& path) const {
  std::string_view rest = path;
  if (rest.starts_with('/')) return fromTop(rest.substr(1));
  Object* at = &self_;
  while (at && (rest.starts_with("../") || rest == "..")) {
    at = at->parent();
    rest.remove_prefix(std::min<size_t>(3, rest.size()));
  }
  return !at || rest.empty() || rest == "." ? at : at->find(rest);
}

Object* Binder::fromTop(std::string_view path) const {
  if (!isScene_) {
    Object* top = roots_ ? roots_->front() : &self_;
    while (!roots_ && top->parent()) top = top->parent();
    return path.empty() ? top : top->find(path);
  }
  const size_t slash = path.find('/');
  for (Object* root : *roots_)
    if (root->name() == path.substr(0, slash))
      if (Object* found = slash == path.npos ? root : root->find(path.substr(slash + 1))) return found;
  return nullptr;
}

void Setting<Color>::read(Color& field, const Json& json, const Binder&) {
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
