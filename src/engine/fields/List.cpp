/*
 * Forwards each list operation to one std::vector<Handle>; the typed lists cast the rows they get
 * back to their own Ptr type.
 */
#include "engine/fields/List.h"

namespace engine {

Handles::Handles() noexcept = default;
Handles::Handles(const Handles& other) = default;
Handles::Handles(Handles&& other) noexcept = default;
Handles& Handles::operator=(const Handles& other) = default;
Handles& Handles::operator=(Handles&& other) noexcept = default;
Handles::~Handles() = default;

void Handles::clear() noexcept { rows_.clear(); }
void Handles::reserve(size_t count) { rows_.reserve(count); }
void Handles::resize(size_t count) { rows_.resize(count); }
void Handles::pop_back() noexcept { rows_.pop_back(); }

Handle& Handles::add(Handle row) { return rows_.emplace_back(std::move(row)); }

Handle* Handles::insertAt(size_t index, size_t count) {
  rows_.insert(rows_.begin() + static_cast<ptrdiff_t>(index), count, Handle());
  // The address is taken after the insert, which may move the table. Index 1 with count 2 yields
  // the first of two empty handles, and the old row 1 is now row 3.
  return rows_.data() + index;
}

void Handles::eraseAt(size_t index, size_t count) noexcept {
  const auto from = rows_.begin() + static_cast<ptrdiff_t>(index);
  rows_.erase(from, from + static_cast<ptrdiff_t>(count));
}

}  // namespace engine
