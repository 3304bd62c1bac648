// A page of the help viewer.
#pragma once

#include "core/prelude.h"
#include "engine/ui/Picture.h"

class OneNewbieImage : public Component {
 public:
  static constexpr int32_t WIDTH = 915, HEIGHT = 488;

  Ref<engine::Picture> textureImage;

  static Ref<OneNewbieImage> Create(Object& parent);
  void Init(const engine::TexturePtr& picture);
  void Init(const std::string& name);  // of a picture that may still have to come
};
