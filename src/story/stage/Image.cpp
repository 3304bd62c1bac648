/*
 * Keeps a record and the object built from it in step: most setters write to dicSave and pass the
 * change on to imageObject. compile builds the object and has to run before the setters that use
 * it. remove drops the object but leaves the record, so compile can build it again.
 */
#include "story/stage/Image.h"

#include "engine/text/numbers.h"
#include "story/NovelManager.h"
#include "story/stage/ButtonObject.h"
#include "story/stage/ImageObject.h"
#include "story/stage/SpaceObjects.h"

namespace Novel {
namespace {

constexpr const char* place3[] = {"x", "y", "z"};
constexpr const char* scale3[] = {"scale_x", "scale_y", "scale_z"};

// Returns the base type, so that the functions for all classes fit the one pointer type in the
// table.
template <class T>
Ref<AbstractObject> addTo(Object& holder) {
  return holder.add<T>();
}
struct Kind {
  std::string_view className;
  Ref<AbstractObject> (*add)(Object& holder);
};
constexpr Kind kinds[] = {{"Text", &addTo<TextObject>},
                          {"Button", &addTo<ButtonObject>},
                          {"Clickable", &addTo<ClickableObject>},
                          {"Sd", &addTo<SdObject>}};

}  // namespace

Image::Image(const Params& param)
    : dicSave{{"name", ""},       {"tag", ""},       {"storage", ""},  {"isShow", "false"},
              {"event", "false"}, {"imagePath", ""}, {"className", ""}} {
  // What the tag says replaces the defaults above. The "default" face keeps this first picture, as
  // setImage does not touch the faces.
  for (const auto& [key, value] : param) dicSave.set(key, value);
  addFace("default", getParam("storage"));
}

float Image::number(const std::string& key) const {
  return engine::toNumber<float>(getParam(key)).value_or(0.0f);
}

void Image::record(const char* const (&keys)[3], Vec3 values) {
  for (int i = 0; i < 3; ++i) dicSave.set(keys[i], engine::toText(values[i]));
}

void Image::compile() {
  const Ref<Object> holder = Object::make(getParam("name"));
  const auto kind = std::ranges::find(kinds, getParam("className"), &Kind::className);
  // A class name that is not in the table gives an ImageObject.
  imageObject = kind == std::end(kinds) ? addTo<ImageObject>(*holder) : kind->add(*holder);
  // The record has to be attached before set, which reads from it; set in turn makes the
  // rootObject that the lines below move and scale.
  imageObject->param = &dicSave;
  imageObject->imagePath = getParam("imagePath");
  imageObject->set(dicSave);
  const Vec3 place{number("x"), number("y"), number("z")};
  if (const std::string& anchor = getParam("gAnchor"); anchor.empty()) {
    imageObject->setPosition(place);
  } else {
    imageObject->setAnchor(anchor);
    // setlocalPosition records a world place, so it is put back directly, past the shift that a
    // canvas object's setPosition would add.
    imageObject->rootObject->setPosition(place);  // where it stood in the world
  }
  // Absent numbers count as 0, so the record needs scale_x and scale_y for the object to have any
  // size.
  imageObject->setScale({number("scale_x"), number("scale_y"), number("scale_z")});
  // Comes after set, as the area takes its size from the picture, and before show, whose end
  // enables the area.
  if (hasEvent()) imageObject->setColider();
  if (getParam("isShow") == "true") imageObject->show(0, Ease::linear, 0);
}

void Image::remove() {
  if (imageObject) imageObject->remove();
  imageObject = nullptr;
}

void Image::setFace(const std::string& face, float time, Ease ease) {
  const std::string* storage = dicFace.find(face);
  if (!storage) return NovelManager::instance().showError("表情「" + face + "」は存在しません。");
  imageObject->set({{"storage", *storage}});
  imageObject->show(time, ease, 0);
}

void Image::setImage(const Params& param, float time, Ease ease) {
  // The record is updated first because set also reads from it. set itself gets only the new
  // values, so it can tell what this call changes.
  for (const auto& [key, value] : param) dicSave.set(key, value);
  imageObject->set(param);
  imageObject->show(time, ease, 0);
}

void Image::setPosition(Vec3 place) {
  record(place3, place);
  imageObject->setPosition(place);
}

void Image::setlocalPosition(Vec3 place) {
  imageObject->setLocalPosition(place);
  // Read back after the move, because compile expects the world place and not the distance from an
  // anchor.
  record(place3, imageObject->rootObject->position());
}

void Image::setGAnchor(const std::string& anchor) {
  dicSave.set("gAnchor", anchor);
  imageObject->setAnchor(anchor);
}

void Image::setScale(Vec3 scale) {
  record(scale3, scale);
  imageObject->setScale(scale);
}

void Image::animPosition(Vec3 place, const std::string& scale, float time, Ease ease) {
  // The goal is recorded at the start, so a save made during the movement already holds the final
  // place.
  record(place3, place);
  dicSave.set("scale", scale);
  imageObject->animPosition(place, time, ease);
}

void Image::show(float time, Ease ease, float alpha) {
  dicSave.set("isShow", "true");
  imageObject->show(time, ease, alpha);
}

void Image::hide(float time, Ease ease, float alpha) {
  if (alpha == 0) dicSave.set("isShow", "false");  // what is only darkened comes back with a save
  imageObject->hide(time, ease, alpha);
}

void Image::setColider() {
  // With this flag in the record, compile adds the area again.
  dicSave.set("event", "true");
  imageObject->setColider();
}

}  // namespace Novel
