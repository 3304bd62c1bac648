#include "engine/fields/Ptr.h"

namespace engine {

Handle::Handle(std::shared_ptr<void> record) noexcept : held_(std::move(record)) {}
Handle::Handle(void* record, void (*destroy)(void*)) : held_(record, destroy) {}
Handle::Handle(const Handle& other) noexcept = default;
Handle& Handle::operator=(const Handle& other) noexcept = default;
Handle& Handle::operator=(Handle&& other) noexcept = default;
Handle::~Handle() = default;

}  // namespace engine
