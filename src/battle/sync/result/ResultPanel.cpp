/*
 * Counts up what a battle brought in experience and money, then leads through the pages that
 * follow and back home. Setup fills in the figures from before the battle, and Show slides the
 * page in. The state goes from Showing through Updating to Waiting, and only in Waiting does the
 * end button leave. After the counting come the level-up effect, the drops, the bonus or clear
 * page and the friend offer; those that do not apply are skipped, and each of the first three
 * continues through its callback.
 */
#include "battle/sync/result/ResultPanel.h"

#include "assets/ImageManager.h"
#include "assets/SoundManager.h"
#include "assets/VoiceManager.h"
#include "battle/sync/result/LevelUpEffect.h"
#include "battle/sync/result/ResultAddFriendPanel.h"
#include "battle/sync/result/ResultBonusPanel.h"
#include "battle/sync/result/ResultClearPanel.h"
#include "battle/sync/result/ResultLevelUpAnim.h"
#include "battle/sync/result/ResultRewardPanel.h"
#include "battle/sync/result/SetResultPilot.h"
#include "core/texts/Localize.h"
#include "data/store/BattleResultInfo.h"
#include "data/store/DataManager.h"
#include "device/publisher/ZentraSDKManager.h"
#include "engine/text/deviceTime.h"
#include "engine/text/numbers.h"
#include "engine/text/text.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/UiRoot.h"
#include "engine/ui/widgetTweens.h"
#include "home/HomeMenu.h"
#include "net/NetworkManager.h"
#include "rules/formulas.h"
#include "story/StoryRequests.h"
#include "ui/buttons/ClickListener.h"
#include "ui/panels/ScreenManager.h"
#include "ui/scenes/SceneTrip.h"
#include "ui/widgets/CountUpLabel.h"
#include "ui/widgets/LevelBar.h"
#include "ui/widgets/PictureSlot.h"
#include "wire/master/pilots.h"
#include "wire/master/quests.h"
#include "wire/player/account.h"
#include "wire/player/inventory.h"

COMPONENT(ResultPanel, labelMission, labelPlayerLevel, labelExpIncrease, labelNextExp, labelMoneyIncrease,
          sliderPlayerExp, labelCurrentMoney, animLevelUp, setPilots, textureMVP, buttonEnd, buttonFacebook,
          buttonLine, buttoniMessage, ground, alphaTweener, positionTweener)

namespace {

constexpr float openingTime = 0.3f;
constexpr engine::Vec3 restingPlace{565, 20, 0}, linePlace{-330, 43, 0}, facebookPlace{-250, 43, 0};

std::string commas(int64_t number) { return engine::toText(number, "#,0"); }

}  // namespace

void ResultPanel::onCreated() {
  OnePerScene::onCreated();
  // Starts two screen widths to the right, at the height where it comes to rest.
  positionTweener->from = {2 * engine::UiRoot::sizeAbove(object()).x, restingPlace.y, 0};
  positionTweener->to = restingPlace;
  alphaTweener->from = 0;
  alphaTweener->to = 1;
  alphaTweener->duration = positionTweener->duration = openingTime;
  positionTweener->finished.add(this, &ResultPanel::StartUpdating);
  alphaTweener->finished.add(this, &ResultPanel::speak);

  buttonLine->object().setLocalPosition(linePlace);
  buttonFacebook->object().setLocalPosition(facebookPlace);
  buttonEnd->clicked.add(this, &ResultPanel::OnEndClick);
  buttonFacebook->clicked.add(this, &ResultPanel::OnFacebookClick);
  buttonLine->clicked.add(this, &ResultPanel::OnLineClick);
  // A tap on the background skips the opening.
  ground->onClick_.add(this, &ResultPanel::FinishShowing);

  labelCurrentMoney->seconds = sliderPlayerExp->seconds = UPDATE_DURATION;
  labelCurrentMoney->format = &commas;
  sliderPlayerExp->changed.add(this, [this] {
    labelNextExp->text = sliderPlayerExp->isFull() ? "" : std::to_string(sliderPlayerExp->missing());
  });
  // Raised when the bar reaches a level. At the level cap the gained experience is no longer
  // shown.
  sliderPlayerExp->levelReached.add(this, [this](int32_t level) {
    labelPlayerLevel->text = std::to_string(level);
    if (sliderPlayerExp->isFull()) labelExpIncrease->text = "";
    animLevelUp->Play();
  });
  object().setActive(false);
}

// --- filling ---

