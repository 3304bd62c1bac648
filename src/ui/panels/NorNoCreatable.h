// The base of list cells that look different when there is nothing to show.
#pragma once

#include "ui/panels/BaseCreatable.h"

template <class T, class GType>
class NorNoCreatable : public BaseCreatable<T> {
 public:
  Ref<Object> NormalPart, NoPart;
  GType gData{};

  virtual void Setup(GType data) {
    gData = std::move(data);
    NormalPart->setActive(static_cast<bool>(gData));
    NoPart->setActive(!gData);
  }
};
