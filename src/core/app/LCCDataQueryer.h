// What the queries of expression texts may reach: the master data as "DS" and other texts as "Localization".
#pragma once

#include "core/app/LCCEXP.h"

class LCCDataQueryer : public Singleton<LCCDataQueryer> {
 public:
  void Init();  // at the start of the client, before a screen shows texts

  // `Localization[=KEY][0=first argument][1=second]`: another text of the table.
  static std::optional<Value> LCCDataQuery(const LCCEXP_Attr& exp, const SolvedSymbols& solvedSymbol);
  // A word that names nothing stands for itself.
  static Value csGolbalClassGet(const std::string& name);
};
