// What the device remembers for the player under a name: the last server, the volume, how a list was sorted.
// Values are whole numbers and texts; one that was saved as the other kind reads as missing.
#pragma once

#include "engine/core/Ref.h"
#include "engine/json/Json.h"

#include <string>
#include <string_view>

namespace engine {

class Preferences : public Tracked {
 public:
  Preferences();  // the player's own, in the config folder
  explicit Preferences(std::string file);
  ~Preferences() override;  // saves what is not saved yet

  bool has(std::string_view name) const { return values_.has(name); }
  int getInt(std::string_view name, int fallback = 0) const;
  std::string getText(std::string_view name, std::string_view fallback = {}) const;

  void setInt(std::string_view name, int value) { set(name, value); }
  void setText(std::string_view name, std::string_view value) { set(name, value); }
  void remove(std::string_view name);
  void removeAll();

  bool save();  // at once; a failure is logged

 private:
  void set(std::string_view name, Json value);

  std::string file_;
  Json values_ = Json::object();
  bool isSaved_ = true;
};

Preferences& preferences();  // the engine's

}  // namespace engine