Task ResultPanel::Setup(Ptr<BattleResultInfo> result) {
  // Kept, because the counting, the later pages and the way home all read from it.
  info = std::move(result);
  labelMission->text = info->questName;
  setupAccount();
  const int64_t mvp = setupPilots();
  for (const auto& button : {buttonEnd, buttonFacebook, buttonLine, buttoniMessage})
    button->object().setActive(false);
  co_await PerpareMVPResource(mvp);
}

void ResultPanel::setupAccount() {
  labelPlayerLevel->text = std::to_string(info->origAccountLv);
  labelExpIncrease->text = "+" + std::to_string(info->earnAccountExp);
  labelMoneyIncrease->text = "+" + commas(info->earnAccountMoney);
  labelCurrentMoney->set(info->origAccountMoney);
  sliderPlayerExp->setup({.level = info->origAccountLv,
                          .exp = info->origAccountExp,
                          .cap = Common::MAX_PLAYER_LV,
                          .need = &Common::GetPlayerNextExp});
}

// Gives the UID of the pilot flagged as MVP, the last one if several are, or 0 if none is. The
// lists of the result run in parallel: entry i of each belongs to the same pilot, so none may be
// shorter than pilotUIDList.
int64_t ResultPanel::setupPilots() {
  int64_t mvp = 0;
  for (size_t i = 0; i < setPilots.size(); ++i) {
    // Rows without a pilot are emptied: with three pilots and five rows, the last two.
    if (i >= info->pilotUIDList.size()) {
      setPilots[i]->Reset();
      continue;
    }
    const int64_t pilot = info->pilotUIDList[i];
    setPilots[i]->Setup(pilot, info->origPilotExpList[i], info->origPilotLvList[i], info->earnExpList[i],
                        info->mvpFlags[i]);
    if (info->mvpFlags[i]) mvp = pilot;
  }
  return mvp;
}

// Looks up the player's pilot by UID and then its master row, which holds the picture, its
// placement and the voice. If either is missing, the portrait stays cleared and there is no voice.
Task ResultPanel::PerpareMVPResource(int64_t pilotUID) {
  const auto store = DataManager::instance();
  const auto pilot = store->GetPilotInsList().first(&PilotInstance::UID, pilotUID);
  const auto row = pilot ? store->GetPilotDataList().first(&PilotDSData::ID, pilot->pilotID) : nullptr;
  const auto portrait = PictureSlot::of(textureMVP);
  portrait->clear();
  if (!row) co_return;
  portrait->show([&](PictureSlot::Answer answer) {
    ImageManager::Instance()->PerparePilotImage(row->ID, row->PinName, std::move(answer));
  });
  // The ratio is in ten-thousandths: 12500 gives a scale of 1.25.
  const float scale = static_cast<float>(row->ScalingRatio) / 10000;
  textureMVP->object().setLocalScale({scale, scale, 1});
  textureMVP->object().setLocalPosition({-row->XaxisSet, row->YaxisSet, 1});
  const std::string voice = row->CVID + VoiceDefine::VOICE_SUFFIX_MVP;
  if (row->CVID.empty() || !VoiceManager::HasVoice(voice)) co_return;
  co_await VoiceManager::PrepareVoice(voice, BundleErrorHandleMethod::NO_RETRY);
  // Set only once the voice has been prepared, so speak() does not ask for one that is not ready.
  mvpVoiceID = voice;
}

// --- showing and counting ---

void ResultPanel::Show() {
  // Has to come before the tweens start, because StartUpdating does nothing in any other state.
  state = ResultState::Showing;
  object().setActive(true);
  positionTweener->restart(true);
  alphaTweener->restart(true);
}

// Jumps to the end of the opening. speak and StartUpdating also hang on the tweens' finished
// events, but both tolerate a second call: the voice ID is emptied on first use, and the state is
// no longer Showing.
void ResultPanel::FinishShowing() {
  if (state != ResultState::Showing) return;
  positionTweener->finish();
  alphaTweener->finish();
  speak();
  StartUpdating();
}

void ResultPanel::speak() {
  if (!mvpVoiceID.empty()) VoiceManager::PlayVoice(std::exchange(mvpVoiceID, {}));
}

// Starts the bar, the money and the pilots' rows together. The check of the state keeps the gains
// from being counted twice.
void ResultPanel::StartUpdating() {
  if (state != ResultState::Showing) return;
  state = ResultState::Updating;
  sliderPlayerExp->gain(info->earnAccountExp);
  labelCurrentMoney->countTo(info->origAccountMoney + info->earnAccountMoney);
  for (const auto& row : setPilots) row->UpdateValue();
  run(count());
}

