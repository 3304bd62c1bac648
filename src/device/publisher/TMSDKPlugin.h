// The bridge to a publisher that this edition has nothing to do with: each call only leaves a line in the
// log.
#pragma once

#include "core/Debug.h"

#include <string>
#include <vector>

// Takes the calls meant for a publisher and only logs them, so no reply or event follows from any
// of them. Unlike KOVASDKPlugin it also writes out most arguments, which shows what would have
// been bought or shared.
class TMSDKPlugin {
 public:
  static inline std::string gameID;

  static void Setup() { Debug::Log("TMSDKPlugin Setup"); }
  static void Login() { Debug::Log("TMSDKPlugin Login"); }
  static void ChangeAcc() { Debug::Log("TMSDKPlugin ChangeAcc"); }
  // The list of products is left out of the log line.
  static void GetInventory(const std::vector<std::string>&) { Debug::Log("TMSDKPlugin GetInventory"); }
  // The order is role, server, item, all of them text; a swapped pair would go unnoticed by the
  // compiler.
  static void BuyItem(const std::string& roleID, const std::string& serverID, const std::string& itemID) {
    Debug::Log("TMSDKPlugin BuyItem ", roleID, " ", serverID, " ", itemID);
  }
  static void FacebookShare(const std::string& imageURL, const std::string& content,
                            const std::string& contentURL, const std::string& title) {
    Debug::Log("TMSDKPlugin FacebookShare ", imageURL, " ", content, " ", contentURL, " ", title);
  }
  static void iMessageShare(const std::string& imageURL, const std::string& content) {
    Debug::Log("TMSDKPlugin iMessageShare ", imageURL, " ", content);
  }
  static void LineShare(const std::string& content) { Debug::Log("TMSDKPlugin LineShare ", content); }
};
