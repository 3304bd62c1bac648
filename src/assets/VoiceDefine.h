// The ids of voices. A pilot's line is the id of his voice and a suffix; the adjutant's lines have ids of
// their own.
#pragma once

namespace VoiceDefine {

// The suffixes bring their own underscore, so they are simply appended: "X" and "_001" give
// "X_001", which VoiceManager looks for as "Sounds/CV/X_001" and then in a bundle.
inline constexpr const char* VOICE_SUFFIX_SLOGAN = "_001";
inline constexpr const char* VOICE_SUFFIX_JOIN = "_002";
inline constexpr const char* VOICE_SUFFIX_TEAM = "_003";
inline constexpr const char* VOICE_SUFFIX_ATTACK = "_004";
inline constexpr const char* VOICE_SUFFIX_LEADER = "_005";
inline constexpr const char* VOICE_SUFFIX_MVP = "_006";
inline constexpr const char* VOICE_SUFFIX_ULTIMATE = "_007";
inline constexpr const char* VOICE_SUFFIX_RETREAT = "_008";
inline constexpr const char* VOICE_SUFFIX_STRENGTH = "_009";
inline constexpr const char* VOICE_SUFFIX_ILLUSTRATION = "_010";

// From here on the ids are whole and go to VoiceManager as they stand, without a suffix.
inline constexpr const char* LOGIN_START_VOICE = "A001_Vave_025";
inline constexpr const char* LOGIN_PREPARE_FINISH_VOICE = "A001_Vave_026";
// The ids do not run in step with the names: 00_06 has _004, while 06_12, 12_18 and 18_24 have
// _001 to _003. An id therefore cannot be counted up from the first.
inline constexpr const char* MEMU_PANEL_IN_SOUND_00_06 = "A001_Vave_004";
inline constexpr const char* MEMU_PANEL_IN_SOUND_06_12 = "A001_Vave_001";
inline constexpr const char* MEMU_PANEL_IN_SOUND_12_18 = "A001_Vave_002";
inline constexpr const char* MEMU_PANEL_IN_SOUND_18_24 = "A001_Vave_003";
inline constexpr const char* MEMU_PANEL_IN_SOUND_GIFT = "A001_Vave_018";
inline constexpr const char* MEMU_TOUCH_SOUND = "A001_Vave_005";
inline constexpr const char* MEMU_WAITING_SOUND = "A001_Vave_006";
inline constexpr const char* MEMU_NATION_SELECTABLE = "A001_Vave_024";
inline constexpr const char* MEMU_NATION_PROCESSING = "A001_Vave_029";
inline constexpr const char* MEMU_EXPEDITION_FINISH = "A001_Vave_017";

}  // namespace VoiceDefine
