/*
 * Splits the link that started the client into a path and its query pairs and hands both to
 * LaunchOptionReceiveEvent. Text that is no link, or a link without a single key=value pair,
 * raises no event.
 */
#include "device/UrlSchemeManager.h"

#include "engine/text/text.h"

#include <algorithm>

COMPONENT(UrlSchemeManager)

namespace {

bool isScheme(std::string_view text) {
  const auto isPart = [](unsigned char c) { return std::isalnum(c) || c == '+' || c == '-' || c == '.'; };
  return !text.empty() && std::isalpha(static_cast<unsigned char>(text[0])) &&
         std::ranges::all_of(text, isPart);
}

}  // namespace

// scheme://host/path?key=value&key=value#place, or without a host scheme:path?key=value
void UrlSchemeManager::OnOptionIn(const std::string& str) {
  const size_t colon = str.find(':');
  if (colon == str.npos || !isScheme(std::string_view(str).substr(0, colon)) || str.find(' ') != str.npos)
    return;
  const std::string link = str.substr(0, str.find('#'));
  const size_t mark = std::min(link.find('?'), link.size());
  const bool hasHost = link.compare(colon, 3, "://") == 0;
  const size_t start = hasHost ? std::min(link.find('/', colon + 3), mark) : colon + 1;
  const std::string path = start == mark ? "/" : link.substr(start, mark - start);
  Pairs pairs;
  // A piece without "=" is dropped; of a repeated key the last value stays.
  for (const std::string& piece :
       engine::split(std::string_view(link).substr(std::min(mark + 1, link.size())), '&'))
    if (const auto parts = engine::split(piece, '='); parts.size() > 1) pairs[parts[0]] = parts[1];
  if (!pairs.empty()) LaunchOptionReceiveEvent(path, pairs);
}
