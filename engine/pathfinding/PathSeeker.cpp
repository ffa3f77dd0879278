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
  path_ = std::make_shared<Path>();
  path_->start = start;
  path_->end = end;
  path_->graphs = graphs;
  path_->traversableTags = traversableTags;
  path_->tagPenalties = tagPenalties;
  // The path lives as long as this still wants it, and so the answer finds this alive.
  PathFinder::Active().Request(path_, [this, done = std::move(done)](Path& path) {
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
