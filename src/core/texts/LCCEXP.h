// Works out texts that are small programs. A stored text such as
//
//   [LCCEXP]With the pilot ($name),$id={0},$name=DS[=].PilotDSDataList[ID=($id)].Name
//
// is a template and a list of assignments, separated like the fields of a CSV line. An assignment gives its
// symbol a text, into which the look-up's arguments are filled, or what a query finds in the game's data.
// They may stand in any order. In the end each marker ($symbol) of the template shows its symbol's value; one
// that nothing could be found for stays as written.
#pragma once

#include "core/async/Singleton.h"
#include "core/texts/LCCEXPTerms.h"
#include "engine/text/format.h"

#include <functional>
#include <optional>

class LCCEXP : public Singleton<LCCEXP> {
 public:
  using Args = std::vector<engine::FormatArg>;

  static bool isLCCEXP(std::string_view fulltext);
  // `thisobj` is the object named "this" in queries; a text that is no program gives `def`.
  std::string Parse(const Value& thisobj, std::string_view fulltext, const std::string& def,
                    const Args& paras);
  std::string ParseOrFullText(const Value& thisobj, const std::string& fulltext, const Args& paras);
  SolvedSymbols EXPS_Parse(const Value& thisobj, const std::vector<std::string>& strExp, const Args& paras);

  // How queries reach the game: see LCCDataQueryer. Until they are set there is no source but "this".
  //
  // The first is asked at every step, the source itself being the root. It may answer with a value and the
  // step that goes on from there; a null one ends the query.
  using Answer = std::pair<Value, const LCCEXP_Attr*>;
  using DataSrcGetter = std::function<std::optional<Answer>(const Value& thisObj, const LCCEXP_Attr& exp,
                                                            bool isRoot, const SolvedSymbols& solvedSymbol)>;
  using GlobalClassGetter = std::function<Value(const std::string& name)>;
  using ObjAccessRule = std::function<bool(const Value& obj, const std::string& attr)>;  // may it be read?
  void setUserDataSrcGetter(DataSrcGetter getter) { UserDataSrcGetter = std::move(getter); }
  void setUserGlobalClassGetter(GlobalClassGetter getter) { UserGlobalClassGetter = std::move(getter); }
  void setUserObjAccessRule(ObjAccessRule rule) { UserObjAccessRule = std::move(rule); }

  DataSrcGetter UserDataSrcGetter;
  GlobalClassGetter UserGlobalClassGetter;
  ObjAccessRule UserObjAccessRule;
};
