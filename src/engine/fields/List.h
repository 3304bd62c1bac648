// A list of shared rows, used like a std::vector<Ptr<T>>. Copying a list copies the handles, not the rows:
// the copy shows the same rows and keeps its own order and length. Whoever wants to follow a list as it
// changes holds the record it belongs to, or asks the store again.
#pragma once

#include "engine/fields/Ptr.h"

#include <algorithm>
#include <initializer_list>
#include <iterator>
#include <vector>

namespace engine {

// What every List is underneath: compiled once, and all that code needs which works on any table.
class Handles {
 public:
  Handles() noexcept;
  Handles(const Handles& other);
  Handles(Handles&& other) noexcept;
  Handles& operator=(const Handles& other);
  Handles& operator=(Handles&& other) noexcept;
  ~Handles();

  size_t size() const noexcept { return rows_.size(); }
  bool empty() const noexcept { return rows_.empty(); }
  void clear() noexcept;
  void reserve(size_t count);
  // Growing adds empty handles, not new records; shrinking lets go of the handles past the new
  // end.
  void resize(size_t count);
  void pop_back() noexcept;

  // Unchecked: index must be below size(). checkedRow() throws std::out_of_range instead.
  const Handle& row(size_t index) const { return rows_[index]; }
  Handle& row(size_t index) { return rows_[index]; }
  Handle& add(Handle row);
  Handle* insertAt(size_t index, size_t count);  // empty handles, to be filled
  void eraseAt(size_t index, size_t count) noexcept;

 protected:
  Handle& checkedRow(size_t index) { return rows_.at(index); }
  const Handle& checkedRow(size_t index) const { return rows_.at(index); }
  Handle* first() noexcept { return rows_.data(); }
  const Handle* first() const noexcept { return rows_.data(); }

 private:
  std::vector<Handle> rows_;
};

// The iterators are the Handle array seen as Ptr<T>, stepped through in strides of sizeof(Ptr<T>).
// So Ptr must add no data members to Handle, or every row after the first would be read from the
// wrong place.
template <class T>
class List : public Handles {
 public:
  using value_type = Ptr<T>;
  using reference = Ptr<T>&;
  using const_reference = const Ptr<T>&;
  using iterator = Ptr<T>*;
  using const_iterator = const Ptr<T>*;
  using size_type = size_t;
  using difference_type = ptrdiff_t;

  List() noexcept = default;
  List(std::initializer_list<Ptr<T>> rows) : List(rows.begin(), rows.end()) {}
  // Gives count empty pointers; the records still have to be made and put in.
  explicit List(size_t count) { resize(count); }
  template <std::input_iterator It>
  List(It from, It to) {
    // Rows are added one at a time because an input iterator may allow only a single pass, so the
    // length can't be measured beforehand.
    for (; from != to; ++from) push_back(*from);
  }

  iterator begin() noexcept { return static_cast<iterator>(first()); }
  iterator end() noexcept { return begin() + size(); }
  const_iterator begin() const noexcept { return static_cast<const_iterator>(first()); }
  const_iterator end() const noexcept { return begin() + size(); }
  const_iterator cbegin() const noexcept { return begin(); }
  const_iterator cend() const noexcept { return end(); }
  auto rbegin() noexcept { return std::reverse_iterator(end()); }
  auto rend() noexcept { return std::reverse_iterator(begin()); }
  auto rbegin() const noexcept { return std::reverse_iterator(end()); }
  auto rend() const noexcept { return std::reverse_iterator(begin()); }

  Ptr<T>& operator[](size_t index) { return begin()[index]; }
  const Ptr<T>& operator[](size_t index) const { return begin()[index]; }
  // Throws std::out_of_range for a bad index, where operator[] above does not look.
  Ptr<T>& at(size_t index) { return static_cast<Ptr<T>&>(checkedRow(index)); }
  const Ptr<T>& at(size_t index) const { return static_cast<const Ptr<T>&>(checkedRow(index)); }
  Ptr<T>& front() { return *begin(); }
  const Ptr<T>& front() const { return *begin(); }
  // Needs a list that is not empty, as front() does.
  Ptr<T>& back() { return end()[-1]; }
  const Ptr<T>& back() const { return end()[-1]; }

  // The new list is complete before it replaces this one, so the range may lie within this very
  // list.
  template <std::input_iterator It>
  void assign(It from, It to) {
    *this = List(from, to);
  }
  // The row is taken by value, so a row of this same list can be pushed even when the table has to
  // move to grow.
  void push_back(Ptr<T> row) { add(std::move(row)); }
  Ptr<T>& emplace_back(Ptr<T> row = {}) { return static_cast<Ptr<T>&>(add(std::move(row))); }
  iterator insert(const_iterator before, Ptr<T> row) {
    // The position becomes an index before the table grows, since growth would leave `before`
    // dangling.
    Handle* place = insertAt(before - begin(), 1);
    *place = std::move(row);
    return static_cast<iterator>(place);
  }
  // Forward iterators are required because the range is walked twice: once to count it, once to
  // copy. It must not lie in this list, whose rows move in between.
  template <std::forward_iterator It>
  iterator insert(const_iterator before, It from, It to) {
    auto place = static_cast<iterator>(insertAt(before - begin(), std::distance(from, to)));
    std::copy(from, to, place);
    return place;
  }
  iterator erase(const_iterator row) { return erase(row, row + 1); }
  iterator erase(const_iterator from, const_iterator to) {
    // Kept as a number to find the place again afterwards: erasing rows 1 and 2 of five returns
    // the former row 3, now at index 1. An empty range removes nothing.
    const size_t index = from - begin();
    eraseAt(index, to - from);
    return begin() + index;
  }

  // The same rows in the same order.
  friend bool operator==(const List& a, const List& b) {
    // Rows are compared by address, so separate records with equal values differ, while two empty
    // pointers match. Lists of different length are unequal.
    return std::equal(a.begin(), a.end(), b.begin(), b.end());
  }
};

template <class T, class Predicate>
size_t erase_if(List<T>& list, Predicate predicate) {
  // The count returned is the drop in size: five rows of which two match leave three, in their old
  // order, and give 2.
  const size_t before = list.size();
  list.erase(std::remove_if(list.begin(), list.end(), predicate), list.end());
  return before - list.size();
}

// type_identity_t keeps `row` out of the deduction, so T comes from the list alone and a nullptr
// converts, which removes the empty pointers.
template <class T>
size_t erase(List<T>& list, const std::type_identity_t<Ptr<T>>& row) {
  return erase_if(list, [&](const Ptr<T>& held) { return held == row; });
}

}  // namespace engine
