#include "game/interaction/TargetActionController.h"

#include "engine/platform/Log.h"
#include "engine/scene/SceneObject.h"
#include "game/data/DataManager.h"
#include "game/interaction/TargetActionBase.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/world/helpers/Identity.h"
#include "game/world/traits/TraitTouchable.h"

#include <algorithm>

ActionState TargetActionController::QueryAvailableActions(const engine::Ray& inputRay,
                                                          const engine::Vector3& inputScreenPos,
                                                          engine::Ref<engine::SceneObject>& target) {
  auto* touchable = target ? target->GetComponent<TraitTouchable>() : nullptr;
  if (!touchable || !touchable->touchable) return ActionState::Unavailable;

  AvailableActions.clear();
  for (auto& place : Actions) {
    auto action = place;
    engine::Ref<Identity> identity = target ? target->GetComponent<Identity>() : nullptr;
    action->FilterTarget(target, identity);
    ActionState state = action->UpdateTarget({inputRay, inputScreenPos, target, identity});
    bool runsAtOnce = state == ActionState::RunAsDefault;
    if (state == ActionState::Unavailable || (runsAtOnce && !AvailableActions.empty())) continue;
    place = action->NewInstance();
    AvailableActions.push_back(action);
    if (runsAtOnce) return state;
  }
  return AvailableActions.empty() ? ActionState::Unavailable : ActionState::Active;
}

void TargetActionController::OnSelect(engine::SceneObject*) { engine::Pending("TargetActionController.OnSelect"); }

void TargetActionController::OnDeselect() { HideActionMenu(); }

void TargetActionController::OnClick(const std::shared_ptr<ITargetAction>& action) {
  HideActionMenu();
  action->Run();
}

bool TargetActionController::IsButtonActive() const {
  auto* buttons = WidgetManager::Instance().Get<WidgetBaseEx>("Target Action Widget");
  return buttons && buttons->IsExpanded();
}

void TargetActionController::HideActionMenu() {
  for (const char* widget : {"BackscreenEmpty", "Target Action Widget"}) WidgetManager::Instance().Hide(widget);
}

bool TargetActionController::CanHandleLongPress(engine::SceneObject* target) const {
  static constexpr IdentifierType kMovable[] = {
      IdentifierType::Tree,         IdentifierType::WareHouse, IdentifierType::Aquarium,
      IdentifierType::Farm,         IdentifierType::Ranch,     IdentifierType::FieldDeco,
      IdentifierType::Factory,      IdentifierType::Furniture, IdentifierType::SpecialtyMaker,
      IdentifierType::Mannequin,    IdentifierType::NamePlate, IdentifierType::Facility,
      IdentifierType::CraftShop,    IdentifierType::FieldPet,  IdentifierType::PetHouse,
      IdentifierType::WorShipStatue};
  auto* identity = target ? target->GetComponent<Identity>() : nullptr;
  return identity && DataManager::Instance().IsInMyTown() &&
         std::ranges::find(kMovable, identity->ID().idType) != std::end(kMovable);
}

void TargetActionController::HandleLongPress(engine::SceneObject*) {
  engine::Pending("TargetActionController.HandleLongPress");
}

std::shared_ptr<ITargetAction> TargetActionController::GetAction(ActionButtonID id) const {
  auto found = std::ranges::find(Actions, id, [](auto& action) { return action->ButtonID(); });
  return found == Actions.end() ? nullptr : *found;
}
