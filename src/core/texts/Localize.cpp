#include "core/texts/Localize.h"

#include "core/Debug.h"
#include "core/containers/Value.h"
#include "core/texts/LCCEXP.h"
#include "core/texts/Localization.h"

COMPONENT(Localize)

namespace {

// The texts being worked out. One that names itself, directly or by others, would never end; nor would one
// that writes a new key each time, or whose every text shows several others.
std::vector<std::string> openKeys;
constexpr size_t mostOpen = 16;
size_t shown = 0;  // of others, for the outermost one
constexpr size_t mostShown = 200;

class OpenKey {
 public:
  explicit OpenKey(const std::string& key) { openKeys.push_back(key); }
  ~OpenKey() { openKeys.pop_back(); }
  OpenKey(const OpenKey&) = delete;
  OpenKey& operator=(const OpenKey&) = delete;
};

std::string lookUp(const Value& thisobj, const std::string& key, const std::vector<engine::FormatArg>& args) {
  if (!Localize::instance) throw engine::NullRef("no text look-up yet");
  if (!Localization::isLoaded()) throw engine::NullRef("no texts loaded");
  const std::string fulltext = Localization::Get(key);
  if (LCCEXP::isLCCEXP(fulltext)) {
    const OpenKey open(key);
    return LCCEXP::Instance()->Parse(thisobj, fulltext, fulltext, args);
  }
  return args.empty() ? fulltext : engine::formatTextWith(fulltext, args);
}

}  // namespace

std::string Localize::Get(const std::string& key) { return instance ? Get_Ex({}, key, {}) : key; }

std::string Localize::Get(const std::string& key, const std::vector<engine::FormatArg>& args) {
  return Get_Ex({}, key, args);
}

std::string Localize::Get_Ex(const Value& thisobj, const std::string& key,
                             const std::vector<engine::FormatArg>& args) {
  if (openKeys.empty()) shown = 0;
  if (openKeys.size() >= mostOpen || shown++ > mostShown ||
      std::find(openKeys.begin(), openKeys.end(), key) != openKeys.end())
    return key;
  try {
    return lookUp(thisobj, key, args);
  } catch (const std::exception& failure) {
    Debug::LogError(" can not format key:", key, ",err:", failure.what(), " ss:", Debug::callStack);
    return key;
  }
}

void Localize::Init() { Localization::setLanguage("zhTW"); }
