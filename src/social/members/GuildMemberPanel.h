// The page of the guild's screen that lists its people: the members, or those who would like to be.
//
// The server's answers about people appear here, also to what the player asked in the pop-ups above the list.
#pragma once

#include "core/prelude.h"
#include "ui/panels/Asking.h"

namespace engine {
class Grid;
class Label;
class ScrollView;
}  // namespace engine
struct GuildMemberData;
struct RequestGuildAction;

class GuildMemberPanel : public Component {
 public:
  enum MemberShowType : int32_t { REAL_MEMBER, WAIT_MEMBER };
  static inline Ref<GuildMemberPanel> instance;

  Ref<engine::Label> LVCaption, LVLabel, MemberCountCaption, MemberCountLabel;
  Ref<engine::Grid> gridObject;
  Ref<engine::ScrollView> dragPanel;

  MemberShowType nType = REAL_MEMBER;  // for `init` and `setupList`

  void init();                    // asks for what has changed; the answer fills the list anew
  void setupList(bool selfOnly);  // true: the store has heard of single people, and the list stays

  void askToRemove(const Ptr<GuildMemberData>& member);  // if the player really wants it
  void send(const RequestGuildAction& request);
  void tellRefusal(const std::string& key);

  void onFirstActive() override;

 private:
  List<GuildMemberData> chosenPeople() const;  // in the order of the list
  void addRows(const List<GuildMemberData>& people) const;
  void DestroyGrid() const;
  void onRequestCallback(int64_t reqAction, int64_t reqResponce, int64_t acctID);
  std::string nameOf(int64_t acctID) const;

  Asking asking;
  List<GuildMemberData> cachePastMemberList;  // as it was before the last removal: whoever went has a name
};
