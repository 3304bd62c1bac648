// What a story shows: a picture, a text, a button, an area to tap, a model.
//
// It stands on an object of its own, which the registry makes; what is seen is made from a template. Scripts
// reach it by its name, through its record: see Image.
#pragma once

#include "core/prelude.h"
#include "engine/math/vector.h"
#include "engine/tween/easing.h"
#include "engine/view/Collider.h"
#include "story/script/Params.h"

namespace Novel {

class AbstractObject : public Component {
 public:
  using Action = std::function<void()>;
  using Vec3 = engine::Vec3;
  using Ease = engine::Ease;

  Ref<Object> rootObject;                           // what is seen; null until it is set
  Params* param = nullptr;                          // those of its record
  std::string imagePath;                            // the folder of its pictures
  Action completeDeletgate, animCompleteDeletgate;  // at the end of the next fade, or movement

  // Makes what is seen if it is missing, and takes over what a tag says.
  virtual void set(const Params& said) = 0;
  // With 0 it fades; any other `alpha` only darkens it, and moves it by one towards the player or away.
  virtual void show(float time, Ease ease, float alpha) = 0;
  virtual void hide(float time, Ease ease, float alpha) = 0;

  virtual void setPosition(Vec3 place) { rootObject->setPosition(place); }
  virtual void setLocalPosition(Vec3 place) { rootObject->setLocalPosition(place); }
  virtual Vec3 localPosition() const { return rootObject->localPosition(); }
  virtual void setAnchor(const std::string& /*word*/) {}
  virtual void setScale(Vec3 scale) { rootObject->setLocalScale({scale.x, scale.y, 1}); }
  virtual void playAnim(const std::string& state);
  virtual void stopAnim(const std::string& /*state*/) {}
  virtual void setMotion(const std::string& /*storage*/, const std::string& /*idle*/) {}
  virtual void setColider() {}
  virtual int drawOrder() const { return 0; }  // which of two that are tapped lies on top

  void animPosition(Vec3 place, float time, Ease ease);
  void remove();
  bool isSeen() const { return isShow; }
  virtual bool canBeTapped() const;
  Ref<engine::BoxCollider> area;  // where it can be tapped

 protected:
  const std::string& said(const std::string& key) const { return valueOf(*param, key); }
  float number(const std::string& key) const;
  void make(const std::string& path, Object* parent = nullptr);
  void addArea(engine::Vec2 size);
  // From one value to another; a later one takes its place, and then its end does not come.
  void fade(float from, float to, float time, Ease ease, std::function<void(float)> change, Action end);
  bool stopFade();  // whether one was under way
  void completed() const {
    if (const Action notice = completeDeletgate) notice();
  }

  bool isShow = false;

 private:
  int fades = 0, moves = 0;
  bool isFading = false;
};

}  // namespace Novel
