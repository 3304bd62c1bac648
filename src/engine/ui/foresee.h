// Has the pictures of a screen or scene decoded on other threads before it is made, while the player still
// sees something else: one by one, as they are met, they would hold up many frames.
//
//   foresee("templates", "prefabs/Group/Group Panel");           // the menu begins to slide away
//   ...
//   templates.instantiate("prefabs/Group/Group Panel", parent);  // finds its pictures ready
//
// Whoever comes too early waits for the rest.
#pragma once

#include "engine/draw/Texture.h"

#include <optional>
#include <string>
#include <vector>

namespace engine {

class Resources;

struct Foreseen {
  std::string kind, path;  // the kind is "scenes", "templates" or "pictures"
};
// Pictures that nobody has fetched go after a few more calls.
void foresee(const std::string& kind, const std::string& path);
void foresee(std::vector<Foreseen> all);  // in one call
bool isForeseen();                        // all that was asked for is ready

// For `loadPicture`: null if nobody has foreseen this one.
TexturePtr takeForeseen(const std::string& picture);
std::optional<std::string> pictureFile(const Resources& resources, const std::string& path);

}  // namespace engine
