/*
 * Carries what players write to those who should read it: the listeners of a channel, a town, the
 * whole world or one partner. Public messages share SpokenLine, which checks the text and adds the
 * speaker, and their handlers choose the receivers. A private chat goes from proposal to reply,
 * messages and close, and keeps its state in the current proposal and in the partner held by
 * Sessions. In each of these steps a talk with a visitor is tried before one with another player.
 */
#include "sandbox/Answers.h"
#include "sandbox/Servers.h"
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

// The change's name is used twice: as the key of the entry in the list, and by As for the values
// inside it.
Json ChatNews(const std::string& change, const Json& values) {
  return {{"ChatChangeList", Json::array({{{change, As(change, values)}}})}};
}

// The fields of FrameOf go beside ChatChangeList, not into the line itself.
Json SpokenLine(Act& act, const std::string& change) {
  Json line = SpeakerOf(act.World, KeyOf(act.World, act.Me));
  line.update({{"ChannelRef", Number(act.Bag, "ChatChannelRef")}, {"Message", AskedLine(act, "Message")}});
  Json news = ChatNews(change, line);
  news.update(FrameOf(act.Me));
  return news;
}

void Shout(Act& act, const std::string& change, int tickets) {
  // The line is built before the tickets are taken, so an empty or overlong message is refused
  // before it costs anything.
  Json news = SpokenLine(act, change);
  Take(act, Goods::Ticket, TicketOfType(act, "Megaphone"), tickets);
  for (Player& player : act.World.Players) act.Notify(player, "ChatChangeNoti", news);
}

// ---- Private chats between the two players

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
    bool hasChosen = other.Account.contains("TalksToFriendsOnly");  // a player who has not chosen yet can be asked
    // The refusal needs all three: the player has chosen, the preference is listed, and it is not
    // active. A player without that entry can be asked.
    if (hasChosen && wish && !wish->value("Active", false)) act.Refuse("TargetPreferenceNotActive");
    if (act.Servers.Sessions.Of(act.Me).Partner) act.Refuse("SourceAlreadyOnChat");
    if (TalksWithVisitor(act, other)) act.Refuse("TargetAlreadyOnChat");
    Json& current = CurrentProposal(act);
    // A ProposerId of 0 means that no proposal is open. The reply handler sets it back to 0.
    if (current["ProposerId"] != 0) act.Refuse("SourceAlreadyProposeOrProposed");
    // The time is worked out once and copied into the proposal, so both players are told the same
    // moment.
    act.Answer["ProposeExpireAt"] = Now().AddSeconds(act.Design.Constant("OneToOneChatProposeExpireSec"));
    Json proposal = {{"ProposerId", act.Me.Id()},
                     {"Nickname", act.Bag["Nickname"]},
                     {"ProposeExpireAt", act.Answer["ProposeExpireAt"]}};
    current.update(proposal);
    TellOfTalk(act, other, "OneToOneChatChangePropose", proposal);
  });
  answers.On("OneToOneChatProposeReplyReq", [](Act& act) {
    if (ReplyToVisitor(act)) return;
    Player& other = NeighbourOf(act);
    Json& proposer = CurrentProposal(act)["ProposerId"];
    if (proposer != other.Id()) act.Refuse("NotProposeState");
    if (proposer != act.Request["ProposerId"]) act.Refuse("BadProposerId");
    // This is a reference into the current proposal, so it closes the proposal whatever the reply
    // is. A request without a Type counts as Accept; other replies are only passed on.
    proposer = 0;
    std::string reply = act.Request.value("Type", "Accept");
    TellOfTalk(act, other, "OneToOneChatChangeProposeReply", {{"ReplierId", act.Me.Id()}, {"Type", reply}});
    if (reply == "Accept") act.Servers.Sessions.BeginTalk(act.Me, other);
  });
  answers.On("OneToOneChatSendReq", [](Act& act) {
    // The text is checked first, so the limits also hold for what is said to a visitor.
    std::string text = AskedLine(act, "SendMessage");
    if (TellVisitor(act)) return;
    const Player* partner = act.Servers.Sessions.Of(act.Me).Partner;
    if (!partner) act.Refuse("CannotSendMessage");
    Json line = {{"SenderId", act.Me.Id()}, {"SendMessage", text}};
    TellOfTalk(act, *partner, "OneToOneChatChangeMessage", {{"NewOneToOneChatMessage", line}});
  });
  answers.On("OneToOneChatCloseReq", [](Act& act) {
    if (!LeaveVisitor(act)) act.Servers.Sessions.EndTalk(act.Me);
  });
}

}  // namespace

void AddChatAnswers(Answers& answers) {
  answers.On("ChatChannelSwitchReq", [](Act& act) {
    int channel = act.Asked("ChannelRef");
    act.Require(act.Design.Find("ChatChannel", channel), "BadChannelRef", "There is no such channel");
    // std::exchange stores the new channel and returns the old one. Going from 2 to 3 passes;
    // asking for 3 while in 3 is refused, and the stored value is the same as before.
    if (std::exchange(act.Bag["ChatChannelRef"], channel) == channel) act.Refuse("AlreadyJoinChannel");
  });
  answers.On("ChatChannelSendReq", [](Act& act) {
    Json news = SpokenLine(act, "ChatChangeChannelMessage");
    // The sender is not left out of this loop.
    for (Player& player : act.World.Players) {
      bool isListening = Number(player.Bag, "ChatChannelRef") == Number(act.Bag, "ChatChannelRef");
      if (isListening) act.Notify(player, "ChatChangeNoti", news);
    }
    act.Answer["CanSendAt"] = Now().AddSeconds(act.Design.Constant("ChatChannelSendCoolTimeSec"));
  });
  answers.On("ChatGroupSendReq", [](Act& act) {
    // A town without an owner has no ChatGroupState, because nobody can close its chat.
    if (act.Town.value("ChatGroupState", "On") != "On") act.Refuse("BadChatGroupState");
    act.Notify(Act::To::Town, "ChatChangeNoti", SpokenLine(act, "ChatChangeGroupMessage"));
  });
  answers.On("ChatGroupUpdateReq", [](Act& act) {
    // A request without a state closes the chat, whereas ChatGroupSendReq takes a town without one
    // as open.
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
