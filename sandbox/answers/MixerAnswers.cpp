/*
 * Runs the mixer, which turns several decorations into one decoration or some tickets. FillMixer
 * takes the decorations, draws the result at once and stores it in the mixer with the time when it
 * is done; EmptyMixer hands it out and makes the mixer Idle again. In between, visitors or a
 * neighbour can shorten the wait through Stir, or the owner can pay to end it. All of them work on
 * the same mixer entry in the town, and its State and FinishAt decide what is allowed.
 */
#include "sandbox/Answers.h"
#include "sandbox/rules/Ledger.h"
#include "sandbox/rules/Luck.h"
#include "sandbox/rules/People.h"
#include "sandbox/rules/Shares.h"

#include <algorithm>

namespace sandbox {
namespace {

constexpr double kSecondsUntilStirred = 20;  // until the other player helps

// The settings are read from the first row of the table, whichever mixer is asked for.
const Json& MixerDesign(Act& act) { return act.Design.Rows("ArtifactMixer").begin()->second; }

// The caller chooses the town: owners use act.Home(), while helpers use act.Town, the one they
// visit.
Json& AskedMixer(Act& act, Json& town) {
  return act.Item(town["ArtifactMixerList"], "ArtifactMixerNo", act.Asked("ArtifactMixerNo"));
}

// A mix that is done keeps the state Processing until it is collected, so only FinishAt tells the
// two apart.
bool IsMixing(const Json& mixer) { return mixer.at("State") == "Processing" && Date(mixer, "FinishAt") > Now(); }

// Helps with a mix, also with one that is done and waits for its owner. The end of such a mix stays as it was.
void Stir(Act& act, Json& mixer, std::int64_t helper) {
  const Json &row = MixerDesign(act), &helpers = List(mixer, "HelperIdList");
  if (std::find(helpers.begin(), helpers.end(), helper) != helpers.end()) act.Refuse("AlreadyHelped");
  bool hasEnough = std::ssize(helpers) >= Number(row, "HelperCount");
  if (mixer["State"] == "Idle" || hasEnough) act.Refuse("BadArtifactMixerState");
  // EmptyMixer erases this list, so the first helper of a new mix creates it again.
  mixer["HelperIdList"].push_back(helper);
  // The end never moves into the past: with 10 minutes per help, 50 minutes left become 40, and 5
  // left become none.
  if (IsMixing(mixer))
    mixer["FinishAt"] = std::max(Now(), Date(mixer, "FinishAt").AddMinutes(-Number(row, "HelpReduceTimeMinute")));
  act.Show("ArtifactMixerChangeHelp",
           {{"ArtifactMixerNo", mixer["ArtifactMixerNo"]}, {"FinishAt", mixer["FinishAt"]}, {"HelperId", helper}});
}

// Returns the finest decoration that is worth no more than `worth`.
int FinestArtifact(Act& act, int worth) {
  // Starting at 0 leaves out decorations without a value. Among equals the first one found stays,
  // and 0 is returned if none is cheap enough.
  int finest = 0, value = 0;
  for (auto& [key, row] : act.Design.Rows("Artifact")) {
    if (Number(row, "MixerValue") <= value || Number(row, "MixerValue") > worth) continue;
    finest = key;
    value = Number(row, "MixerValue");
  }
  return finest;
}

// Returns what comes out of the mixer. With luck it is a decoration worth up to twice what was put in, or the finest of
// all during an event; otherwise tickets.
Json DrawMixed(Act& act, int worth, bool isEvent) {
  const Json& row = MixerDesign(act);
  int ratio = Number(row, "ArtifactRatio");
  // The draw must come out below the worth, so putting in more makes a decoration likelier.
  if (Draw(act, ratio) < worth) {
    return {{"RewardType", "Artifact"},
            {"RewardItem", {{"ItemRef", FinestArtifact(act, isEvent ? ratio : 2 * worth)}, {"Count", 1}}}};
  }
  // The division drops the rest: a worth of 30 at a TicketValue of 8 gives 3 tickets.
  return {{"RewardType", "Ticket"},
          {"RewardItem", {{"ItemRef", row["TicketID"]}, {"Count", worth / Number(row, "TicketValue")}}}};
}

// Fills the owner's idle mixer and starts it. The number of decorations must be from 2 up to the
// mixer's SlotCount.
void FillMixer(Act& act) {
  Json& mixer = AskedMixer(act, act.Home());
  const Json& items = act.AskedList("ItemRefList");
  act.Require(mixer["State"] == "Idle", "BadArtifactMixerState", "The mixer is not empty");
  act.Require(items.size() >= 2 && std::ssize(items) <= Number(mixer, "SlotCount"), "BadSlotCount",
              "Too few decorations, or too many");
  // 0 means that no event is used.
  int eventRef = act.Asked("ArtifactMixerEventRef");
  if (eventRef != 0) {
    const Json* event = Find(act.Bag["ArtifactMixerEventList"], "ArtifactMixerEventRef", eventRef);
    act.Require(event, "BadArtifactMixerEventData", "There is no such event");
    if (Date(*event, "EndAt") < Now()) act.Refuse("BadEndAt");
  }

  int worth = 0;
  for (int slot = 1; int item : items) {
    const Json* artifact = act.Design.Find("Artifact", item);
    act.Require(artifact && Number(*artifact, "MixerValue") > 0, "BadArtifactMixerData", "That cannot be mixed");
    Take(act, Goods::Artifact, item, 1);
    // The bonus depends on the place in the list. Values of 10 and 20 with slot bonuses of 1 and 2
    // make a worth of 33.
    worth += Number(*artifact, "MixerValue") + Number(act.Design.Row("ArtifactMixerSlot", slot++), "BonusValue");
  }
  // The result is fixed here, so neither helpers nor paying to finish early can change it.
  mixer.update(DrawMixed(act, worth, eventRef != 0));
  mixer.update({{"State", "Processing"}, {"FinishAt", Now().AddMinutes(Number(MixerDesign(act), "ProcessTime"))}});
  act.Show("ArtifactMixerChangeState", mixer);
  act.Owe(kSecondsUntilStirred, "NeighbourStirs", {{"ArtifactMixerNo", act.Asked("ArtifactMixerNo")}});
}

// Hands out the stored result once FinishAt has passed. The reward must be given before its fields
// are erased. Erasing HelperIdList lets the same players help with the next mix.
void EmptyMixer(Act& act) {
  Json& mixer = AskedMixer(act, act.Home());
  act.Require(mixer["State"] == "Processing", "BadArtifactMixerState", "The mixer is empty");
  if (IsMixing(mixer)) act.Refuse("BadFinishAt");
  Give(act, mixer["RewardType"] == "Ticket" ? Goods::Ticket : Goods::Artifact, mixer["RewardItem"]["ItemRef"],
       mixer["RewardItem"]["Count"]);
  for (const char* field : {"FinishAt", "RewardType", "RewardItem", "HelperIdList"}) mixer.erase(field);
  mixer["State"] = "Idle";
  act.Show("ArtifactMixerChangeState", mixer);
}

}  // namespace

void AddMixerAnswers(Answers& answers) {
  answers.Later("NeighbourStirs", [](Act& act) {
    if (!IsNeighbourPlayed(act)) Stir(act, AskedMixer(act, act.Town), HelperOf(act));
  });
  answers.On("ArtifactMixerItemAddReq", FillMixer);
  answers.On("ArtifactMixerItemRewardCollectReq", EmptyMixer);
  answers.On("ArtifactMixerItemFinishNowReq", [](Act& act) {
    Json& mixer = AskedMixer(act, act.Home());
    // Also refuses a mix that is already done, so nobody pays to skip a wait that is over.
    if (!IsMixing(mixer)) act.Refuse("BadArtifactMixerState");
    // The payment is given the old FinishAt, so it must come before that is set to now.
    PayToSkip(act, "ArtifactMixerTime", Date(mixer, "FinishAt"));
    mixer["FinishAt"] = Now();
    act.Show("ArtifactMixerChangeFinishNow", mixer);
  });
  answers.On("ArtifactMixerSlotAddReq", [](Act& act) {
    Json& mixer = AskedMixer(act, act.Home());
    mixer["SlotCount"] = Number(mixer, "SlotCount") + 1;
    // The lookup uses the raised count, so the price is that of the new slot: going from 3 to 4
    // reads row 4. If there is no such row, the mixer is at its limit.
    const Json* slot = act.Design.Find("ArtifactMixerSlot", mixer["SlotCount"]);
    act.Require(slot, "BadSlotCount", "The mixer has all its slots");
    Pay(act, Money::Crystal, Number(*slot, "CrystalCost"));
    act.Show("ArtifactMixerChangeSlot", mixer);
  });
  answers.On("ArtifactMixerHelpReq", [](Act& act) {
    act.Require(!act.IsAtHome(), "BadTownId", "Only visitors help");
    // Comes before the token and the rewards, so a visitor who has already helped is refused
    // without using or gaining anything.
    Stir(act, AskedMixer(act, act.Town), act.Me.Id());
    UseToken(act, "ArtifiactMixerHelp");
    const Json& row = MixerDesign(act);
    Give(act, Goods::Ticket, row["HelperTicketReward"]["ItemRef"], row["HelperTicketReward"]["Count"]);
    GainFame(act, Number(row, "HelperFameReward"));
    ThankHelper(act, "ArtifactMixer");
  });
}

}  // namespace sandbox
