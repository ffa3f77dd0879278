// The functions that lead to the town's fixed objects, buildings and people.

#include "game/characters/AvatarManager.h"
#include "game/characters/PlayerCharacter.h"
#include "game/characters/camera/CameraController.h"
#include "game/core/GameManager.h"
#include "game/data/DataManager.h"
#include "game/data/town/TownData.h"
#include "game/data/town/WorldSceneData.h"
#include "game/data/town/buildings/AquariumData.h"
#include "game/data/town/buildings/HouseData.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/Contents.h"
#include "game/interaction/guidance/ShortCutGuides.h"
#include "game/npc/NPC.h"
#include "game/npc/NPCManager.h"
#include "game/npc/agents/roles/IndoorStates.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/screens/fishing/PondFishingWidget.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/buildings/AquariumController.h"
#include "game/world/buildings/BeautyShopController.h"
#include "game/world/buildings/BuildingManager.h"
#include "game/world/buildings/HouseController.h"
#include "game/world/buildings/ShopController.h"
#include "game/world/decorations/SiteManager.h"
#include "game/world/fish/Pond.h"
#include "game/world/ground/Ground.h"
#include "game/world/props/AchievementProps.h"
#include "game/world/props/DeliveryPot.h"
#include "game/world/props/GuildProps.h"
#include "game/world/props/OrderBoard.h"
#include "game/world/props/RoadShop.h"
#include "schema/design/Npc.h"

