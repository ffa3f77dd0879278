/*
 * Turns a question into a Path, hands it to the path finder, and lets the enabled modifiers work
 * on a successful answer before the caller sees it. The question is kept afterwards so that
 * AskAgain() can repeat it.
 */
#include "engine/pathfinding/PathSeeker.h"

#include "engine/pathfinding/PathFinder.h"
#include "engine/pathfinding/PathModifier.h"
#include "engine/scene/Declare.h"
#include "engine/scene/SceneObject.h"

namespace engine {

static const Declares<PathSeeker> declaredPathSeeker("PathSeeker", [](auto& type) {
  type.Field("traversableTags", &PathSeeker::traversableTags);
});

void PathSeeker::StartPath(const Vector3& start, const Vector3& end, Callback done, int graphs) {
  question_ = {start, end, std::move(done), graphs};
  Ask();
}

bool PathSeeker::AskAgain(const Vector3& start) {
  constexpr float kSamePlace = 1;
  if (!question_.done || Distance(start, question_.start) < kSamePlace) return false;
  question_.start = start;
  Ask();
  return true;
}

void PathSeeker::Ask() {
  // Replacing the old path releases it, which cancels the request before.
  path_ = std::make_shared<Path>();
  path_->start = question_.start;
  path_->end = question_.end;
  path_->graphs = question_.graphs;
  path_->traversableTags = traversableTags;
  path_->tagPenalties = tagPenalties;
  // Only this component holds the path, and the path finder drops paths that nobody holds. So `this` still exists when
  // the answer comes.
  PathFinder::Active().Request(path_, [this, done = question_.done](Path& path) {
    // Cleared before the callback, which may call StartPath(): clearing it afterwards would cancel
    // that new request.
    path_ = nullptr;
    if (!path.Failed()) {
      for (PathModifier* modifier : object->GetComponents<PathModifier>()) {
        if (modifier->IsEnabled()) modifier->Apply(path);
      }
    }
    if (done) done(path);
  });
}

}  // namespace engine
