// Where the client's own files for stories lie.
#pragma once

namespace Novel::GameSetting {

// Each path ends in a slash, so a name can be appended as it is: PATH_ANIM_FILE with "walk" gives
// "novel/data/anim/walk". These are C strings, so the other operand of a + has to be a
// std::string.
constexpr const char* PATH_PREFAB = "novel/data/prefab/";
constexpr const char* PATH_IMAGE = "novel/data/images/image/";
constexpr const char* PATH_CHARA_IMAGE = "novel/data/images/character/";
constexpr const char* PATH_BG_IMAGE = "novel/data/images/background/";
constexpr const char* PATH_SYSTEM_IMAGE = "novel/data/images/system/";
constexpr const char* PATH_SD_OBJECT = "novel/data/sd/";
constexpr const char* PATH_AUDIO_BGM = "novel/data/bgm/";
constexpr const char* PATH_AUDIO_SE = "novel/data/sound/";
constexpr const char* PATH_ANIM_FILE = "novel/data/anim/";

}  // namespace Novel::GameSetting
