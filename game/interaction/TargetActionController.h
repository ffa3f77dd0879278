#pragma once

#include "engine/scene/Ref.h"
#include "game/interaction/ActionButtonID.h"

#include <memory>
#include <vector>

namespace engine {
struct Ray;
class SceneObject;
struct Vector3;
}  // namespace engine
class ITargetAction;
enum class ActionState : std::int32_t;

// Knows what the player can do with the things of the town, and offers it beside the one that is touched.
class TargetActionController {
 public:
  using List = std::vector<std::shared_ptr<ITargetAction>>;

  explicit TargetActionController(List actions) : Actions(std::move(actions)) {}

  // Finds the actions for what was touched. One that runs by itself and comes first is the only one. An action may put
  // another thing in the place of the one that was touched.
  ActionState QueryAvailableActions(const engine::Ray& inputRay, const engine::Vector3& inputScreenPos,
                                    engine::Ref<engine::SceneObject>& target);
  // Shows their buttons beside it, and turns the camera to it.
  void OnSelect(engine::SceneObject* target);
  void OnDeselect();
  void OnClick(const std::shared_ptr<ITargetAction>& action);
  // As if the thing had been touched and the action chosen. Nothing happens when it is not for the thing.
  void RunAction(const std::shared_ptr<ITargetAction>& action, engine::SceneObject* target);
  bool IsButtonActive() const;
  void HideActionMenu();

  // Whoever keeps the finger on a thing of their own town picks it up.
  bool CanHandleLongPress(engine::SceneObject* target) const;
  void HandleLongPress(engine::SceneObject* target);

  std::shared_ptr<ITargetAction> GetAction(ActionButtonID id) const;

  List Actions;           // the earlier ones count for more
  List AvailableActions;  // for what was touched last
};
