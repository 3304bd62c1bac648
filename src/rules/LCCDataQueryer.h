// What the queries of expression texts may reach: the master data as "DS" and other texts as "Localization".
#pragma once

#include "core/texts/LCCEXP.h"

class LCCDataQueryer : public Singleton<LCCDataQueryer> {
 public:
  void Init();  // at the start of the client, before a screen shows texts

  // `Localization[key=($k)][0=first argument][1=second]`: another text of the table. The first filter is its
  // key, whatever the filter's name.
  static std::optional<LCCEXP::Answer> LCCDataQuery(const Value& thisObj, const LCCEXP_Attr& exp, bool isRoot,
                                                    const SolvedSymbols& solvedSymbol);
  // A word that names nothing stands for itself.
  static Value csGolbalClassGet(const std::string& name);
  // Texts come from the server, and may not look into connections and saves.
  static bool accessRule(const Value& obj, const std::string& attr);
};
