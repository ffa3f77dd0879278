#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

#include <array>
#include <functional>
#include <memory>

namespace engine {

class Path;

// Requests paths for its object, one at a time: a new request cancels the one before.
class PathSeeker final : public Component {
 public:
  using Callback = std::function<void(const Path& path)>;

  int traversableTags = -1;                      // one bit for each tag
  std::array<std::uint32_t, 32> tagPenalties{};  // cost of entering a node with that tag

  // Calls `done` later, also if there is no path, but not if the request is cancelled or this component is gone.
  // `graphs` has one bit for each graph.
  void StartPath(const Vector3& start, const Vector3& end, Callback done, int graphs = -1);
  // Repeats the last request from `start`. Returns false if there was none, or if it began at nearly the same place,
  // because its answer would be the same.
  bool AskAgain(const Vector3& start);
  void CancelPath() { path_ = nullptr; }
  bool IsSearching() const { return path_ != nullptr; }

  void OnDestroy() override { CancelPath(); }

 private:
  struct Question {
    Vector3 start, end;
    Callback done;
    int graphs = 0;
  };
  void Ask();

  Question question_;
  std::shared_ptr<Path> path_;
};

}  // namespace engine
