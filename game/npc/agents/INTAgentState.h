#pragma once

#include <cstdint>
#include <string>

class EventBase;

// The script of what an agent does: an object for each time that an agent begins with it.
class INTAgentState {
 public:
  virtual ~INTAgentState() = default;

  virtual std::string GroupID() const = 0;
  virtual std::string ID() const = 0;
  // A higher one interrupts a lower one.
  virtual std::int32_t Level() const = 0;
  // The world's events that it wants to hear of, in bits.
  virtual std::int32_t WaitEventMask() const = 0;

  virtual void OnCatch(const EventBase& eventData) = 0;
  virtual void OnEnter() = 0;
  virtual void OnLeave() = 0;
  virtual void OnUpdate() = 0;
};
