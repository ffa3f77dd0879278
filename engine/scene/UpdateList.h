#pragma once

#include "engine/scene/Component.h"

#include <cstdint>
#include <map>
#include <vector>

namespace engine {

// The components that get one of the per-frame calls, in the order of their creation. One that is switched off stays
// listed for a while and is passed over, so that switching costs nothing.
class UpdateList {
 public:
  void Add(Component& component);
  // Takes out what is switched off or gone.
  void Sweep();
  void Clear();

  // Calls those that are switched on. One that is added meanwhile is called too if its turn is still to come.
  template <class Call>
  void Run(const char* operation, Call call) {
    Merge();
    std::size_t next = 0;
    std::uint32_t done = 0;  // the order of the last one called
    Component* current = nullptr;
    for (bool finished = false; !finished;) {
      try {
        while (next < members_.size()) {
          current = members_[next];
          if (!added_.empty() && AddedBefore(done, current)) {
            done = current->order_;
          } else {
            done = current->order_;
            next++;
          }
          if (current->live_) call(*current);
        }
        finished = true;
      } catch (...) {
        LogFailure(*current, operation);
      }
    }
  }

 private:
  void Merge();
  // Puts the added one whose turn it is in place of the member, if there is one.
  bool AddedBefore(std::uint32_t done, Component*& member) const;
  static void LogFailure(const Component& component, const char* operation);

  std::vector<Component*> members_;
  std::map<std::uint32_t, Component*> added_;  // those that belong between the members
};

}  // namespace engine