namespace ShortCutHelper {
namespace {

using GameConfig::Contents::TownRefID_Default;

bool IsOutside() { return DataManager::Instance().IsOutdoor(); }
// Also false while no town is loaded, so callers then take the path towards the first town.
bool IsInFirstTown() {
  const auto& town = DataManager::Instance().Town;
  return town && town->TownRefID == TownRefID_Default;
}
bool ToFirstTown(bool dryRun = false) { return UiMultiTown(TownRefID_Default, dryRun); }

// Returns nullptr if the shown land has no such object.
template <class Kind>
engine::SceneObject* FixtureOf(engine::Ref<Kind> Ground::* fixture) {
  // The member pointer picks which object of the ground to look at. A missing ground and an empty
  // reference both give nullptr.
  Ground* ground = GameManager::Scene->GetGround();
  return ground && ground->*fixture ? (ground->*fixture)->object : nullptr;
}

// Returns true without showing anything if the player is already in the shop.
bool ToShop(const std::shared_ptr<BuildingController>& shop) {
  // Without a controller the shop is not on the shown land. Elsewhere this leads to the first
  // town; in the first town itself there is nowhere left to go, so the result is false.
  if (!shop) return !IsInFirstTown() && ToFirstTown();
  if (IsOutside()) return FocusAndSelect(shop->GetSceneObject());
  // Inside another building the ids differ and the result is false, with no arrow to the exit.
  return shop->ID() == DataManager::Instance().GetWorldScene().BuildingID;
}

}  // namespace

// Tries the nearest answer first. An active NPC in the current scene is focused wherever the
// player is. Failing that, the player is led to the first town, then out of the building, and only
// outdoors in the first town to the NPC's workplace.
bool Npc(std::int32_t npcRefID) {
  NPC* npc = NPCManager::Instance().GetNPC(npcRefID);
  if (npc && npc->object->IsActive()) return FocusAndSelect(npc->object);
  if (!IsInFirstTown()) return ToFirstTown();
  if (!IsOutside()) return ShowArrowAtWarp(false);

  auto design = Designs().Npc->Item(npcRefID);
  // A building id below 1 means that the NPC has no workplace to lead to.
  if (!design || design->BuildingID() < 1) return false;
  BuildingManager& buildings = BuildingManager::Instance();
  // A hair designer, recognised by the default agent state, works in the beauty shop, which has
  // its own search function; other NPCs are matched by the shop's RefID.
  std::shared_ptr<BuildingController> workplace =
      design->DefaultAgentState() == NTAgentStateHairDesigner_Default::StateID
          ? buildings.FindBeautyShop()
          : buildings.FindByRefID(IdentifierType::Shop, design->BuildingID());
  return workplace && FocusAndSelect(workplace->GetSceneObject());
}

bool Site() { return IsOutside() && Focus(SiteManager::Instance().GetNotOpenSite()); }

bool Pond() {
  if (!IsInFirstTown()) return ToFirstTown();
  // The fishing screen opens only after the pond was focused, so a failed focus leaves the current
  // screen alone.
  if (!IsOutside() || !Focus(FixtureOf(&Ground::pond))) return false;
  UIManager::Instance().ChangeToGUIView<PondFishingWidget>(
      [](PondFishingWidget& contest) { contest.startTab = PondFishingWidget::kOtherContests; });
  return true;
}

bool BoardOrder() {
  if (!IsInFirstTown()) return ToFirstTown();
  return IsOutside() ? FocusAndSelect(FixtureOf(&Ground::orderBoard)) : ShowArrowAtWarp(false);
}

bool RoadShop() {
  if (!IsInFirstTown()) return ToFirstTown();
  // Indoors this is simply false; unlike BoardOrder, it shows no arrow at the exit.
  return IsOutside() && FocusAndSelect(FixtureOf(&Ground::roadShop));
}

// Leads to the same pot as DeliveryPot, but decides by the town's id, not by whether the land has
// a pot, and selects the pot instead of pointing at it.
bool BoatOrder() {
  if (!IsInFirstTown()) return ToFirstTown();
  return IsOutside() && FocusAndSelect(FixtureOf(&Ground::deliveryPot));
}

// With dryRun the result tells whether there is a way to lead the player, and outdoors the camera
// stays where it is. The flag is passed on to the other two paths.
bool DeliveryPot(bool dryRun) {
  engine::SceneObject* pot = FixtureOf(&Ground::deliveryPot);
  if (!pot) return ToFirstTown(dryRun);
  return IsOutside() ? dryRun || FocusAndPoint(pot) : ShowArrowAtWarp(dryRun);
}

bool Achievement() {
  // Decides by the statue and not by the town's id, so a land that has one is enough.
  engine::SceneObject* statue = FixtureOf(&Ground::achievementStatue);
  if (!statue) return ToFirstTown();
  return IsOutside() ? FocusAndSelect(statue) : ShowArrowAtWarp(false);
}

bool GuildHouse() {
  engine::SceneObject* house = FixtureOf(&Ground::guildHouse);
  if (!house) return ToFirstTown();
  return IsOutside() ? FocusAndPoint(house) : ShowArrowAtWarp(false);
}

bool Fishing(bool dryRun) {
  if (!IsOutside()) return ShowArrowAtWarp(dryRun);
  // The dry run answers before the ground and the player are looked up, so it only says that the
  // player is outdoors.
  if (dryRun) return true;
  Ground* ground = GameManager::Scene->GetGround();
  PlayerCharacter* player = AvatarManager::Instance().GetPlayerCharacter();
  if (!ground || !player) return false;
  engine::Vector2 spot = ground->positionForFishingGuide;
  // The spot is a point on the ground plane, so its y becomes the world's z: (12, 7) turns into
  // (12, 0, 7).
  player->DoFishing(GameManager::Scene->CameraController.Get(), {spot.x, 0, spot.y});
  return true;
}

bool House() {
  auto house = BuildingManager::Instance().FindHouse();
  // Indoors, or on a land without the house, the player is sent to the town recorded in MyHouse. A
  // player without a house gets false.
  if (IsOutside() && house) return FocusAndSelect(house->GetSceneObject());
  const auto& mine = DataManager::Instance().MyHouse;
  return mine && UiMultiTown(mine->TownRefID, false);
}

bool FurnitureShop() { return ToShop(BuildingManager::Instance().FindFurnitureShop()); }
bool EquipmentShop() { return ToShop(BuildingManager::Instance().FindEquipmentShop()); }
bool BeautyShop() { return ToShop(BuildingManager::Instance().FindBeautyShop()); }

bool Aquarium() {
  DataManager& data = DataManager::Instance();
  auto owned = data.GetBuilding<AquariumData>();
  // The town is compared before the indoor check, so a player inside a building of another town is
  // sent to the right town and not just to the door.
  if (owned && owned->TownRefID != data.Town->TownRefID) return UiMultiTown(owned->TownRefID, false);
  if (!IsOutside()) return ShowArrowAtWarp(false);
  auto aquarium = BuildingManager::Instance().FindAquarium();
  return aquarium && FocusAndPoint(aquarium->GetSceneObject());
}

}  // namespace ShortCutHelper
