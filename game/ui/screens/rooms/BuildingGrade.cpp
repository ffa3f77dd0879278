/*
 * Turns the design tables of houses, shops, aquariums and beauty shops into one common
 * BuildingGrade, and sends the request that upgrades a building. Of() and After() pick the table
 * by type and pass the design to DescribeGrade(), which copies the fields that this kind of design
 * has. SendUpgrade() locks the building first and leaves the unlocking to the request, so that a
 * second upgrade cannot start before the answer. After a successful house upgrade,
 * CelebrateHouse() may play the effect and offer a picture.
 */
#include "game/ui/screens/rooms/BuildingGrade.h"

#include "engine/widgets/controls/Button.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/core/events/WorldEventManager.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/Prices.h"
#include "game/data/town/buildings/HouseData.h"
#include "game/design/BlueprintExtensions.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/net/requests/AquariumRequests.h"
#include "game/net/requests/BeautyShopRequests.h"
#include "game/net/requests/Guard.h"
#include "game/net/requests/HouseRequests.h"
#include "game/net/requests/ShopBuildingRequests.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/placement/TFollowObject.h"
#include "game/ui/screens/settings/ExcitingShotWidget.h"
#include "game/ui/screens/shared/ChanceShopCounter.h"
#include "game/world/buildings/BuildingManager.h"
#include "game/world/buildings/HouseController.h"
#include "schema/design/Building.h"
#include "schema/design/ChanceShop.h"
#include "schema/design/Fish.h"
#include "schema/text/World.h"

namespace {

// The design types differ in their members, so each `requires` test compiles its block only for
// types that have the member, and the other fields keep their defaults. A type without Price()
// thus gives a Price of 0, which BuildingUpgradeReqWidget takes as a cost in materials.
template <class Design>
std::optional<BuildingGrade> DescribeGrade(const std::shared_ptr<Design>& design) {
  using namespace Kivra::Blueprint;
  if (!design) return {};
  BuildingGrade grade;
  auto texts = BlueprintExtensions::L10N(design);
  grade.ID = design->ID();
  grade.BundleNumber = design->BundleNumber();
  grade.LevLimit = design->LevLimit();
  if (texts) grade.Name = texts->ExtName();
  if constexpr (std::is_same_v<Design, Kivra::Blueprint::House>) {
    if (texts) grade.Desc = texts->Description();
    grade.Exterior = design->Name();
    // If the name has no underscore, rfind() returns npos, npos + 1 wraps to 0, and the whole name
    // becomes the size.
    grade.Size = design->InteriorName().substr(design->InteriorName().rfind('_') + 1);  // "6x6" of "Room_Interior_6x6"
  } else {
    if (texts) grade.Desc = texts->Desc();
    grade.Exterior = design->Exterior();
  }
  if constexpr (requires { design->Material1(); }) grade.Materials = MaterialList::Of(*design).WithoutGaps();
  if constexpr (requires { design->Price(); }) grade.Price = design->Price();
  if constexpr (requires { design->StandCount(); }) grade.StandCount = design->StandCount();
  // A type that has Dummy() must have QuestLimit() too, or this block does not compile.
  if constexpr (requires { design->Dummy(); }) {
    grade.Dummy = design->Dummy();
    grade.QuestLimit = design->QuestLimit();
  }
  if constexpr (requires { design->SeaFishTank(); }) {
    grade.RiverFishTank = design->RiverFishTank();
    grade.SeaFishTank = design->SeaFishTank();
  }
  return grade;
}

// Scans the table for the design one grade higher in the same group: from grade 2 it returns grade
// 3, and from the last grade nothing. If refID is unknown, `design` is null, no record matches,
// and the result is empty as well.
template <class Table>
std::optional<BuildingGrade> DescribeNextInGroup(const Table& table, std::int32_t refID) {
  auto design = table.Item(refID);
  for (const auto& [id, other] : table.Records()) {
    if (design && other->GroupID() == design->GroupID() && other->Grade() == design->Grade() + 1)
      return DescribeGrade(other);
  }
  return {};
}

// Shows a sign over the house for a while, with which the player can take a picture. It disappears when the player goes
// to another place.
void OfferPicture(engine::SceneObject* house) {
  constexpr float kSeconds = 15;
  engine::SceneObject* sign = house ? WidgetManager::Instance().Spawn("House Picture Sign") : nullptr;
  if (!sign) return;
  auto* place = sign->GetComponent<TFollowObject>();
  place->SetTarget(house);
  sign->At<engine::Button>("Child")->onClick.Add([sign] {
    sign->Destroy();
    ExcitingShotWidget::Open(ExcitingShotWidget::ExcitingShotType::HouseUpgrade);
  });
  auto leave = [sign] { sign->Destroy(); };
  // The sign goes away on a touch, before a change of scene or after kSeconds, whichever comes
  // first. The subscription ends with a component of the sign, so that `leave` does not run for a
  // sign that is already destroyed.
  WorldEventManager::Instance().OnScenePrepareAsObservable().Subscribe(leave).EndWith(place);
  sign->Destroy(kSeconds);
}

// Runs once the house upgrade has succeeded. The counter is reset before the house is looked up,
// so that this happens even if no house is found. Newcomers get the effect but no offer of a
// picture.
void CelebrateHouse(bool withFilm) {
  ChanceShopCounter::Reset(Kivra::Blueprint::ChanceShopAction::HouseUpgrade);
  auto house = BuildingManager::Instance().FindHouse();
  if (!house) return;
  if (withFilm) house->UpgradeFx();
  if (!Me().IsNewcomer()) OfferPicture(house->GetSceneObject());
}

}  // namespace

