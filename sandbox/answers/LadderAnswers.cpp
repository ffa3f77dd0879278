/*
 * Runs a game of chance in a town. The owner opens it with a fee and a drawn prize for each slot,
 * players pay to take slots, and after it closes they collect prizes and the owner a share of the
 * fees. Everything is kept in the town's LadderGame record, and its GameState decides which
 * requests are accepted. Steps that happen without a request are queued by name with act.Owe and
 * run by the handlers given to Later, so those steps look at the record afresh, as it may have
 * changed meanwhile.
 */
#include "sandbox/Answers.h"
#include "sandbox/Servers.h"
#include "sandbox/rules/Guilds.h"
#include "sandbox/rules/Ledger.h"
#include "sandbox/rules/Luck.h"
#include "sandbox/rules/People.h"
#include "sandbox/rules/Shares.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace sandbox {
namespace {

// The first wait runs from the opening. The second is both the wait after a visitor joins and the
// pause between two tries of LetLadderEnd.
constexpr double kSecondsUntilSomebodyJoins = 6, kSecondsUntilItBegins = 30;
// Bits that can be added: 6 admits friends and guild mates, 3 admits friends and lets each take
// several slots.
constexpr int kMultiple = 1, kFriend = 2, kGuild = 4;

// A record without a GameState counts as closed, so a game that was never opened can be opened.
bool IsLadderOpen(const Json& game) { return game.value("GameState", "Closed") == "Opened"; }

// Returns the current town's game if it is in the wanted state and refuses the request otherwise.
// The type is tested first, because value() throws on a JSON null.
Json& LadderThatIs(Act& act, bool isOpen) {
  Json& game = act.Town["LadderGame"];
  if (!game.is_object() || IsLadderOpen(game) != isOpen) act.Refuse("BadGameState");
  return game;
}

// Returns who may join the game, as bits. The record holds their sum, or the name of a single one.
int TargetOf(const Json& game) {
  const Json target = game.value("PlayerTarget", Json(0));
  if (target.is_number()) return target;
  // A name that is none of the three gives 0, which MayJoinLadder takes as open to everybody.
  return target == "Multiple" ? kMultiple : target == "Friend" ? kFriend : target == "Guild" ? kGuild : 0;
}

// The owner may always join. Without the friend or guild bit there is no limit on who joins; with
// both, either tie to the owner is enough.
bool MayJoinLadder(Act& act, const Json& game) {
  if (act.IsAtHome()) return true;
  int target = TargetOf(game);
  if (!(target & (kFriend | kGuild))) return true;
  std::string owner = KeyOf(act.World, act.TownId), me = KeyOf(act.World, act.Me);
  return ((target & kFriend) && HasAdded(act.World, owner, me)) ||
         ((target & kGuild) && AreGuildMates(act.World, owner, me));
}

// Draws a row of the reward table by its Ratio column and a count between the row's two limits.
// The prize is laid down in the form that CollectLadderReward reads, so it is settled before
// anybody picks a slot.
Json DrawLadderReward(Act& act) {
  Json rows = Json::array();
  for (const auto& [id, row] : act.Design.Rows("LadderGameReward")) rows.push_back(row);
  const Json& row = DrawOne(act, rows, "Ratio");
  int count = DrawBetween(act, Number(row, "QtyMin"), Number(row, "QtyMax"));
  return {{"ItemType", row["RewardType"]}, {"RewardItem", {{"ItemRef", Number(row, "RewardID")}, {"Count", count}}}};
}

// Does not look whether the slot is free. Both callers must find that out first, or a player would
// lose a slot already taken.
void TakeLadderSlot(Act& act, Json& slot, std::int64_t player) {
  slot["PlayerId"] = player;
  act.Show("LadderGameChangeJoin", slot);
}

// Lets the neighbour, or one of the townsfolk in his place, join the player's game. They need not be in the town for
// it.
void LetNeighbourJoin(Act& act) {
  Json& game = act.Town["LadderGame"];
  std::int64_t neighbour = HelperOf(act);
  // Gives up quietly instead of refusing, since no request is waiting for an answer here. The game
  // may have closed since the step was queued, or the neighbour may already have a slot.
  if (!IsLadderOpen(game) || IsNeighbourPlayed(act) || Find(game["SlotList"], "PlayerId", neighbour)) return;
  if (Json* free = Find(game["SlotList"], "PlayerId", 0)) TakeLadderSlot(act, *free, neighbour);
}

// Starts a new game in the player's own town once the last one is closed and its waiting time is
// over. The slot count must lie between the design's default and the MaxSlotCount that the player
// has bought.
void OpenLadder(Act& act) {
  Json& game = act.Home()["LadderGame"];
  if (IsLadderOpen(game)) act.Refuse("AlreadyPlayGame");
  if (Now() < Date(game, "CanOpenAt")) act.Refuse("BadCanOpenAt");
  int slots = act.Asked("SlotCount"), fee = act.Asked("FeeItemCount");
  act.Require(slots >= act.Design.Constant("LadderGameSlotCountDefault") && slots <= Number(game, "MaxSlotCount"),
              "BadMaxSlotCount", "opens a ladder with too few or too many slots");
  const Json* row = act.Design.Find("LadderGameFee", act.Asked("FeeRef"));
  act.Require(row, "BadLadderGameFeeData", "asks for a fee that there is not");
  act.Require(fee >= Number(*row, "QtyMin") && fee <= Number(*row, "QtyMax"), "BadFeeItemCount",
              "asks for too low or too high a fee");
  Json list = Json::array();
  for (int slot = 1; slot <= slots; slot++) {
    list.push_back(DrawLadderReward(act));
    // Slots are numbered from 1, and PlayerId 0 marks a free one. JoinLadder, LetNeighbourJoin and
    // the commission all rely on that zero.
    list.back().update({{"SlotNo", slot}, {"PlayerId", 0}, {"RewardCollected", false}});
  }
  SendLadderPrizes(act, NeighbourOf(act), act.TownId, game);  // the next game replaces this one
  // Only the named keys are replaced. MaxSlotCount and NoticeCanSendAt stay as they were, so
  // bought slots and the wait between notices carry over to the new game.
  game.update({{"GameSeed", Draw(act, std::numeric_limits<int>::max())},
               {"GameState", "Opened"},
               {"SlotCount", slots},
               {"PlayerTarget", act.Request.value("PlayerTarget", Json(0))},
               {"FeeRef", act.Asked("FeeRef")},
               {"FeeItemCount", fee},
               {"CommissionCollected", false},
               {"SlotList", list}});
  act.Show("LadderGameChangeOpen", game);
  act.Owe(kSecondsUntilSomebodyJoins, "NeighbourJoinsLadder");
}

// Takes a slot for the player against the fee. The slot must be free, and the player must be among
// those the owner admits.
void JoinLadder(Act& act) {
  Json& game = LadderThatIs(act, true);
  Json& slots = game["SlotList"];
  Json& slot = act.Item(slots, "SlotNo", act.Asked("SlotNo"));
  if (!MayJoinLadder(act, game)) act.Refuse("BadGameTarget");
  if (slot.value("PlayerId", std::int64_t{0}) != 0) act.Refuse("BadSlotPlayerId");
  // Without the kMultiple bit a player gets one slot. With target 2 a second try is refused; with
  // 3, which is 2 + 1, it goes through.
  if (!(TargetOf(game) & kMultiple) && Find(slots, "PlayerId", act.Me.Id())) act.Refuse("DuplacatedSlot");
  const Json& fee = act.Design.Row("LadderGameFee", game["FeeRef"]);
  int count = Number(game, "FeeItemCount");
  // Any fee that is not a ticket is paid in crystals.
  fee["ItemType"] == "Ticket" ? Take(act, Goods::Ticket, fee["ItemID"], count) : Pay(act, Money::Crystal, count);
  TakeLadderSlot(act, slot, act.Me.Id());
  // Only a visitor needs this step. At home the player closes the game with a request of his own.
  if (!act.IsAtHome()) act.Owe(kSecondsUntilItBegins, "LadderEnds");
}

// Shared by the owner's request and LetLadderEnd. It does not ask whose town this is, so the
// request handler calls act.Home() first. The waiting time counts from the closing, not from the
// opening.
void CloseLadder(Act& act) {
  Json& game = LadderThatIs(act, true);
  game["GameState"] = "Closed";
  game["CanOpenAt"] = Now().AddMinutes(act.Design.Constant("LadderGameCoolTimeMinute"));
  act.Show("LadderGameChangeClose", game);
}

// Called from time to time while the player has a place in somebody's game. Starts the game if nobody plays the host.
// If the player has left the town by then, sends the prize by mail.
void LetLadderEnd(Act& act) {
  if (!act.Town.contains("LadderGame")) return;
  Json& game = act.Town["LadderGame"];
  auto isWaiting = [&](const Json& slot) {
    return slot["PlayerId"] == act.Me.Id() && !slot.value("RewardCollected", false);
  };
  // Once the player has no uncollected slot left, nothing more is queued and the repeated calls
  // end.
  if (std::ranges::none_of(List(game, "SlotList"), isWaiting)) return;
  if (IsLadderOpen(game) && !IsOwnerPlayed(act)) CloseLadder(act);
  // The session tells where the player is now, while act.TownId is the town that this step belongs
  // to.
  bool isThere = act.Servers.Sessions.Of(act.Me).Town == act.TownId;
  // Tries again later while the player is still there to collect the prize himself, or while a
  // played host keeps the game open. The mail below therefore goes out only for a closed game that
  // the player has left.
  if (isThere || IsLadderOpen(game)) return act.Owe(kSecondsUntilItBegins, "LadderEnds");
  SendLadderPrizes(act, act.Me, act.TownId, game);
}

// Pays out one slot of a closed game, once, and only to the player who holds it. Somebody with
// several slots sends a request for each.
void CollectLadderReward(Act& act) {
  Json& slot = act.Item(LadderThatIs(act, false)["SlotList"], "SlotNo", act.Asked("SlotNo"));
  act.Require(slot["PlayerId"] == act.Me.Id(), "BadSlotPlayerId", "wants somebody else's reward");
  if (slot.value("RewardCollected", false)) act.Refuse("BadSlotRewardCollected");
  slot["RewardCollected"] = true;
  const std::string type = slot["ItemType"];
  const Json& reward = slot["RewardItem"];
  bool isThing = type == "Stuff" || type == "Ticket";
  // Stuff and tickets go in as a list under a key such as "TicketReward". Any other type is itself
  // the key and needs just the amount, so a count of 5 becomes {type: 5}.
  Reward(act, isThing ? Json{{type + "Reward", Json::array({reward})}} : Json{{type, Number(reward, "Count")}});
  act.Show("LadderGameChangeRewardCollect", slot);
}

void CollectLadderCommission(Act& act) {
  act.Home();
  Json& game = LadderThatIs(act, false);
  if (game.value("CommissionCollected", false)) act.Refuse("BadCommissionCollected");
  const Json& fee = act.Design.Row("LadderGameFee", game["FeeRef"]);
  // Counts slots, not people, so a player with two slots counts twice. With 3 taken slots, a fee
  // of 5 and a ratio of 10 the product is 150, and (150 + 99) / 100 gives a share of 2.
  auto joined = std::ranges::count_if(List(game, "SlotList"), [](const Json& slot) { return slot["PlayerId"] != 0; });
  // The share is rounded up.
  int share = (static_cast<int>(joined) * Number(game, "FeeItemCount") * Number(fee, "OwnerRatio") + 99) / 100;
  // Because of the rounding, the share is 0 only if no slot was taken or the fee or ratio is 0.
  if (share == 0) act.Refuse("BadOwnerCommission");
  fee["ItemType"] == "Ticket" ? Give(act, Goods::Ticket, fee["ItemID"], share) : Earn(act, Money::Crystal, share);
  game["CommissionCollected"] = true;
  act.Show("LadderGameChangeCommissionCollect", game);
}

}  // namespace

