#pragma once

#include "engine/scene/Component.h"

#include <cstdint>
#include <map>
#include <vector>

namespace engine {

// The components that get one of the per-frame calls, in the order of their creation. A disabled component stays in the
// list for a while and is skipped, so that enabling and disabling is cheap.
class UpdateList {
 public:
  void Add(Component& component);
  // Removes the components that are disabled or destroyed.
  void Sweep();

  // Runs `call` for each enabled component. A component that is added meanwhile is included if its turn is still to
  // come.
  template <class Call>
  void Run(const char* operation, Call call) {
    Merge();
    std::size_t next = 0;
    std::uint32_t done = 0;  // creation number of the last component called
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
  // If an added component comes next, before `member`, puts it into `member` and returns true.
  bool AddedBefore(std::uint32_t done, Component*& member) const;
  static void LogFailure(const Component& component, const char* operation);

  std::vector<Component*> members_;
  std::map<std::uint32_t, Component*> added_;  // components that belong between the members, by creation number
};

}  // namespace engine
