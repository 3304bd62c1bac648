// What the queries of expression texts may reach: the master data as "DS" and other texts as "Localization".
#pragma once

#include "core/texts/LCCEXP.h"

class LCCDataQueryer : public Singleton<LCCDataQueryer> {
 public:
  void Init();  // at the start of the client, before a screen shows texts

  // `Localization[key=($k)][0=first argument][1=second]`: another text of the table. The first filter is its
  // key, whatever the filter's name.
  static std::optional<Value> LCCDataQuery(const LCCEXP_Attr& exp, const SolvedSymbols& solvedSymbol);
  // A word that names nothing stands for itself.
  static Value csGolbalClassGet(const std::string& name);
};
