/*
 * Ties the evaluator of expression texts to the game's data through three callbacks: one answers
 * `Localization` queries, one turns a global name into a value, and one decides whether an object
 * may be looked into. Init hands them over, so it has to run before texts that need them are
 * evaluated.
 */
#include "rules/LCCDataQueryer.h"

#include "core/texts/LCCDataGeter.h"
#include "core/texts/Localize.h"
#include "data/store/DataManager.h"
#include "wire/master/DSStuff.h"

#include <set>

COMPONENT(LCCDataQueryer)

void LCCDataQueryer::Init() {
  const Ref<LCCEXP>& evaluator = LCCEXP::Instance();
  evaluator->setUserDataSrcGetter(LCCDataQuery);
  evaluator->setUserGlobalClassGetter(csGolbalClassGet);
  evaluator->setUserObjAccessRule(accessRule);
}

std::optional<LCCEXP::Answer> LCCDataQueryer::LCCDataQuery(const Value&, const LCCEXP_Attr& exp, bool isRoot,
                                                           const SolvedSymbols& solvedSymbol) {
  if (!isRoot || exp.Src != "Localization") return std::nullopt;
  const LCCEXP_Attr* next = exp.DestExp.get();
  // Has to come before front() and begin() + 1 below, which need at least one filter.
  if (exp.Attr.empty()) return {{"", next}};
  auto textOf = [&](const ExpressionFilter& filter) {
    return LCCDataGeter::getValResolved(filter.value, solvedSymbol).toText();
  };
  std::vector<engine::FormatArg> args;
  // Starts behind the first filter, which is the key and not an argument.
  for (const ExpressionFilter& filter : LCCDataGeter::inNameOrder({exp.Attr.begin() + 1, exp.Attr.end()}))
    args.push_back(textOf(filter));
  return {{Localize::Get_Ex({}, textOf(exp.Attr.front()), args), next}};
}

bool LCCDataQueryer::accessRule(const Value& obj, const std::string&) {
  static const std::set<std::string> refused{"GameMain",     "NetClient",   "NetClientBase", "NetworkManager",
                                             "TCPNetClient", "WSNetClient", "SaveWorkBase",  "StuffSaveWork"};
  // Only records are held against the list, by the text they give; plain values pass.
  return !obj.isRecord() || !refused.contains(obj.toText());
}

Value LCCDataQueryer::csGolbalClassGet(const std::string& name) {
  if (name == "DS") return DataManager::instance()->getStuff();
  if (name == "DataManager") return {};  // players' texts have no business in there
  return name;
}
