/*
 * Turns a record with three fixed IDs into JSON and logs it once.
 */
#include "app/dev/TestMain.h"

#include "core/Debug.h"
#include "engine/fields/defineRecords.h"
#include "engine/fields/json.h"

COMPONENT(TestMain)
RECORD(TestMain::StoreProduct, IDs)

void TestMain::onFirstActive() {
  Debug::Log(engine::toJson(StoreProduct{.IDs = {"product_1", "product_2", "product_3"}}));
}
