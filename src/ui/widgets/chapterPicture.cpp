/*
 * Has the icon's slot request the picture and receive the answer. The request refers to `name`, so
 * it must run before this call returns.
 */
#include "ui/widgets/chapterPicture.h"

#include "assets/ImageManager.h"
#include "ui/widgets/PictureSlot.h"

void showChapterPicture(const Ref<engine::Picture>& icon, const std::string& name) {
  PictureSlot::of(icon)->show([&](PictureSlot::Answer answer) {
    ImageManager::Instance()->PrepareMissionIcon(name, std::move(answer));
  });
}
