/*
 * Small task objects that are queued on an agent now and carried out later, so queuing one does
 * not yet touch the agent's levels or sequences. Each subclass passes its own tag to the base, so
 * whoever empties the queue can choose by `taskType` and then cast to the matching struct. Two
 * kinds carry a sequence's context, one carries the name of a state, and the others need no more
 * than their tag.
 */
#pragma once

#include <cstdint>
#include <memory>
#include <string>

class AgentStateContext;

enum class AgentStateTasks : std::int32_t { None, StartSequence, StopSequence, StopAllSequences, ChangeState, Despawn };

// A task that an agent does in the next AgentManager::Update(), before anything else.
class AgentStateTaskBase {
 public:
  explicit AgentStateTaskBase(AgentStateTasks taskType) : taskType(taskType) {}
  virtual ~AgentStateTaskBase() = default;

  const AgentStateTasks taskType;
};

struct AgentStateTaskStartSequence final : AgentStateTaskBase {
  explicit AgentStateTaskStartSequence(std::shared_ptr<AgentStateContext> context)
      : AgentStateTaskBase(AgentStateTasks::StartSequence), context(std::move(context)) {}
  // Only the pointer is fixed. The context behind it can still be changed by whoever else holds
  // it.
  const std::shared_ptr<AgentStateContext> context;
};

// Removes a sequence from the agent's list. If the sequence is already running, it goes on.
struct AgentStateTaskStopSequence final : AgentStateTaskBase {
  explicit AgentStateTaskStopSequence(std::shared_ptr<AgentStateContext> context)
      : AgentStateTaskBase(AgentStateTasks::StopSequence), context(std::move(context)) {}
  const std::shared_ptr<AgentStateContext> context;
};

struct AgentStateTaskStopAllSequences final : AgentStateTaskBase {
  AgentStateTaskStopAllSequences() : AgentStateTaskBase(AgentStateTasks::StopAllSequences) {}
};

struct AgentStateTaskChangeState final : AgentStateTaskBase {
  explicit AgentStateTaskChangeState(std::string id)
      : AgentStateTaskBase(AgentStateTasks::ChangeState), id(std::move(id)) {}
  const std::string id;
};

struct AgentStateTaskDespawn final : AgentStateTaskBase {
  AgentStateTaskDespawn() : AgentStateTaskBase(AgentStateTasks::Despawn) {}
};
