#include "engine/core/ComponentType.h"

#include <cxxabi.h>
#include <map>
#include <set>
#include <typeinfo>

namespace engine {
namespace {

// Filled while the program starts, by every source that lists a component.
std::map<std::string, ComponentType*, std::less<>>& listedTypes() {
  static std::map<std::string, ComponentType*, std::less<>> types;
  return types;
}

// "Novel::TextObject" is a "TextObject".
std::string_view withoutNamespace(std::string_view name) {
  const size_t mark = name.rfind("::");
  return mark == name.npos ? name : name.substr(mark + 2);
}

void addBasesOf(const std::type_info& type, std::set<std::string, std::less<>>& names) {
  const auto add = [&](const std::type_info& base) {
    names.emplace(withoutNamespace(typeNameOf(base)));
    addBasesOf(base, names);
  };
  if (const auto* single = dynamic_cast<const abi::__si_class_type_info*>(&type)) add(*single->__base_type);
  if (const auto* several = dynamic_cast<const abi::__vmi_class_type_info*>(&type))
    for (unsigned i = 0; i < several->__base_count; ++i) add(*several->__base_info[i].__base_type);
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

// A class does not name its bases, but the compiler keeps their names. To ask each listed type whether the
// example is one would take longer than all else that a screen does when it first opens.
const std::vector<const Member*>& ComponentType::members(const Component& example) const {
  if (std::exchange(gathered_, true)) return all_;
  static const auto listed = [] {
    std::multimap<std::string_view, const ComponentType*> types;
    for (const auto& [name, type] : listedTypes())
      if (!type->own_.empty()) types.emplace(withoutNamespace(name), type);
    return types;
  }();
  std::set<std::string, std::less<>> names;
  addBasesOf(typeid(example), names);
  std::map<std::string_view, const ComponentType*> bases;  // in the order of their names
  for (const std::string& name : names)
    for (auto [type, end] = listed.equal_range(name); type != end; ++type)
      if (type->second != this && type->second->is(example)) bases.emplace(type->second->name, type->second);
  for (const Member& member : own_) all_.push_back(&member);
  for (const auto& [name, type] : bases)
    for (const Member& member : type->own_) all_.push_back(&member);
  return all_;
}

const Member* ComponentType::member(const Component& example, std::string_view name) const {
  for (const Member* member : members(example))
    if (member->name == name) return member;
  return nullptr;
}

}  // namespace engine