std::optional<BuildingGrade> BuildingGrade::Of(IdentifierType type, std::int32_t refID) {
  const auto& tables = Designs();
  if (type == IdentifierType::House) return DescribeGrade(tables.House->Item(refID));
  if (type == IdentifierType::Shop) return DescribeGrade(tables.Shop->Item(refID));
  if (type == IdentifierType::Aquarium) return DescribeGrade(tables.Aquarium->Item(refID));
  if (type == IdentifierType::BeautyShop) return DescribeGrade(tables.BeautyShop->Item(refID));
  return {};
}

std::optional<BuildingGrade> BuildingGrade::After(IdentifierType type, std::int32_t refID) {
  const auto& tables = Designs();
  if (type == IdentifierType::House) return DescribeNextInGroup(*tables.House, refID);
  if (type == IdentifierType::Aquarium) return DescribeNextInGroup(*tables.Aquarium, refID);
  if (type == IdentifierType::BeautyShop) return DescribeNextInGroup(*tables.BeautyShop, refID);
  // Shops are looked up by shop type and grade, not by group. Types that have no table here also
  // reach this line, with a null `shop`, and get an empty result.
  auto shop = type == IdentifierType::Shop ? tables.Shop->Item(refID) : nullptr;
  return DescribeGrade(shop ? DataHelper::GetNextGradeShop(shop->ShopType(), shop->Grade()) : nullptr);
}

std::shared_ptr<engine::Texture> BuildingGrade::Icon() const {
  return ResourceHelper::GetBuildingExteriorIconTextureByName(BundleNumber, Exterior);
}

std::shared_ptr<BuildingData> BuildingGrade::FindBuilding(IdentifierType type, std::int64_t buildingId) {
  DataManager& data = DataManager::Instance();
  return type == IdentifierType::House ? data.GetHouse() : GetOrNull(data.Buildings, InstanceID{type, buildingId});
}

bool BuildingGrade::SendUpgrade(const std::shared_ptr<BuildingData>& building, std::int32_t nextRefId) {
  // Once TryLock() has succeeded, every branch below must see to it that its request releases the
  // lock, or the building would stay locked.
  if (!building || !building->TryLock()) return false;
  IdentifierType type = building->BuildingId.Type();
  if (type == IdentifierType::House) {
    // StillHere() is called when the request is sent, but its result is asked only when the answer
    // comes. The effect is therefore skipped if the player has moved on in the meantime.
    auto celebrate = [isStillHere = UIManager::Instance().StillHere()] { CelebrateHouse(isStillHere()); };
    NetworkHelper::SendHouseUpgrade(nextRefId)->Unlock(building)->OnSuccess(celebrate);
  } else if (type == IdentifierType::Aquarium) {
    NetworkHelper::SendAquariumUpgrade(nextRefId)->Unlock(building);
  } else if (type == IdentifierType::Shop) {
    // A shop is named by its building number alone. Only the house and aquarium requests carry
    // nextRefId, so callers may pass 0 for the other types.
    NetworkHelper::SendShopUpgrade(static_cast<std::int32_t>(building->BuildingId.No()))->Unlock(building);
  } else {
    // The guard takes over the unlocking here, and OnAlways releases it after a failure too. This
    // branch also receives any type that is not tested above.
    auto unlock = [guard = NetworkHelper::Guard(building)] { guard.Release(); };
    NetworkHelper::SendBeautyShopUpgrade(GOAction<>::New()->OnAlways(unlock), {});
  }
  // True means that the request is on its way, not that the upgrade has succeeded.
  return true;
}
