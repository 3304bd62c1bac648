// The base of the managers that keep data of the server on this device, in pages, and find out by an exchange
// of hashes what has changed.
//
// An exchange is one request or several. It ends when its manager says so, or by itself when the server has
// been silent for half a minute.
#pragma once

#include "core/Debug.h"
#include "core/async/HelpDelayer.h"
#include "data/persist/ServerPages.h"
#include "data/persist/StuffSaveWork.h"
#include "net/Inquiry.h"

template <class Self, class Page>
class SyncedPages : public Singleton<Self> {
 public:
  LCB LoadData() {  // from the folder of the chosen server
    return HelpDelayer::Instance()->InstantCoroutineLCB()->SafeSetCB(this, [this] { return load(); });
  }
  LCB ResetData() {  // empties the folder first
    inPageSaver->removeAllDataBlock();
    return LoadData();
  }

  bool DataPatched() const { return dataPatched; }  // the last exchange has ended
  void setOffDataPatched() { dataPatched = false; }
  void setONDataPatched() { dataPatched = true; }

  bool _debugNotEncrypt = false;  // a developer's switch: pages are named like their tables

 protected:
  explicit SyncedPages(const std::string& folder) : inPageSaver(folder) {
    inquiry.whenRefused = nullptr;  // the start waits for the end of the exchange
    inquiry.whenSilent = [this](Inquiry&) { giveUp(); };
  }
  virtual LCB load() = 0;
  std::string pageOf(const std::string& table, const char* ending = "") const {
    return _debugNotEncrypt ? table : StuffSaveWork::encryptDsName(table + ending);
  }

  // Until `ignoreAnswers`, or the end of the exchange, the event's answers go to `onAnswer`.
  template <class... Args>
  void beginPatch(Event<Args...>& answers, void (Self::*onAnswer)(Args...)) {
    ignoreAnswers();
    answers.add(static_cast<Self*>(this), onAnswer);
    ignore = [this, &answers] { answers.removeAll(this); };
    dataPatched = false;
  }
  void ignoreAnswers() {
    if (ignore) std::exchange(ignore, nullptr)();
  }
  void giveUp() {
    Debug::LogError("The server does not answer a comparison of its data: ", this->type().name);
    endPatch();
  }
  virtual void endPatch() {
    inquiry.answered();
    ignoreAnswers();
    dataPatched = true;
  }

  ServerPages<Page> inPageSaver;
  Inquiry inquiry;  // for each request

 private:
  bool dataPatched = false;
  std::function<void()> ignore;
};
