#include "story/scene/LogManager.h"

#include "engine/text/numbers.h"
#include "story/NovelManager.h"

namespace Novel {

constexpr int atOnce = 10;  // leave together
constexpr int usually = 50;

void LogManager::addLog(const std::string& name, const std::string& nameColor, const std::string& page) {
  if (lognum < 0)
    lognum = std::max(
        0, engine::toNumber<int32_t>(NovelManager::instance().getConfig("backlogNum")).value_or(usually));
  arrLog.push_back("<color=#" + nameColor + ">" + name + "</color>\n" + page);
  if (static_cast<int>(arrLog.size()) > lognum + atOnce)
    arrLog.erase(arrLog.begin(), arrLog.begin() + atOnce);
}

std::string LogManager::getLogText() const {
  std::string text;
  for (auto entry = arrLog.rbegin(); entry != arrLog.rend(); ++entry) text += *entry + "\n\n";
  return text;
}

}  // namespace Novel
