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
  using DataSrcGetter =
      std::function<std::optional<Value>(const LCCEXP_Attr& exp, const SolvedSymbols& solvedSymbol)>;
  using GlobalClassGetter = std::function<Value(const std::string& name)>;
  void setUserDataSrcGetter(DataSrcGetter getter) { UserDataSrcGetter = std::move(getter); }
  void setUserGlobalClassGetter(GlobalClassGetter getter) { UserGlobalClassGetter = std::move(getter); }

  DataSrcGetter UserDataSrcGetter;
  GlobalClassGetter UserGlobalClassGetter;
};
