/*
 * Collects the pages read, drops old ones in tens, and turns their rich-text colours into the
 * bracket codes of labels.
 */
#include "story/scene/LogManager.h"

#include "engine/draw/text.h"
#include "engine/text/numbers.h"
#include "engine/text/text.h"
#include "story/NovelManager.h"

namespace Novel {

constexpr int atOnce = 10;  // leave together
constexpr int usually = 50;

void LogManager::addLog(const std::string& name, const std::string& nameColor, const std::string& page) {
  // A negative setting counts as 0, one that is no number as 50.
  if (lognum < 0)
    lognum = std::max(
        0, engine::toNumber<int32_t>(NovelManager::instance().getConfig("backlogNum")).value_or(usually));
  arrLog.push_back("<color=#" + nameColor + ">" + name + "</color>\n" + page);
  // With a limit of 50, the 61st page removes the oldest ten and 51 stay.
  if (static_cast<int>(arrLog.size()) > lognum + atOnce)
    arrLog.erase(arrLog.begin(), arrLog.begin() + atOnce);
}

std::string LogManager::getLogText() const {
  std::string text;
  for (auto entry = arrLog.rbegin(); entry != arrLog.rend(); ++entry) text += *entry + "\n\n";
  return text;
}

std::string LogManager::asLabel(const std::string& entries) {
  constexpr std::string_view begin = "<color=#", digits = "RRGGBB";
  // Colour codes in the entries go first, before ours come in; then a tag of 15 characters with
  // FF8800 inside becomes [FF8800].
  std::string text = engine::replaceAll(engine::withoutColorCodes(entries), "</color>", "[-]");
  for (size_t at = 0; (at = text.find(begin, at)) != std::string::npos; ++at)
    text.replace(at, begin.size() + digits.size() + 1,
                 "[" + text.substr(at + begin.size(), digits.size()) + "]");
  return text;
}

}  // namespace Novel
