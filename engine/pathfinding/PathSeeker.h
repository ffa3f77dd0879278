#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

#include <array>
#include <functional>
#include <memory>

namespace engine {

class Path;

// Lets its object ask for ways. It has one question at a time: a new one silences the one before.
class PathSeeker final : public Component {
 public:
  using Callback = std::function<void(const Path& path)>;

  int traversableTags = -1;                      // a bit for each
  std::array<std::uint32_t, 32> tagPenalties{};  // what it costs to enter a node with that tag

  // Calls back in one of the next frames, also when there is no way; never once this component is gone. Graphs have a
  // bit each.
  void StartPath(const Vector3& start, const Vector3& end, Callback done, int graphs = -1);
  // The last question once more, from where the seeker has got to. False from the place where it was asked last: the
  // answer would be the same.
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
