// The badge by which a list's row tells that its robot or pilot is in a team.
#pragma once

#include "core/prelude.h"

class LoopBaseTween;
namespace engine {
class Label;
class Sprite;
}  // namespace engine
struct RobotInstance;
struct TeamSlot;

namespace GroupCommon {

// It flashes between the team's name and what else keeps the thing.
enum class InUseDef : int32_t { None, InTeam, InTeamLock };
InUseDef updateFlashStatus(LoopBaseTween& flashSwich, engine::Label& inTeamLabel,
                           const Ref<engine::Sprite>& statusSpr, const Ptr<TeamSlot>& aTS, bool upgrade,
                           bool yButton);
InUseDef updateFlashStatus_Robot(LoopBaseTween& flashSwich, engine::Label& inTeamLabel,
                                 const Ref<engine::Sprite>& statusSpr, const RobotInstance& RI, bool upgrade,
                                 bool ybutton);
InUseDef updateFlashStatus_Pilot(const List<TeamSlot>& TSSrc, LoopBaseTween& flashSwich,
                                 engine::Label& inTeamLabel, const Ref<engine::Sprite>& statusSpr,
                                 int64_t pilotUID, bool upgrade);
InUseDef updateFlashStatus_Pilot(LoopBaseTween& flashSwich, engine::Label& inTeamLabel,
                                 const Ref<engine::Sprite>& statusSpr, int64_t pilotUID, bool upgrade);

}  // namespace GroupCommon
