// Files that the client ships, by kind and path: texts, pictures, sounds, templates, scenes.
//
// Paths come from servers and scripts too, so one that is absolute or leaves its folder finds nothing.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace engine {

class Bundle;

class Resources {
 public:
  explicit Resources(std::string folder) : folders_{std::move(folder)} {}

  // The content of `<folder>/<kind>/<path>`; nothing when it is missing or refused.
  std::optional<std::string> bytes(const std::string& kind, const std::string& path) const;
  std::optional<std::string> text(const std::string& kind,
                                  const std::string& path) const;  // without byte-order mark

  // What an open bundle holds is found before the client's own files; the newest bundle comes first.
  void open(std::shared_ptr<const Bundle> bundle);
  void close(const std::shared_ptr<const Bundle>& bundle);
  // A folder that is looked into before the others: a test's own content.
  void addFolder(std::string folder);

  // While one of these stands, what its bundle holds is found before all else, whether the bundle is open or
  // not: for whoever makes something out of it.
  class InHand {
   public:
    explicit InHand(std::shared_ptr<const Bundle> bundle);
    InHand(const InHand&) = delete;
    ~InHand();

   private:
    std::shared_ptr<const Bundle> former_;
  };
  const std::shared_ptr<const Bundle>& inHand() const { return inHand_; }

  // Under which to keep what was read: at one path, the bundle in hand may hold another file than the client.
  std::string keyOf(const std::string& kind, const std::string& path) const;  // without the file's ending
  // Another number than before: what was found or missing then may be different now.
  int changes() const { return changes_; }

 private:
  std::vector<std::string> folders_;
  std::vector<std::shared_ptr<const Bundle>> bundles_;
  std::shared_ptr<const Bundle> inHand_;
  int changes_ = 0;
};

}  // namespace engine
