/*
 * Loads the model of a pet's house and manages the two marks over it. The controller sets
 * ShowPetCare, ShowHelperInfo and HelperId, and InitPetHouseTopObject brings the marks in line
 * with them: the care mark is created once and then shown or hidden, while the helper's widget is
 * discarded when there is no helper. OnSetupModel does this for a new model, and OnFreeModel
 * removes the marks and clears the fields.
 */
#include "game/characters/pets/PetHouseObject.h"

#include "engine/scene/Declare.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/core/pools/PooledObjects.h"
#include "game/foundation/scene/Discard.h"
#include "game/ui/framework/UIManager.h"
#include "game/world/effects/icons/UIPropProfile.h"
#include "game/world/effects/icons/UIPropTweenShowHide.h"

static const engine::Declares<PetHouseObject, ModelHolder> declaredPetHouseObject("PetHouseObject");

namespace {
constexpr std::string_view kCareMarkPlace = "position_SocialCare01";
}

void PetHouseObject::SetResourceInfo(int bundle, std::int32_t refID, std::string resName) {
  bundleNumber = bundle;
  modelID = refID;
  modelName = std::move(resName);
}

engine::SceneObject* PetHouseObject::CreateModel() {
  return ResourceHelper::CreatePetHouse(bundleNumber, modelID, modelName, object);
}

std::int64_t PetHouseObject::CreateModelAsync(LoadHandler handler) {
  return ResourceHelper::CreatePetHouseAsync(bundleNumber, modelID, modelName, object, std::move(handler));
}

void PetHouseObject::DestroyModel(engine::SceneObject* model) { ResourceHelper::DestroyPetHouse(modelID, model); }

void PetHouseObject::OnSetupModel() {
  InitPetHouseTopObject();
  // The bowl starts empty. ShowFood and ShowLuxaryFood take effect only after this step, since it
  // hides both foods.
  HideFood();
}

void PetHouseObject::OnFreeModel() {
  // The subscription goes first, because its callback works on petCareObject, which is discarded
  // below.
  watchingState_ = {};
  Discard(helperWidget);
  Discard(petCareObject);
  // The fields are cleared as well, so the next model starts without marks until the controller
  // sets them again.
  ShowPetCare = ShowHelperInfo = false;
  HelperId = 0;
}

void PetHouseObject::InitPetHouseTopObject() {
  SetPetCareObject();
  SetHelpedUser();
}

void PetHouseObject::SetPetCareObject() {
  // A place is looked up only if the mark is wanted and does not exist yet. So repeated calls
  // create no second mark and no second subscription.
  if (engine::SceneObject* place =
          ShowPetCare && !petCareObject ? GOHelper::FindChild(object, kCareMarkPlace) : nullptr) {
    petCareObject = ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::FX, "PET_FX_Care01", place);
    // The mark's visibility also depends on the UI state, so it has to be updated when that
    // changes and not only when the pet's data does.
    watchingState_ = UIManager::Instance().State.Subscribe([this](UIState) { UpdateCareMark(); });
  }
  UpdateCareMark();
}

void PetHouseObject::UpdateCareMark() {
  if (!petCareObject) return;
  // The mark is hidden in the bird's-eye view even if care is needed. It is kept rather than
  // discarded, so it can return when the view changes back.
  GOHelper::GetOrAddComponent<UIPropTweenShowHide>(petCareObject.Get())
      ->UpdateVisibility(ShowPetCare && UIManager::Instance().State.Value() != UIState::BirdsEyeView);
}

void PetHouseObject::SetHelpedUser() {
  if (!ShowHelperInfo || HelperId == 0) return Discard(helperWidget);
  // With a widget already there, `place` stays nullptr and no second one is spawned.
  engine::SceneObject* place = helperWidget ? nullptr : GOHelper::FindChild(object, kCareMarkPlace);
  if (UIPropProfile* profile = place ? UIPropProfile::Spawn() : nullptr) {
    helperWidget = profile->object;
    profile->SetData(HelperId, place, 0, true, 0, false, false);
  }
}

void PetHouseObject::ShowPetSign(bool active) {
  // This switches the marks' objects on or off and leaves ShowPetCare, ShowHelperInfo and HelperId
  // as they are.
  if (helperWidget) helperWidget->SetActive(active);
  if (petCareObject) petCareObject->SetActive(active);
}

void PetHouseObject::HideFood() {
  SetFood("Pet_food_01", false);
  SetFood("Pet_food_02", false);
}

void PetHouseObject::SetFood(std::string_view name, bool active) {
  // Without a model, or if the model has no child of this name, the call has no effect.
  if (engine::SceneObject* food = Model() ? GOHelper::FindChild(Model(), name) : nullptr) food->SetActive(active);
}
