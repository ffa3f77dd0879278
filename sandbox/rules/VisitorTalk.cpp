/*
 * Runs a scripted talk between a player and a visitor as a small state machine in the world's
 * state, with one record per player. From None it goes to Asked when the player proposes, or to
 * Asking when the visitor does, then to Open and back to None. Requests change the state at once,
 * while timers bring the visitor's replies and lines. Each timer fetches the record again and
 * checks its state, because that may have changed during the wait.
 */
#include "sandbox/rules/VisitorTalk.h"

#include "sandbox/Servers.h"
#include "sandbox/rules/People.h"

#include <utility>

namespace sandbox {
namespace {

constexpr double kSecondsToThink = 3, kSecondsToWrite = 2, kSecondsToAsk = 45;
// SayNext() sends these in order and closes the talk with the last. The first comes by itself when
// the talk opens, the others after messages from the player.
constexpr const char* kSays[] = {"Hello!", "What a pretty town you have. Did you plant all these trees yourself?",
                                 "Mine is still small.", "Oh, my bread is done. See you!"};

Json& VisitorTalkOf(Act& act, const Player& player) {
  Json& talk = act.World.State["Society"]["VisitorTalks"][KeyOf(act.World, player)];
  int visit = act.Servers.Sessions.Of(player).Visit;
  // A record belongs to one visit: what was noted in visit 4 is replaced in visit 5, so no old
  // talk goes on.
  if (!talk.is_object() || Number(talk, "Visit") != visit) talk = {{"State", "None"}, {"Visit", visit}};
  // No timer ends the visitor's proposal. It lapses when the record is next read at or after its
  // end.
  if (talk["State"] == "Asking" && Date(talk, "ProposeExpireAt") <= Now()) talk["State"] = "None";
  return talk;
}
Json& VisitorTalk(Act& act) { return VisitorTalkOf(act, act.Me); }

void Hear(Act& act, const std::string& change, const Json& values) {
  act.Notify(Act::To::Me, "OneToOneChatChangeNoti", {{"OneToOneChatChangeList", Json::array({{{change, values}}})}});
}

engine::DateTime PatienceEnds(Act& act) {
  return Now().AddSeconds(act.Design.Constant("OneToOneChatProposeExpireSec"));
}

void SayNext(Act& act) {
  act.After(kSecondsToWrite, [](Act& later) {
    Json& talk = VisitorTalk(later);
    if (talk["State"] != "Open") return;
    std::size_t said = talk.value("Said", 0);
    Hear(later, "OneToOneChatChangeMessage",
         {{"NewOneToOneChatMessage", {{"SenderId", talk["Visitor"]}, {"SendMessage", kSays[said]}}}});
    talk["Said"] = said + 1;
    // With four lines, the call that finds Said at 3 sends the last one and goes on to close the
    // talk.
    if (said + 1 < std::size(kSays)) return;
    talk["State"] = "None";
    Hear(later, "OneToOneChatChangeClose", {{"AvatarId", talk["Visitor"]}});
  });
}

}  // namespace

bool ProposeToVisitor(Act& act) {
  auto visitor = act.Request.value("TargetAvatarId", std::int64_t{0});
  if (!IsVisitor(act.World, visitor)) return false;
  Json& talk = VisitorTalk(act);
  if (talk["State"] != "None") {
    act.Refuse(talk["State"] == "Open" ? "SourceAlreadyOnChat" : "SourceAlreadyProposeOrProposed");
  }
  talk.update({{"State", "Asked"}, {"Visitor", visitor}, {"Said", 0}});
  act.Answer["ProposeExpireAt"] = PatienceEnds(act);
  act.After(kSecondsToThink, [](Act& later) {
    Json& asked = VisitorTalk(later);
    if (asked["State"] != "Asked") return;
    asked["State"] = "Open";
    Hear(later, "OneToOneChatChangeProposeReply", {{"ReplierId", asked["Visitor"]}, {"Type", "Accept"}});
    SayNext(later);
  });
  return true;
}

bool ReplyToVisitor(Act& act) {
  if (!IsVisitor(act.World, act.Request.value("ProposerId", std::int64_t{0}))) return false;
  Json& talk = VisitorTalk(act);
  if (talk["State"] != "Asking") act.Refuse("NotProposeState");
  bool agrees = act.Request.value("Type", "Accept") == "Accept";
  talk["State"] = agrees ? "Open" : "None";
  if (agrees) SayNext(act);
  return true;
}

bool TellVisitor(Act& act) {
  if (VisitorTalk(act)["State"] != "Open") return false;
  SayNext(act);
  return true;
}

// Leaving before the visitor has agreed also sets None, so the waiting acceptance no longer finds
// Asked and does nothing. The result is true only if the talk was open.
bool LeaveVisitor(Act& act) { return std::exchange(VisitorTalk(act)["State"], "None") == "Open"; }

bool TalksWithVisitor(Act& act, const Player& player) { return VisitorTalkOf(act, player)["State"] == "Open"; }

Json& CurrentProposal(Act& act) {
  Json& proposal = act.World.State["Society"]["Talk"];
  Sessions& sessions = act.Servers.Sessions;
  // A new visit of either player changes this pair, so the stored proposal no longer fits and
  // gives way to an empty one.
  Json visits = {sessions.Of(act.World.Players[0]).Visit, sessions.Of(act.World.Players[1]).Visit};
  bool lasts = proposal.is_object() && proposal["Visits"] == visits && Date(proposal, "ProposeExpireAt") > Now();
  if (!lasts) proposal = {{"ProposerId", 0}, {"Visits", visits}};
  return proposal;
}

void PlanVisitorsProposal(Act& act) {
  if (!IsVisitor(act.World, kFirstVisitor)) return;
  // The conditions are checked after the wait, since the player may leave or begin a talk within
  // these 45 seconds.
  act.After(kSecondsToAsk, [](Act& later) {
    const Json* wish = Find(later.Bag["AvatarPreferenceList"], "Type", "OneToOneChatPropose");
    bool isWelcome = wish && wish->value("Active", false) && !later.Me.Account.value("TalksToFriendsOnly", false);
    if (!isWelcome || !later.Servers.Guests.IsThere(later.TownId, kFirstVisitor)) return;
    // The visitor does not ask if the player talks with the other player, or if one of the two has proposed a talk.
    bool hasFriend = later.Servers.Sessions.Of(later.Me).Partner || CurrentProposal(later)["ProposerId"] != 0;
    Json& talk = VisitorTalk(later);
    if (hasFriend || talk["State"] != "None") return;
    Json proposal = {
        {"ProposerId", kFirstVisitor}, {"Nickname", VisitorNamed(0)}, {"ProposeExpireAt", PatienceEnds(later)}};
    talk.update(proposal);
    talk.update({{"State", "Asking"}, {"Visitor", kFirstVisitor}, {"Said", 0}});
    Hear(later, "OneToOneChatChangePropose", proposal);
  });
}

}  // namespace sandbox
