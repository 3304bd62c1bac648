/*
 * Compares two codes regardless of case; both have to match.
 */
#include "core/edition.h"

#include "core/Common.h"
#include "engine/text/text.h"

bool Common::isPaidElsewhere() {
  return engine::equalIgnoringCase(locationFunctionControl, "cn") && engine::equalIgnoringCase(SpPara, "cnn");
}
