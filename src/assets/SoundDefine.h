// The ids of the standard music and effects.
#pragma once

namespace SoundDefine {

// The length of one fade of the music, in or out. PlayBGMFadeIn over music that is playing needs
// both: 1 second down, then 1 second up.
inline constexpr float BGM_FADE_DURATION = 1;  // seconds
inline constexpr const char* BGM_BATTLE_1 = "B01";
inline constexpr const char* BGM_MAIN_MENU = "B04";
// Unlike the main menu, battle and guild war music, this one is not among those that
// PerpareNecessaryBGM loads ahead.
inline constexpr const char* BGM_TITLE = "B05";
inline constexpr const char* BGM_GUILD_WAR = "B06";
inline constexpr const char* SE_TAB = "S02";
inline constexpr const char* SE_BATTLE_TAB = "S02B";
inline constexpr const char* SE_CONFIRM = "S03";
inline constexpr const char* SE_BACK = "S04";
inline constexpr const char* SE_SHOW_INTERFACE = "S05";
inline constexpr const char* SE_HIDE_INTERFACE = "S06";
inline constexpr const char* SE_START_BATTLE = "S33";
inline constexpr const char* SE_START_TURN = "S34";
inline constexpr const char* SE_SIGHT = "S38";
inline constexpr const char* SE_CUTIN = "S40";
inline constexpr const char* SE_LEADER_SKILL = "S93";
inline constexpr const char* SE_MOVE_START = "S43";
inline constexpr const char* SE_DOWN_LAND = "S50";
inline constexpr const char* SE_DOWN_AIR = "S51";
inline constexpr const char* SE_SKILL_ACTIVE = "S39";
inline constexpr const char* SE_DODGE = "S77";
inline constexpr const char* SE_BLOCK = "S78";
inline constexpr const char* SE_STATUS_BUFF = "S86";
inline constexpr const char* SE_STATUS_DEBUFF = "S87";
inline constexpr const char* SE_HEAL = "S88";
inline constexpr const char* SE_TELEPORT = "S85";
inline constexpr const char* SE_BATTLE_WIN = "S25";
inline constexpr const char* SE_BATTLE_LOSE = "S26";
inline constexpr const char* SE_ITEM_DROP = "S30";
inline constexpr const char* SE_EXPEDITION_START = "S11";
// The same clip as SE_BATTLE_WIN. On an automatically chosen layer, one of the two is refused
// while the other still sounds.
inline constexpr const char* SE_EXPEDITION_END = "S25";
inline constexpr const char* SE_FALLING_STAR_FINISHED = "S94";
// Shares S11 with SE_EXPEDITION_START, so another sound under that id changes both.
inline constexpr const char* SE_LEVEL_UP = "S11";

}  // namespace SoundDefine