// The names given to Later must stay the same as those passed to act.Owe above, or the queued
// steps would not find their functions.
void AddLadderAnswers(Answers& answers) {
  answers.Later("NeighbourJoinsLadder", LetNeighbourJoin);
  answers.Later("LadderEnds", LetLadderEnd);
  answers.On("LadderGameSlotAddReq", [](Act& act) {
    Json& game = act.Home()["LadderGame"];
    int slots = Number(game, "MaxSlotCount") + 1;
    // The price is looked up by the new count, so going from 4 to 5 slots costs what row 5 says.
    // No row means that the limit is reached.
    const Json* row = act.Design.Find("LadderGameSlot", slots);
    if (!row) act.Refuse("BadMaxSlotCount");
    Pay(act, Money::Crystal, Number(*row, "CrystalCost"));
    game["MaxSlotCount"] = slots;
    act.Show("LadderGameChangeSlotCount", game);
  });
  answers.On("LadderGameOpenReq", OpenLadder);
  answers.On("LadderGameJoinReq", JoinLadder);
  answers.On("LadderGameCloseReq", [](Act& act) {
    act.Home();
    CloseLadder(act);
  });
  answers.On("LadderGameRewardCollectReq", CollectLadderReward);
  answers.On("LadderGameCommissionCollectReq", CollectLadderCommission);
  answers.On("LadderGameCoolTimeSkipReq", [](Act& act) {
    act.Home();
    Json& game = LadderThatIs(act, false);
    PayToSkip(act, "LadderGameTime", Date(game, "CanOpenAt"));
    // OpenLadder refuses only while the time is before CanOpenAt, so the present moment lets it
    // open at once.
    game["CanOpenAt"] = Now();
    act.Show("LadderGameChangeCanOpenAt", game);
  });
  answers.On("LadderGameNoticeSendReq", [](Act& act) {
    act.Home();
    Json& game = LadderThatIs(act, true);
    if (Now() < Date(game, "NoticeCanSendAt")) act.Refuse("BadSendCoolTime");
    game["NoticeCanSendAt"] = Now().AddSeconds(act.Design.Constant("LadderGameChatSendCoolTimeSec"));
    act.Show("LadderGameChangeNotice", {{"SenderId", act.Me.Id()},
                                        {"LevelPoint", act.Level()},
                                        {"Nickname", act.Bag["Nickname"]},
                                        {"FeeRef", game["FeeRef"]},
                                        {"FeeItemCount", game["FeeItemCount"]}});
    act.Tell("LadderGameChangeNoticeSendAt", game);
  });
}

}  // namespace sandbox
