/*
 * Finds out what the player can do with a touched object, and shows or runs it.
 * QueryAvailableActions() asks the entries of Actions in their order and collects those that apply
 * in AvailableActions. OnSelect() opens the menu beside the object, OnClick() runs an action, and
 * OnDeselect() frees the camera and hides the screens. A long press takes another path and starts
 * to move the object. The order of Actions matters, since an action that runs at once counts only
 * if none before it applied.
 */
#include "game/interaction/TargetActionController.h"

#include "engine/scene/SceneObject.h"
#include "game/characters/camera/CameraController.h"
#include "game/core/GameManager.h"
#include "game/data/DataManager.h"
#include "game/data/events/IndividualRankingTime.h"
#include "game/data/town/buildings/BeautyShopData.h"
#include "game/data/town/buildings/LandmarkData.h"
#include "game/data/town/buildings/ShopData.h"
#include "game/data/town/production/FarmData.h"
#include "game/data/town/production/RanchData.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/interaction/TargetActionBase.h"
#include "game/interaction/placement/UIStatePlaceOutdoorSelect.h"
#include "game/interaction/placement/indoor/UIStatePlaceIndoorSelect.h"
#include "game/services/SoundManager.h"
#include "game/tutorial/CutsceneManager.h"
#include "game/tutorial/scripts/T_IndividualRanking.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/backscreens/BackscreenEmpty.h"
#include "game/ui/screens/actionmenu/TargetActionWidget.h"
#include "game/ui/screens/facility/FieldPointLockWidget.h"
#include "game/ui/screens/facility/LevelLockWidget.h"
#include "game/ui/screens/farm/CropInfoWidget.h"
#include "game/ui/screens/farm/CropSeedWidget.h"
#include "game/ui/screens/fishing/FishingRodWidget.h"
#include "game/ui/screens/guild/fields/GuildCropInfoWidget.h"
#include "game/ui/screens/guild/fields/GuildCropSeedWidget.h"
#include "game/ui/screens/pets/PetFeedWidget.h"
#include "game/ui/screens/pets/PetInfoWidget.h"
#include "game/ui/screens/ranking/DeliverWidget.h"
#include "game/ui/screens/town/UnderconstructionWidget.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/helpers/Identity.h"
#include "game/world/objects/PhysicalObject.h"
#include "game/world/ranches/LivestockKinds.h"
#include "game/world/traits/TraitTouchable.h"
#include "schema/design/Building.h"
#include "schema/design/Livestock.h"

#include <algorithm>

using engine::SceneObject;

