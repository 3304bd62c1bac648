/*
 * Manages a list of saved records and empty places, of which at most one is chosen. setup gives
 * the captions and the drawing of rows, fill brings the records, and a tap sets chosen_ and calls
 * show(), which redraws marks, name and button. Saving and renaming ask for a name in a box and go
 * out through send, one request at a time; onReply selects the record concerned and reports the
 * result. A uid of 0 stands for an empty place.
 */
#include "ui/panels/SavedSets.h"

#include "assets/ButtonAddSound.h"
#include "assets/SoundManager.h"
#include "engine/ui/TextInput.h"
#include "ui/buttons/setClick.h"
#include "ui/lists/InfiniteItemBehavior.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "ui/panels/SavedSetRow.h"
#include "ui/panels/SimpleInputBox.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "ui/widgets/captions.h"

#include <algorithm>
#include <numeric>

COMPONENT(SavedSetRow, ContentLabel, SelectButton, selected)
COMPONENT(SavedSets, SaveButton, NowUnitNameInput, TitleCaption, NowUnitNameLabel, SaveList, rowTemplate,
          onNameChange)

void SavedSets::onFirstActive() {
  for (const auto& button : {SaveButton, NowUnitNameInput})
    ButtonAddSound::addSound(button, SoundDefine::SE_BACK);
  SaveButton->clicked.add(this, &SavedSets::onSaveClick);
  NowUnitNameInput->clicked.add(this, &SavedSets::onNameClick);
}

void SavedSets::setup(const Texts& texts, const std::string& newName) {
  texts_ = texts;
  newName_ = newName;
  caption(TitleCaption, texts.title);
  caption(SaveButton, texts.action);
  SaveList->rows<SavedSetRow>(rowTemplate, [this](SavedSetRow& row, int32_t index) {
    const Entry& entry = entries_.at(static_cast<size_t>(index));
    row.index = index;
    writeOn(row.ContentLabel, entry.uid ? entry.name : Localize::Get(texts_.emptyPlace));
    row.selected->setActive(index == chosen_);
    setClick(row.SelectButton, this, [this, index] {
      SoundManager::PlaySE(SoundDefine::SE_TAB);
      chosen_ = index;
      show();
    });
  });
}

// An empty place gives 0 and no choice at all gives nullopt, so callers can tell them apart.
std::optional<int64_t> SavedSets::chosen() const {
  return chosen_ ? std::optional(entry().uid) : std::nullopt;
}

// The server sends new records, so the chosen one is found by its id.
void SavedSets::fill(std::vector<Entry> saved, size_t places) {
  const int64_t before = entry().uid;
  entries_ = std::move(saved);
  // Sorted before the empty places are added, so that these stay at the end: three records and ten
  // places give seven empty rows, while twelve records are all kept.
  std::ranges::sort(entries_, {}, &Entry::uid);
  entries_.resize(std::max(entries_.size(), places));
  // A record is sought again by uid, as its row may have moved; an empty place keeps its row
  // number while the list still reaches that far.
  if (before || chosen_ >= std::ssize(entries_)) chosen_.reset();
  choose(before);
  std::vector<int32_t> rows(entries_.size());
  std::iota(rows.begin(), rows.end(), 0);
  SaveList->InitTableView(rows, 0, true);
  show();
}

void SavedSets::choose(int64_t uid) {
  const auto found = std::ranges::find(entries_, uid, &Entry::uid);
  // A uid of 0 would match the first empty place, so it is refused; an unknown one leaves the
  // choice as it is.
  if (uid && found != entries_.end()) chosen_ = static_cast<int32_t>(found - entries_.begin());
}

void SavedSets::show() {
  for (const auto& item : SaveList->getAllChild())
    if (const auto row = item->component<SavedSetRow>()) row->selected->setActive(row->index == chosen_);
  const Entry shown = entry();
  writeOn(NowUnitNameLabel,
          shown.uid ? shown.name : Localize::Get(chosen_ ? texts_.emptyPlace : texts_.noChoice));
  SaveButton->object().setActive(chosen_.has_value());
  changed();
}

void SavedSets::onSaveClick() {
  if (load) return load();
  // A copy, so the answer goes to the record that was confirmed even if the list is refilled
  // meanwhile.
  const Entry over = entry();
  const auto send = [this, uid = over.uid](const std::string& name) { this->send(store(uid, name), false); };
  if (!over.uid) return askForName(newName_, send);
  SimpleMessageBoxPanel::Create(Localize::Get("[M21067]", over.name), SimpleMessageBoxPanel::OK_CANCEL)
      ->setOKDo(this, [this, send, name = over.name] { askForName(name, send); });
}

void SavedSets::onNameClick() {
  const Entry before = entry();
  if (!before.uid) return;
  askForName(before.name, [this, before](const std::string& name) { changeName(before, name); });
}

void SavedSets::onNameChange(bool isSelectIn) {
  const Entry before = entry();
  if (!isSelectIn && before.uid) changeName(before, NowUnitNameLabel->text);
}

void SavedSets::changeName(const Entry& before, const std::string& name) {
  if (name != before.name) send(rename(before.uid, name), true);
}

void SavedSets::askForName(const std::string& before, std::function<void(const std::string&)> answer) {
  // Sixteen code points at UTF-8's longest, 4 bytes each, just fill that space.
  constexpr int longestName = 16;  // the server takes 64 bytes
  const auto box = SimpleInputBox::Create();
  box->setTitle(Localize::Get("[20700]"))
      ->setDisplayWord(Localize::Get("[20701]"))
      ->setButtonLabel(Localize::Get("[20702]"))
      ->setName(before)
      ->setOnChangeNameDo(this, std::move(answer));
  box->NmaeInput->limit = longestName;
}

void SavedSets::send(const engine::AnyRecord& request, bool isRename) {
  // isRenaming_ changes only past this check, or the reply to the request under way would be
  // reported as the wrong kind.
  if (!request || asking_.isWaiting()) return;
  isRenaming_ = isRename;
  asking_.send(request);
}

void SavedSets::onReply(int32_t code, int64_t uid) {
  if (!asking_.answered()) return;
  choose(uid);
  show();
  if (chosen_) SaveList->JumpToIndex(*chosen_, true);
  // Only a successful rename has a text of its own; otherwise code 12 gives [M21067RES0012].
  SimpleMessageBoxPanel::Create(
      Localize::Get(isRenaming_ && code == 0 ? "[M21067A]" : engine::formatText("[M21067RES{0:0000}]", code)),
      SimpleMessageBoxPanel::OK_ONLY);
}
