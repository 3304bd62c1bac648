// A group of the sort dialog: its options as switches, before them one for all.
#pragma once

#include "ui/buttons/ButtonEnDisable.h"
#include "ui/lists/CommonSorting.h"
#include "ui/panels/BaseCreatable.h"

class SortPanel;

class OneFilter : public BaseCreatable<OneFilter> {
 public:
  static constexpr auto prefabPath = "prefabs/Sort/oneFilter";
  Ref<Object> GridObject;
  Ref<engine::Label> TitleLabel;

  static Ref<OneFilter> Create(Object& parent, const CommonSorting::FilterDisplayGroup& filters,
                               SortPanel& parentSort);
  const CommonSorting::FilterDisplayGroup& group() const { return *nowFilter; }

  // An option is off when its items are left out.
  void setBtnClicked(std::string_view name, bool off);
  void SelectAll() { setAll(true); }  // off
  void ResetToDef() { setAll(false); }
  bool IsSomeEnable() const;

 private:
  struct Option {
    std::string_view name;
    Ref<ButtonEnDisable> button;
    bool isOff = false;
  };
  Ref<ButtonEnDisable> addSwitch(const std::string& text);
  void layOut();
  void setAll(bool off);
  void showAllLabel();

  const CommonSorting::FilterDisplayGroup* nowFilter = nullptr;
  Ref<SortPanel> parSort;
  Ref<ButtonEnDisable> allButton;
  std::vector<Option> options;
};
