/*
 * Keeps components in the order of their creation numbers, even when they are added during a run.
 * One that does not come after the last member waits in added_, because inserting it into members_
 * would shift the position that Run counts by. Merge sorts the waiting ones in when the next run
 * starts.
 */
#include "engine/scene/UpdateList.h"

#include "engine/platform/log/Log.h"
#include "engine/scene/ComponentType.h"

#include <algorithm>

namespace engine {

void UpdateList::Add(Component& component) {
  if (members_.empty() || members_.back()->order_ < component.order_) {
    members_.push_back(&component);
  } else {
    added_.emplace(component.order_, &component);
  }
}

void UpdateList::Merge() {
  if (added_.empty()) return;
  std::size_t middle = members_.size();
  for (auto& [order, component] : added_) members_.push_back(component);
  added_.clear();
  std::inplace_merge(members_.begin(), members_.begin() + static_cast<std::ptrdiff_t>(middle), members_.end(),
                     [](const Component* a, const Component* b) { return a->order_ < b->order_; });
}

void UpdateList::Sweep() {
  auto leaves = [](Component* component) {
    if (!component->live_) component->listed_ = false;
    return !component->live_;
  };
  std::erase_if(members_, leaves);
  std::erase_if(added_, [&](const auto& entry) { return leaves(entry.second); });
}

// With `done` at 3, `member` at 7 and 2 and 5 waiting, 5 comes next and 2 has missed its turn.
bool UpdateList::AddedBefore(std::uint32_t done, Component*& member) const {
  auto next = added_.upper_bound(done);
  if (next == added_.end() || next->first > member->order_) return false;
  member = next->second;
  return true;
}

void UpdateList::LogFailure(const Component& component, const char* operation) {
  LogException(component.Type().Name() + "." + operation);
}

}  // namespace engine
