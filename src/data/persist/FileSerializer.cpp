#include "data/persist/FileSerializer.h"

using engine::Json;
using engine::Xml;

Xml readableXml::of(const std::string& name, const Json& value) {
  Xml element{.name = name};
  if (value.isArray()) {
    for (const Json& item : value.items()) element.children.push_back(of("item", item));
  } else if (value.isObject()) {
    element.attributes = {{"is", "record"}};
    for (const auto& [member, inner] : value.members()) element.children.push_back(of(member, inner));
  } else if (value.isText()) {
    element.attributes = {{"is", "text"}};
    element.text = value.asText();
  } else {
    element.text = value.write();
  }
  return element;
}

Json readableXml::toJson(const Xml& element) {
  const std::string kind = element.attribute("is");
  if (kind == "text") return element.text;
  if (kind.empty() && element.children.empty() && !element.text.empty()) return Json::parse(element.text);
  Json value = kind == "record" ? Json::object() : Json::array();
  for (const Xml& inner : element.children)
    kind == "record" ? value.set(inner.name, toJson(inner)) : value.push(toJson(inner));
  return value;
}
