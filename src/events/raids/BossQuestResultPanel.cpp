/*
 * Shows one fight and keeps it current: setup stores the fight, unpacks the prizes and looks up
 * the raid's record and the boss's master data, then setupByG draws it all. The two data events
 * run setupByG again, and follow first swaps in the newest copy of the fight or closes the panel.
 * The raid's record can be missing, so the drawing methods fall back on the fight itself. Sharing
 * hides the panel until the server answers or the player cancels, while continuing closes it and
 * hands the boss on to the support list.
 */
#include "events/raids/BossQuestResultPanel.h"

#include "assets/ButtonAddSound.h"
#include "core/Debug.h"
#include "data/store/DataManager.h"
#include "data/store/PointCommon.h"
#include "events/raids/BossHelpQuestPanel.h"
#include "events/raids/BossHelpSelectPanel.h"
#include "events/raids/BossJoinedPanel.h"
#include "events/raids/RaidRow.h"
#include "events/raids/T3DMenuPanel.h"
#include "events/raids/T3DStrongEnemyPanel.h"
#include "home/HomeSceneLink.h"
#include "home/HomeStatus.h"
#include "net/NetworkManager.h"
#include "rewards/model/ButtonGiftItem.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "rules/StrongEnemyCommon.h"
#include "rules/TimeCommon.h"
#include "ui/lists/InfiniteItemBehavior.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "ui/panels/HelpTweener.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "ui/panels/boxes.h"
#include "ui/widgets/captions.h"
#include "wire/battle/raids.h"
#include "wire/battle/rankings.h"
#include "wire/master/events.h"
#include "wire/player/teams.h"

#include <algorithm>

COMPONENT(BossQuestResultPanel, BackButton, CancelButton, helpButton, ContinueButton, ResultPart, HelpPart,
          IconPar, winSpr, loseSpr, LvBGSpr, NameLabel, LvCaption, LvLabel, hpLabel, PPLCaption, PPLValLabel,
          PPLLVMaxLabel, HPPLCaption, HPPLValLabel, HPPLMaxLabel, ComeCaption, ComeLabel, TimeCaption,
          TimeLabel, LeftTimeCaption, LeftTimeLabel, DamCaption, DamLabel, MarkCaption, MarkLabel,
          GotMarkCaption, GotMarkLabel, hpBar, GiftInf, prizeBGTween)

using Raid = StrongEnemyCommon;

void BossQuestResultPanel::OninitDo() {
  for (const auto& [label, key] : {std::pair{LvCaption, "[20608]"},
                                   {DamCaption, "[20609]"},
                                   {LeftTimeCaption, "[20610]"},
                                   {HPPLCaption, "[20611]"},
                                   {MarkCaption, "[20612]"},
                                   {GotMarkCaption, "[20612A]"},
                                   {PPLCaption, "[20613]"},
                                   {ComeCaption, "[20614]"},
                                   {TimeCaption, "[20615]"}})
    caption(label, key);
  caption(helpButton, "[20617]");
  caption(ContinueButton, "[20618]");
  caption(CancelButton, "[20619]");
  caption(BackButton, "[20662]");
  initPrizes();
}

void BossQuestResultPanel::onFirstActive() {
  ButtonAddSound::addCancelBtnSound(BackButton)
      ->clicked.add(this, &BossQuestResultPanel::onComfirmPrizeClick);
  CancelButton->clicked.add(this, &BossQuestResultPanel::onBackClick);
  helpButton->clicked.add(this, &BossQuestResultPanel::onShareClick);
  ContinueButton->clicked.add(this, &BossQuestResultPanel::onContinueClick);
  // Both events end in setupByG, which reads the fight and the raid anew from the store, so it
  // does not matter which of them comes first.
  DataManager::StrongEnemyBattleInfoEvent.add(this, &BossQuestResultPanel::setupByG);
  DataManager::StrongEnemyDataUpdateEvent.add(this, &BossQuestResultPanel::setupByG);
  NetworkManager::ResponseStrongEnemyEvent.add(this, &BossQuestResultPanel::OnStrongEnemyRespond);
  HomeStatus::MenuEvent.add(this, &BossQuestResultPanel::HidePanelM);
  // onShareClick has hidden the panel by the time a request is sent, so a failed one must bring it
  // back or the player is left without it.
  sharing.failed = &ShowPanel;
}

void BossQuestResultPanel::onStep() {
  // Only the raid's record carries the expiry that is counted down here; without one the label
  // keeps the dash that setup wrote.
  if (gdata) writeOn(LeftTimeLabel, TimeCommon::GetTimeRemain(gdata->expiredTime));
}

