// What publishers and stores hand over as JSON.
#pragma once

#include "wire/record.h"

// A product with its price, as its store writes it for the player.
struct JPInventory {
  Text productID{};
  Text productPrice{};
};
RECORD(JPInventory, productID, productPrice)

struct TMInventory {
  Text productID{};
  Text productPrice{};
};
RECORD(TMInventory, productID, productPrice)

struct KOVAInventory {
  Text productID{};
  Text title{};
  Text description{};
  Text productPrice{};
};
RECORD(KOVAInventory, productID, title, description, productPrice)

// Which products a list is asked for.
struct TMInventoryRequest {
  std::vector<Text> productIDs{};
};
RECORD(TMInventoryRequest, productIDs)

struct KOVAInventoryRequest {
  std::vector<Text> productIDs{};
};
RECORD(KOVAInventoryRequest, productIDs)

struct TMLoginReply {
  Text uid{};
  Text gameacc{};
  Text token{};
  Text source{};
  Text inviteCode{};
  Text server{};  // that the invitation names
};
RECORD(TMLoginReply, uid, gameacc, token, source, inviteCode, server)

struct KOVALoginReply {
  Text uid{};
  Text token{};
  Text source{};
};
RECORD(KOVALoginReply, uid, token, source)
