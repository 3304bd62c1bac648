#include "engine/core/ComponentType.h"

#include <map>

namespace engine {
namespace {

// Filled while the program starts, by every source that lists a component.
std::map<std::string, ComponentType*, std::less<>>& listedTypes() {
  static std::map<std::string, ComponentType*, std::less<>> types;
  return types;
}

}  // namespace

bool ComponentType::list(ComponentType& type, const char* name, std::vector<Member> members) {
  type.name = name;
  type.own_ = std::move(members);
  return listedTypes().emplace(name, &type).second;
}

const ComponentType* ComponentType::named(std::string_view name) {
  auto found = listedTypes().find(name);
  return found == listedTypes().end() ? nullptr : found->second;
}

// A class does not name its bases: a listed type is one when an example of this class is one too.
const std::vector<const Member*>& ComponentType::members(const Component& example) const {
  if (!gathered_) {
    gathered_ = true;
    for (const Member& member : own_) all_.push_back(&member);
    for (const auto& [name, type] : listedTypes())
      if (type != this && !type->own_.empty() && type->is(example))
        for (const Member& member : type->own_) all_.push_back(&member);
  }
  return all_;
}

const Member* ComponentType::member(const Component& example, std::string_view name) const {
  for (const Member* member : members(example))
    if (member->name == name) return member;
  return nullptr;
}

}  // namespace engine