void BossQuestResultPanel::setup(const Ptr<StrongEnemyBattleInfo>& evb,
                                 const Ptr<ResponseStrongEnemyPrize>& prize,
                                 const List<Collection>& storedCollectionList) {
  gBattledata = evb;
  // Emptied before anything else, so that a second setup without a prize does not show the prizes
  // of the first.
  prizes.clear();
  newItem.clear();
  // The three lists run in parallel, and the shortest sets the count: with sizes 3, 3 and 2 there
  // are two prizes, and no index leaves a list. Each prize is packed as type, ID and count in x, y
  // and z.
  if (prize)
    for (size_t i = 0;
         i < std::min({prize->giftTypeList.size(), prize->giftIDList.size(), prize->countList.size()}); ++i) {
      prizes.push_back({prize->giftTypeList[i], prize->giftIDList[i], prize->countList[i]});
      // Compared with the collection passed in by the caller, since one that already held these
      // prizes would make none of them look new.
      if (GiftRelatedStaticFunc::isSomeWhatNew(storedCollectionList, prizes.back().x, prizes.back().y))
        newItem.push_back(prizes.back());
    }
  // Dashes go in first because the methods below skip labels whose data is missing; those then
  // show a dash and not the figures of an earlier fight.
  for (const auto& label : {LvLabel, NameLabel, PPLValLabel, PPLLVMaxLabel, HPPLValLabel, HPPLMaxLabel,
                            TimeLabel, LeftTimeLabel, DamLabel, MarkLabel, GotMarkLabel, ComeLabel})
    writeOn(label, "-");
  if (!evb) return;
  // Both lookups may come back empty, and setupByG reads both, so they have to be done before it.
  gdata = Raid::getPairedStrongData(evb->strongEnemyUID);
  gDSdata = Raid::GetEventBossDSByID(evb->bossID);
  setupByG();
  setupList();
}

// --- the fight ---

// Closes with the fight, and when the boss is not what the player sees any more.
bool BossQuestResultPanel::follow() {
  // The fight is looked up again by its UID, because the copy held here does not have to be the
  // current one. Without a held fight the list is empty and the panel closes as well.
  const auto fights =
      gBattledata
          ? Raid::getStrongEnemyBattleInfo([&](const auto& fight) { return fight.UID == gBattledata->UID; })
          : List<StrongEnemyBattleInfo>();
  // Compares the copy on screen with the fresh one. If the report was opened on a living boss and
  // the fresh copy says it was killed, the panel closes instead of turning from the help part to
  // the result part, for which it was given no prizes.
  if (fights.empty() ||
      Raid::IsBossAlive(gBattledata) != Raid::IsBossAlive(Ptr<StrongEnemyBattleInfo>(fights[0]))) {
    removeThis();
    return false;
  }
  gBattledata = fights[0];
  // When the raid's record has left the store, the last known one stays, so its hit points and
  // head count can still be shown.
  if (const auto boss = Raid::getPairedStrongData(gBattledata->strongEnemyUID)) gdata = boss;
  return true;
}

// Nothing may be drawn after follow has returned false, as the panel is then being removed.
void BossQuestResultPanel::setupByG() {
  if (!follow()) return;
  // Only DEAD_EXPIRED counts as an escape; a boss that is gone with any other status shows the win
  // sprite.
  const bool isAlive = Raid::IsBossAlive(gBattledata),
             hasEscaped = gBattledata->bossStatus == Raid::DEAD_EXPIRED;
  HelpPart->setActive(isAlive);
  ResultPart->setActive(!isAlive);
  loseSpr->object().setActive(hasEscaped);
  winSpr->object().setActive(!hasEscaped);
  showBossState();
  showBossKind();
  showFight();
}

void BossQuestResultPanel::showBossState() {
  const std::string clock = Localize::Get("[20105C005T]");
  // Help can be called once, for a boss with levels that has not been shared in either way:
  // neither by its status nor through the mask. Without the raid's record or the master data the
  // button stays hidden.
  const bool canShare = gdata && gdata->status == Raid::ALIVE_NOT_SHARE && gdata->ShareMask == 0 && gDSdata &&
                        Raid::hasLevels(*gDSdata);
  helpButton->object().setActive(canShare);
  const std::string people = std::to_string(gdata ? gdata->peopleCount : gBattledata->peopleCount);
  writeOn(PPLValLabel, people);
  writeOn(HPPLValLabel, people);
  // The caption changes along with the time below it: the moment the raid expires if its record is
  // there, otherwise the moment this fight finished.
  caption(TimeCaption, gdata ? "[20615]" : "[20590]");
  writeOn(TimeLabel, TimeCommon::getAbsTimeStr(gdata ? gdata->expiredTime : gBattledata->finishTime, clock));
  // bossBlood is a share in units of accuracy(), not a number of hit points: half of accuracy()
  // fills the bar to 0.5. The label needs maxBossBlood to turn the same share into points.
  hpBar->value = gdata ? static_cast<float>(gdata->bossBlood) / static_cast<float>(Raid::accuracy()) : 0;
  writeOn(hpLabel, gdata ? std::to_string(Raid::hitPoints(gdata->bossBlood, gdata->maxBossBlood)) + "/" +
                               std::to_string(gdata->maxBossBlood)
                         : "-");
}

