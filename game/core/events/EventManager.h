#pragma once

#include <memory>
#include <queue>
#include <vector>

class EventBase;
class EventListener;

// Delivers events to all listeners, in batches. Each Update() delivers the events that were sent before the previous
// Update() ended.
class EventManager {
 public:
  void SendEvent(std::shared_ptr<const EventBase> msg);
  // Does nothing if the listener was added before.
  void AddEventListener(EventListener& listener);
  void RemoveEventListener(EventListener& listener);

  // Delivers one batch.
  void Update();
  // Delivers all events that were sent before this call.
  void Flush();
  void ClearEvents();
  // Removes all events and listeners.
  void Release();

  int GetListenerCount() const;
  int GetQueuedEventCount() const;

 private:
  void Deliver(const std::shared_ptr<const EventBase>& msg);

  int writeQueue_ = 0, updateQueue_ = 1;
  std::queue<std::shared_ptr<const EventBase>> mEventQueue_[2];
  // In the order in which they were added. A removed listener leaves an empty entry until a delivery is over.
  std::vector<std::weak_ptr<EventListener*>> mListeners_;
  int deliveries_ = 0;  // number of deliveries that are running, one within another
};
