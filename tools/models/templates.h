// The object templates of models.
#pragma once

#include "Model.h"
#include "things.h"

#include <string>

// What the client makes a robot's parts on: joints, aim points, launch tubes.
std::string robotTemplate();
// In the garage a part moves by itself; in battle it is put onto a robot, and its mesh is all that counts.
std::string partTemplate(const std::string& name, const std::string& mesh, Solid::Detail detail,
                         bool isBackpack);
// A whole robot that acts in stories, with a weapon in its hand.
std::string actorTemplate(const std::string& series, const std::string& weapon);
std::string deviceTemplate(const Device& device, const std::string& mesh);
std::string weaponTemplate(const WeaponModel& weapon, const std::string& mesh);
std::string dustTemplate();
