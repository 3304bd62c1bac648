#include "rules/LCCDataQueryer.h"

#include "core/texts/LCCDataGeter.h"
#include "core/texts/Localize.h"
#include "data/store/DataManager.h"
#include "wire/master/DSStuff.h"

COMPONENT(LCCDataQueryer)

void LCCDataQueryer::Init() {
  const Ref<LCCEXP>& evaluator = LCCEXP::Instance();
  evaluator->setUserDataSrcGetter(LCCDataQuery);
  evaluator->setUserGlobalClassGetter(csGolbalClassGet);
}

std::optional<Value> LCCDataQueryer::LCCDataQuery(const LCCEXP_Attr& exp, const SolvedSymbols& solvedSymbol) {
  if (exp.Src != "Localization") return std::nullopt;
  if (exp.Attr.empty()) return "";
  auto textOf = [&](const ExpressionFilter& filter) {
    return LCCDataGeter::getValResolved(filter.value, solvedSymbol).toText();
  };
  std::vector<engine::FormatArg> args;
  for (const ExpressionFilter& filter : LCCDataGeter::inNameOrder({exp.Attr.begin() + 1, exp.Attr.end()}))
    args.push_back(textOf(filter));
  return Localize::Get_Ex({}, textOf(exp.Attr.front()), args);
}

Value LCCDataQueryer::csGolbalClassGet(const std::string& name) {
  if (name == "DS") return DataManager::instance()->getStuff();
  if (name == "DataManager") return {};  // players' texts have no business in there
  return name;
}
