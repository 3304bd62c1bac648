/*
 * Registers the component with its two fields, aspect and backgroundColor.
 */
#include "story/scene/MarlowSetting.h"

COMPONENT(MarlowSetting, aspect, backgroundColor)
