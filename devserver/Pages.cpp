/*
 * Reads one HTTP request from the bytes heard so far and builds the complete response.
 * Pages::answer can be called again with the longer text whenever more arrives: it keeps nothing
 * between calls and returns nothing until head and body are complete. Then it checks origin,
 * method and path in that order before it runs the page.
 */
#include "devserver/Pages.h"

#include "engine/crypto/encoding.h"
#include "engine/text/numbers.h"
#include "engine/text/text.h"

#include <algorithm>

namespace devserver {

namespace {

constexpr size_t mostHead = 16 << 10, mostBody = 1 << 20;

// Content-Length tells the size of the body even when the body is withheld, as HEAD requires.
std::string response(const char* status, std::string_view body, bool withBody = true,
                     const char* type = nullptr) {
  std::string text = std::string("HTTP/1.1 ") + status +
                     "\r\nConnection: close\r\nContent-Length: " + std::to_string(body.size()) + "\r\n";
  if (type) text += std::string("Content-Type: ") + type + "\r\n";
  text += "\r\n";
  return withBody ? text.append(body) : text;
}

// The first line with this name wins. The value is returned as it stands after the colon, spaces
// included.
std::optional<std::string> field(const std::vector<std::string>& head, std::string_view name) {
  for (const std::string& line : head) {
    const size_t colon = line.find(':');
    if (colon != line.npos && engine::equalIgnoringCase(line.substr(0, colon), name))
      return line.substr(colon + 1);
  }
  return {};
}

// How long the body is; nothing if that makes no sense.
std::optional<size_t> lengthOfBody(const std::vector<std::string>& head) {
  // A request without the header has a body of length 0.
  return engine::toNumber<uint32_t>(field(head, "Content-Length").value_or("0"));
}

}  // namespace

std::map<std::string, std::string> PageRequest::form() const {
  const auto plain = [](std::string text) {
    // Has to come before the decoding, so that an encoded plus survives: "a+b%2Bc" becomes "a
    // b+c".
    std::ranges::replace(text, '+', ' ');
    return engine::percentDecode(text);
  };
  std::map<std::string, std::string> fields;
  for (const std::string& field : engine::split(body, '&')) {
    // Only the first equals sign separates, so "a=1=2" gives "1=2" for "a". A field without one
    // gets an empty value, and of two fields with the same name the later one stays.
    const size_t equals = std::min(field.find('='), field.size());
    fields[plain(field.substr(0, equals))] = plain(field.substr(std::min(equals + 1, field.size())));
  }
  return fields;
}

std::optional<std::string> Pages::answer(std::string_view heard) const {
  const size_t end = heard.find("\r\n\r\n");
  // When the blank line is not there yet, end is npos, the largest number, and lands here, too. Up
  // to 16 KiB that means waiting; beyond that the head is too long.
  if (end > mostHead) {
    if (heard.size() <= mostHead) return {};
    return response("431 Request Header Fields Too Large", "");
  }
  const std::vector<std::string> head = engine::split(heard.substr(0, end), '\n');
  const std::vector<std::string> request = engine::split(head[0], ' ');  // GET /path?query HTTP/1.1
  const auto length = lengthOfBody(head);
  if (request.size() != 3 || !length) return response("400 Bad Request", "");
  // Judged by the announced length, so an oversized body is refused before it has arrived.
  if (*length > mostBody) return response("413 Content Too Large", "");
  const std::string_view body = heard.substr(end + 4);
  if (body.size() < *length) return {};

  // Only a browser names it, for a page that wants more than to show what is here: it may be anybody's.
  if (field(head, "Origin")) return response("403 Forbidden", "");

  const bool isHead = request[0] == "HEAD";
  if (!isHead && request[0] != "GET" && request[0] != "POST") return response("405 Method Not Allowed", "");
  const size_t mark = request[1].find('?');
  const auto page = byPath.find(request[1].substr(0, mark));
  if (page == byPath.end()) return response("404 Not Found", "no such page", !isHead);
  const std::string query = mark == std::string::npos ? "" : request[1].substr(mark + 1);
  try {
    // Whatever was sent beyond the announced length is cut off.
    return response("200 OK", page->second({page->first, query, std::string(body.substr(0, *length))}),
                    !isHead, page->first.ends_with(".txt") ? "text/plain; charset=utf-8" : nullptr);
  } catch (const PageRefusal& refusal) {
    // The page's own status and reason become the response. Other exceptions pass through to the
    // caller.
    return response(refusal.status, refusal.why, !isHead);
  }
}

}  // namespace devserver
