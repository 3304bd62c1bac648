// Reports to the service that counts which advertisement has brought a player.
//
// The service knows each event, and each product, by a token. Tokens and settings stand in the scene that has
// this component; what has no token is not sent.
#pragma once

#include "core/async/Registered.h"

#include <functional>
#include <string>

class AdjustManager : public Registered<AdjustManager> {
 public:
  struct Report {
    std::string token{};
    double revenue = 0;  // of a purchase
    std::string currency{};
  };

  engine::Json adjustTokenDatas;  // tokens by the client's name of an event, or the id of a product
  std::string appToken;
  int32_t logLevel = 0;
  bool sendInBackground = false, eventBuffering = false, launchDeferredDeeplink = true;

  static void EventTrack(const std::string& key);
  static void PurchaseEventTrack(const std::string& productId, const std::string& purchasePrice,
                                 const std::string& purchaseCurrency);

  // The service itself, where the platform has one.
  static inline std::function<void(const AdjustManager& settings, const std::string& environment)> start;
  static inline std::function<void(const Report& report)> track;

 private:
  void onRegistered() override;
  static void send(const std::string& key, Report report);
};
