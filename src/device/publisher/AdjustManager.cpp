/*
 * Looks up the token of an event or product and passes a report to the platform's hooks. Without
 * an instance, a token or a track hook, nothing is sent.
 */
#include "device/publisher/AdjustManager.h"

#include "core/Debug.h"
#include "engine/text/numbers.h"

COMPONENT(AdjustManager, adjustTokenDatas, appToken, logLevel, sendInBackground, eventBuffering,
          launchDeferredDeeplink)

void AdjustManager::onRegistered() {
  // Debug builds report to the sandbox, so that their events stay out of the real figures.
  if (start) start(*this, Debug::isDebugBuild() ? "sandbox" : "production");
}

void AdjustManager::send(const std::string& key, Report report) {
  const engine::Json* token = _instance ? _instance->adjustTokenDatas.find(key) : nullptr;
  if (!token || !track) return;
  report.token = token->asText();
  track(report);
}

void AdjustManager::EventTrack(const std::string& key) { send(key, {}); }

// A store may write its prices with a currency sign, which is no number.
void AdjustManager::PurchaseEventTrack(const std::string& productId, const std::string& purchasePrice,
                                       const std::string& purchaseCurrency) {
  // All before the first digit is cut off: "$4.99" becomes 4.99. A price that yields no number is
  // reported as 0.
  const size_t digits = purchasePrice.find_first_of("0123456789");
  const std::string amount = digits == std::string::npos ? "" : purchasePrice.substr(digits);
  send(productId, {.revenue = engine::toNumber<double>(amount).value_or(0), .currency = purchaseCurrency});
}
