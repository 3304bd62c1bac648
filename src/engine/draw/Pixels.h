// Memory for pictures. They are large, and filled at once by a decoder: so room is not cleared beforehand,
// and the system gives it in large pieces, since thousands of small ones take as long as the decoding itself.
#pragma once

#include <cstddef>
#include <cstdint>
#include <cstdlib>
#include <new>
#include <sys/mman.h>
#include <utility>
#include <vector>

namespace engine {

template <class T>
struct PixelRoom {
  using value_type = T;

  PixelRoom() = default;
  template <class U>
  PixelRoom(const PixelRoom<U>&) {}

  T* allocate(size_t count) {
    constexpr size_t piece = size_t{2} << 20;
    const size_t size = count * sizeof(T);
    void* room =
        size < piece ? std::malloc(size) : std::aligned_alloc(piece, (size + piece - 1) / piece * piece);
    if (!room) throw std::bad_alloc();
#ifdef MADV_HUGEPAGE
    if (size >= piece) madvise(room, size / piece * piece, MADV_HUGEPAGE);
#endif
    return static_cast<T*>(room);
  }
  void deallocate(T* room, size_t) { std::free(room); }

  void construct(T*) {}
  template <class... Args>
  void construct(T* at, Args&&... args) {
    new (at) T(std::forward<Args>(args)...);
  }
  bool operator==(const PixelRoom&) const { return true; }
};

using Pixels = std::vector<uint8_t, PixelRoom<uint8_t>>;  // what `resize` adds is not cleared

}  // namespace engine
