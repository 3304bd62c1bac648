// The client's own tables, known by name, each with its reader.
//
// They are read twice in a run: at start from the copies that the client ships, and once the gateway has
// answered from a bundle that brings the current ones.
#pragma once

#include "core/async/CSingleton.h"
#include "core/async/LinkCallBack.h"
#include "engine/core/OrderedMap.h"

#include <optional>

class CSVManager : public CSingleton<CSVManager> {
 public:
  struct HandlerInterface {
    std::function<void(const std::string& text)> assetLoaded;  // reads the table
    std::function<void()> Reset;                               // empties what it read before; may be missing
  };

  CSVManager();
  CSVManager& addHandler(const std::string& table, HandlerInterface handler);  // replaces one of that name
  template <class Reader>
  CSVManager& addReader(const std::string& table) {  // one that is built on CSVHandlerBase
    return addHandler(table, {[](const std::string& text) { Reader::Instance()->ReadCSV(text); },
                              [] { Reader::Instance()->Reset(); }});
  }

  void loadLocalCsv();
  void getAllCsv();                    // from the bundle; does nothing while it is on its way
  LCB ExecuteAfterRemoteCSVSuccess();  // also fires when the bundle has been read already
  static inline Event<int64_t> RemoteCSVedEvent;
  static inline Event<int32_t> RemoteCSVFailedEvent;  // with the reason

  bool isReady = false;  // a bundle has come, or has failed for good
  bool isRemoteCSVed() const { return remoteCSVed->isTriggered(); }  // the tables are those of the bundle
  void reset();

  static std::string getLanguageSubFix();

  // How a bundle of texts is fetched: by category and id. `loaded` gets 0 and the look-up of its texts by
  // name, or the reason why there is none. The asset layer puts this in place.
  using Texts = std::function<std::optional<std::string>(const std::string& name)>;
  using Loaded = std::function<void(int32_t result, const Texts& bundle)>;
  static std::function<void(const std::string& category, const std::string& assetID, Loaded loaded)>
      RequestAsset;

 private:
  void onBundle(const std::vector<std::string>& tables, int32_t result, const Texts& bundle);
  void read(const std::string& table, const std::string& text);

  engine::OrderedMap<std::string, HandlerInterface> allRegedCSVHandler;
  bool isLoadingCSV = false;
  Shared<GroupedLinkCallbackTrigger> remoteCSVed = Shared<GroupedLinkCallbackTrigger>::make();
};
