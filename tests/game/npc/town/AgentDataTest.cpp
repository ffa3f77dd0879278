/*
 * Checks the data behind a townsperson's behaviour: the stack of states with its execution
 * records, the life of one sequence, and the text for a place. Each push adds a record and each
 * pop returns to the one below.
 */
#include "game/characters/CharacterBase.h"
#include "game/npc/agents/AgentData.h"

#include "game/data/town/AgentLocation.h"
#include "game/npc/behaviortree/Blackboard.h"
#include "game/world/paths/TargetPos.h"
#include "tests/support/EngineTest.h"

namespace {

class AgentDataTest : public engine::EngineTest {
 protected:
  std::shared_ptr<AgentState> keepsShop = std::make_shared<AgentState>(), serves = std::make_shared<AgentState>(),
                              talks = std::make_shared<AgentState>();
  AgentData agent;
};

TEST_F(AgentDataTest, ComesBackToWhatItDidBefore) {
  agent.PushState(keepsShop);
  agent.currentExec->spawnLoc = std::make_shared<AgentLocation>();
  agent.currentExec->frameCount = 9;
  auto state = agent.blackboard->GetVar("State");
  agent.SetCurrentState(serves);
  EXPECT_EQ(agent.currentExec->currentState, serves);
  EXPECT_EQ(agent.currentExec->frameCount, 0);
  // The State variable is replaced by a new one, not changed in place.
  EXPECT_NE(agent.blackboard->GetVar("State"), state);

  auto below = agent.currentExec;
  // Two contexts are put in so that the push can be seen to clear them.
  below->currentSeqContexts.resize(2);
  agent.PushState(talks);
  EXPECT_TRUE(below->currentSeqContexts.empty());
  EXPECT_EQ(agent.currentExec->currentState, talks);
  EXPECT_EQ(agent.currentExec->spawnLoc, below->spawnLoc) << "it stays where it is";
  agent.PopState();
  EXPECT_EQ(agent.currentExec, below);
  // The record returns with the state it was pushed with, not with serves, which was set on it in
  // between.
  EXPECT_EQ(below->currentState, keepsShop);
  agent.PopState();
  // The pop before this one removed the last record; popping an empty stack has to do no harm.
  agent.PopState();
  EXPECT_FALSE(agent.currentExec);
}

TEST_F(AgentDataTest, ASequenceWaitsRunsAndIsOver) {
  AgentStateContext sequence;
  EXPECT_TRUE(sequence.IsObsolete());
  sequence.nt = std::make_shared<NTAgentStateContext>();
  sequence.nt->current = std::make_shared<engine::Routine>();
  sequence.nt->currentName = "Greet";
  // A pending sequence already counts as alive, but it gives its name only once it runs.
  sequence.nt->pending = true;
  EXPECT_FALSE(sequence.IsObsolete());
  EXPECT_EQ(sequence.ToString(), "");
  sequence.nt->SetRunning();
  EXPECT_FALSE(sequence.IsObsolete());
  EXPECT_EQ(sequence.ToString(), "Greet");
  sequence.nt->Clear();
  EXPECT_TRUE(sequence.IsObsolete());
}

TEST_F(AgentDataTest, APlaceIsInTheOpenOrInARoom) {
  AgentLocation place;
  place.targetPos = std::make_shared<Reactive::TargetPos>(1, 2);
  std::string target = place.targetPos->ToString();
  EXPECT_EQ(place.ToString(), "Outdoor@" + target);
  // Indoors, the type and number of the interior take the place of the word Outdoor.
  place.indoor = true;
  place.interiorID = {IdentifierType::ShopInterior, 6};
  EXPECT_EQ(place.ToString(), "ShopInterior(6)@" + target);
}

}  // namespace
