#pragma once

#include <memory>

class EventBase;

// Hears of every event, and picks what concerns it. One that is destroyed is no longer told.
class EventListener {
 public:
  EventListener() = default;
  EventListener(const EventListener&) {}
  EventListener& operator=(const EventListener&) { return *this; }
  virtual ~EventListener() = default;

  // Nobody looks at the result.
  virtual bool OnMessage(const std::shared_ptr<const EventBase>& msg) = 0;

 private:
  friend class EventManager;
  std::shared_ptr<EventListener*> life_ = std::make_shared<EventListener*>(this);
};
