/*
 * Loads pictures and atlases by path and answers look-ups of sprites in them. A load goes through
 * Loaded, which calls the reader given here, and then through Latest, which holds on to the
 * result. Reading an atlas parses its JSON, loads the picture it names and hands both to decode,
 * which turns the sprites into pieces. Look-ups go to the atlas at the end of the forwarding
 * chain, if there is one.
 */
#include "engine/ui/Atlas.h"

#include "engine/core/Loaded.h"
#include "engine/core/log.h"
#include "engine/ui/foresee.h"

#include <vector>

namespace engine {
namespace {

Rect readRect(const Json& json) {
  return {json[size_t{0}].asFloat(), json[size_t{1}].asFloat(), json[size_t{2}].asFloat(),
          json[size_t{3}].asFloat()};
}

TexturePtr readPicture(const std::string& path) {
  if (TexturePtr ready = takeForeseen(path)) return ready;
  auto file = pictureFile(Engine::get().resources, path);
  return file ? Texture::decode(std::move(*file), path) : nullptr;
}

AtlasPtr readAtlas(const std::string& path) {
  const auto text = Engine::get().resources.text("atlases", path + ".json");
  AtlasPtr atlas;
  if (text)
    guarded("atlas " + path, [&] {
      const Json json = Json::parse(*text);
      if (const Json* other = json.find("atlas")) {
        // The result is the other atlas itself, not a copy, so both paths share its pieces, its
        // name and its forwarding.
        atlas = Atlas::load(other->asText());
        return;
      }
      atlas = Atlas::decode(path, json, loadPicture(json["picture"].asText()));
    });
  return atlas;
}

// What was asked for last stays, so that a screen which opens again need not decode its pictures anew: that
// takes up to a tenth of a second each.
template <class T>
class Latest {
 public:
  std::shared_ptr<T> keep(std::shared_ptr<T> asked) {
    if (!asked) return nullptr;
    // Taking it out before adding it at the back keeps the list free of duplicates and ordered by
    // last use, so the front is what was asked for longest ago.
    std::erase(kept_, asked);
    kept_.push_back(asked);
    // This drops only the hold kept here; a picture still in use elsewhere lives on through its
    // other owners.
    if (kept_.size() > 8) kept_.erase(kept_.begin());
    return asked;
  }

 private:
  std::vector<std::shared_ptr<T>> kept_;
};

}  // namespace

TexturePtr loadPicture(const std::string& path) {
  return module<Latest<Texture>>().keep(module<Loaded<Texture>>().get("pictures", path, readPicture));
}
AtlasPtr Atlas::load(const std::string& path) {
  return module<Latest<Atlas>>().keep(module<Loaded<Atlas>>().get("atlases", path, readAtlas));
}

AtlasPtr Atlas::decode(const std::string& name, const Json& description, TexturePtr picture) {
  AtlasPtr atlas;
  guarded("atlas " + name, [&] {
    // Throwing inside the guarded block leaves `atlas` null, which is how callers learn of a
    // broken description.
    if (!picture) throw std::runtime_error("its picture is missing");
    picture->setFilter(Texture::Filter::mipmaps);  // icons are drawn in many sizes
    const float scale = description.get("scale", 1.0f);
    // Written as a negation so that a NaN is refused as well.
    if (!(scale > 0)) throw std::runtime_error("its scale is not above 0");
    std::unordered_map<std::string, Piece> pieces;
    for (const auto& [sprite, told] : description["sprites"].members()) {
      Piece piece;
      piece.place = readRect(told["place"]);
      piece.scale = scale;
      // Turns y from the top into y from the bottom: in a picture 256 high, a place at y 10 with
      // height 20 has its top() at 30 and so starts at 226.
      piece.place.y = static_cast<float>(picture->height()) - piece.place.top();
      if (const Json* border = told.find("border")) {
        const Rect sides = readRect(*border);
        piece.border = {sides.x, sides.y, sides.width, sides.height};
      }
      pieces.emplace(sprite, piece);
    }
    // The picture is moved away here, so its height has to be read before this.
    atlas = make(std::move(picture), std::move(pieces));
    atlas->name = name;
  });
  return atlas;
}

AtlasPtr Atlas::make(TexturePtr texture, std::unordered_map<std::string, Piece> pieces) {
  auto atlas = std::make_shared<Atlas>();
  atlas->texture_ = std::move(texture);
  atlas->pieces_ = std::move(pieces);
  return atlas;
}

const Atlas::Piece* Atlas::piece(const std::string& name) const {
  if (other_) return other_->piece(name);
  const auto found = pieces_.find(name);
  return found == pieces_.end() ? nullptr : &found->second;
}

const TexturePtr& Atlas::texture() const { return other_ ? other_->texture() : texture_; }

Rect Atlas::uv(const Rect& place) const {
  // The size comes through texture(), which follows the forwarding as piece() does, so a piece and
  // its uv belong to the same picture.
  const auto width = static_cast<float>(texture()->width()), height = static_cast<float>(texture()->height());
  return {place.x / width, place.y / height, place.width / width, place.height / height};
}

void Atlas::forwardTo(AtlasPtr other) {
  // Walks the whole chain, so longer loops are refused too: if A forwards to B, B cannot forward
  // to A. Look-ups would otherwise recurse without end. A null skips the loop and clears the
  // forwarding.
  for (const Atlas* at = other.get(); at; at = at->other_.get())
    if (at == this) return;  // it would forward to itself
  other_ = std::move(other);
  changed.raise();
}

}  // namespace engine
