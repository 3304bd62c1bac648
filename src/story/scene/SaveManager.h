// Keeps running stories on the device, in the folder "novel": one file for each save, and one for the
// variables that outlive all stories.
#pragma once

#include "engine/json/Json.h"
#include "story/script/Params.h"

#include <optional>

namespace Novel {

class SaveManager {
 public:
  // The running story, as it stands; with `plus` it will go on after the present tag.
  void save(const std::string& name, bool plus) const;
  void saveFromSnap(const std::string& name) const;  // a copy of the last snapshot, if there is one
  // Nothing for one that is missing or cannot be read. Names are plain: no folders.
  std::optional<engine::Json> getSaveData(const std::string& name) const;
  // What menus show of a save: <variable>.name, .title, .date and .description.
  void applySaveVariable(const std::string& name, const std::string& variable) const;

  // Any file that holds a save.
  static std::optional<engine::Json> LoadFromBinaryFile(const std::string& path);
  static void SaveToBinaryFile(const engine::Json& save, const std::string& path);

  void loadGlobal();
  void setGlobal(const std::string& name, std::string value);  // written at once

 private:
  void saveGlobal() const;

  Params globalVar;
};

}  // namespace Novel
