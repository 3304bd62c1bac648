// References to what a player can get or has: a kind, an id within it, and a count.
//
// The kind is a GiftRelatedStaticFunc::GiftType; currencies have no id.
#pragma once

#include <cstdint>

struct Vector3L {
  int64_t x{}, y{}, z{};  // kind, id and count

  bool operator==(const Vector3L&) const = default;
  int32_t GetHashCode() const { return static_cast<int32_t>(x ^ y ^ z); }
};

struct TICU {
  int64_t type{}, id{}, count{};
  int64_t uid{};  // of the one that the player owns; 0 when any of that kind is meant

  TICU() = default;
  TICU(int64_t type, int64_t id, int64_t count, int64_t uid) : type(type), id(id), count(count), uid(uid) {}
  TICU(const Vector3L& v) : TICU(v.x, v.y, v.z, 0) {}

  bool operator==(const TICU&) const = default;
  int32_t GetHashCode() const { return static_cast<int32_t>(type ^ id ^ count ^ uid); }
};
