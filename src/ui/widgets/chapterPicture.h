// The picture of a chapter, wherever it is listed.
#pragma once

#include "core/prelude.h"
#include "engine/ui/Picture.h"

#include <string>

void showChapterPicture(const Ref<engine::Picture>& icon, const std::string& name);
