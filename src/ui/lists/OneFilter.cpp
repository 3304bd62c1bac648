/*
 * Builds one filter group as a row of switches and keeps their states in step with the sort
 * dialog. Create makes the switches first and lays them out last, because their width depends on
 * how many there are. A click on an option, a click on the common switch and the dialog's own
 * calls all end in setBtnClicked, which stores the state, shows it and reports it to the
 * SortPanel.
 */
#include "ui/lists/OneFilter.h"

#include "assets/ButtonAddSound.h"
#include "core/texts/Localize.h"
#include "engine/core/Engine.h"
#include "engine/ui/Button.h"
#include "ui/lists/SortPanel.h"
#include "ui/widgets/captions.h"

COMPONENT(OneFilter, GridObject, TitleLabel)

namespace {

// The options fill the row's width; long groups take several lines. The switch for all stands above, beside
// the title, since it is none of them.
constexpr float width = 534, allWidth = 84, allHeight = 32, gap = 7, lineHeight = 42;
constexpr size_t mostPerLine = 6;

}  // namespace

Ref<OneFilter> OneFilter::Create(Object& parent, const CommonSorting::FilterDisplayGroup& filters,
                                 SortPanel& parentSort) {
  const auto row = BaseCreatable::Create(parent);
  // Only the address is kept, so the group must outlive the row.
  row->nowFilter = &filters;
  row->parSort = &parentSort;
  row->TitleLabel->text = Localize::Get(filters.displayName());
  row->allButton = row->addSwitch("");
  row->allButton->component<engine::Sprite>()->sprite = "Button";
  row->allButton->component<engine::Sprite>()->height = static_cast<int>(allHeight);
  row->allButton->component<engine::Button>()->normalSprite = "Button";
  // If at least one option is on, the common switch turns all off; only when all are off does it
  // turn them on.
  row->allButton->component<engine::Button>()->clicked.add(row.get(),
                                                           [row] { row->setAll(row->IsSomeEnable()); });
  for (const auto& option : filters.subNode) {
    // Such an option gets no switch, so it can't be turned off here and doesn't count for the
    // common switch.
    if (option.AlwaysPass) continue;
    const auto button = row->addSwitch(Localize::Get(filters.displayName(option)));
    row->options.push_back({option.name, button});
    button->component<engine::Button>()->clicked.add(row.get(), [row, name = option.name, button] {
      // The present enabled state becomes the new off state, which flips the switch: enabled gives
      // off = true, and setBtnClicked then disables it.
      row->setBtnClicked(name, button->lastEnableSetting);
    });
  }
  row->showAllLabel();
  row->layOut();
  return row;
}

Ref<ButtonEnDisable> OneFilter::addSwitch(const std::string& text) {
  const auto made =
      engine::Engine::get().templates.instantiate("prefabs/Sort/OneSortButton", GridObject.get());
  ButtonAddSound::addNormalBtnSound(made->component<engine::Button>());
  writeOn(made->component<engine::Button>(), text);
  return made->component<ButtonEnDisable>();
}

void OneFilter::layOut() {
  // Rounds up, then spreads the options evenly over the lines. Seven options need (7 + 5) / 6 = 2
  // lines with (7 + 1) / 2 = 4 in the first, each 541 / 4 - 7 = 128.25 wide. The max calls prevent
  // a division by zero when there are no options.
  const size_t lines = (options.size() + mostPerLine - 1) / mostPerLine;
  const size_t perLine = (options.size() + lines - 1) / std::max<size_t>(1, lines);
  const float each = (width + gap) / static_cast<float>(std::max<size_t>(1, perLine)) - gap;
  const auto put = [](const Ref<ButtonEnDisable>& button, float left, float top, float size) {
    if (const auto sprite = button->component<engine::Sprite>()) sprite->width = static_cast<int>(size);
    // The position is that of the middle, hence half the width is added: the common switch starts
    // at 450 and is placed at 492.
    button->object().setLocalPosition({left + size / 2, top, 0});
  };
  put(allButton, width - allWidth, lineHeight - 2, allWidth);
  for (size_t i = 0; i < options.size(); ++i)
    put(options[i].button, static_cast<float>(i % perLine) * (each + gap),
        -lineHeight * static_cast<float>(i / perLine), each);
}

// A name that matches no option changes nothing, so the dialog may pass names from an old saved
// choice.
void OneFilter::setBtnClicked(std::string_view name, bool off) {
  for (Option& option : options) {
    if (option.name != name) continue;
    option.isOff = off;
    option.button->setEnable(!off);
    parSort->onFilterChange(nowFilter->name, name, off);
  }
  showAllLabel();
}

void OneFilter::setAll(bool off) {
  // setBtnClicked changes the elements but never the vector's size, so this loop stays valid. Each
  // option is reported to the dialog separately.
  for (const Option& option : options) setBtnClicked(option.name, off);
}

// False for a row without options, since all_of holds for an empty range.
bool OneFilter::IsSomeEnable() const { return !std::ranges::all_of(options, &Option::isOff); }

void OneFilter::showAllLabel() {
  caption(allButton->component<engine::Button>(), IsSomeEnable() ? "[20676]" : "[20677]");
}
