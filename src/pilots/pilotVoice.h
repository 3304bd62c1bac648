// What a pilot says outside of battles.
#pragma once

#include <string>

struct PilotDSData;

void sayAnything(const PilotDSData& pilot);                   // one of his ten lines
void say(const PilotDSData& pilot, const std::string& line);  // by the suffix of its id: see VoiceDefine
