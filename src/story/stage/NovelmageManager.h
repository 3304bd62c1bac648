// All objects on the story's stage, by name and by group.
#pragma once

#include "engine/core/OrderedMap.h"

#include <memory>
#include <string>
#include <vector>

namespace Novel {

class Image;

class NovelmageManager {
 public:
  using ImagePtr = std::shared_ptr<Image>;

  engine::OrderedMap<std::string, ImagePtr> dicImage;
  engine::OrderedMap<std::string, std::vector<std::string>> dicTag;  // the names of each group

  ~NovelmageManager();

  void addImage(const ImagePtr& image);              // builds it; one of the same name goes, its event stays
  ImagePtr getImage(const std::string& name) const;  // null, and reported, when there is none
  std::vector<std::string> getImageNameByTag(const std::string& tag) const;
  void removeImage(const std::string& name);  // "all" of them
  void removeTag(const std::string& tag, const std::string& name);
  void removeTag(const std::string& tag) { dicTag.erase(tag); }
  bool canBeTapped() const;  // whether a tap on some object leads on

 private:
  void drop(const std::string& name);
};

}  // namespace Novel
