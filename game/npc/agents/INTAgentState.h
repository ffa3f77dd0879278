#pragma once

#include <cstdint>
#include <string>

class EventBase;

// What an agent does in one of its states. Each agent has its own objects.
class INTAgentState {
 public:
  virtual ~INTAgentState() = default;

  virtual std::string GroupID() const = 0;
  virtual std::string ID() const = 0;
  // States of a higher level interrupt those of a lower level.
  virtual std::int32_t Level() const = 0;
  // Returns the kinds of events that OnCatch() is called for, as a mask of EventBits.
  virtual std::int32_t WaitEventMask() const = 0;

  virtual void OnCatch(const EventBase& eventData) = 0;
  virtual void OnEnter() = 0;
  virtual void OnLeave() = 0;
  virtual void OnUpdate() = 0;
};
