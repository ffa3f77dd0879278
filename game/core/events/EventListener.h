#pragma once

#include <memory>

class EventBase;

// Receives all events and handles those that it needs. It is removed from the managers when it is destroyed.
class EventListener {
 public:
  EventListener() = default;
  EventListener(const EventListener&) {}
  EventListener& operator=(const EventListener&) { return *this; }
  virtual ~EventListener() = default;

  // Called for each event. The result is ignored.
  virtual bool OnMessage(const std::shared_ptr<const EventBase>& msg) = 0;

 private:
  friend class EventManager;
  std::shared_ptr<EventListener*> life_ = std::make_shared<EventListener*>(this);
};
