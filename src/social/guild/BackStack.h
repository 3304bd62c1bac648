// What a screen's back button closes before the screen itself: the latest pop-up first.
//
//   const int number = BackAction.push(&GuildContainerPanel::RemovePanel);
//   container->returnAction = [this, number] { BackAction.remove(number); };  // it has closed by other means
#pragma once

#include <functional>
#include <map>

class BackStack {
 public:
  int push(std::function<void()> close) {
    open_.emplace(++last_, std::move(close));
    return last_;
  }
  void remove(int number) { open_.erase(number); }
  bool back() {  // false: nothing is open
    if (open_.empty()) return false;
    const auto latest = open_.extract(std::prev(open_.end()));
    latest.mapped()();
    return true;
  }
  void closeAll() {
    while (back()) {
    }
  }

 private:
  std::map<int, std::function<void()>> open_;
  int last_ = 0;
};
