#include "sandbox/Answers.h"
#include "sandbox/Operators.h"
#include "sandbox/rules/Ledger.h"
#include "sandbox/rules/People.h"
#include "sandbox/rules/VisitorTalk.h"

namespace sandbox {
namespace {

std::string AskedLine(Act& act, const std::string& field) {
  std::string line = act.AskedText(field, "ChatTextLengthMax", "OverflowMessageLength");
  if (line.empty()) act.Refuse("EmtpyMessage");
  return line;
}

Json ChatNews(const std::string& change, const Json& values) {
  return {{"ChatChangeList", Json::array({{{change, As(change, values)}}})}};
}

Json SpokenLine(Act& act, const std::string& change) {
  Json line = SpeakerOf(act.World, KeyOf(act.World, act.Me));
  line.update({{"ChannelRef", Number(act.Bag, "ChatChannelRef")}, {"Message", AskedLine(act, "Message")}});
  Json news = ChatNews(change, line);
  news.update(FrameOf(act.Me));
  return news;
}

void Shout(Act& act, const std::string& change, int tickets) {
  Json news = SpokenLine(act, change);
  Take(act, Goods::Ticket, TicketOfType(act, "Megaphone"), tickets);
  for (Player& player : act.World.Players) act.Notify(player, "ChatChangeNoti", news);
}

// ---- Between the two players

// Their talk or the proposal of one, while it lasts: both are still where they were.
Json& CurrentTalk(Act& act) {
  Json& talk = act.World.State["Society"]["Talk"];
  Sessions& sessions = act.Servers.Sessions;
  Json visits = {sessions.Of(act.World.Players[0]).Visit, sessions.Of(act.World.Players[1]).Visit};
  bool lasts = talk.is_object() && talk["Visits"] == visits && sessions.IsOnline(NeighbourOf(act)) &&
               (talk["State"] == "Open" || Date(talk, "ProposeExpireAt") > Now());
  if (!lasts) talk = {{"State", "None"}, {"Visits", visits}};
  return talk;
}

void TellOfTalk(Act& act, const Player& player, const std::string& change, const Json& values) {
  act.Notify(player, "OneToOneChatChangeNoti", {{"OneToOneChatChangeList", Json::array({{{change, values}}})}});
}

void AddOneToOneAnswers(Answers& answers) {
  answers.On("OneToOneChatProposeReq", [](Act& act) {
    if (ProposeToVisitor(act)) return;
    Player& other = NeighbourOf(act);
    if (act.Request["TargetAvatarId"] == act.Me.Id()) act.Refuse("BadTargetAvatarId");
    if (act.Request["TargetAvatarId"] != other.Id() || !act.Servers.Sessions.IsOnline(other)) {
      act.Refuse("TargetNotConnected");
    }
    Json* wish = Find(other.Bag["AvatarPreferenceList"], "Type", "OneToOneChatPropose");
    if (wish && !wish->value("Active", false)) act.Refuse("TargetPreferenceNotActive");
    Json& talk = CurrentTalk(act);
    if (talk["State"] != "None") {
      act.Refuse(talk["State"] == "Open" ? "SourceAlreadyOnChat" : "SourceAlreadyProposeOrProposed");
    }
    act.Answer["ProposeExpireAt"] = Now().AddSeconds(act.Design.Constant("OneToOneChatProposeExpireSec"));
    Json proposal = {{"ProposerId", act.Me.Id()},
                     {"Nickname", act.Bag["Nickname"]},
                     {"ProposeExpireAt", act.Answer["ProposeExpireAt"]}};
    talk.update(proposal);
    talk["State"] = "Proposed";
    TellOfTalk(act, other, "OneToOneChatChangePropose", proposal);
  });
  answers.On("OneToOneChatProposeReplyReq", [](Act& act) {
    if (ReplyToVisitor(act)) return;
    Json& talk = CurrentTalk(act);
    if (talk["State"] != "Proposed" || talk["ProposerId"] == act.Me.Id()) act.Refuse("NotProposeState");
    if (talk["ProposerId"] != act.Request["ProposerId"]) act.Refuse("BadProposerId");
    std::string reply = act.Request.value("Type", "Accept");
    talk["State"] = reply == "Accept" ? "Open" : "None";
    TellOfTalk(act, NeighbourOf(act), "OneToOneChatChangeProposeReply", {{"ReplierId", act.Me.Id()}, {"Type", reply}});
  });
  answers.On("OneToOneChatSendReq", [](Act& act) {
    std::string text = AskedLine(act, "SendMessage");
    if (TellVisitor(act)) return;
    if (CurrentTalk(act)["State"] != "Open") act.Refuse("CannotSendMessage");
    Json line = {{"SenderId", act.Me.Id()}, {"SendMessage", text}};
    TellOfTalk(act, NeighbourOf(act), "OneToOneChatChangeMessage", {{"NewOneToOneChatMessage", line}});
  });
  answers.On("OneToOneChatCloseReq", [](Act& act) {
    if (LeaveVisitor(act)) return;
    if (std::exchange(CurrentTalk(act)["State"], "None") != "Open") return;
    TellOfTalk(act, NeighbourOf(act), "OneToOneChatChangeClose", {{"AvatarId", act.Me.Id()}});
  });
}

}  // namespace

void AddChatAnswers(Answers& answers) {
  answers.On("ChatChannelSwitchReq", [](Act& act) {
    int channel = act.Asked("ChannelRef");
    act.Require(act.Design.Find("ChatChannel", channel), "BadChannelRef", "There is no such channel");
    if (std::exchange(act.Bag["ChatChannelRef"], channel) == channel) act.Refuse("AlreadyJoinChannel");
  });
  answers.On("ChatChannelSendReq", [](Act& act) {
    Json news = SpokenLine(act, "ChatChangeChannelMessage");
    for (Player& player : act.World.Players) {
      bool isListening = Number(player.Bag, "ChatChannelRef") == Number(act.Bag, "ChatChannelRef");
      if (isListening) act.Notify(player, "ChatChangeNoti", news);
    }
    act.Answer["CanSendAt"] = Now().AddSeconds(act.Design.Constant("ChatChannelSendCoolTimeSec"));
  });
  answers.On("ChatGroupSendReq", [](Act& act) {
    // A town without an owner has nobody to close its chat.
    if (act.Town.value("ChatGroupState", "On") != "On") act.Refuse("BadChatGroupState");
    act.Notify(Act::To::Town, "ChatChangeNoti", SpokenLine(act, "ChatChangeGroupMessage"));
  });
  answers.On("ChatGroupUpdateReq", [](Act& act) {
    act.Home()["ChatGroupState"] = act.Request.value("ChatGroupState", "Off");
    act.Notify(Act::To::Town, "ChatChangeNoti", ChatNews("ChatChangeGroupState", act.Town));
  });
  answers.On("ChatMegaphoneSendReq", [](Act& act) { Shout(act, "ChatChangeMegaphoneMessage", 1); });
  answers.On("ChatSpecialMegaphoneSendReq", [](Act& act) {
    Shout(act, "ChatChangeSpecialMegaphoneMessage", act.Design.Constant("ChatSpecialMegaphoneCostTicketCount"));
  });
  AddOneToOneAnswers(answers);
}

}  // namespace sandbox
