/*
 * Lays a row of dots between two strongholds. Init() places them along the line's own z axis
 * around its middle, then moves the line to the midpoint and turns it towards the goal, which
 * carries the dots along.
 */
#include "war/battlefield/map/BFTransportLine.h"

#include "war/battlefield/map/BFStronghold.h"
#include "war/battlefield/map/made.h"

COMPONENT(BFTransportLine)

namespace {

constexpr float offsetY = 0.07f;  // over the ground
constexpr float interval = 0.3f;  // from dot to dot

}  // namespace

Ref<BFTransportLine> BFTransportLine::Create(Object& parent, const BFStronghold& start,
                                             const BFStronghold& goal) {
  const auto line = makeOn<BFTransportLine>(parent);
  line->Init(start, goal);
  return line;
}

bool BFTransportLine::joins(int32_t one, int32_t other) const {
  // The dots have no direction, so 1-2 and 2-1 are the same line.
  return (startID == one && endID == other) || (startID == other && endID == one);
}

// From the middle outwards, where an odd number leaves the ends to the strongholds.
void BFTransportLine::Init(const BFStronghold& start, const BFStronghold& goal) {
  startID = start.GetID();
  endID = goal.GetID();
  object().rename("Line " + std::to_string(startID) + "-" + std::to_string(endID));

  const float way = distance(start.object().localPosition(), goal.object().localPosition());
  // A way of 1.3 gives 4, with dots at ±0.15 and ±0.45. A way of 1.6 gives 5, with dots at 0 and
  // ±0.3 and none for the outermost pair. Under 0.3 there are no dots.
  const auto n = static_cast<int>(way / interval);
  const bool isOdd = n % 2 == 1;
  if (isOdd) CreateDot({0, offsetY, 0});
  for (int k = isOdd ? 1 : 0; k < n / 2; ++k)
    for (const float side : {1.0f, -1.0f})
      CreateDot({0, offsetY, side * (static_cast<float>(k) + (isOdd ? 0 : 0.5f)) * interval});

  const engine::Vec3 from = start.object().position(), to = goal.object().position();
  // Half the way lies on each side of this point, which is why the dots were counted from the
  // middle.
  object().setPosition(mix(from, to, 0.5f));
  object().lookAt(to);
}

void BFTransportLine::CreateDot(engine::Vec3 position) {
  const auto dot =
      engine::Engine::get().templates.instantiate("prefabs/Battlefield/Transport Dot", &object());
  dot->setLocalScale({0.2f, 0, 0.2f});
  dot->setLocalPosition(position);
}
