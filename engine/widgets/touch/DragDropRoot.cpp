/*
 * Stacks the enabled roots, so that Root() falls back to the previous one when the latest is
 * disabled.
 */
#include "engine/widgets/touch/DragDropRoot.h"

#include "engine/scene/Declare.h"

#include <vector>

namespace engine {
namespace {

std::vector<SceneObject*>& Roots() {
  // The list is never freed, so it outlives components that are disabled at exit.
  static auto& roots = *new std::vector<SceneObject*>;
  return roots;
}

}  // namespace

static const Declares<DragDropRoot> declaredDragDropRoot("DragDropRoot");

SceneObject* DragDropRoot::Root() { return Roots().empty() ? nullptr : Roots().back(); }
void DragDropRoot::OnEnable() { Roots().push_back(object); }
void DragDropRoot::OnDisable() { std::erase(Roots(), object); }

}  // namespace engine
