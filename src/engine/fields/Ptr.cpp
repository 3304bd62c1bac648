/*
 * Makes a record and its reference count in a single allocation. The allocator asks for extra
 * bytes behind the counted head, the record is built there, and the handle points at the record
 * while its count keeps the head alive.
 */
#include "engine/fields/Ptr.h"

namespace engine {
namespace {

// Stands right before the record, at the end of what std::allocate_shared makes.
struct alignas(std::max_align_t) Head {
  // Null until the record is built, so a constructor that throws does not lead to destroying a
  // record that never existed.
  void (*destroy)(void*) = nullptr;
  // Head's alignment also rounds up its size, so the address right behind it suits any record of
  // ordinary alignment.
  void* record() { return this + 1; }
  ~Head() {
    if (destroy) destroy(record());
  }
};

template <class T>
struct WithRoom {
  using value_type = T;
  size_t room;  // for the record

  explicit WithRoom(size_t room) : room(room) {}
  template <class U>
  WithRoom(const WithRoom<U>& other) : room(other.room) {}
  T* allocate(size_t count) { return static_cast<T*>(::operator new(count * sizeof(T) + room)); }
  void deallocate(T* at, size_t) { ::operator delete(at); }
  bool operator==(const WithRoom&) const = default;
};

}  // namespace

Handle::Handle(size_t size, void* source, void (*construct)(void*, void*), void (*destroy)(void*)) {
  auto head = std::allocate_shared<Head>(WithRoom<Head>(size));
  construct(head->record(), source);
  head->destroy = destroy;
  // Read before the move below, which empties `head`.
  void* record = head->record();
  held_ = std::shared_ptr<void>(std::move(head), record);
}

Handle::Handle(std::shared_ptr<void> record) noexcept : held_(std::move(record)) {}
Handle::Handle(const Handle& other) noexcept = default;
Handle& Handle::operator=(const Handle& other) noexcept = default;
Handle& Handle::operator=(Handle&& other) noexcept = default;
Handle::~Handle() = default;

}  // namespace engine
