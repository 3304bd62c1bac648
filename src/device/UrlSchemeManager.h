// Takes apart the link that has started the client, such as an invitation.
#pragma once

#include "core/async/Singleton.h"

#include <map>
#include <string>

class UrlSchemeManager : public Singleton<UrlSchemeManager> {
 public:
  using Pairs = std::map<std::string, std::string>;

  static inline Event<const std::string&, const Pairs&> LaunchOptionReceiveEvent;  // its path, and its query

  void OnOptionIn(const std::string& str);  // one without a path or a query is ignored
};
