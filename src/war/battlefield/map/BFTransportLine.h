// The dots between two strongholds that have a route.
#pragma once

#include "core/prelude.h"
#include "engine/math/vector.h"

class BFStronghold;

class BFTransportLine : public Component {
 public:
  static constexpr auto prefabPath = "prefabs/Battlefield/Transport Line";
  static Ref<BFTransportLine> Create(Object& parent, const BFStronghold& start, const BFStronghold& goal);

  bool joins(int32_t one, int32_t other) const;  // in either direction

 private:
  void Init(const BFStronghold& start, const BFStronghold& goal);
  void CreateDot(engine::Vec3 position);

  int32_t startID = 0, endID = 0;
};
