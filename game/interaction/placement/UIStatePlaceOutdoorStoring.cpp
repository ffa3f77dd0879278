/*
 * Takes the selected outdoor object out of the town, at once or after a yes/no question, and keeps
 * the marks of objects that are to move to another land. The work starts from targetInstance,
 * targetCtrl and targetRefId, so a request is sent while these still name the object. After that
 * targetInstance.id is set to 0 and CancelPlace closes the selection. Stored objects vanish before
 * the answer, and BringBackIfRefused respawns them if the request fails. A statue is left standing
 * instead, so it needs no such way back.
 */
#include "game/data/DataManager.h"
#include "game/data/avatar/GameSessionData.h"
#include "game/data/pets/FieldPetData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageFacilityData.h"
#include "game/data/town/ArtifactData.h"
#include "game/data/town/MovingPropData.h"
#include "game/data/town/TownData.h"
#include "game/data/town/production/TreeData.h"
#include "game/design/BlueprintExtensions.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/interaction/placement/UIStatePlaceOutdoorSelect.h"
#include "game/net/NetMessageContext.h"
#include "game/net/requests/FacilityRequests.h"
#include "game/net/requests/FactoryRequests.h"
#include "game/net/requests/FarmRequests.h"
#include "game/net/requests/FieldDecoRequests.h"
#include "game/net/requests/PetRequests.h"
#include "game/net/requests/RanchRequests.h"
#include "game/net/requests/SpecialtyMakerRequests.h"
#include "game/net/requests/TreeRequests.h"
#include "game/net/requests/Unanswered.h"
#include "game/net/requests/WorshipStatueRequests.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/world/buildings/BuildingController.h"
#include "game/world/buildings/BuildingManager.h"
#include "game/world/decorations/FloorTileController.h"
#include "game/world/fields/TreeController.h"
#include "game/world/workshops/FactoryManager.h"
#include "game/world/workshops/SpecialtyMakerManager.h"
#include "schema/design/Artifact.h"
#include "schema/design/Constant.h"
#include "schema/design/Pet.h"
#include "schema/text/Item.h"
#include "schema/text/World.h"

#include <algorithm>

namespace {

MovingPropData& MarkedForMoving() { return *DataManager::Instance().GameSession->MovingProps; }

// An empty pointer or an object of another class fails the cast and is passed over, so callers can
// hand in a failed search or an expired target unchecked.
void ShowMovingSign(const std::shared_ptr<GridObjectController>& thing, bool active) {
  if (auto* outdoors = dynamic_cast<OutdoorGridObjectController*>(thing.get())) outdoors->MovingPropSign(active);
}

// Returns the object that shows the sign for being moved to another land. For a pet that is its house.
std::shared_ptr<GridObjectController> FindSignBearer(const InstanceID& id) {
  using enum IdentifierType;
  // These types are looked up in BuildingManager, those in kOthers through OutdoorKind.
  constexpr IdentifierType kBuildings[] = {House, WareHouse, Aquarium, CraftShop};
  constexpr IdentifierType kOthers[] = {Ranch,     FieldDeco, Factory,  SpecialtyMaker,
                                        NamePlate, Facility,  FieldPet, PetHouse};
  if (std::ranges::count(kBuildings, id.Type())) return BuildingManager::Instance().Ctrls.Find(id);
  // A type in neither list, such as Tree or Farm, has no sign. The check stands before
  // OutdoorKind::Of so that the lookup is made for listed types alone.
  if (!std::ranges::count(kOthers, id.Type())) return nullptr;
  OutdoorKind::Thing thing = OutdoorKind::Of(id.Type()).Find(id);
  return thing.Follower ? thing.Follower : thing.Ctrl;
}

// An object that is stored leaves the town before the servers answer. This brings it back if they refuse.
void BringBackIfRefused(const NetworkHelper::Context& request, InstanceID id) {
  // The id is captured as a copy, because targetInstance has long been cleared when the answer
  // arrives.
  auto bringBack = [id](const std::string& result) {
    const OutdoorKind& kind = OutdoorKind::Of(id.Type());
    // If an object with this id is in the town again, a second one must not be spawned beside it.
    if (result == "Success" || kind.Find(id).Ctrl) return;
    // The player may already hold a new object of the same kind. Its preview is removed first, because the manager
    // would turn it into the object that comes back.
    if (kind.Find({id.Type()}).Ctrl) UIManager::Instance().ChangeToBasicState();
    kind.Respawn(id.No());
  };
  // The same function serves both cases, so a request that gets no answer goes through the same
  // steps as one that is answered.
  NetworkHelper::WhenUnanswered(request->Then(bringBack), [bringBack] { bringBack(""); });
}

}  // namespace

