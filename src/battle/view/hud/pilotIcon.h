// The small portrait of a unit's pilot, out of those that the battle has prepared. Empty without a pilot.
#pragma once

class Unit;

namespace engine {
class Sprite;
}

void showPilotIcon(engine::Sprite& icon, const Unit& u);