void BossQuestResultPanel::showBossKind() {
  // Without master data the name and the player limits keep the dashes from setup.
  if (!gDSdata) return;
  writeOn(NameLabel, gDSdata->bossName);
  showBoss(QuestIcon, IconPar, *gDSdata);
  Debug::Log("QuestIcon:", gDSdata->iconType, ",", gDSdata->iconID);
  writeOn(PPLLVMaxLabel, std::to_string(gDSdata->maxPlayer));
  writeOn(HPPLMaxLabel, std::to_string(gDSdata->maxPlayer));
  LvBGSpr->sprite = Raid::byBossType(Raid::EventType2DiffBGSpr, *gDSdata);
  LvLabel->object().setActive(Raid::hasLevels(*gDSdata));
  LvCaption->object().setActive(Raid::hasLevels(*gDSdata));
}

// How strong a boss was is known as long as it is; its share is always.
void BossQuestResultPanel::showFight() {
  // bloodReduced is a share too. With the raid's record it becomes points of that boss's maximum;
  // without one it is scaled to 100 and written through a text of its own.
  const int64_t share = gBattledata->bloodReduced;
  writeOn(DamLabel, gdata ? std::to_string(Raid::hitPoints(share, gdata->maxBossBlood))
                          : Localize::Get("[20621]", Raid::hitPoints(share, 100)));
  writeOn(LvLabel, std::to_string(gBattledata->bossLv));
  writeOn(ComeLabel,
          Localize::Get(Raid::GetSEPlayerColor(gBattledata->ownerAcctID), quoted(gBattledata->ownerName)));
  const auto points = PointCommon::getPointByID(PointCommon::StrongEnemy, PointCommon::player);
  writeOn(MarkLabel, points ? std::to_string(points->Value) : "-");
  writeOn(GotMarkLabel, std::to_string(gBattledata->pointGains));
}

// --- the prizes ---

bool BossQuestResultPanel::isNew(const Vector3L& prize) const {
  // Type and ID decide; the count is left out, so two stacks of the same thing are both marked as
  // new.
  return std::ranges::any_of(newItem,
                             [&](const Vector3L& each) { return each.x == prize.x && each.y == prize.y; });
}

// They light up one after the other.
void BossQuestResultPanel::initPrizes() {
  GiftInf->rows<ButtonGiftItem>(ButtonGiftItem::prefabPath,
                                [this](ButtonGiftItem& icon, const Vector3L& prize) {
                                  icon.SetIcon(prize.x, prize.y, prize.z, true, false);
                                  icon.newSprite->object().setActive(isNew(prize));
                                  icon.onLongPressCB = [this, held = Ref(&icon)] { showDetails(*held); };
                                });
  GiftInf->FirstApperItemCB = [this](std::any&, Object& row) {
    // The delay grows with the index: at 0.3 seconds a step, the first prize appears at once and
    // the third, index 2, after 0.6 seconds. Rows with an index above the pool size skip this and
    // are simply there when scrolled to.
    const auto place = static_cast<float>(row.component<InfiniteItemBehavior>()->itemDataIndex);
    if (place > GiftInf->getVisiblePoolSize()) return;
    // Shrunk to nothing and not deactivated, so the row keeps its place in the list until the
    // delayed call restores it.
    row.setLocalScale({0, 0, 0});
    HelpDelayer::Instance()->SafeDelayDo(&row, place * prizeDelayTime, [held = Ref(&row)] {
      held->setLocalScale({1, 1, 1});
      held->component<ButtonGiftItem>()->PlayGetAnimation();
    });
  };
}

void BossQuestResultPanel::setupList() {
  constexpr float lastFlash = 1.2f;  // seconds
  for (const Vector3L& prize : prizes) Debug::Log("SE PRize:", prize.x, ",", prize.y, ",", prize.z);
  GiftInf->InitTableView(prizes, 0, false);
  prizeBGTween->object().setActive(!prizes.empty());
  // Without prizes nothing is animated, so the back button must not be hidden: only the delayed
  // call below would show it again.
  if (prizes.empty()) return;
  HelpDelayer::Instance()->SafeDelayDo(this, prizeDelayTime, [this] { prizeBGTween->PlayStartTween(true); });
  BackButton->object().setActive(false);
  // Keeps the player from leaving before the last prize has lit up. Five prizes give 5 * 0.3 + 1.2
  // = 2.7 seconds, while the last of them appears after 1.2.
  HelpDelayer::Instance()->SafeDelayDo(this, prizeDelayTime * static_cast<float>(prizes.size()) + lastFlash,
                                       [this] { BackButton->object().setActive(true); });
}