// The cases that break send their request and share FinishStoring. The cases that return end on
// their own, because storing may be turned down first (facility, pet) or the object has to stay
// for now (statue). With number 0 there is no placed object to put away, and nothing happens.
void UIStatePlaceOutdoorSelect::RetrievalProp() {
  auto number = static_cast<std::int32_t>(targetInstance.No());
  if (number == 0 || targetCtrl.expired()) return;
  switch (targetInstance.Type()) {
    case IdentifierType::FieldDeco:
      BringBackIfRefused(NetworkHelper::SendFieldDecoRemove(number), targetInstance);
      break;
    case IdentifierType::SpecialtyMaker:
      BringBackIfRefused(NetworkHelper::SendSpecialtyMakerRemove(number), targetInstance);
      break;
    case IdentifierType::NamePlate:
      BringBackIfRefused(NetworkHelper::SendNamePlateRemove(number), targetInstance);
      break;
    case IdentifierType::Facility:
      return StoreFacility();
    case IdentifierType::FieldPet:
    case IdentifierType::PetHouse:
      return StorePet();
    case IdentifierType::WorShipStatue:
      return StoreStatue();
    default:
      return;
  }
  FinishStoring();
}

// Ends storing once the request is sent. It works on a copy of the id, so the despawn and the
// unmarking do not depend on what LetGo does to the selection. A kind without a Despawn function
// is just let go and unmarked.
void UIStatePlaceOutdoorSelect::FinishStoring() {
  InstanceID stored = targetInstance;
  LetGo();
  if (auto despawn = OutdoorKind::Of(stored.Type()).Despawn) despawn(stored);
  // Without this, ShowMovingProps would go on looking for an object that has left the town.
  MarkedForMoving().RemoveMovingData(stored);
  targetInstance.id = 0;
  CancelPlace();
}

// What counts is the sum of the pieces, not the number of designs: with 3 of one design and 2 of
// another, stored is 5. A capacity of 5 then refuses the next piece, a capacity of 6 still takes
// it. On refusal the object stays selected and its buttons return.
void UIStatePlaceOutdoorSelect::StoreFacility() {
  const StorageFacilityData& storage = *Me().Facility;
  std::int32_t stored = 0;
  for (const auto& [design, item] : storage.Items) stored += item->Count;
  if (stored >= storage.Capacity.Value()) {
    WidgetManager::Instance().Alert(AlertMessageType::Prohibition, "Facility_Alert_Full");
    return ShowButtons();
  }
  BringBackIfRefused(NetworkHelper::SendFacilityInvenAdd(targetInstance.No(), targetRefId), targetInstance);
  FinishStoring();
}

// A pet with a HelperId other than 0 stays where it is, and the selection is closed rather than
// offered again. A pet without an entry in FieldPets passes this check, and its request is sent.
void UIStatePlaceOutdoorSelect::StorePet() {
  auto number = static_cast<std::int32_t>(targetInstance.No());
  auto pet = GetOrNull(DataManager::Instance().FieldPets, number);
  if (pet && pet->HelperId != 0) {
    WidgetManager::Instance().Alert(AlertMessageType::Guidance, "Pet_CannotCollect");
    return CancelPlace();
  }
  BringBackIfRefused(NetworkHelper::SendFieldPetRemove(number), targetInstance);
  FinishStoring();
}

// The statue stays in the town until the servers have answered.
void UIStatePlaceOutdoorSelect::StoreStatue() {
  // Has to run first, since it finds the mark and the sign through targetInstance, which is
  // cleared below.
  SelectMovingProp(false);
  NetworkHelper::SendActivityBuildingRemoveReq(static_cast<std::int32_t>(targetInstance.No()), targetRefId);
  targetInstance.id = 0;
  CancelPlace();
}

// Asks the player and runs onYes on agreement. The id is cleared after onYes and not before,
// because onYes may still need the selection, as SelectMovingProp does. A "no" leaves the
// selection as it was and shows the buttons again.
void UIStatePlaceOutdoorSelect::Confirm(std::string title, std::string message, Core::Action<> onYes) {
  Ask(std::move(title), std::move(message), [this, onYes](bool agrees) {
    if (!agrees) return ShowButtons();
    onYes();
    targetInstance.id = 0;
    CancelPlace();
  });
}

// Works for floor tiles alone; for another target or an expired one the cast gives null. The
// request carries the id of the design and no instance number. The handler holds the design
// itself, so it does not have to reach the tile again when the player answers.
void UIStatePlaceOutdoorSelect::RetrievalPropsByID() {
  auto tile = std::dynamic_pointer_cast<FloorTileController>(targetCtrl.lock());
  if (!tile || targetInstance.No() == 0) return;
  auto design = tile->Data->ArtifactRef;
  Confirm({}, StringUtil::GetUIString("RemoveProp_Artifact_Msg") + BlueprintExtensions::L10N(design)->ExtName(),
          [design] { NetworkHelper::SendFieldDecoRemoveByRef(design->ID()); });
}

