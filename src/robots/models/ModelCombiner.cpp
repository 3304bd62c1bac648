/*
 * Gives the object of the scene's combiner as the root for battle models, or null when there is
 * none.
 */
#include "robots/models/ModelCombiner.h"

COMPONENT(ModelCombiner)

Ref<Object> ModelCombiner::unitRoot() { return instance ? &instance->object() : nullptr; }

void ModelCombiner::Combine(const std::vector<Ref<Unit>>&) {}
void ModelCombiner::SwitchUnitToFight(Unit&) {}
void ModelCombiner::SwitchUnitToComplete(Unit&) {}
void ModelCombiner::SwitchUnitToNormal(Unit&) {}
