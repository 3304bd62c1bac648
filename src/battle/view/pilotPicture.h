// The large portrait of a pilot, out of those that the battle has prepared. His row says how far to enlarge
// and to move it, so that the face stands in the frame. Without a portrait there is the placeholder.
#pragma once

#include "core/prelude.h"
#include "engine/draw/Texture.h"

struct PilotDSData;

namespace engine {
class Picture;
}

constexpr const char* unknownPilot = "Textures/UnknownIcon/000_unknow_cg_1024";  // the placeholder

// `moving` is scaled and moved. Null for a pilot without a row. Some have another picture for their great
// moments.
void showPilotPicture(engine::Picture& picture, Object& moving, const Ptr<PilotDSData>& pilot,
                      bool isGreatMoment = false);

// The same with a portrait from elsewhere; null: the placeholder.
void placePortrait(engine::Picture& picture, Object& moving, const Ptr<PilotDSData>& pilot,
                   engine::TexturePtr portrait);

void setPortrait(engine::Picture& picture, engine::TexturePtr portrait);  // as wide as its height asks for