// The details need a clear screen, so four panels are hidden and later shown again; a panel added
// to one lambda belongs in the other too. The parent serves as host because this panel is itself
// among the hidden ones.
void BossQuestResultPanel::showDetails(ButtonGiftItem& icon) {
  const auto hide = [] {
    T3DStrongEnemyPanel::HidePanel();
    T3DMenuPanel::HidePanel();
    BossHelpQuestPanel::HidePanel();
    HidePanel();
  };
  const auto show = [] {
    ShowPanel();
    T3DStrongEnemyPanel::ShowPanel();
    BossHelpQuestPanel::ShowPanel();
    T3DMenuPanel::ShowPanel();
  };
  icon.CommonLongPressAction(*object().parent(), hide, show, nullptr, false);
}

void BossQuestResultPanel::onComfirmPrizeClick() {
  // The ranking gets the fight before onBackClick removes this panel. CancelButton goes straight
  // to onBackClick and so skips the ranking.
  if (gBattledata)
    if (const auto ranking = BossJoinedPanel::Create()) ranking->setup(gBattledata);
  onBackClick();
}

// --- what to do about a boss that lives ---

void BossQuestResultPanel::onShareClick() {
  HidePanel();
  const auto choice = BossHelpSelectPanel::Create(*object().parent());
  choice->SetOnSubmitDo([self = Ref(this)](bool friends, bool guild, bool world) {
    // The choice hangs on the parent and can outlast this panel, hence the check before the call.
    if (self) self->ShareTo(friends, guild, world);
  });
  choice->onCancelDo = &ShowPanel;
}

void BossQuestResultPanel::ShareTo(bool fd, bool guild, bool world) {
  constexpr int32_t everybody = -1;
  // Friends and guild are folded into one status: friends alone give ALIVE_SHARE_FRIEND, both
  // together ALIVE_SHARE_FRIEND_GUILD. The world travels apart from them, in shareMask, where -1
  // sets every bit.
  const int32_t status = !fd     ? Raid::ALIVE_SHARE_GUILD
                         : guild ? Raid::ALIVE_SHARE_FRIEND_GUILD
                                 : Raid::ALIVE_SHARE_FRIEND;
  sharing.send(make<RequestStrongEnemyAction>({.action = Raid::ShareStrongEnemy,
                                               .bossOrBattleUID = gBattledata->strongEnemyUID,
                                               .status = status,
                                               .shareMask = world ? everybody : 0}));
}

void BossQuestResultPanel::OnStrongEnemyRespond(CBHandleResponseStrongEnemy::ReplyType rt, int32_t result,
                                                bool) {
  // The type is tested first, so that answered() is asked only about replies to a share. One that
  // this panel did not wait for is ignored and does not bring the panel up.
  if (rt != CBHandleResponseStrongEnemy::ReplyType::ShareStrongEnemy || !sharing.answered()) return;
  if (result == 0) return ShowPanel();
  Raid::tellRefusal("M21051", result)->setOKDo(this, [] { ShowPanel(); });
}

// The sortie belongs to the support list.
void BossQuestResultPanel::onContinueClick() {
  if (onContinueCB) onContinueCB();
  const auto boss = Raid::getPairedStrongData(gBattledata->strongEnemyUID);
  // Captures the boss and not the panel, because removeThis below may run long before the scene
  // change calls back. The support list is opened first if only the raid page is there, since
  // goAtk needs its instance. If the raid has gone from the store, the player still gets to the
  // list, but no attack starts.
  const auto goOn = [boss] {
    if (!BossHelpQuestPanel::instance && T3DStrongEnemyPanel::instance)
      T3DStrongEnemyPanel::instance->onSupportClick();
    if (boss) goAtk(boss);
  };
  if (BossHelpQuestPanel::instance || T3DStrongEnemyPanel::instance)
    goOn();
  else
    HomeSceneLink::GotoStrongEnemy(gBattledata)->SetCB(goOn);
  removeThis();
}

// After a refill the check runs again from the start, and only an answer of false leads on to the
// choice of a team. The list is looked up at that moment, as it may have closed while the player
// was deciding.
void BossQuestResultPanel::goAtk(const Ptr<StrongEnemyData>& stdgData) {
  Raid::CheckBp(stdgData)->SetCB([stdgData](bool hasRefilled) {
    if (hasRefilled) return goAtk(stdgData);
    if (const auto list = BossHelpQuestPanel::instance) list->goToATKPannel(stdgData);
  });
}

void BossQuestResultPanel::onBackClick() {
  const Ref<BossQuestResultPanel> self(this);
  DataManager::instance()->RemoveAllDependedSEDATA();  // which may close this
  // If dropping the data has already closed the panel by way of follow, the reference is empty and
  // it is not removed twice.
  if (self) removeThis();
}
