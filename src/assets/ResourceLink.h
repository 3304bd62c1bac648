// The list of all bundles that the resource server offers: by category, each with its address and version.
//
//   <Root><Groups><Group name="BGM"><Links><Link name="B01" url="http://…"
//   ver="12"/></Links></Group></Groups>
//   </Root>
#pragma once

#include "core/prelude.h"

#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

struct ResourceLink {
  struct Link {
    std::string name, url;
    int32_t ver = 0;
  };
  struct Group {
    std::string name;
    std::vector<Link> links;
  };
  std::vector<Group> groups;

  static Ptr<ResourceLink> parse(std::string_view xml);  // null when it cannot be read

  const Group* group(std::string_view category) const;
  // The first of that name, without regard to case and to white space around it.
  const Link* find(const std::string& category, const std::string& name) const;

 private:
  std::unordered_map<std::string, const Link*> byName_;  // "category/name"
};