// Waits as long as the bar and the money label take to count.
Task ResultPanel::count() {
  co_await engine::seconds(UPDATE_DURATION);
  UpdateFinished();
}

// Forces the final figures first, so that the level read below is the one after all gains: 1000
// money and 250 earned end at 1250.
void ResultPanel::UpdateFinished() {
  sliderPlayerExp->finish();
  labelCurrentMoney->set(info->origAccountMoney + info->earnAccountMoney);
  state = ResultState::Waiting;
  // Lowered before comparing, so that "CN" and "cn" both hide the share buttons.
  const std::string edition = engine::toLower(Common::locationFunctionControl);
  const bool canShare = edition != "cn" && edition != "jp";
  buttonEnd->object().setActive(true);
  buttonEnd->setEnabled(false);  // the drops come first
  buttonFacebook->object().setActive(canShare);
  buttonLine->object().setActive(canShare);
  const int32_t level = sliderPlayerExp->level();
  // The effect appears once even for several levels: from 9 to 11 it is given 9 and 11. Closing it
  // leads on to the drops.
  if (level > info->origAccountLv)
    LevelUpEffect::instance->Show(info->origAccountLv, level, [this] { ShowRewards(); });
  else
    ShowRewards();
}

// --- the pages that follow ---

void ResultPanel::ShowRewards() {
  if (info->dropItemList.empty()) return ShowClearOrBonus();
  ResultRewardPanel::instance->Show([this] { ShowClearOrBonus(); });
}

void ResultPanel::ShowClearOrBonus() {
  buttonEnd->setEnabled(true);  // for those who are in a hurry
  // Bonus comes before first clear, so a quest with both shows only the bonus page, the one that
  // ResultMain has filled.
  if (info->hasBonus || info->hasSpecial)
    ResultBonusPanel::instance->Show([this] { ShowAddFriend(); });
  else if (info->isFirstClear)
    ResultClearPanel::instance->Show([this] { ShowAddFriend(); });
  else
    ShowAddFriend();
}

void ResultPanel::ShowAddFriend() {
  // The last page. If there is nobody to ask, the player stays here until he presses the end
  // button.
  if (ResultAddFriendPanel::instance->isFilled()) ResultAddFriendPanel::instance->Show();
}

// --- leaving ---

void ResultPanel::OnEndClick() {
  SoundManager::PlaySE(SoundDefine::SE_CONFIRM);
  if (state != ResultState::Waiting) return;
  ScreenManager::instance()->ShowLoading(true, 0);
  // The story plays only after the first clear. QuestComplete is handed over as a plain function,
  // without this object.
  if (info->isFirstClear && !info->endStoryID.empty())
    StoryRequests::ShowStory(info->endStoryID, &ResultPanel::QuestComplete);
  else
    QuestComplete();
}

// Also after a story, when this page is gone.
void ResultPanel::QuestComplete() {
  // The lambda holds the result itself, so it needs neither this page nor another look into the
  // store. A normal quest is preferred to a pilot's quest; with neither, no mission is opened.
  SceneTrip::begin({.through = {}, .home = [result = DataManager::instance()->resultData()] {
                      if (result->questData)
                        HomeMenu::goToMission(result->questData->ID, false);
                      else if (result->pilotQuestData)
                        HomeMenu::goToMission(result->pilotQuestData->ID, true);
                    }});
  HomeMenu::PassThoughOnly = true;
  GameManager::ChangeScene(GameManager::Scenes::Home);
}

// The order of the arguments has to match the placeholders of the text: nickname, date, quest
// name, friend ID.
std::string ResultPanel::shareText() const {
  const auto account = DataManager::instance()->accountData();
  return Localize::Get("[SHARE001]", account->nickName, engine::localNow().toText("yyyy/MM/dd"),
                       *labelMission->text, account->friendID);
}

void ResultPanel::OnFacebookClick() {
  ZentraSDKManager::Instance()->FacebookShare(Localize::Get("[SHARE002]"), shareText(),
                                              Localize::Get("[SHARE003]"), Localize::Get("[SHARE000]"));
  // Sent right after the share call, whatever that returns.
  NetworkManager::RequestShareAction();
}

void ResultPanel::OnLineClick() {
  ZentraSDKManager::Instance()->LineShare(shareText());
  NetworkManager::RequestShareAction();
}
