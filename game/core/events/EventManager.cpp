#include "game/core/events/EventManager.h"

#include "engine/platform/log/Log.h"
#include "game/core/events/EventListener.h"

#include <algorithm>
#include <utility>

void EventManager::SendEvent(std::shared_ptr<const EventBase> msg) { mEventQueue_[writeQueue_].push(std::move(msg)); }

void EventManager::AddEventListener(EventListener& listener) {
  if (std::ranges::none_of(mListeners_, [&](auto& one) { return one.lock() == listener.life_; })) {
    mListeners_.push_back(listener.life_);
  }
}

void EventManager::RemoveEventListener(EventListener& listener) {
  for (auto& one : mListeners_) {
    if (one.lock() == listener.life_) one.reset();
  }
}

void EventManager::Update() {
  auto& events = mEventQueue_[updateQueue_];
  while (!events.empty()) {
    std::shared_ptr<const EventBase> msg = std::move(events.front());
    events.pop();
    Deliver(msg);
  }
  std::swap(writeQueue_, updateQueue_);
}

void EventManager::Deliver(const std::shared_ptr<const EventBase>& msg) {
  deliveries_++;
  for (std::size_t i = 0; i < mListeners_.size(); i++) {
    auto listener = mListeners_[i].lock();
    if (!listener) continue;
    try {
      (*listener)->OnMessage(msg);
    } catch (...) {
      engine::LogException("an event's listener");
    }
  }
  if (--deliveries_ == 0) {
    std::erase_if(mListeners_, [](auto& one) { return one.expired(); });
  }
}

void EventManager::Flush() {
  Update();
  Update();
}

void EventManager::ClearEvents() {
  for (auto& events : mEventQueue_) events = {};
}

void EventManager::Release() {
  ClearEvents();
  for (auto& one : mListeners_) one.reset();
}

int EventManager::GetListenerCount() const {
  return static_cast<int>(std::ranges::count_if(mListeners_, [](auto& one) { return !one.expired(); }));
}

int EventManager::GetQueuedEventCount() const {
  return static_cast<int>(mEventQueue_[0].size() + mEventQueue_[1].size());
}
