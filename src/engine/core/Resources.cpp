/*
 * Finds files by kind and path: in the bundle in hand first, then in the open bundles, then in the
 * folders. Opening, closing and adding a folder raise a counter, by which callers can tell that an
 * earlier answer may be outdated.
 */
#include "engine/core/Resources.h"

#include "engine/bundles/Bundle.h"
#include "engine/core/Engine.h"
#include "engine/system/files.h"

#include <filesystem>

namespace engine {

void Resources::open(std::shared_ptr<const Bundle> bundle) {
  bundles_.insert(bundles_.begin(), std::move(bundle));
  ++changes_;
}

void Resources::close(const std::shared_ptr<const Bundle>& bundle) {
  std::erase(bundles_, bundle);
  ++changes_;
}

void Resources::addFolder(std::string folder) {
  folders_.insert(folders_.begin(), std::move(folder));
  ++changes_;
}

// Keeps the former bundle and puts it back at the end, so these may nest but must end in reverse
// order.
Resources::InHand::InHand(std::shared_ptr<const Bundle> bundle)
    : former_(std::exchange(Engine::get().resources.inHand_, std::move(bundle))) {}
Resources::InHand::~InHand() { Engine::get().resources.inHand_ = std::move(former_); }

// With bundle number 7 in hand and holding the file, "a/b" becomes "a/b@7"; otherwise the key is
// the path alone.
std::string Resources::keyOf(const std::string& kind, const std::string& path) const {
  return inHand_ && inHand_->holds(kind, path) ? path + "@" + std::to_string(inHand_->number()) : path;
}

std::optional<std::string> Resources::bytes(const std::string& kind, const std::string& path) const {
  if (!isSafePath(path)) return std::nullopt;
  if (inHand_)
    if (auto content = inHand_->bytes(kind, path)) return content;
  for (const auto& bundle : bundles_)
    if (auto content = bundle->bytes(kind, path)) return content;
  for (const std::string& folder : folders_) {
    const std::string file = folder + "/" + (kind.empty() ? path : kind + "/" + path);
    std::error_code none;
    // The error code keeps a failed check from throwing; the next folder is tried instead.
    if (std::filesystem::is_regular_file(file, none)) return readFile(file);
  }
  return std::nullopt;
}

std::optional<std::string> Resources::text(const std::string& kind, const std::string& path) const {
  auto content = bytes(kind, path);
  if (content && content->starts_with("\xEF\xBB\xBF")) content->erase(0, 3);
  return content;
}

}  // namespace engine
