/*
 * Checks single requests without playing the town: how saving a tutorial and casting for fish
 * treat the servers' answers and run their callbacks. A Note leaves its text in the list of
 * effects when it is called, so the tests can compare which handlers ran and in what order.
 * Refused answers also leave complaints, which the tests take away.
 */
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/net/requests/GatheringRequests.h"
#include "game/net/requests/TutorialRequests.h"
#include "schema/wire/Fish.h"
#include "schema/wire/Tutorial.h"
#include "tests/support/game/Records.h"
#include "tests/support/game/RequestTest.h"

namespace {

using GatheringRequests = RequestTest;

TEST_F(GatheringRequests, ATutorialBringsItsRewardAndIsClosedEvenWhenTheServerRefuses) {
  using Kivra::TutorialState;
  me->Tutorial = RecordOf<Kivra::Tutorial>(R"({"TutorialRef": 7})");
  // Returns a function instead of sending at once, so that Play can start the request itself for
  // each case.
  auto save = [this](TutorialState state) {
    return [=, this] { NetworkHelper::SendTutorialSave(0, state, Note("go on")); };
  };
  auto refusal = RecordOf<Kivra::TutorialSaveAck>(R"({"Result": "BadTutorialPhase"})");
  auto closing = RecordOf<Kivra::TutorialSaveReq>(R"({"TutorialRef": 7, "State": "Closed"})");
  // Both saves are refused, but only closing must still run its callback, so that a refusal cannot
  // leave the player stuck in the tutorial.
  Play({{"begun in vain", save(TutorialState::Add), nullptr, refusal, {}},
        {"closed in vain", save(TutorialState::Closed), closing, refusal, {"go on"}}});
  EXPECT_EQ(TakeComplaints().size(), 2u);

  save(TutorialState::Closed)();
  Effects heard = Answer(RecordOf<Kivra::TutorialSaveAck>(R"({"BarnChangeList": [{"BarnItemChangeCount":
      {"BarnItemRef": 5, "NewItemCount": 2, "DeltaItemCount": 2, "NewTypeCount": 2}}]})"));
  ASSERT_FALSE(heard.empty());
  // The callback has to come last, after the reward from the answer has been handled.
  EXPECT_EQ(heard.back(), "go on");
  EXPECT_EQ(me->Stuff->FindItemByRefID(5), 2);
}

TEST_F(GatheringRequests, ACastRunsOneOfItsTwoHandlers) {
  auto cast = [this](const char* answer) {
    NetworkHelper::SendFishing(1, {}, Note("caught"), Note("missed"));
    Effects heard = Answer(RecordOf<Kivra::FishingAck>(answer));
    // Drops the effects that belong to neither handler. Comparing the rest with a list of one then
    // shows that one handler ran, that it ran once, and that the other did not.
    std::erase_if(heard, [](const std::string& each) { return each != "caught" && each != "missed"; });
    return heard;
  };
  EXPECT_EQ(cast("{}"), Effects{"caught"});
  EXPECT_EQ(cast(R"({"Result": "OverflowStorage"})"), Effects{"missed"});
  TakeComplaints();
}

}  // namespace
