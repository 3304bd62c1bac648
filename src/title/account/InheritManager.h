// Moves an account from one device to another: the old one sets a password for it, the new one takes it over.
#pragma once

#include "core/async/Singleton.h"
#include "ui/panels/Asking.h"

#include <string>

class InheritManager : public Singleton<InheritManager> {
 public:
  void CreateInherit(const std::string& inheritPW);
  void InheritAccount(const std::string& inputID, const std::string& inputPW);  // connects first

  void onCreated() override;

 private:
  void OnCreateInheritReplyEvent(int32_t code);
  void OnInheritAccountReplyEvent(const std::string& loginName, const std::string& password);

  Asking creating, takingOver;
  bool hasAsked = false;  // for an account that has not come yet
};
