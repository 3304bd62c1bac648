/*
 * Lets the player choose filters and sort orders, from which a whole robot is then proposed. The
 * saved choices are loaded when the panel first becomes active; after that each click changes a
 * field and redraws the buttons from the fields. Confirming hands the proposal to the garage's
 * status view, saves the choices and closes. Closing only plays the opening motion backwards, and
 * the panel is destroyed when that ends.
 */
#include "robots/rules/AutoAssembly.h"

#include "core/Debug.h"
#include "core/texts/Localization.h"
#include "core/texts/Localize.h"
#include "engine/core/Engine.h"
#include "engine/system/Preferences.h"
#include "engine/ui/Sprite.h"
#include "robots/garage/AssemblyPanel.h"
#include "robots/garage/AutoButtonSort.h"
#include "robots/garage/UnitStatusPart.h"
#include "ui/panels/ScreenManager.h"
#include "wire/player/inventory.h"

COMPONENT(AutoAssembly, Country, Landform, Type01, Type03, RiftbornsCondition, WeaponCondition, LabelTitle,
          LabelRiftborn, LabelWeapon, LabelCountry, LabelLandform, LabelRiftbornsCondition,
          LabelWeaponCondition, LabelType01, LabelType03, ButtonPKU, ButtonUSH, ButtonOtherCty, ButtonLAND,
          ButtonAIR, ButtonSEA, ButtonPSY, ButtonMGC, ButtonType03_1, ButtonType03_2, ButtonType03_3,
          ButtonType03_4, ButtonRiftbornsCondition, ButtonRiftbornsSort, ButtonWeaponCondition,
          ButtonWeaponSort, ResetButton, ConfirmButton, BackButton, BlockerCancelButton, sortButton,
          PositionTweener, EXTweener, SortObject)

using engine::Button;
using engine::Label;

// Ties one button to one decimal digit of a filter number, where 1 is on and 0 is off. Buttons
// that share a number differ in `worth`. A Country of 101 means that ButtonPKU and ButtonOtherCty
// are on and ButtonUSH is off.
struct AutoAssembly::Toggle {
  Ref<Button> AutoAssembly::*button;
  int32_t AutoAssembly::*mask;
  int32_t worth;  // of its digit
  const char* text;
};
const AutoAssembly::Toggle AutoAssembly::toggles[] = {
    {&AutoAssembly::ButtonPKU, &AutoAssembly::Country, 1, "[FILTN0001_0001]"},
    {&AutoAssembly::ButtonUSH, &AutoAssembly::Country, 10, "[FILTN0001_0002]"},
    {&AutoAssembly::ButtonOtherCty, &AutoAssembly::Country, 100, "[FILTN0001_0004]"},
    {&AutoAssembly::ButtonLAND, &AutoAssembly::Landform, 1, "[FILTN0005_0001]"},
    {&AutoAssembly::ButtonAIR, &AutoAssembly::Landform, 10, "[FILTN0005_0003]"},
    {&AutoAssembly::ButtonSEA, &AutoAssembly::Landform, 100, "[FILTN0005_0002]"},
    {&AutoAssembly::ButtonPSY, &AutoAssembly::Type01, 1, "[FILTN0006_0001]"},
    {&AutoAssembly::ButtonMGC, &AutoAssembly::Type01, 10, "[FILTN0006_0002]"},
    {&AutoAssembly::ButtonType03_1, &AutoAssembly::Type03, 1, "[FILTN0008_0001]"},
    {&AutoAssembly::ButtonType03_2, &AutoAssembly::Type03, 10, "[FILTN0008_0002]"},
    {&AutoAssembly::ButtonType03_3, &AutoAssembly::Type03, 100, "[FILTN0008_0003]"},
    {&AutoAssembly::ButtonType03_4, &AutoAssembly::Type03, 1000, "[FILTN0008_0004]"}};

namespace {

using Names = std::vector<const char*>;
// The sort lists of parts and weapons name their criteria alike.
const Names RiftbornsConditionName{"[SORT0004]", "[SORT0013]", "[SORT0014]", "[SORT0016]",
                                   "[SORT0015]", "[SORT0017]", "[SORT0018]", "[SORT0020]"};
// A criterion is stored as an index into its list, so reordering a list changes the meaning of
// numbers already saved.
const Names WeaponConditionName{"[SORT0004]", "[SORT0022]", "[SORT0024]", "[SORT0025]", "[SORT0026]"};

struct SavedNumber {
  const char* key;
  int32_t AutoAssembly::*value;
};
// The first key also tells getSaveData whether anything was saved at all.
constexpr SavedNumber savedNumbers[] = {{"AutoAssemblyCountry", &AutoAssembly::Country},
                                        {"AutoAssemblyLandform", &AutoAssembly::Landform},
                                        {"AutoAssemblyType01", &AutoAssembly::Type01},
                                        {"AutoAssemblyType03", &AutoAssembly::Type03},
                                        {"AutoAssemblyRiftbornsCondition", &AutoAssembly::RiftbornsCondition},
                                        {"AutoAssemblyWeaponCondition", &AutoAssembly::WeaponCondition}};
struct SavedFlag {
  const char* key;
  bool AutoAssembly::*value;
};
constexpr SavedFlag savedFlags[] = {{"AutoAssemblyRiftbornsMax", &AutoAssembly::RiftbornsMax},
                                    {"AutoAssemblyWeaponMax", &AutoAssembly::WeaponMax}};

// A button without a label stays as it is.
void caption(const Ref<Button>& button, const std::string& key) {
  if (const auto label = button->componentInChildren<Label>(true)) label->text = Localize::Get(key);
}
std::string directionText(bool highestFirst) { return highestFirst ? "[10217]" : "[10218]"; }

}  // namespace

