#include "robots/garage/AssemblyPanel.h"

COMPONENT(AssemblyPanel, m_UnitStatusPart)
