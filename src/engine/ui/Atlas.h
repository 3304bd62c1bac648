// One picture that holds many: sprites by name, with the border that stays whole when a sprite is stretched.
//
// An atlas can forward every look-up to another one, so that widgets which are already open change too.
#pragma once

#include "engine/core/Event.h"
#include "engine/core/Setting.h"
#include "engine/draw/Texture.h"

#include <memory>
#include <string>
#include <unordered_map>

namespace engine {

class Atlas;
using AtlasPtr = std::shared_ptr<Atlas>;

class Atlas : public Tracked {
 public:
  struct Piece {
    Rect place;       // in pixels, from the picture's lower left corner
    Vec4 border{0};   // left, bottom, right, top; in pixels, too
    float scale = 1;  // how many pixels a UI unit has

    Vec2 size() const { return Vec2(place.width, place.height) / scale; }  // the natural one, in UI units
  };

  // `content/atlases/<path>.json`: { "picture": "common", "scale": 2, "sprites": { "Frame": {"place": [x, y,
  // width, height], "border": [left, bottom, right, top]} } }, with y counted from the top. Null when it is
  // missing or broken. { "atlas": "common" } is another name for that one.
  static AtlasPtr load(const std::string& path);
  // Of what such a file says, and the picture that it names; null when either is broken or missing.
  static AtlasPtr decode(const std::string& name, const Json& description, TexturePtr picture);
  std::string name;  // the path that it was loaded from
  static AtlasPtr make(TexturePtr texture, std::unordered_map<std::string, Piece> pieces);
  ~Atlas() override = default;

  const Piece* piece(const std::string& name) const;  // null when there is none
  const TexturePtr& texture() const;
  Rect uv(const Rect& place) const;

  void forwardTo(AtlasPtr other);  // null ends it
  Event<> changed;

 private:
  TexturePtr texture_;
  std::unordered_map<std::string, Piece> pieces_;
  AtlasPtr other_;
};

// `content/pictures/<path>.png` or `.jpg`; null when it is missing or broken. The same picture is read once.
TexturePtr loadPicture(const std::string& path);

template <>
struct Setting<AtlasPtr> {
  static void read(AtlasPtr& field, const Json& json, const Binder&) { field = Atlas::load(json.asText()); }
  static void repoint(AtlasPtr&, const Remap&) {}
};
template <>
struct Setting<TexturePtr> {
  static void read(TexturePtr& field, const Json& json, const Binder&) { field = loadPicture(json.asText()); }
  static void repoint(TexturePtr&, const Remap&) {}
};

}  // namespace engine
