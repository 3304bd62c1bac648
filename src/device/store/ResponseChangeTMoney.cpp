/*
 * Listens for the server's message about a change of the diamond balance, logs it field by field
 * and passes action, amount and new total to the publisher's SDK. wa must be called once for
 * messages to arrive; they then reach handle as JSON text.
 */
#include "device/store/ResponseChangeTMoney.h"

#include "core/Debug.h"
#include "device/publisher/ZentraSDKManager.h"
#include "net/JSONPacketRouter.h"

#include <array>

COMPONENT(ResponseChangeTMoney)

std::string LogTMoney::ToString() const {
  std::string text;
  // Goes through the fields that RECORD lists, so a field added there appears in the log without a
  // change here.
  for (const engine::Field& field : engine::recordType<LogTMoney>().fields) {
    // A field that is not an int64 is read as an int32, so LogTMoney may hold no other types.
    const int64_t value =
        field.kind == engine::Kind::int64 ? field.in<int64_t>(this) : field.in<int32_t>(this);
    text += (text.empty() ? "" : "\n") + std::string(field.name) + ": " + std::to_string(value);
  }
  return text;
}

void ResponseChangeTMoney::wa() {
  JSONPacketRouter::Instance()->RegisterHandler("ResponseChangeTMoney", this, &ResponseChangeTMoney::handle);
}

std::string ResponseChangeTMoney::nameOf(int32_t action) {
  // The position is the value of Approach, so both lists must keep the same order: 2 is
  // TakenFromGiftBox in each.
  static constexpr std::array names{"None",
                                    "Purchase",
                                    "TakenFromGiftBox",
                                    "createParts",
                                    "enhanceParts",
                                    "GainFromChargeshopPurchase",
                                    "GetFromExpedition"};
  // Negative numbers are ruled out before the cast, which would make them huge. With seven names,
  // 6 still has one, while 7 and -1 come out as plain digits.
  const bool hasName = action >= 0 && static_cast<size_t>(action) < names.size();
  return hasName ? names[static_cast<size_t>(action)] : std::to_string(action);
}

void ResponseChangeTMoney::handle(const std::string& json) {
  const auto change = CJSONConvet::DeserializeObject<Ptr<LogTMoney>>(json);
  // JSON that yields no object is dropped without a report.
  if (!change) return;
  Debug::Log(change->ToString());
  ZentraSDKManager::Instance()->GoldUpdateReport(nameOf(change->action), "1", change->totalMoneyNetChange,
                                                 static_cast<int32_t>(change->remainTotalMoney));
}
