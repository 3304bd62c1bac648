/*
 * Turns the resource server's XML into groups of links and an index for finding a link by name.
 * parse() first fills the groups and then points byName_ into them, so the groups must not change
 * afterwards. An XmlError from any step ends in parse(), which gives up the whole list.
 */
#include "assets/ResourceLink.h"

#include "core/Debug.h"
#include "engine/text/numbers.h"
#include "engine/text/text.h"
#include "engine/xml/Xml.h"

#include <algorithm>

namespace {

const engine::Xml& childOf(const engine::Xml& element, const char* name) {
  if (const engine::Xml* child = element.find(name)) return *child;
  throw engine::XmlError(std::string("there is no ") + name);
}

// parse() and find() both build their keys here, so they agree: category "BGM" and name " B01 "
// give "BGM/b01". The category is taken as it is, case included.
std::string keyOf(const std::string& category, std::string_view name) {
  return category + "/" + engine::toLower(engine::trim(name));
}

ResourceLink::Link readLink(const engine::Xml& element) {
  const auto version = engine::toNumber<int32_t>(element.attribute("ver"));
  if (!version) throw engine::XmlError("a version is no number");
  return {element.attribute("name"), element.attribute("url"), *version};
}

}  // namespace

Ptr<ResourceLink> ResourceLink::parse(std::string_view xml) {
  try {
    const engine::Xml root = engine::Xml::parse(xml);
    if (root.name != "Root") throw engine::XmlError("this is no list of resources");
    const auto list = make<ResourceLink>();
    for (const engine::Xml& element : childOf(root, "Groups").children) {
      Group& group = list->groups.emplace_back(Group{element.attribute("name"), {}});
      for (const engine::Xml& link : childOf(element, "Links").children)
        group.links.push_back(readLink(link));
    }
    // The index holds the addresses of links, so it waits until no vector grows any more; growth
    // would leave them dangling. emplace keeps the first link when two have the same key.
    for (const Group& group : list->groups)
      for (const Link& link : group.links) list->byName_.emplace(keyOf(group.name, link.name), &link);
    return list;
  } catch (const engine::XmlError& error) {
    Debug::LogError("resource links: ", error.what());
    return nullptr;
  }
}

const ResourceLink::Group* ResourceLink::group(std::string_view category) const {
  const auto found = std::ranges::find(groups, category, &Group::name);
  return found == groups.end() ? nullptr : &*found;
}

const ResourceLink::Link* ResourceLink::find(const std::string& category, const std::string& name) const {
  const auto found = byName_.find(keyOf(category, name));
  return found == byName_.end() ? nullptr : found->second;
}