namespace {

constexpr std::string_view kActionMenu = TargetActionWidget::kID;

// The screens beside a touched object. They are hidden when the object is deselected.
constexpr std::string_view kWidgetsAtTarget[] = {BackscreenEmpty::kID,         kActionMenu,
                                                 CropSeedWidget::kID,          CropInfoWidget::kID,
                                                 PetFeedWidget::kID,           PetFeedCoolTimeWidget::kID,
                                                 PetInfoWidget::kID,           FishingRodWidget::kID,
                                                 LevelLockWidget::kID,         FieldPointLockWidget::kID,
                                                 UnderconstructionWidget::kID, GuildCropSeedWidget::kID,
                                                 GuildCropInfoWidget::kID};

// Both long press methods use this list. A kind that is neither here nor in IsMovedIndoors()
// cannot be moved by a long press.
constexpr IdentifierType kMovedOutdoors[] = {
    IdentifierType::Tree,      IdentifierType::House,        IdentifierType::Shop,      IdentifierType::WareHouse,
    IdentifierType::Aquarium,  IdentifierType::BeautyShop,   IdentifierType::Landmark,  IdentifierType::Farm,
    IdentifierType::Ranch,     IdentifierType::FieldDeco,    IdentifierType::Factory,   IdentifierType::SpecialtyMaker,
    IdentifierType::NamePlate, IdentifierType::Facility,     IdentifierType::CraftShop, IdentifierType::FieldPet,
    IdentifierType::PetHouse,  IdentifierType::WorShipStatue};

bool IsMovedOutdoors(IdentifierType kind) { return std::ranges::count(kMovedOutdoors, kind) > 0; }
bool IsMovedIndoors(IdentifierType kind) {
  return kind == IdentifierType::Furniture || kind == IdentifierType::Mannequin;
}

// Whether the building is a placeholder for one that is not open yet.
bool IsPlaceholder(const InstanceID& id) {
  auto building = GetOrNull(DataManager::Instance().Buildings, id);
  auto isDummy = [](const auto& design) { return design && design->Dummy(); };
  // The casts also give nullptr if no building was found, so an unknown id does not count as a
  // placeholder.
  if (auto* shop = dynamic_cast<ShopData*>(building.get())) return isDummy(shop->ShopRef);
  if (auto* salon = dynamic_cast<BeautyShopData*>(building.get())) return isDummy(salon->BeautyShopRef);
  if (auto* landmark = dynamic_cast<LandmarkData*>(building.get())) return isDummy(landmark->LandmarkRef);
  return false;
}

// True only for the NPC of the ranking match, and only while the ranking tutorial is the current
// one. The touch then opens the delivery screen instead of offering actions.
bool IsRankingLessonWith(const SceneObject& target) {
  InstanceID id = Identity::Of(&target);
  return id.idType == IdentifierType::Npc && id.id == IndividualRankingMatch::NpcID &&
         UIManager::Instance().IsTutorialMode() &&
         std::dynamic_pointer_cast<T_IndividualRanking>(CutsceneManager::Instance().GetCurrentTutorial());
}

void OpenRankingDelivery() {
  UIManager::Instance().ChangeToBasicState();
  DeliverWidget::Open();
}

struct SelectSound {
  std::string_view clip;
  float volume = 0;
};

// Chooses the sound of a selection; an empty clip means silence. A farm without a crop gets past
// its own test, finds no ranch and so ends with no sound.
SelectSound SelectSoundOf(const InstanceID& id) {
  DataManager& data = DataManager::Instance();
  if (id.idType == IdentifierType::Factory) return {"3D-Factory-Select", 1};
  if (id.idType == IdentifierType::Farm) {
    auto farm = GetOrNull(data.Farms, id.id);
    if (farm && farm->HasCrop()) return {"3D-Crop-Select", 0.5f};
  }
  auto ranch = id.idType == IdentifierType::Ranch ? GetOrNull(data.Ranches, id.id) : nullptr;
  if (ranch && ranch->RanchRef) return {CallOfRanch(ranch->RanchRef->Type()), 0.7f};
  return {};
}

}  // namespace

ActionState TargetActionController::QueryAvailableActions(const engine::Ray& inputRay,
                                                          const engine::Vector3& inputScreenPos,
                                                          engine::Ref<engine::SceneObject>& target) {
  auto* touchable = target ? target->GetComponent<TraitTouchable>() : nullptr;
  // This return and the next one leave AvailableActions as the previous query filled it, so
  // callers must go by the returned state.
  if (!touchable || !touchable->touchable) return ActionState::Unavailable;
  if (IsRankingLessonWith(*target)) {
    OpenRankingDelivery();
    return ActionState::Unavailable;
  }

  AvailableActions.clear();
  for (auto& place : Actions) {
    auto action = place;
    // The target is the caller's own reference. If FilterTarget() replaces it, the later actions
    // and the caller see the new object too, so the identity is looked up again for each action.
    engine::Ref<Identity> identity = target ? target->GetComponent<Identity>() : nullptr;
    action->FilterTarget(target, identity);
    ActionState state = action->UpdateTarget({inputRay, inputScreenPos, target, identity});
    bool runsAtOnce = state == ActionState::RunAsDefault;
    // If the offers are Active, RunAsDefault and Inactive in this order, the second is skipped and
    // the menu gets the first and the third. If RunAsDefault comes first, it is the only action
    // and ends the search.
    if (state == ActionState::Unavailable || (runsAtOnce && !AvailableActions.empty())) continue;
    // The list gets a fresh action for the next touch, while the offered one keeps its target and
    // state. Actions in the list must therefore override NewInstance(), because the nullptr from
    // TargetActionBase would be called in the next query.
    place = action->NewInstance();
    AvailableActions.push_back(action);
    if (runsAtOnce) return state;
  }
  // Active only means that there is something to show: a result with nothing but Inactive actions
  // gives it too.
  return AvailableActions.empty() ? ActionState::Unavailable : ActionState::Active;
}

