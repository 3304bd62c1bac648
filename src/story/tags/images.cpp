/*
 * Creates, places, fades, changes, moves and removes the objects on the stage. New objects get
 * their final numbers written into the tag's parameters before the image is built from them, with
 * pilots corrected for their picture and the screen's shape. Later tags find their targets by name
 * or group and take what is not said from the image. Where a tag waits, the first target's
 * completion callback leads the story on; otherwise the work is handed to goOn.
 */
#include "assets/ImageManager.h"
#include "core/Debug.h"
#include "core/geometry.h"
#include "data/store/DataManager.h"
#include "engine/text/numbers.h"
#include "engine/ui/Atlas.h"
#include "story/NovelManager.h"
#include "story/script/StatusManager.h"
#include "story/stage/Image.h"
#include "story/stage/keywords.h"
#include "story/tags/operations.h"
#include "wire/master/pilots.h"

namespace Novel::operations {
namespace {

using ImagePtr = std::shared_ptr<Image>;
using Pilot = Ptr<PilotDSData>;

// --- places: pilots stand at one height and size, however their pictures were drawn and the screen is shaped
// ---

constexpr std::pair<std::string_view, float> sides[] = {
    {"Right_1", 2.5f}, {"Right_2", 5.5f}, {"Left_1", -2.5f}, {"Left_2", -5.5f},
    {"Center", 0},     {"Right", 3.5f},   {"Left", -3.5f}};

Pilot pilotNamed(const std::string& storage) {
  // A storage that is not a number, or matches no pilot, gives null, and callers then treat the
  // picture as an ordinary one.
  const auto id = engine::toNumber<int32_t>(storage);
  return id ? DataManager::instance()->GetPilotDataList().first(&PilotDSData::ID, *id) : nullptr;
}
Pilot pilotOf(const Image& image) {
  // Other kinds may have numeric storages too, so those are not looked up as pilots.
  const std::string& kind = image.getParam("className");
  return kind.empty() || kind == "Chara" ? pilotNamed(image.getParam("storage")) : nullptr;
}

float higher() { return Common::getAspectRate() - 1; }  // than 16:9, the screen is

float sideOf(const AbstractComponent& tag) {
  // The words must match exactly, "Left_2" giving -5.5; anything else is read as a number.
  const auto side =
      std::ranges::find(sides, std::string_view(tag["x"]), &std::pair<std::string_view, float>::first);
  return side == std::end(sides) ? tag.number("x") : side->second;
}

// The middle of the picture is not that of the pilot. On a screen that is less wide they move together.
float pilotsX(float x, const Pilot& pilot) {
  // An XaxisSet of 412 gives 50 * -0.004 = -0.2, so 3.5 becomes 3.3 at an aspect rate of 1. At 1.2
  // another 0.3 is taken off on the right and added on the left. Without a pilot only the screen
  // counts.
  const float off = pilot ? static_cast<float>(pilot->XaxisSet - 362) * -0.004f : 0;
  if (x > 0) x += off + higher() * -1.5f;
  if (x < 0) x += off + higher() * 1.5f;
  return x;
}
float pilotsY(float y, const Pilot& pilot) {
  // Needs a pilot, unlike its two neighbours. At a rate of 1, a YaxisSet of 100 and y 0 give 0.67
  // - 5.2 = -4.53.
  return y + static_cast<float>(pilot->YaxisSet) * 0.0067f - (higher() * -5.5f + 5.2f);
}
float pilotsScale(const Pilot& pilot) {
  if (!pilot) return 1;
  // A ratio of 15000 gives 0.1 + 1.7 = 1.8 at a rate of 1, and 0.9 in high quality.
  const float scale =
      (static_cast<float>(pilot->ScalingRatio - 10000) / 50000 + 1.7f) / Common::getAspectRate();
  return ImageManager::quality() == Common::PictureQuaType::HighQuality ? scale / 2 : scale;
}

float saidOr(const AbstractComponent& tag, const std::string& key, const Image& image) {
  return tag[key].empty() ? image.number(key) : tag.number(key);
}

// What is not said stays as it is.
void putInPlace(const AbstractComponent& tag, Image& image) {
  const Pilot pilot = pilotOf(image);
  const std::string anchor = tag["gAnchor"].empty() ? image.getParam("gAnchor") : tag["gAnchor"];
  // The anchor must be set before the local position is read below, as that position is the
  // starting point when there is an anchor.
  if (!anchor.empty()) image.setGAnchor(anchor);
  engine::Vec3 place = anchor.empty() ? engine::Vec3(image.number("x"), image.number("y"), image.number("z"))
                                      : image.imageObject->localPosition();
  // Words for sides count only for pilots; other pictures take x as a plain number.
  if (!tag["x"].empty()) place.x = pilot ? pilotsX(sideOf(tag), pilot) : tag.number("x");
  if (!tag["y"].empty()) place.y = pilot ? pilotsY(tag.number("y"), pilot) : tag.number("y");
  if (!tag["z"].empty()) place.z = tag.number("z");
  // With an anchor the place is local, without one it is in the world, matching where it was read
  // from.
  anchor.empty() ? image.setPosition(place) : image.setlocalPosition(place);
}

// --- targets ---

// Those that are there, of a group or by name.
std::vector<ImagePtr> targets(const NovelManager& novel, const AbstractComponent& tag) {
  std::vector<ImagePtr> found;
  const auto names =
      tag["tag"].empty() ? std::vector{tag["name"]} : novel.imageManager.getImageNameByTag(tag["tag"]);
  for (const std::string& name : names)
    if (const ImagePtr image = novel.imageManager.getImage(name)) found.push_back(image);
  return found;
}

// They change at once, and do not tell.
bool isModel(const Image& image) { return image.getParam("className") == "Sd"; }

void goOnAfterFade() {
  // The tag that waited had switched this off, so it is switched on before the story is led on.
  StatusManager::enableNextOrder = true;
  NovelManager::instance().clickNextOrder();
}

// The first one tells when the fade is over. Those that went meanwhile are left out.
void fade(NovelManager& novel, AbstractComponent& tag, bool shown) {
  const auto images = targets(novel, tag);
  const bool waits = !tag.is("wait", "false");
  StatusManager::enableNextOrder = !waits;
  // With no target there is no fade to report its end, and the story would wait for ever.
  if (images.empty()) return novel.nextOrder();
  // The first image is placed now, even if the fade itself runs later; the others are placed when
  // it runs.
  if (shown) putInPlace(tag, *images.front());
  // Holds the images and a copy of the tag, since goOn may run it after the tag is gone.
  const auto run = [images, shown, own = AbstractComponent(tag)] {
    for (const ImagePtr& image : images) {
      if (!image->imageObject) continue;
      if (shown && image != images.front()) putInPlace(own, *image);
      const auto change = shown ? &Image::show : &Image::hide;
      (*image.*change)(own.number("time"), easeNamed(own["type"]), own.number("alpha"));
    }
  };
  if (!waits) return novel.goOn(run);
  if (isModel(*images.front())) {
    run();
    return novel.nextOrder();
  }
  // Set before the fade starts, so that even one that ends at once finds it.
  images.front()->imageObject->completeDeletgate = novel.notice(goOnAfterFade);
  run();
}

void add(NovelManager& novel, const Params& param) {
  novel.imageManager.addImage(std::make_shared<Image>(param));
  novel.nextOrder();
}

void scaleAll(Params& param, const std::string& scale) {
  for (const char* side : {"scale_x", "scale_y", "scale_z"}) param.set(side, scale);
}

void remember(const AbstractComponent& tag, const std::string& key, const std::string& type) {
  // A key that is absent leaves the earlier value alone. For "hero" the name is kept under
  // "_chara_jname.hero".
  if (const std::string* value = tag.param.find(key))
    StatusManager::variable.set(type + "." + tag["name"], *value);
}

void changeCanvas(NovelManager& novel, AbstractComponent& tag, bool isText) {
  StatusManager::enableNextOrder = false;
  // setImage gets its content through storage, so a text is handed over under that key.
  if (isText)
    tag.param.set("storage", tag["val"]);
  else if (tag["storage"].empty())
    tag.param.erase("storage");  // or a save would forget the picture that stays
  if (const ImagePtr image = novel.imageManager.getImage(tag["name"]))
    image->setImage(tag.param, tag.number("time"), easeNamed(tag["type"]));
  novel.nextOrder();
}

}  // namespace

// --- new ones ---

void newImage(NovelManager& novel, AbstractComponent& tag) {
  Params& param = tag.param;
  const Pilot pilot = pilotNamed(tag["storage"]);
  // The corrected numbers replace the words, so the image keeps 3.5 plus the correction instead of
  // "Right" and need not be corrected again.
  if (pilot && !tag["x"].empty()) param.set("x", engine::toText(pilotsX(sideOf(tag), pilot)));
  if (pilot && !tag["y"].empty()) param.set("y", engine::toText(pilotsY(tag.number("y"), pilot)));
  const float scale = pilotsScale(pilot);
  // Without a scale the pilot's own is used. A scale of 1.2 on a pilot of 1.7 writes 2.04 to all
  // three sides, while "scale" itself keeps 1.2.
  if (tag["scale"].empty())
    param.set("scale", engine::toText(scale));
  else
    scaleAll(param, engine::toText(tag.number("scale") * scale));
  add(novel, param);
}

void newCharacter(NovelManager& novel, AbstractComponent& tag) {
  // Name and colour go into story variables, apart from the image, before it is made.
  remember(tag, "jname", "_chara_jname");
  remember(tag, "jcolor", "_chara_jcolor");
  newImage(novel, tag);
}

void newText(NovelManager& novel, AbstractComponent& tag) {
  tag.param.set("storage", tag["val"]);
  scaleAll(tag.param, tag["scale"]);
  add(novel, tag.param);
}

void newButton(NovelManager& novel, AbstractComponent& tag) {
  if (tag["scale"].empty())
    tag.param.set("scale", "1");
  else
    scaleAll(tag.param, tag["scale"]);
  add(novel, tag.param);
}

void newArea(NovelManager& novel, AbstractComponent& tag) {
  Debug::Log("start----------");
  add(novel, tag.param);
}
void newModel(NovelManager& novel, AbstractComponent& tag) { newArea(novel, tag); }

// --- changes ---

void place(NovelManager& novel, AbstractComponent& tag) {
  if (const ImagePtr image = novel.imageManager.getImage(tag["name"])) {
    putInPlace(tag, *image);
    // Writes the three sides into the tag, where the lines below find them; a scale thus overrides
    // sides given singly. 2 on a pilot of 1.7 gives 3.4.
    if (!tag["scale"].empty())
      scaleAll(tag.param, engine::toText(tag.number("scale") * pilotsScale(pilotOf(*image))));
    image->setScale(
        {saidOr(tag, "scale_x", *image), saidOr(tag, "scale_y", *image), saidOr(tag, "scale_z", *image)});
  }
  novel.nextOrder();
}

void show(NovelManager& novel, AbstractComponent& tag) { fade(novel, tag, true); }
void hide(NovelManager& novel, AbstractComponent& tag) { fade(novel, tag, false); }

void removeImage(NovelManager& novel, AbstractComponent& tag) {
  if (tag["tag"].empty()) return removeOne(novel, tag);
  // The list is a copy, so the removals may shorten or erase the group meanwhile.
  for (const std::string& name : novel.imageManager.getImageNameByTag(tag["tag"]))
    novel.imageManager.removeImage(name);
  novel.nextOrder();
}

void removeOne(NovelManager& novel, AbstractComponent& tag) {
  // The name "all" clears the whole stage.
  novel.imageManager.removeImage(tag["name"]);
  novel.nextOrder();
}

void changeImage(NovelManager& novel, AbstractComponent& tag) {
  Debug::Log("Image_modComponent start");
  const ImagePtr image = novel.imageManager.getImage(tag["name"]);
  // A tag without a storage changes the face only.
  const bool waits = !tag.is("wait", "false"), isFace = tag["storage"].empty();
  StatusManager::enableNextOrder = !waits;
  const auto change = [image, isFace, own = AbstractComponent(tag)] {
    if (!image->imageObject) return;
    const float time = own.number("time");
    isFace ? image->setFace(own["face"], time, easeNamed(own["type"]))
           : image->setImage(own.param, time, easeNamed(own["type"]));
  };
  // Must come before either use of the change, which reads the image without a check.
  if (!image) return novel.nextOrder();
  if (!waits) return novel.goOn(change);
  image->imageObject->completeDeletgate = novel.notice(goOnAfterFade);
  change();
  // A model changes at once, and a face the image does not have starts no fade. Neither would call
  // back, so the story is led on here.
  const bool nothingFades = isModel(*image) || (isFace && !image->dicFace.contains(tag["face"]));
  if (nothingFades) goOnAfterFade();
}

void changeText(NovelManager& novel, AbstractComponent& tag) { changeCanvas(novel, tag, true); }
void changeButton(NovelManager& novel, AbstractComponent& tag) { changeCanvas(novel, tag, false); }

void checkPicture(NovelManager& novel, AbstractComponent& tag) {
  const std::string path = tag["imagePath"] + tag["storage"];
  // The picture is loaded only to learn whether it exists; the result is dropped, and the story is
  // not led on.
  if (!engine::loadPicture(path)) novel.showError(tag.line_num, "ファイル「" + path + "」が存在しません\n");
}

void addFace(NovelManager& novel, AbstractComponent& tag) {
  if (const ImagePtr image = novel.imageManager.getImage(tag["name"]))
    image->addFace(tag["face"], tag["storage"]);
  novel.nextOrder();
}

void move(NovelManager& novel, AbstractComponent& tag) {
  const auto images = targets(novel, tag);
  if (images.empty()) return novel.nextOrder();
  const auto start = [own = AbstractComponent(tag)](Image& image) {
    if (!image.imageObject) return;
    const Pilot pilot = pilotOf(image);
    // Axes that are not said keep the image's own numbers, which are not corrected a second time.
    engine::Vec3 place{image.number("x"), image.number("y"), saidOr(own, "z", image)};
    if (!own["x"].empty()) place.x = pilotsX(sideOf(own), pilot);
    if (!own["y"].empty())
      place.y = pilot ? pilotsY(own.number("y"), pilot) : own.number("y") - (higher() * -5.5f + 4.75f);
    const std::string& scale = own["scale"].empty() ? image.getParam("scale") : own["scale"];
    image.animPosition(place, scale, own.number("time"), easeNamed(own["type"]));
  };
  const auto startOthers = [images, start] {
    for (size_t i = 1; i < images.size(); ++i) start(*images[i]);
  };
  // Unlike a fade, a move waits only when told to.
  const bool waits = tag.is("wait", "true");
  if (waits) {
    // Taps are held back until the first image arrives; its callback then goes on and allows them
    // again.
    StatusManager::enableClickOrder = false;
    images.front()->imageObject->animCompleteDeletgate =
        novel.notice([&novel] { novel.goOn([] { StatusManager::enableClickOrder = true; }); });
  }
  start(*images.front());
  // When waiting, the others start in the same step as the first; otherwise they are left to goOn.
  waits ? startOthers() : novel.goOn(startOthers);
}

// --- models ---

void animateModel(NovelManager& novel, AbstractComponent& tag) {
  for (const ImagePtr& image : targets(novel, tag))
    tag.is("condition", "true") ? image->imageObject->playAnim(tag["state"])
                                : image->imageObject->stopAnim(tag["state"]);
  novel.nextOrder();
}

// What these tags are for needs a plug-in that the client does not have.
void sayNoLive2d(NovelManager& novel, AbstractComponent&) {
  novel.showError("ERROR ! Live2Dタグを使用するにはプラグインをインポートしてください");
}

}  // namespace Novel::operations
