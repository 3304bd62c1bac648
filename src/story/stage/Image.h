// The record of an object on the story's stage: what is needed to build it again after a save was loaded.
#pragma once

#include "story/stage/AbstractObject.h"

namespace Novel {

class Image {
 public:
  using Vec3 = engine::Vec3;
  using Ease = engine::Ease;

  explicit Image(const Params& param);
  Image(const Image&) = delete;

  Params dicSave;  // what the tags said, and where it stands now
  Params dicFace;  // pictures by name
  Ref<AbstractObject> imageObject;

  const std::string& getParam(const std::string& key) const { return valueOf(dicSave, key); }
  void setParam(const std::string& key, const std::string& value) { dicSave.set(key, value); }
  float number(const std::string& key) const;
  void compile();  // builds the object
  void remove();

  void addFace(const std::string& face, const std::string& storage) { dicFace.set(face, storage); }
  // Both fade to another picture. A face is not remembered by a save.
  void setFace(const std::string& face, float time, Ease ease);
  void setImage(const Params& param, float time, Ease ease);

  void setPosition(Vec3 place);
  void setlocalPosition(Vec3 place);
  void setGAnchor(const std::string& anchor);
  void setScale(Vec3 scale);
  void animPosition(Vec3 place, const std::string& scale, float time, Ease ease);
  void show(float time, Ease ease, float alpha);
  void hide(float time, Ease ease, float alpha);
  void setColider();
  bool hasEvent() const { return getParam("event") == "true"; }

 private:
  void record(const char* const (&keys)[3], Vec3 values);
};

}  // namespace Novel
