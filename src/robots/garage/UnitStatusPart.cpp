#include "robots/garage/UnitStatusPart.h"

COMPONENT(UnitStatusPart)

void UnitStatusPart::init(Ptr<RobotInstance> m_RI) { Temp_RI = std::move(m_RI); }