Ref<AutoAssembly> AutoAssembly::Create(Object& parent) {
  const Ref<Object> made =
      engine::Engine::get().templates.instantiate("prefabs/Assembly/Auto Assembly Panel", &parent);
  made->setLocalScale({1, 1, 1});
  made->setLocalPosition({0, 0, 0});
  return made->component<AutoAssembly>();
}

void AutoAssembly::onFirstActive() {
  instance = this;
  // Comes before setButton and setSortName below, which draw what has been loaded.
  getSaveData();
  setTexts();
  BackButton->clicked.add(this, &AutoAssembly::close);
  ConfirmButton->clicked.add(this, &AutoAssembly::onConfirmClick);
  ResetButton->clicked.add(this, &AutoAssembly::onResetClick);
  BlockerCancelButton->clicked.add(this, &AutoAssembly::closePicker);
  PositionTweener->finished.add(this, &AutoAssembly::OnTweenFinished);
  EXTweener->finished.add(this, &AutoAssembly::OnEXTweenFinished);
  ButtonRiftbornsCondition->clicked.add(this, [this] { openPicker(false); });
  ButtonWeaponCondition->clicked.add(this, [this] { openPicker(true); });
  for (const auto& [button, flag] : {std::pair(ButtonRiftbornsSort, &AutoAssembly::RiftbornsMax),
                                     std::pair(ButtonWeaponSort, &AutoAssembly::WeaponMax)})
    button->clicked.add(this, [this, flag = flag] {
      // The member pointer was copied into the handler, because the list it comes from is gone
      // once the loop ends.
      this->*flag = !(this->*flag);
      setSortName();
    });
  for (const Toggle& toggle : toggles)
    (this->*toggle.button)->clicked.add(this, [this, &toggle] {
      // The handler may keep a reference to its entry, since the table is static and outlives
      // every panel.
      int32_t& mask = this->*toggle.mask;
      // Flips one digit and leaves the others alone. With Country at 101, worth 10 finds a 0 and
      // makes 111; worth 100 then finds a 1 and makes 11.
      mask += mask / toggle.worth % 10 == 0 ? toggle.worth : -toggle.worth;
      setButton();
    });
  // Numbered from 1, which onOneSortClick takes off again.
  for (size_t i = 0; i < sortButton.size(); ++i) sortButton[i]->idx = static_cast<int32_t>(i + 1);
  setButton();
  setSortName();
}

void AutoAssembly::onDestroyed() {
  // A newer panel may already have taken over `instance`; its pointer must survive the end of this
  // one.
  if (instance == this) instance = nullptr;
}

void AutoAssembly::setTexts() {
  const std::pair<Ref<Label>, const char*> labels[] = {
      {LabelTitle, "[10207]"},           {LabelRiftborn, "[10208]"}, {LabelWeapon, "[10209]"},
      {LabelCountry, "[10210]"},         {LabelLandform, "[10211]"}, {LabelRiftbornsCondition, "[10212]"},
      {LabelWeaponCondition, "[10212]"}, {LabelType01, "[10213]"},   {LabelType03, "[10214]"}};
  for (const auto& [label, key] : labels) label->text = Localize::Get(key);
  for (const Toggle& toggle : toggles) caption(this->*toggle.button, toggle.text);
  caption(ConfirmButton, "[20675]");
  caption(ResetButton, "[20674]");
  caption(BackButton, "[10081]");
}

void AutoAssembly::setButton() {
  for (const Toggle& toggle : toggles) {
    Object* ground = (this->*toggle.button)->object().find("Background");
    const auto sprite = ground ? ground->component<engine::Sprite>() : nullptr;
    // The member access binds tighter than the division, so this reads one digit of the number: on
    // shows "btn_no_text", off shows "Grey".
    if (sprite) sprite->sprite = this->*toggle.mask / toggle.worth % 10 != 0 ? "btn_no_text" : "Grey";
  }
}

void AutoAssembly::setSortName() {
  // The index is not checked here. Both criteria have to lie within their lists, which getSaveData
  // sees to for loaded values and onOneSortClick for picked ones.
  caption(ButtonRiftbornsCondition, RiftbornsConditionName[static_cast<size_t>(RiftbornsCondition)]);
  caption(ButtonWeaponCondition, WeaponConditionName[static_cast<size_t>(WeaponCondition)]);
  caption(ButtonRiftbornsSort, directionText(RiftbornsMax));
  caption(ButtonWeaponSort, directionText(WeaponMax));
}

