#include "robots/garage/RobotSLPanel.h"

#include "assets/ButtonAddSound.h"
#include "assets/SoundDefine.h"
#include "data/store/DataManager.h"
#include "engine/ui/TextInput.h"
#include "home/HomeStatus.h"
#include "net/NetworkManager.h"
#include "robots/garage/OneRobotSL.h"
#include "robots/models/ShowingUnit.h"
#include "robots/models/showRobot.h"
#include "robots/rules/AssemblyCommon.h"
#include "robots/workshop/ButtonSellItem.h"
#include "ui/buttons/setClick.h"
#include "ui/lists/InfiniteItemBehavior.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "ui/panels/SimpleInputBox.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "ui/widgets/captions.h"
#include "wire/player/teams.h"

#include <algorithm>
#include <numeric>

COMPONENT(OneRobotSL, ContentLabel, SelectButton, selected)
COMPONENT(RobotSLPanel, BackButton, SaveButton, NowUnitNameInput, TitleCaption, NowUnitNameLabel, SaveList,
          HLABW123, m_showingUnit)

void RobotSLPanel::OninitDo() {
  SaveList->rows<OneRobotSL>([this](OneRobotSL& row, int32_t index) {
    const auto& build = saves.at(static_cast<size_t>(index));
    row.index = index;
    writeOn(row.ContentLabel, build ? std::string(build->Name) : Localize::Get("[20685B]"));
    row.selected->setActive(index == selected);
    setClick(row.SelectButton, this, [this, index] { select(index); });
  });
}

void RobotSLPanel::onFirstActive() {
  for (const auto& button : {BackButton, SaveButton, NowUnitNameInput})
    ButtonAddSound::addSound(button, SoundDefine::SE_BACK);
  BackButton->clicked.add(this, &RobotSLPanel::removeThis);
  SaveButton->clicked.add(this, &RobotSLPanel::onSaveClick);
  NowUnitNameInput->clicked.add(this, [this] {
    const auto build = selecting();
    if (!build) return;
    askForName(build->Name, [this, uid = build->UID, items = buildOf(*build),
                             before = std::string(build->Name)](const std::string& name) {
      if (name != before) submit(uid, items, name, true);
    });
  });
  HomeStatus::MenuEvent.add(this, &RobotSLPanel::HidePanelM);
  DataManager::RobotSettingSaveListUpdatedEvent.add(this, &RobotSLPanel::initByG);
  NetworkManager::ResponseSaveRobotSetEvent.add(this, &RobotSLPanel::onRespondSave);
}

void RobotSLPanel::Setup(bool save, const Build& saveSet, const std::string& pName) {
  isModeSave = save;
  setOfNeedSaveSet = saveSet;
  gName = pName;
  caption(TitleCaption, save ? "[20681]" : "[20682]");
  caption(SaveButton, save ? "[20684]" : "[20683]");
  initByG();
}

// --- the list ---

Ptr<RobotSettingSave> RobotSLPanel::selecting() const {
  return selected ? saves.at(static_cast<size_t>(*selected)) : nullptr;
}

// The store replaces its rows, so the chosen one is found anew.
void RobotSLPanel::initByG() {
  const auto before = selecting();
  const auto held = DataManager::instance()->GetRobotSettingSaveList();
  saves.assign(held.begin(), held.end());
  std::ranges::sort(saves, {}, [](const auto& build) { return build->UID; });
  saves.resize(std::max(saves.size(), static_cast<size_t>(AssemblyCommon::getRobotSaveSettingMax())));
  if (selected && *selected >= std::ssize(saves)) selected.reset();
  if (before) {
    selected.reset();
    selectBuild(before->UID);
  }
  std::vector<int32_t> places(saves.size());
  std::iota(places.begin(), places.end(), 0);
  SaveList->InitTableView(places, 0, true);
  show();
}

void RobotSLPanel::selectBuild(int64_t uid) {
  const auto found =
      std::ranges::find_if(saves, [uid](const auto& build) { return build && build->UID == uid; });
  if (found != saves.end()) selected = static_cast<int32_t>(found - saves.begin());
}

void RobotSLPanel::select(int32_t index) {
  selected = index;
  show();
}

void RobotSLPanel::show() {
  using enum SellPreview::sellType;
  const auto build = selecting();
  const Build items = build ? buildOf(*build) : Build{};
  for (const auto& item : SaveList->getAllChild())
    if (const auto row = item->component<OneRobotSL>()) row->selected->setActive(row->index == selected);
  for (size_t i = 0; i < HLABW123.size(); ++i) {
    HLABW123[i]->init();
    HLABW123[i]->init(items.at(i), i < 4 ? parts : weapon);
  }
  for (int32_t place = 1; place <= 4; ++place)
    showPart(*m_showingUnit, static_cast<Common::RobotPart>(place), items[static_cast<size_t>(place - 1)]);
  writeOn(NowUnitNameLabel,
          build ? std::string(build->Name) : Localize::Get(selected ? "[20685B]" : "[20686]"));
  SaveButton->object().setActive(selected.has_value());
}

// --- saving and loading ---

void RobotSLPanel::onSaveClick() {
  const auto build = selecting();
  if (!isModeSave) {
    if (!onLoadReturn || onLoadReturn(build)) removeThis();
    return;
  }
  const auto store = [this, uid = build ? build->UID : 0](const std::string& name) {
    submit(uid, setOfNeedSaveSet, name, false);
  };
  if (!build) return askForName(Localize::Get("[20685]", gName), store);
  SimpleMessageBoxPanel::Create(Localize::Get("[M21067]", build->Name), SimpleMessageBoxPanel::OK_CANCEL)
      ->setOKDo(this, [this, store, name = std::string(build->Name)] { askForName(name, store); });
}

void RobotSLPanel::askForName(const std::string& before, std::function<void(const std::string&)> answer) {
  constexpr int longestName = 16;  // the server takes 64 bytes
  const auto box = SimpleInputBox::Create();
  box->setTitle(Localize::Get("[20700]"))
      ->setDisplayWord(Localize::Get("[20701]"))
      ->setButtonLabel(Localize::Get("[GARAGE_CONFIRM]"))
      ->setName(before)
      ->setOnChangeNameDo(this, std::move(answer));
  box->NmaeInput->limit = longestName;
}

void RobotSLPanel::submit(int64_t uid, const Build& build, const std::string& name, bool isRename) {
  if (saving.isWaiting()) return;
  const auto request = make<RequestSaveRobotSet>({.UID = uid, .Name = name});
  put(build, *request);
  nameChanging = isRename;
  saving.send(request);
}

void RobotSLPanel::onRespondSave(int32_t code, int64_t uid) {
  if (!saving.answered()) return;
  selectBuild(uid);
  show();
  const bool isRenamed = nameChanging && code == 0;
  SimpleMessageBoxPanel::Create(
      Localize::Get(isRenamed ? "[M21067A]" : engine::formatText("[M21067RES{0:0000}]", code)),
      SimpleMessageBoxPanel::OK_ONLY);
}
