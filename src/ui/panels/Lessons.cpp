/*
 * Answers for the lessons with a default object when none are given, and splits '|'-separated
 * picture lists, where "0" means none.
 */
#include "ui/panels/Lessons.h"

#include "core/Common.h"
#include "engine/text/text.h"

Lessons& Lessons::now() {
  static Lessons none;
  return given ? *given : none;
}

std::string Lessons::GetNewbieImagePath() { return Common::GetSaveDataPath("Newbie/"); }

std::vector<std::string> Lessons::GetHelpPicList(const std::string& helpPic) {
  constexpr const char* none = "0";
  if (helpPic.empty() || helpPic == none) return {};
  return engine::split(helpPic, '|');
}
