// The web pages of the server, by path, and as much of HTTP as they need: one request for each connection.
#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <string_view>

namespace devserver {

struct PageRequest {
  std::string path, query, body;  // the query without its question mark

  std::map<std::string, std::string> form() const;  // the fields of a posted form
};

// Thrown by a page that refuses its request.
struct PageRefusal {
  const char* status = "400 Bad Request";
  std::string why{};
};

class Pages {
 public:
  std::map<std::string, std::function<std::string(const PageRequest&)>, std::less<>> byPath;

  // The whole answer to what a client has sent so far; nothing while there is more to come.
  std::optional<std::string> answer(std::string_view heard) const;
};

}  // namespace devserver