void UIStatePlaceOutdoorSelect::RemoveSelectedOutsideItem() {
  using namespace NetworkHelper;
  using Number = std::int32_t;
  // One row for each type that is removed after a question. The functions capture nothing, which
  // lets them fit a plain function pointer in a constexpr table. To support another type, add a
  // row.
  static constexpr struct Removal {
    IdentifierType type;
    const char *title, *message;
    void (*send)(Number number, std::int32_t refID);
  } kRemovals[] = {
      {IdentifierType::Tree, "RemoveProp_Tree_Title", "RemoveProp_Tree_Msg",
       [](Number number, std::int32_t refID) { SendTreeRemove({number}, {refID}, {}); }},
      {IdentifierType::Ranch, "RemoveProp_Ranch_Title", "RemoveProp_Ranch_Msg",
       [](Number number, std::int32_t refID) { SendRanchRemove(number, refID); }},
      {IdentifierType::Factory, "RemoveProp_Factory_Title", "RemoveProp_Factory_Msg",
       [](Number number, std::int32_t refID) { SendFactoryRemove(number, refID); }},
      {IdentifierType::Farm, "RemoveProp_Farm_Title", "RemoveProp_Farm_Msg",
       [](Number number, std::int32_t) { SendFarmRemove(number); }},
  };

  if (targetInstance.No() == 0 || targetCtrl.expired()) return;
  // A statue has no row in the table and goes without a question, on the same path as in
  // RetrievalProp.
  if (targetInstance.Type() == IdentifierType::WorShipStatue) return StoreStatue();
  auto* removal = std::ranges::find(kRemovals, targetInstance.Type(), &Removal::type);
  if (removal == std::end(kRemovals)) return;

  // Only the question about a tree names a price. Removing a dead tree is free.
  auto tree = std::dynamic_pointer_cast<TreeController>(targetCtrl.lock());
  // For a ranch, factory or farm the cast gives null, so the constant is passed along although
  // their texts do not show it. The price serves the question and is not part of the request.
  auto price = tree && tree->Data->IsWilted() ? 0 : ConstantOf(Kivra::Blueprint::ConstantType::TreeRemoveGold);
  // Number and design are copied when the question is asked, so the request names the object the
  // question was about. The pointer to the row stays valid because the table is static.
  Confirm(StringUtil::GetUIString(removal->title), StringUtil::GetUIString(removal->message, std::to_string(price)),
          [this, removal, number = static_cast<Number>(targetInstance.No()), refID = targetRefId] {
            SelectMovingProp(false);
            removal->send(number, refID);
          });
}

// Marks or unmarks the selected object and switches its sign to match. A pet differs twice: its
// design comes from its own data instead of targetRefId, and the sign is on followCtrl.
void UIStatePlaceOutdoorSelect::SelectMovingProp(bool active) {
  DataManager& data = DataManager::Instance();
  const InstanceID& id = targetInstance;
  std::int32_t refID = targetRefId;
  bool isPet = id.Type() == IdentifierType::FieldPet || id.Type() == IdentifierType::PetHouse;
  if (isPet) {
    auto pet = GetOrNull(data.FieldPets, static_cast<std::int32_t>(id.No()));
    // Without data or a design for the pet, neither the mark nor the sign changes, whether active
    // is true or false.
    if (!pet || !pet->PetRef) return;
    refID = pet->PetRef->ID();
  }
  // The mark records the town the object stands in, which ShowMovingProps compares with the
  // current town.
  active ? MarkedForMoving().InsertMovingData(id, data.Town->TownRefID, refID) : MarkedForMoving().RemoveMovingData(id);
  ShowMovingSign((isPet ? followCtrl : targetCtrl).lock(), active);
}

// Switches the signs of the objects marked in this town. Marks from other towns stay in the list
// but are skipped.
void UIStatePlaceOutdoorSelect::ShowMovingProps(bool active) {
  const auto& town = DataManager::Instance().Town;
  for (const auto& [id, marked] : MarkedForMoving().Infos) {
    if (town && marked->TownRef == town->TownRefID) ShowMovingSign(FindSignBearer(id), active);
  }
  // These widgets are switched the opposite way, so they are hidden while the signs are shown.
  // This happens even if nothing is marked.
  FactoryManager::Instance().ShowCompleteWidget(!active);
  SpecialtyMakerManager::Instance().ShowCompleteWidget(!active);
}
