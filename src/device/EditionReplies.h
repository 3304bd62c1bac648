// Where the shops, publishers and the system of an edition hand in what they have to say: a login, a
// purchase, a list of products, a link that started the client.
//
// They call the operations of the object "GameMain" by name, each with one text.
#pragma once

#include "core/prelude.h"

#include <map>
#include <string>

struct JPInventory;
struct KOVAInventory;
struct TMInventory;

class EditionReplies {
 public:
  void HandleTMLoginReply(std::string param);
  void HandleKOVALoginReply(std::string param);
  void HandleTMPurchaseReply(std::string param);
  void HandleKOVAPurchaseReply(std::string param);
  void HandleJPPurchaseReply(std::string param);
  void HandleTMGetInventoryReply(std::string param);
  void HandleKOVAGetInventoryReply(std::string param);
  void HandleJPGetInventoryReply(std::string param);
  void HandleTMFacebookShareReply(std::string param);
  void HandleTMLineShareReply(std::string param);
  void HandleTMiMessageShareReply(std::string param);
  void HandleDeviceToken(std::string ptoken);
  void HandleURLSchemeReply(std::string str);

  // The products with their prices, for the shops.
  static inline Event<const List<TMInventory>&> onTMGetInventoryReplyEvent;
  static inline Event<const List<KOVAInventory>&> onKOVAGetInventoryReplyEvent;
  static inline Event<const List<JPInventory>&> onJPGetInventoryReplyEvent;

 protected:
  void HandleSDKPurchaseReply(bool success);
  void HandleInviteCode(const std::string& path, const std::map<std::string, std::string>& para);
};
