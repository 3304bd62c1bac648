// Every text that the client shows: looked up by its key, with arguments filled in.
//
//   Localize::Get("[10085]", pilot->LV)   "Lv. 12"
//
// A look-up never fails: a key without a text, or a text that does not fit its arguments, shows the key. A
// text that begins with "[LCCEXP]" is worked out from game data first.
//
// The component stands in the first scene; until then keys come back as they are.
#pragma once

#include "core/async/Registered.h"
#include "engine/text/format.h"

class Value;

class Localize : public Registered<Localize> {
 public:
  enum class LangType { zhTW };

  static std::string Get(const std::string& key);
  template <class... Arg>
  requires(sizeof...(Arg) > 0) static std::string Get(const std::string& key, const Arg&... args) {
    return Get(key, std::vector<engine::FormatArg>{engine::FormatArg(args)...});
  }
  static std::string Get(const std::string& key, const std::vector<engine::FormatArg>& args);
  // The same; "this" in the text's queries is `thisobj`.
  static std::string Get_Ex(const Value& thisobj, const std::string& key,
                            const std::vector<engine::FormatArg>& args);

  static inline const Ref<Localize>& instance = _instance;

  void onCreated() override { SetupInstance(); }
  void SetupInstance() { Registered::onCreated(); }
  void Init();  // chooses the language

 private:
  void onRegistered() override { Init(); }
};
