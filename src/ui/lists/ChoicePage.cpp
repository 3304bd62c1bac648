/*
 * Lays the sorted ids out in rows of tiles, keeps the player's choice and shows it on them.
 * setupList asks the derived class for the ids and feeds the list, which fills its rows through
 * fillRow. A tap runs through onSelectClick, which changes the derived class's own selection and
 * then has the tiles marked again. selection is asked before pick, so a page with several choices
 * never falls back to a single one.
 */
#include "ui/lists/ChoicePage.h"

#include "assets/SoundManager.h"
#include "ui/lists/InfiniteItemBehavior.h"
#include "ui/lists/SortPanel.h"
#include "ui/widgets/captions.h"

#include <algorithm>

COMPONENT(ChoicePage, confirmButton, OrderButton, backButton, selectedNum, dragPanel)

void ChoicePage::onFirstActive() {
  caption(confirmButton, "[10000]");
  caption(OrderButton, "[10001]");
  confirmButton->clicked.add(this, &ChoicePage::onConfirmClick);
  OrderButton->clicked.add(this, &ChoicePage::onOrderClick);
  backButton->clicked.add(this, &ChoicePage::onBackClick);
}

// --- the list ---

void ChoicePage::setupList() {
  std::vector<int64_t> uids = getSortedList();
  std::erase_if(uids, [this](int64_t uid) { return !checkCanShow(uid); });
  // Rounded up: 7 ids make 3 rows, and the places left in the last one stay 0, which stands for no
  // id.
  std::vector<std::array<int64_t, perRow>> rows((uids.size() + perRow - 1) / perRow);
  for (size_t i = 0; i < uids.size(); ++i) rows[i / perRow][i % perRow] = uids[i];
  if (!refPosition) refPosition.emplace(dragPanel);
  dragPanel->InitTableView(rows, 0, false);
  dragPanel->setRelativeIdx(refPosition->getIndex(getModeKey()));
  checkselectNum();
}

void ChoicePage::DestroyGrid() { dragPanel->InitTableViewImp({}, 0); }

std::vector<int64_t> ChoicePage::validFirst(std::vector<int64_t> uids, bool withOthers) const {
  // Stable, so each group keeps its sorted order: 5, 8, 6 with 8 not valid becomes 5, 6, 8, or 5,
  // 6 without the others.
  const auto others = std::ranges::stable_partition(uids, [this](int64_t uid) { return checkVaild(uid); });
  if (!withOthers) uids.erase(others.begin(), others.end());
  return uids;
}

void ChoicePage::fillRow(const Object& row, const std::array<int64_t, perRow>& uids) {
  const auto tiles = row.componentsInChildren<ChoiceTile>(true);
  for (size_t i = 0; i < std::min(perRow, tiles.size()); ++i) {
    fill(*tiles[i], uids[i]);
    tiles[i]->onPicked = [this](int64_t uid) { onSelectClick(uid); };
    if (marksWhenFilled()) mark(*tiles[i]);
  }
}

// --- the choice ---

void ChoicePage::onSelectClick(int64_t uid) {
  SoundManager::PlaySE(SoundDefine::SE_TAB);
  if (std::vector<int64_t>* several = selection()) {
    // A second tap takes the id out again. Only a new id is held to the limit, so a full choice
    // can still be reduced.
    if (std::erase(*several, uid) == 0) {
      if (several->size() >= maxSelect) return;
      several->push_back(uid);
    }
  } else if (int64_t* one = pick()) {
    *one = uid;
  } else {
    return;
  }
  // All tiles are marked again, not just the tapped one: taking out the second of three turns the
  // third into number 2.
  showChoice();
}

void ChoicePage::onEnabled() {
  std::vector<int64_t>* several = selection();
  if (several && std::erase_if(*several, [this](int64_t uid) { return !mayStay(uid); }) > 0) showChoice();
}

void ChoicePage::showChoice() {
  for (const auto& row : dragPanel->getAllChild())
    for (const auto& tile : row->object().componentsInChildren<ChoiceTile>(true)) mark(*tile);
  checkselectNum();
}

void ChoicePage::mark(ChoiceTile& tile) {
  const int64_t uid = tile.uid();
  if (const std::vector<int64_t>* several = selection()) {
    const auto place = std::ranges::find(*several, uid);
    const bool isPicked = place != several->end();
    // Numbers shown to the player begin at 1; 0 goes with a tile that is not picked.
    tile.showPicked(isPicked, isPicked ? static_cast<size_t>(place - several->begin()) + 1 : 0);
    tile.showFull(several->size() >= maxSelect && !isPicked && !tile.savedBlock);
  } else {
    const int64_t* one = pick();
    // An id of 0 is ruled out, or the empty places would look picked while the choice itself is 0.
    tile.showPicked(one && uid != 0 && *one == uid);
    tile.showFull(false);
  }
}

// --- its buttons ---

void ChoicePage::onConfirmClick() {
  SoundManager::PlaySE(SoundDefine::SE_CONFIRM);
  // Saved before confirm, which may lead away from the page; going back resets the place instead.
  // There is nothing to save until setupList has run.
  if (refPosition) refPosition->SaveListPosition(getModeKey());
  confirm();
}

void ChoicePage::onBackClick() {
  if (refPosition) refPosition->ResetListPosition(getModeKey());
  leave();
}

void ChoicePage::onOrderClick() {
  SoundManager::PlaySE(SoundDefine::SE_TAB);
  const Order chosen = order();
  if (chosen.list)
    chosen.list->openDialog(*object().parent(), chosen.dialogTitle, this, &ChoicePage::setupList);
}
