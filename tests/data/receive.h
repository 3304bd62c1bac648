// Something that the server sends, as it arrives: the store takes it in, then whoever follows the event
// hears.
#pragma once

#include "net/NetworkManager.h"
#include "wire/codec/ProtoLoader.h"

template <class T>
void receive(const char* key, const T& record) {
  NetworkManager::instance()->OnRecMsg(ProtoLoader::serializeProtoObject(record), key);
}
