/*
 * Keeps handlers in a shared list that is copied before a change if somebody else holds it, as a
 * raise under way does. Entries of owners that are gone stay behind, uncounted, until an append
 * finds the list full and sweeps them out.
 */
#include "engine/core/Event.h"

namespace engine {

size_t Handlers::size() const {
  return list_ ? static_cast<size_t>(std::ranges::count_if(*list_, &Handler::isHeard)) : 0;
}

void Handlers::removeAll(const Tracked* owner) {
  std::erase_if(changing(), [&](const Handler& handler) { return handler.object == owner; });
}

bool Handlers::holds(const Tracked* owner, const Identity& identity) const {
  return list_ && std::ranges::any_of(*list_, [&](const Handler& handler) {
           // The address alone would not do: a new object may stand where a dead owner stood.
           return handler.object == owner && handler.owner && handler.identity == identity;
         });
}

void Handlers::append(Tracked* owner, const Identity& identity, std::shared_ptr<const void> call) {
  List& list = changing();
  // Those of owners that are gone make room before the list grows.
  if (list.size() == list.capacity())
    std::erase_if(list, [](const Handler& handler) { return !handler.isHeard(); });
  list.push_back({owner, owner, identity, std::move(call)});
}

void Handlers::removeOne(const Tracked* owner, const Identity& identity) {
  List& list = changing();
  const auto newest = std::find_if(list.rbegin(), list.rend(), [&](const Handler& handler) {
    return handler.object == owner && handler.identity == identity;
  });
  // A reverse iterator's base lies one past its element: for a match at index 1 it is 2, so
  // stepping on once gives 1.
  if (newest != list.rend()) list.erase(std::next(newest).base());
}

Handlers::List& Handlers::changing() {
  if (!list_)
    list_ = std::make_shared<List>();
  else if (list_.use_count() > 1)
    list_ = std::make_shared<List>(*list_);
  return *list_;
}

}  // namespace engine
