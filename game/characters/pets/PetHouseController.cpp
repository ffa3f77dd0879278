/*
 * Ties the data of a pet's house to its object in the scene and decides which marks belong over
 * it. OnLoad creates the object, gives it its resource and fills in the marks' fields from the pet
 * that has the house's number. Later changes come through ChangeFieldPetHouseState, which reads
 * the pet again and has the object update its marks. While Object is null, the functions for the
 * marks leave the scene alone.
 */
#include "game/characters/pets/PetHouseController.h"

#include "game/core/GameManager.h"
#include "game/core/pools/PooledObjects.h"
#include "game/data/DataManager.h"
#include "game/data/grid/Grid.h"
#include "game/data/pets/FieldPetData.h"
#include "game/data/pets/PetHouseData.h"
#include "game/data/town/TownData.h"
#include "game/design/Contents.h"
#include "game/foundation/VectorExtensions.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/world/CachedSceneObjects.h"
#include "schema/design/Pet.h"
#include "schema/wire/Common.h"

namespace {

const FieldPetData* PetOfHouse(const InstanceID& house) {
  // The pointer is borrowed from the entry in FieldPets, so callers use it at once and do not
  // store it. It is nullptr if no pet has this number.
  return GetOrNull(DataManager::Instance().FieldPets, static_cast<std::int32_t>(house.No())).get();
}

}  // namespace

// The base is initialised before Data, so `data` is still valid when its InstanceID is read. Once
// it has been moved, the body has to use Data.
PetHouseController::PetHouseController(std::shared_ptr<PetHouseData> data)
    : HolderController(data->InstanceID, GridOccupants::Prop), Data(std::move(data)) {
  Placement = PlacementOf(*Data);
}

PlacementData PetHouseController::PlacementOf(const PetHouseData& house) {
  PlacementData placement(true, house.GrPos ? ToGridPos(*house.GrPos) : GridPos(), house.Dir, 0);
  // One cell is the fallback for a house without a known design. A design replaces it with its own
  // area and pivot.
  placement.SetSizeOffset(1, 1, 0, 0);
  if (const auto& design = house.PetHouseRef) placement.SetSizeOffset(design->Area(), design->PivotOffset());
  return placement;
}

void PetHouseController::SetData(std::shared_ptr<PetHouseData> data) {
  Data = std::move(data);
  // The id must change together with the data, because PetOfHouse finds the pet by the number in
  // the id.
  SetID(Data->InstanceID);
}

void PetHouseController::OnLoad() {
  const auto& design = Data->PetHouseRef;
  if (!design) return;
  auto* made = ResourceHelper::CreatePetHouse(-1, 0, "+PetHouse", GameManager::Scene->OutdoorPropGroup.Get());
  if (!made) return;
  Object = GOHelper::GetOrAddComponent<PetHouseObject>(made);
  // CreateModel and CreateModelAsync of the object read these three values, so they are set before
  // Show.
  Object->SetResourceInfo(design->BundleNumber(), design->Group(), design->Exterior());
  Show(design->Group());
  SetNeedHelp();
  SetHelpedUser();
}

void PetHouseController::OnSetGridOccupant() {
  if (Data->PetHouseRef) HolderController::OnSetGridOccupant();
}

void PetHouseController::SetNeedHelp() {
  if (!Object) return;
  DataManager& game = DataManager::Instance();
  const FieldPetData* pet = PetOfHouse(ID());
  // The mark is meant for visitors: the pet must exist and have no helper yet, and the town must
  // be neither the player's own nor the NPC town.
  helpCueVisible = pet && pet->HelperId == 0 && !game.IsInMyTown() && game.Town->ID != GameConfig::Contents::NpcTownID;
  UpdateHelpCue();
}

void PetHouseController::SetHelpedUser() {
  if (!Object) return;
  const FieldPetData* pet = PetOfHouse(ID());
  // The number 0 stands for nobody, so a house without a pet shows no helper.
  Object->HelperId = pet ? pet->HelperId : 0;
  Object->ShowHelperInfo = Object->HelperId != 0;
}

void PetHouseController::ChangeFieldPetHouseState() {
  SetNeedHelp();
  SetHelpedUser();
  // The two calls above only set fields on the object. This one turns them into marks in the
  // scene.
  if (Object) Object->InitPetHouseTopObject();
}

void PetHouseController::ShowPetSign(bool active) {
  if (Object) Object->ShowPetSign(active);
}

void PetHouseController::ShowNeedHelp() {
  helpCueVisible = true;
  UpdateHelpCue();
}

void PetHouseController::HideNeedHelp() {
  helpCueVisible = false;
  UpdateHelpCue();
}

void PetHouseController::UpdateHelpCue() {
  // Only the field changes here. The object reads it in SetPetCareObject, and again when the UI
  // state changes while the mark exists.
  if (Object) Object->ShowPetCare = helpCueVisible;
}
