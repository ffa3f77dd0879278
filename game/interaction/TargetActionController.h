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

// Has the list of everything that the player can do with the objects of the town, and shows the buttons beside a
// touched object.
class TargetActionController {
 public:
  using List = std::vector<std::shared_ptr<ITargetAction>>;

  explicit TargetActionController(List actions) : Actions(std::move(actions)) {}

  // Finds the actions for the touched object and stores them in AvailableActions. If the first one that applies runs at
  // once, no others are offered. An action may replace `target` with another object.
  ActionState QueryAvailableActions(const engine::Ray& inputRay, const engine::Vector3& inputScreenPos,
                                    engine::Ref<engine::SceneObject>& target);
  // Shows the buttons of the available actions beside `target` and turns the camera to it.
  void OnSelect(engine::SceneObject* target);
  void OnDeselect();
  void OnClick(const std::shared_ptr<ITargetAction>& action);
  // Runs the action as if the object had been touched and the action chosen. Does nothing if the object does not allow
  // the action now.
  void RunAction(const std::shared_ptr<ITargetAction>& action, engine::SceneObject* target);
  bool IsButtonActive() const;
  void HideActionMenu();

  // A long press on most objects of the player's own town picks them up for moving.
  bool CanHandleLongPress(engine::SceneObject* target) const;
  void HandleLongPress(engine::SceneObject* target);

  std::shared_ptr<ITargetAction> GetAction(ActionButtonID id) const;

  List Actions;           // in order of priority, the most important first
  List AvailableActions;  // the actions for the object that was touched last
};
