// The part of a screen where a player keeps things under names of his own: builds, teams. A list shows what
// he has kept and the places that are left; he stores something there, renames it, or loads it.
//
//   sets->store = [this](int64_t uid, const std::string& name) { ... };  // the request for it
//   sets->setup(texts, Localize::Get("[20685]", robot->GroupName));
//   sets->fill(store->GetRobotSettingSaveList(), mostBuilds);            // again whenever they change
#pragma once

#include "core/prelude.h"
#include "engine/fields/AnyRecord.h"
#include "ui/panels/Asking.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

class InfiniteListPopulator;
namespace engine {
class Button;
class Label;
}  // namespace engine

class SavedSets : public Component {
 public:
  struct Texts {  // their keys
    const char *title, *action, *emptyPlace, *noChoice;
  };
  using Request = std::function<engine::AnyRecord(int64_t uid, const std::string& name)>;

  Ref<engine::Button> SaveButton, NowUnitNameInput;
  Ref<engine::Label> TitleCaption, NowUnitNameLabel;
  Ref<InfiniteListPopulator> SaveList;
  std::string rowTemplate;

  Event<> changed;             // another one is chosen, or it is not what it was
  Request store;               // puts the screen's own thing there; 0 asks for a new place
  Request rename;              // what is there keeps all but its name
  std::function<void()> load;  // in place of storing

  void setup(const Texts& texts, const std::string& newName);
  template <class Sequence>
  void fill(const Sequence& saved, int32_t places) {
    std::vector<Entry> all;
    for (const auto& one : saved) all.push_back({one->UID, one->Name});
    fill(std::move(all), static_cast<size_t>(places));
  }
  std::optional<int64_t> chosen() const;  // 0 for an empty place
  void onReply(int32_t code, int64_t uid);
  void onNameChange(bool isSelectIn);  // of a name that is typed in place: it counts once the focus has gone

  void onFirstActive() override;

 private:
  struct Entry {
    int64_t uid = 0;
    std::string name;
  };
  void fill(std::vector<Entry> saved, size_t places);
  void choose(int64_t uid);
  void show();
  void onSaveClick();
  void onNameClick();
  Entry entry() const { return chosen_ ? entries_.at(static_cast<size_t>(*chosen_)) : Entry(); }
  void askForName(const std::string& before, std::function<void(const std::string&)> answer);
  void changeName(const Entry& before, const std::string& name);
  void send(const engine::AnyRecord& request, bool isRename);

  Texts texts_{};
  std::string newName_;
  std::vector<Entry> entries_;     // by their ids, then the empty places
  std::optional<int32_t> chosen_;  // among them
  bool isRenaming_ = false;
  Asking asking_;
};
