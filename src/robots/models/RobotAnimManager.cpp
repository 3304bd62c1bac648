#include "robots/models/RobotAnimManager.h"

engine::ClipPtr RobotAnimManager::GetAnim(const std::string&) const { return nullptr; }
bool RobotAnimManager::HasAnim(const std::string&) const { return false; }
