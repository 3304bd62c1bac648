/*
 * Joins a pilot's CVID and a suffix to a voice's name, then has it cached and played.
 */
#include "pilots/pilotVoice.h"

#include "assets/VoiceManager.h"
#include "engine/math/Random.h"
#include "engine/text/format.h"
#include "ui/widgets/PreDownloadCacheMgr.h"
#include "wire/master/pilots.h"

void sayAnything(const PilotDSData& pilot) {
  constexpr int32_t lines = 10;
  // A draw of 7 gives the suffix "_007".
  say(pilot, engine::formatText("_{0:000}", engine::Random::presentation().range(1, lines + 1)));
}

void say(const PilotDSData& pilot, const std::string& line) {
  if (!PreDownloadCacheMgr::isVaildResourceName(pilot.CVID)) return;
  const std::string voice = pilot.CVID + line;
  // The name is captured by value, so the callback does not depend on this call's locals.
  PreDownloadCacheMgr::PreCacheVoice({voice}, [voice] { VoiceManager::PlayVoice(voice); });
}
