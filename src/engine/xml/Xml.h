// XML documents as trees of elements. Names are case-sensitive.
#pragma once

#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {

class XmlError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

struct Xml {
  std::string name;
  std::string text = {};  // directly inside it
  std::vector<std::pair<std::string, std::string>> attributes = {};
  std::vector<Xml> children = {};

  static Xml parse(std::string_view document);  // its outermost element; throws XmlError
  std::string write() const;

  const Xml* find(std::string_view child) const;       // the first of that name; null when there is none
  std::string attribute(std::string_view name) const;  // empty when it is missing
};

}  // namespace engine
