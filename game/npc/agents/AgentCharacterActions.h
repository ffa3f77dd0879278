/*
 * Turns calls to NPCManager that steer an agent's character into objects that can be kept and
 * applied again. Each struct holds the arguments of one call in const members and passes them on
 * in Apply(). AgentManager::StoreCharacterAction() reads `actionType` to decide which stored
 * commands a new one replaces. When a conversation is over, RestoreCharacterContext() applies the
 * saved commands in the order in which they were stored.
 */
#pragma once

#include "game/npc/NPCManager.h"

// Stand, MoveTo, MoveAlong and Follow each replace everything stored before them. LookAt and
// ChangeState are added behind the others and replace just commands of their own type at the end
// of the list. A new value needs a decision in StoreCharacterAction().
enum class AgentCharacterActions : std::int32_t { Stand, MoveTo, MoveAlong, Follow, LookAt, ChangeState };

// A command to an agent's character. It is stored, so that it can be repeated after a conversation.
class AgentCharacterActionBase {
 public:
  using Target = std::shared_ptr<Reactive::TargetBase>;

  explicit AgentCharacterActionBase(AgentCharacterActions actionType) : actionType(actionType) {}
  virtual ~AgentCharacterActionBase() = default;
  // Const, because the same object can be in an agent's current list and in several saved contexts
  // at once.
  virtual void Apply(const AgentData& agent) const = 0;

  const AgentCharacterActions actionType;
};

struct AgentCharacterStandAction final : AgentCharacterActionBase {
  AgentCharacterStandAction(bool lookAtPlayer, bool stepAwayFromPlayer, float range)
      : AgentCharacterActionBase(AgentCharacterActions::Stand),
        lookAtPlayer(lookAtPlayer),
        stepAwayFromPlayer(stepAwayFromPlayer),
        range(range) {}
  void Apply(const AgentData& agent) const override {
    NPCManager::Instance().SetAgentStand(agent, lookAtPlayer, stepAwayFromPlayer, range);
  }
  const bool lookAtPlayer, stepAwayFromPlayer;
  const float range;
};

// `targetPos` must not be null, as Apply() dereferences it; the same holds for the other commands
// with a target. The target is shared, not copied, so a repeated command uses what the target
// holds at that time.
struct AgentCharacterMoveToAction final : AgentCharacterActionBase {
  AgentCharacterMoveToAction(bool run, bool lookAtPlayer, Target targetPos)
      : AgentCharacterActionBase(AgentCharacterActions::MoveTo),
        run(run),
        lookAtPlayer(lookAtPlayer),
        targetPos(std::move(targetPos)) {}
  void Apply(const AgentData& agent) const override {
    NPCManager::Instance().SetAgentMoveTo(agent, run, lookAtPlayer, *targetPos);
  }
  const bool run, lookAtPlayer;
  const Target targetPos;
};

// The command does not record how far the walk has come. AgentManager saves the character's
// `waypointTimer` next to the commands and sets it again after applying them.
struct AgentCharacterMoveAlongAction final : AgentCharacterActionBase {
  AgentCharacterMoveAlongAction(CharacterBase::WaypointPlayMode playMode, bool connectStartPos, Target targetPos)
      : AgentCharacterActionBase(AgentCharacterActions::MoveAlong),
        playMode(playMode),
        connectStartPos(connectStartPos),
        targetPos(std::move(targetPos)) {}
  void Apply(const AgentData& agent) const override {
    NPCManager::Instance().SetAgentMoveAlong(agent, playMode, connectStartPos, *targetPos);
  }
  const CharacterBase::WaypointPlayMode playMode;
  const bool connectStartPos;
  const Target targetPos;
};

struct AgentCharacterFollowAction final : AgentCharacterActionBase {
  AgentCharacterFollowAction(bool run, Target targetPos)
      : AgentCharacterActionBase(AgentCharacterActions::Follow), run(run), targetPos(std::move(targetPos)) {}
  void Apply(const AgentData& agent) const override { NPCManager::Instance().SetAgentFollow(agent, run, *targetPos); }
  const bool run;
  const Target targetPos;
};

struct AgentCharacterLookAtAction final : AgentCharacterActionBase {
  AgentCharacterLookAtAction(bool step, Target targetPos)
      : AgentCharacterActionBase(AgentCharacterActions::LookAt), step(step), targetPos(std::move(targetPos)) {}
  void Apply(const AgentData& agent) const override { NPCManager::Instance().SetAgentLookAt(agent, *targetPos, step); }
  const bool step;
  const Target targetPos;
};

struct AgentCharacterChangeStateAction final : AgentCharacterActionBase {
  // Makes a new state each time, because a state cannot be used again once it has been left.
  using MakeState = std::function<std::shared_ptr<CharacterState>()>;

  explicit AgentCharacterChangeStateAction(MakeState state)
      : AgentCharacterActionBase(AgentCharacterActions::ChangeState), state(std::move(state)) {}
  void Apply(const AgentData& agent) const override { NPCManager::Instance().SetAgentChangeState(agent, state()); }
  // Called at each Apply(), so whatever it captures has to stay valid as long as the command is
  // stored. It must not be empty, or the call throws.
  const MakeState state;
};