void TargetActionController::OnSelect(SceneObject* target) {
  InstanceID id = Identity::Of(target);
  if (SelectSound sound = SelectSoundOf(id); !sound.clip.empty()) {
    SoundManager::Instance().PlayGameObject(-1, sound.clip, sound.volume, false, target);
  }

  // Players who have not paid the rent of their land can still open the menus of the house and the guild board.
  WidgetManager& widgets = WidgetManager::Instance();
  bool isAlwaysOpen = id.idType == IdentifierType::House || id.idType == IdentifierType::GuildBoard;
  if (isAlwaysOpen || !widgets.CheckNFLPastDue()) {
    widgets.Show(kActionMenu, target);
    widgets.Show(BackscreenEmpty::kID);
  }

  if (auto& camera = GameManager::Scene->CameraController) {
    auto* physical = target->GetComponent<PhysicalObject>();
    camera->SetLookAtTarget(physical ? physical->GetTargetLookAtPosition() : target->Position());
  }
}

void TargetActionController::OnDeselect() {
  if (auto& camera = GameManager::Scene->CameraController) camera->ReleaseLookAtTarget();
  HideActionMenu();
}

void TargetActionController::OnClick(const std::shared_ptr<ITargetAction>& action) {
  // Hidden first, so that a screen from kWidgetsAtTarget stays open if Run() shows it.
  HideActionMenu();
  action->Run();
}

// Runs an action on an object without a touch. UpdateTarget() comes first because it sets the
// state and the context that Run() may need, and a locked or unavailable action is not run.
// FilterTarget() is not called, so the caller must pass the object that the action itself expects.
void TargetActionController::RunAction(const std::shared_ptr<ITargetAction>& action, SceneObject* target) {
  InputTarget input{.target = target, .identity = target ? target->GetComponent<Identity>() : nullptr};
  input.inputRay.direction = {};
  ActionState offer = action->UpdateTarget(input);
  if (offer == ActionState::Active || offer == ActionState::RunAsDefault) action->Run();
}

bool TargetActionController::IsButtonActive() const {
  auto* buttons = WidgetManager::Instance().Get<WidgetBaseEx>(kActionMenu);
  return buttons && buttons->IsExpanded();
}

// Hides the whole list and not just the menu, since another screen may have taken the menu's place
// beside the object.
void TargetActionController::HideActionMenu() {
  for (std::string_view widget : kWidgetsAtTarget) WidgetManager::Instance().Hide(widget);
}

bool TargetActionController::CanHandleLongPress(SceneObject* target) const {
  InstanceID id = Identity::Of(target);
  // Houses are refused here although kMovedOutdoors contains them.
  if (!DataManager::Instance().IsInMyTown() || id.idType == IdentifierType::House) return false;
  return IsMovedIndoors(id.idType) || (IsMovedOutdoors(id.idType) && !IsPlaceholder(id));
}

// Does not repeat the tests for the player's own town, houses and placeholders, so
// CanHandleLongPress() has to be asked first. Unpaid rent stops the moving of outdoor objects, but
// not of furniture and mannequins.
void TargetActionController::HandleLongPress(SceneObject* target) {
  IdentifierType kind = Identity::Of(target).idType;
  UIManager& ui = UIManager::Instance();
  if (IsMovedIndoors(kind)) {
    ui.ChangeState(std::make_shared<UIStatePlaceIndoorSelect>(target->GetComponent<Identity>(), false, false));
  } else if (IsMovedOutdoors(kind) && !WidgetManager::Instance().CheckNFLPastDue()) {
    ui.ChangeState(std::make_shared<UIStatePlaceOutdoorSelect>(target->GetComponent<Identity>(), false));
  }
}

// Returns the first match from Actions, or nullptr if there is none. Offered actions have moved to
// AvailableActions, so this one may have no target yet; RunAction() can give it one.
std::shared_ptr<ITargetAction> TargetActionController::GetAction(ActionButtonID id) const {
  auto found = std::ranges::find(Actions, id, [](auto& action) { return action->ButtonID(); });
  return found == Actions.end() ? nullptr : *found;
}
