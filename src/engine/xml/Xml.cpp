/*
 * Translates between pugixml's tree and Xml values. Parsing checks the length first, then the
 * syntax, and then copies the elements one level at a time; writing builds a pugixml document and
 * saves it into a string. find and attribute look at one element without going deeper, and the
 * first match counts.
 */
#include "engine/xml/Xml.h"

#include <pugixml.hpp>

namespace engine {
namespace {

constexpr int deepest = 200;
constexpr size_t longest = 16 << 20;  // each element takes forty times as much memory as its letters

Xml read(const pugi::xml_node& node, int depth) {
  // The root has depth 0, so 201 levels pass. The limit also bounds this recursion, and with it
  // the stack.
  if (depth > deepest) throw XmlError("XML: elements lie too deep in each other");
  // text() gives the first run of text directly in the node; later runs between child elements are
  // not taken.
  Xml element{node.name(), node.text().get()};
  for (const auto& attribute : node.attributes())
    element.attributes.emplace_back(attribute.name(), attribute.value());
  for (const auto& child : node.children())
    if (child.type() == pugi::node_element) element.children.push_back(read(child, depth + 1));
  return element;
}

void add(pugi::xml_node parent, const Xml& element) {
  pugi::xml_node node = parent.append_child(element.name.c_str());
  for (const auto& [name, value] : element.attributes) node.append_attribute(name.c_str()) = value.c_str();
  // Set before the children are added, so the text comes first in the element.
  if (!element.text.empty()) node.text().set(element.text.c_str());
  for (const Xml& child : element.children) add(node, child);
}

struct Text : pugi::xml_writer {
  std::string content;
  void write(const void* bytes, size_t size) override {
    content.append(static_cast<const char*>(bytes), size);
  }
};

}  // namespace

Xml Xml::parse(std::string_view document) {
  if (document.size() > longest) throw XmlError("XML: the document is too long");
  pugi::xml_document parsed;
  const auto result = parsed.load_buffer(document.data(), document.size());
  if (!result) throw XmlError("XML, byte " + std::to_string(result.offset) + ": " + result.description());
  return read(parsed.document_element(), 0);
}

std::string Xml::write() const {
  pugi::xml_document document;
  add(document, *this);
  Text text;
  document.save(text, "  ");
  return text.content;
}

const Xml* Xml::find(std::string_view child) const {
  for (const Xml& element : children)
    if (element.name == child) return &element;
  return nullptr;
}

std::string Xml::attribute(std::string_view wanted) const {
  for (const auto& [name, value] : attributes)
    if (name == wanted) return value;
  // A missing attribute and an empty one look the same to the caller.
  return {};
}

}  // namespace engine
