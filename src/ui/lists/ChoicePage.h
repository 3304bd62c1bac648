// A page on which the player picks what he owns: one thing, or up to ten in the order picked. Three tiles
// stand in a row, those that he may pick first. Where the list stood is remembered for each purpose.
//
//   struct VecBtnUpgradePilot : BaseCreatable<VecBtnUpgradePilot> { ... };  // its template has three tiles
//
//   void UpgradeSelectPilot::onCreated() { rowsAre<VecBtnUpgradePilot>(); }
//   void UpgradeSelectPilot::init(mode m) {
//     m_mode = m;
//     setupList();
//   }
//
// The page's own class says what is picked, and for what.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "ui/lists/ChoiceTile.h"
#include "ui/lists/InfListIndexSave.h"
#include "ui/lists/SortedList.h"

#include <array>
#include <optional>

class ChoicePage : public Component {
 public:
  static constexpr size_t maxSelect = 10, perRow = 3;

  Ref<engine::Button> confirmButton, OrderButton, backButton;
  Ref<engine::Label> selectedNum;  // how many of these he has
  Ref<InfiniteListPopulator> dragPanel;

  void setupList();
  void DestroyGrid();                                        // no tiles, until it is set up again
  virtual bool checkCanShow(int64_t) const { return true; }  // whether it is listed at all
  void onSelectClick(int64_t uid);  // as a tap on its tile; any, whether it is in sight or not
  void onConfirmClick();
  void onBackClick();
  void onOrderClick();

  void onFirstActive() override;
  // Also when it comes back from a tile's details: what may no longer be picked leaves the choice.
  void onEnabled() override;

 protected:
  template <class Row>
  void rowsAre() {
    dragPanel->rows<Row>(
        [this](Row& row, const std::array<int64_t, perRow>& uids) { fillRow(row.object(), uids); });
  }

  // What the list shows and how it is sorted.
  struct Order {
    const SortedList* list = nullptr;  // null: it cannot be sorted
    const char* dialogTitle = "";      // a text's key
  };
  virtual Order order() const = 0;
  virtual std::vector<int64_t> getSortedList() const = 0;  // as it stands there; see validFirst
  virtual void fill(ChoiceTile& tile, int64_t uid) = 0;
  virtual int32_t getModeKey() const = 0;  // of the purpose
  std::vector<int64_t> validFirst(std::vector<int64_t> uids, bool withOthers) const;

  // What is picked: one, or several. Null: nothing can be.
  virtual bool checkVaild(int64_t uid) const = 0;        // serves the purpose
  virtual bool mayStay(int64_t uid) const = 0;           // still does, and has not been locked meanwhile
  virtual std::vector<int64_t>* selection() = 0;         // several, in the order picked
  virtual int64_t* pick() = 0;                           // one
  virtual bool marksWhenFilled() const { return true; }  // or only on the tap
  virtual void checkselectNum() {}                       // the choice has changed: totals

  virtual void confirm() = 0;
  virtual void leave() = 0;

 private:
  void fillRow(const Object& row, const std::array<int64_t, perRow>& uids);
  void mark(ChoiceTile& tile);
  void showChoice();

  std::optional<InfListIndexSave<int32_t>> refPosition;
};
