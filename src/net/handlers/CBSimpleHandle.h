// The handler of most message keys: decodes the payload as the one record type of its key and passes it on.
#pragma once

#include "net/handlers/CBHandleBase.h"
#include "wire/codec/ProtoLoader.h"

#include <functional>

template <class T>
class CBSimpleHandle : public CBHandleBase {
 public:
  using Callback = std::function<void(const Ptr<T>&)>;

  explicit CBSimpleHandle(Callback onPackageGot) : onPackageGot(std::move(onPackageGot)) {}

  void ReadPacket(std::string_view msg) override {
    const Ptr<T> record = ProtoLoader::deserializeProtoObject<T>(msg);
    if (onPackageGot) onPackageGot(record);
  }

 private:
  const Callback onPackageGot;
};
