/*
 * Sends JSON packets through the live transport and hands each arriving one to the handlers of its
 * name first, then to all continuations saved until then.
 */
#include "net/JSONPacketRouter.h"

#include "net/NetClient.h"

SLCB<std::string> JSONPacketRouter::send(Ptr<JSONPacket> packet) {
  NetClient::instance()->SendMsg(packet);
  return savedSLCB.emplace_back(SLCB<std::string>::make());
}

void JSONPacketRouter::HandleJSONPacket(const Ptr<JSONPacket>& jsp) {
  if (!jsp) return;
  if (const auto* handlers = subHandler.find(jsp->FuncName)) handlers->raise(jsp->JSONString);
  // The list is emptied before the loop, so a request sent from a callback waits for the next
  // packet.
  for (const SLCB<std::string>& waiting : std::exchange(savedSLCB, {}))
    waiting->Trigger(jsp->FuncName, std::string(jsp->JSONString));
}

engine::Json JSONPacketRouter::vaildAndParseJSON(std::string_view json, bool& vaild,
                                                 const std::vector<std::string>& paras) {
  engine::Json parsed = CJSONConvet::ObjectParse(json);
  const auto isFilled = [&](const std::string& name) {
    const engine::Json* member = parsed.find(name);
    return member && member->size() > 0;
  };
  // With no names given, any object passes.
  vaild = parsed.isObject() && std::ranges::all_of(paras, isFilled);
  return parsed;
}
