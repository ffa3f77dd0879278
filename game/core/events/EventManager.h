#pragma once

#include <memory>
#include <queue>
#include <vector>

class EventBase;
class EventListener;

// Events on their way to all listeners. They are delivered in batches: what is sent while one is delivered, or since
// the last delivery, comes with the next.
class EventManager {
 public:
  void SendEvent(std::shared_ptr<const EventBase> msg);
  // Once, however often it is added.
  void AddEventListener(EventListener& listener);
  void RemoveEventListener(EventListener& listener);

  // Delivers one batch.
  void Update();
  // Delivers all that was sent before.
  void Flush();
  void ClearEvents();
  // Forgets the listeners too.
  void Release();

  int GetListenerCount() const;
  int GetQueuedEventCount() const;

 private:
  void Deliver(const std::shared_ptr<const EventBase>& msg);

  int writeQueue_ = 0, updateQueue_ = 1;
  std::queue<std::shared_ptr<const EventBase>> mEventQueue_[2];
  // In the order in which they came. Those that leave during a delivery keep their place until it is over.
  std::vector<std::weak_ptr<EventListener*>> mListeners_;
  int deliveries_ = 0;  // one within another
};
