/*
 * Checks that movement targets written as text with script variables in them turn into plain
 * values. Each target takes its texts when it is made, and ExprToValue then fills in the variables
 * from a blackboard and parses the result.
 */
#include "game/world/paths/MoveTargets.h"

#include "game/npc/behaviortree/Blackboard.h"
#include "game/npc/variables/GameObjectVariable.h"
#include "tests/support/EngineTest.h"

namespace {

using MoveTargets = engine::EngineTest;

TEST_F(MoveTargets, AClonedTargetGetsItsValuesFromTheScriptsVariables) {
  BehaviorTree::Blackboard blackboard;
  blackboard.SetVar("n", std::make_shared<BehaviorTree::PrimitiveVariable>(BehaviorTree::MakeInt(3)));
  // With n at 3, "{$n}.5" becomes 3.5. A missing second coordinate or an empty waypoint index
  // counts as 0.
  struct {
    std::shared_ptr<Reactive::TargetBase> target;
    const char* text;
  } cases[] = {{std::make_shared<Reactive::TargetPos>("{$n}.5, -52"), "(3.5,-52)"},
               {std::make_shared<Reactive::TargetGrid>("$n"), "(3,0)"},
               {std::make_shared<Reactive::TargetWaypoint>("fixed", "$n"), "(fixed:3)"},
               {std::make_shared<Reactive::TargetWaypoint>("fixed", ""), "(fixed:0)"},
               {std::make_shared<Reactive::TargetNpc>("1002"), "NPC=1002"},
               {std::make_shared<Reactive::TargetSpawnPoint>("Gate{$n}"), "SpawnPoint=Gate3"}};
  for (auto& c : cases) {
    // The values are worked out on the clone, reached through the base class, so Clone has to keep
    // the derived type and its texts.
    auto clone = c.target->Clone();
    clone->ExprToValue(blackboard);
    EXPECT_EQ(clone->ToString(), c.text);
  }
  // Text that does not become a number is an error, not a silent 0.
  EXPECT_THROW(Reactive::TargetGrid("1,east").ExprToValue(blackboard), std::invalid_argument);
  EXPECT_THROW(Reactive::TargetNpc("somebody").ExprToValue(blackboard), std::invalid_argument);

  engine::SceneObject* well = engine::SceneObject::New("Well");
  blackboard.SetVar("Well", std::make_shared<GameObjectVariable>(well));
  Reactive::TargetObject object;
  object.SetReference("$Well", "2", 1);
  object.ExprToValue(blackboard);
  EXPECT_EQ(object.objectRef.Get(), well);
  EXPECT_EQ(object.offsetX, 2);
}

}  // namespace
