// The chat of the war, which all its players read, and beside it what the fights of the player's own teams
// have brought since he came. The control bar opens it.
#pragma once

#include "core/async/OnePerScene.h"
#include "social/chat/ChatTalk.h"
#include "ui/widgets/TabManager.h"

namespace engine {
class Button;
class Label;
class TextInput;
class TweenPosition;
}  // namespace engine
struct ResponseSHCB_LocalAreaBattleResult;

class BFChatPanel : public OnePerScene<BFChatPanel> {
 public:
  Ref<engine::Label> TitleLabel;
  Ref<engine::Button> ButtonSend, ButtonClose, buttonChat, buttonRecord;
  Ref<engine::TextInput> MsgInput;
  Ref<Object> setChat, setRecord;  // the pages of the two tabs
  Ref<InfiniteListPopulator> dragChat, dragRecord;
  Ref<engine::TweenPosition> PositionTweener;

  void init(std::function<void()> cb);  // at the start of the scene; called back whenever it has closed
  static void ShowPanel();
  static void HidePanel();

  void onCreated() override;

 private:
  void open();
  void OnMsgUpdated();
  void OnTweenFinished();
  void OnAttackResultEvent(Ptr<ResponseSHCB_LocalAreaBattleResult> r);
  void OnDefendResultEvent(Ptr<ResponseSHCB_LocalAreaBattleResult> r);
  void AppendSystemMsg(const std::string& msg);

  std::function<void()> onClosed;
  TabManager tabman;
  ChatTalk talk;
  bool isTalkStale = true;  // it begins anew when the player opens it
  ChatLog record;
};
