// What happens when the player taps an object of the story: the script goes on at a label, and finds in its
// variables of the type "evt" how to come back.
#pragma once

#include "story/script/Params.h"

namespace Novel {

struct EventObject {
  EventObject() = default;
  explicit EventObject(const Params& param)
      : param(param),
        name(valueOf(param, "name")),
        file(valueOf(param, "file")),
        target(valueOf(param, "target")),
        act(valueOf(param, "act")) {}

  Params param;  // of the tag that bound it
  std::string name, file, target, act;
};

class EventManager {
 public:
  engine::OrderedMap<std::string, EventObject> dicEvent;  // by the name of the object

  void addEvent(const std::string& name, const Params& param);
  void removeEvent(const std::string& name) { dicEvent.erase(name); }
  void checkEvent(const std::string& name, const std::string& act) const;
  bool isBound(const std::string& name, const std::string& act) const;  // and not stopped

 private:
  static bool isAllowed(const std::string& name);
};

}  // namespace Novel
