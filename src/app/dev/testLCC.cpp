/*
 * Fills the label on its own object with a localized text for the argument 9156.
 */
#include "app/dev/testLCC.h"

#include "core/texts/Localize.h"
#include "engine/ui/Label.h"

COMPONENT(testLCC)

void testLCC::onFirstActive() {
  component<engine::Label>()->text = Localize::Get("[NorExpeditionName]", 9156);
}
