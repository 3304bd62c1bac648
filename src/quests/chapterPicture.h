// The picture of a chapter, wherever it is listed.
#pragma once

#include "engine/ui/Picture.h"

#include <string>

void showChapterPicture(const Ref<engine::Picture>& icon, const std::string& name);