void AutoAssembly::onResetClick() {
  // Every filter on: one digit for each button, so three, three, two and four ones. Nothing is
  // saved yet; leaving by BackButton keeps the earlier choices for the next panel.
  Country = Landform = 111;
  Type01 = 11;
  Type03 = 1111;
  RiftbornsCondition = WeaponCondition = 0;
  RiftbornsMax = WeaponMax = true;
  setButton();
  setSortName();
}

// The picker.

void AutoAssembly::openPicker(bool forWeapons) {
  // Remembered for onOneSortClick, which learns only the number of the button and not which list
  // is open.
  isWeapon = forWeapons;
  const Names& names = isWeapon ? WeaponConditionName : RiftbornsConditionName;
  // Switched on before the motion starts; OnEXTweenFinished switches it off again.
  SortObject->setActive(true);
  // Both lists share the same buttons. Those beyond the end of the shorter one get an empty text,
  // so that no name from the other list remains.
  for (size_t i = 0; i < sortButton.size(); ++i)
    if (sortButton[i]->label)
      sortButton[i]->label->text = i < names.size() ? Localize::Get(names[i]) : std::string();
  EXTweener->playForward();
}

void AutoAssembly::onOneSortClick(int32_t idx) {
  const Names& names = isWeapon ? WeaponConditionName : RiftbornsConditionName;
  // Clicks on buttons without a name change nothing and leave the picker open. The weapon list has
  // five names: button 5 sets criterion 4, and button 6 is ignored.
  if (idx >= 1 && idx <= std::ssize(names)) {
    (isWeapon ? WeaponCondition : RiftbornsCondition) = idx - 1;
    closePicker();
  }
  setSortName();
}

void AutoAssembly::closePicker() { EXTweener->playReverse(); }

void AutoAssembly::OnEXTweenFinished() {
  // The motion finishes in both directions, and only the way back may hide the picker.
  if (EXTweener->direction() < 0) SortObject->setActive(false);
}

// Saved conditions.

void AutoAssembly::getSaveData() {
  const engine::Preferences& saved = engine::preferences();
  // With nothing saved, the values the panel starts with are written out and kept.
  if (!saved.has(savedNumbers[0].key)) return saveData();
  for (const auto& [key, value] : savedNumbers) this->*value = saved.getInt(key);
  for (const auto& [key, value] : savedFlags) this->*value = saved.getInt(key) == 1;
  const auto known = [](int32_t& criterion, const Names& names) {
    // A number outside the list, such as 5 for weapons, falls back to the first criterion, because
    // setSortName uses it as an index.
    if (criterion < 0 || criterion >= std::ssize(names)) criterion = 0;
  };
  known(RiftbornsCondition, RiftbornsConditionName);
  known(WeaponCondition, WeaponConditionName);
}

void AutoAssembly::saveData() const {
  for (const auto& [key, value] : savedNumbers) engine::preferences().setInt(key, this->*value);
  for (const auto& [key, value] : savedFlags) engine::preferences().setInt(key, this->*value ? 1 : 0);
}

void AutoAssembly::removeAllSave() {
  Debug::LogWarning("AASM:delete all save in tutor");
  // With the first key gone too, the next panel starts as if nothing had ever been saved.
  for (const SavedNumber& saved : savedNumbers) engine::preferences().remove(saved.key);
  for (const SavedFlag& saved : savedFlags) engine::preferences().remove(saved.key);
}

// The end. A second panel may lie over this one: each closes itself.

void AutoAssembly::onConfirmClick() {
  // Needs the garage panel with its status part, since both the robot being edited and the list to
  // choose from are taken from there.
  const auto& garage = AssemblyPanel::instance;
  UnitStatusPart& view = *garage->m_UnitStatusPart;
  const auto build = propose(*view.Temp_RI, *garage->ori_RI, garage->m_robotList);
  // A proposal counts only with all four parts; a UID of 0 means that none was found for that
  // slot. Otherwise the view keeps its robot and an error is shown.
  if (build->robotPartsBodyUID && build->robotPartsLowerBodyUID && build->robotPartsHandUID &&
      build->robotPartsBackpackUID)
    view.init(build);
  else
    ScreenManager::instance()->ShowError(Localization::Get("[10215]"), Localization::Get("[10216]"));
  // The choices are saved and the panel closes in either case, even when no full robot was found.
  saveData();
  close();
}

void AutoAssembly::HidePanel() {
  // Does nothing when no panel is open, so callers need not check.
  if (instance) instance->close();
}
void AutoAssembly::close() { PositionTweener->playReverse(); }
void AutoAssembly::OnTweenFinished() {
  // The opening motion ends here as well, hence the test: only a motion played backwards destroys
  // the panel.
  if (PositionTweener->direction() < 0) object().destroy();
}
