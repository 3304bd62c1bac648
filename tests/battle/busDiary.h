// Writes down what happens in a battle: "unitMoveEvent 3" is unit 3 that has moved.
#pragma once

#include <string>
#include <vector>

namespace engine {
class Tracked;
}

void noteBusEvents(engine::Tracked& owner, std::vector<std::string>& diary);
std::string nameOfUnitEvent(int32_t eventCode);
