// Plays animations on skeletal models: what is played and queued runs on track 1, over a base that stays on
// track 0.
#pragma once

#include "core/async/LinkCallBack.h"
#include "core/containers/Pair.h"
#include "core/prelude.h"
#include "engine/animation/SkeletalAnimation.h"

namespace BonerigTools {

using EventCallback =
    std::function<void(const engine::SkeletalAnimation::Entry&, const engine::Clip::TimedCall&)>;

// The adjutant of that name, made under `parent`. Fires with the object; never when there is none.
LCB LoadAdjutant(const std::string& resourceName, Object& parent);

// That of the object or what lies below; null when there is none.
Ref<engine::SkeletalAnimation> getVaildAni(const Ref<Object>& model);

// Fires with (version, 0) when the animation is over, unless a later play with the same pair has begun
// meanwhile: each start adds one to the pair's key. `eventCB` hears the calls of the animation until then.
LCB playAnimation(const Ref<Object>& model, const std::string& name, Ptr<Pair<int32_t, int32_t>> msgversion,
                  bool loop, EventCallback eventCB = {});
void addAnimation(const Ref<Object>& model, const std::string& name, bool loop, float delay);
std::string currentAnimationName(const Ref<Object>& model, int32_t track);  // empty for none

// Lets an object's materials, or those of all below it, have their shaders anew, by name.
void ApplyShaderToObject(const Object& object);
void bonerigApplyShader(const Object& object);

void SetAnimationEventCallback(const Ref<Object>& model, engine::Tracked* owner, EventCallback callback);

}  // namespace BonerigTools
