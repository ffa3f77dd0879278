/*
 * Fills the aquarium with fish, visitors and the pictures of helpers. OnSpawned brings them in,
 * and OnFree sends the visitors away and removes the pictures before the base class frees the
 * room. Room() searches for the IndoorAquarium on each call, and work that needs it is skipped
 * while there is none. The visitors in Data->VisitorList carry the reward, and their shares add up
 * to exactly the coins that were calculated.
 */
#include "game/world/rooms/AquariumInteriorController.h"

#include "engine/animation/Animation.h"
#include "engine/math/Random.h"
#include "game/core/jobs/JobHelper.h"
#include "game/data/DataManager.h"
#include "game/data/player/Prices.h"
#include "game/data/town/buildings/VisitorData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/scene/Discard.h"
#include "game/npc/agents/AgentManager.h"
#include "game/npc/agents/NTAgentHelper.h"
#include "game/world/effects/icons/UIPropProfile.h"
#include "game/world/fish/AquaFishManager.h"
#include "game/world/helpers/GOHelper.h"
#include "game/world/helpers/Identity.h"
#include "game/world/rooms/IndoorAquarium.h"
#include "game/world/rooms/InteriorObject.h"
#include "schema/design/Npc.h"
#include "schema/wire/Fish.h"

namespace {

constexpr int kSmallestTip = 10;
constexpr const char* kVisitorAway = "AquariumVisitor_Inactive";

// The job below copies only the pointer `state`, so pass text that outlives this call, such as a
// literal.
void ChangeVisitorState(const VisitorData& visitor, const char* state) {
  InstanceID id{IdentifierType::Npc, visitor.NpcRef->ID(), 0};
  if (!AgentManager::Instance().GetCurrentState(id).empty()) return NTAgentHelper::ChangeState(id, state);
  // If the player signs in inside the aquarium, the agents get their first states a little later. This job changes the
  // state after that.
  JobHelper::PushTown([=] { NTAgentHelper::ChangeState(id, state); });
}

void HideFishFood(const IndoorAquarium& room, IndoorAquarium::Habitat habitat) {
  if (engine::SceneObject* tin = room.GetCurrentFeed(habitat)) tin->SetActive(false);
}

// This routine runs on the room, so it ends when the room is destroyed.
engine::Routine HideFishFoodWhenFed(IndoorAquarium* room, IndoorAquarium::Habitat habitat) {
  // Tested again after each wait, so the loop also ends if the animation is destroyed. If nothing
  // is playing, the tin is hidden without waiting.
  engine::Ref<engine::Animation> feeding = room->GetCurrentAnim(habitat);
  while (feeding && feeding->IsPlaying()) co_yield nullptr;
  HideFishFood(*room, habitat);
}

}  // namespace

IndoorAquarium* AquariumInteriorController::Room() const {
  return interiorObject ? interiorObject->GetComponentInChildren<IndoorAquarium>(true) : nullptr;
}

void AquariumInteriorController::OnLoad() {
  InteriorController::OnLoad();
  if (!interiorObject) return;
  if (Room()) Room()->SetCurrentGrade(Data->BuildingInteriorRef->Grade());
  if (engine::SceneObject* book = GOHelper::FindChild(GetSceneObject(), "Guidebook")) {
    GOHelper::GetOrAddComponent<Identity>(book)->instanceID = {IdentifierType::AquariumTool};
  }
}

void AquariumInteriorController::OnSpawned() {
  SpawnFishes();
  SpawnVisitors();
  SpawnHelper(Habitat::River);
  SpawnHelper(Habitat::Sea);
}

void AquariumInteriorController::OnFree() {
  DespawnVisitors();
  DespawnHelper(Habitat::River);
  DespawnHelper(Habitat::Sea);
  InteriorController::OnFree();
}

void AquariumInteriorController::SpawnFishes() {
  for (const auto& fish : Data->FishList) SpawnFish(fish);
}

void AquariumInteriorController::SpawnFish(const std::shared_ptr<Kivra::Fish>& fish) {
  if (Room() && fish) AquaFishManager::Instance().Spawn(fish, Room()->GetCurrentCollider(fish->Habitat()));
}

void AquariumInteriorController::DespawnFish(std::int32_t fishID) {
  AquaFishManager::Instance().Despawn({IdentifierType::AquaFish, fishID});
}

void AquariumInteriorController::SpawnVisitors() {
  // Emptied before the checks, so that an early return leaves no old visitors for DespawnVisitors.
  Data->VisitorList.clear();
  const auto& design = Data->BuildingInteriorRef;
  if (!design || !DataManager::Instance().IsInMyTown()) return;
  int coins = DataHelper::CalcAquariumReward(Data->RemainFishReward, Data->FishRewardStartAt, Data->FishRewardPerTime,
                                             design->CoinLimit());
  if (coins < kSmallestTip) return;

  std::vector<std::int32_t> candidates;
  for (const auto& [id, npc] : Designs().Npc->Records()) {
    // Only townsfolk who are away from the aquarium by default can be chosen as visitors.
    if (npc->DefaultAgentState() == kVisitorAway) candidates.push_back(id);
  }
  auto left = [&] { return static_cast<int>(candidates.size()); };
  // The limit keeps the loop below from drawing from an empty list. If the minimum is not below
  // it, the limit itself is used: a minimum of 5 with 3 candidates gives 3 visitors.
  int most = std::min<int>(design->VisitorMax(), left());
  int count = design->VisitorMin() < most ? engine::RandomRange(int{design->VisitorMin()}, most) : most;
  if (count < 1) return;
  for (; count > 0; --count) {
    auto chosen = candidates.begin() + engine::RandomRange(0, left());
    Data->VisitorList.push_back(std::make_shared<VisitorData>(*chosen));
    // Removes the chosen one, so that nobody comes twice.
    candidates.erase(chosen);
  }

  for (const auto& visitor : Data->VisitorList) {
    if (coins < kSmallestTip) break;
    // With 35 coins, the first visitor may get 20, which leaves 15, and the second 12, which
    // leaves 3. That is less than the smallest tip, so the loop ends. Exactly 10 coins are given
    // whole, because there is no range left to draw from.
    visitor->Coin = coins > kSmallestTip ? engine::RandomRange(kSmallestTip, coins) : coins;
    coins -= visitor->Coin;
  }
  // The rest goes to the first visitor, so no coin is lost; in the example above, 20 becomes 23.
  // The list has at least one entry here, because `count` was at least 1.
  Data->VisitorList.front()->Coin += coins;
  for (const auto& visitor : Data->VisitorList) ChangeVisitorState(*visitor, "AquariumVisitor_Default");
}

void AquariumInteriorController::DespawnVisitors() {
  for (const auto& visitor : Data->VisitorList) ChangeVisitorState(*visitor, kVisitorAway);
}

engine::Ref<engine::SceneObject>& AquariumInteriorController::HelperWidget(Habitat habitat) {
  return habitat == Habitat::River ? riverHelperWidget : seaHelperWidget;
}

// Shows who fed the tank, or removes the picture if there is no helper or no feeding animation. A
// picture that is already there gets the new data, so calling this again does not add a second
// one.
void AquariumInteriorController::SpawnHelper(Habitat habitat) {
  IndoorAquarium* room = Room();
  if (!room) return;
  const auto& tank = habitat == Habitat::River ? Data->RiverFishTank : Data->SeaFishTank;
  engine::Animation* feeding = room->GetCurrentAnim(habitat);
  auto& widget = HelperWidget(habitat);
  if (!tank || tank->HelperId() < 1 || !feeding) {
    DespawnHelper(habitat);
  } else if (auto* profile = widget ? widget->GetComponent<UIPropProfile>() : UIPropProfile::Spawn()) {
    widget = profile->object;
    profile->SetData(tank->HelperId(), feeding->object, 0, false, 0, false, false);
  }
  // Started even without a helper, so that the tin does not stay visible when no feeding is
  // playing.
  room->StartRoutine(HideFishFoodWhenFed(room, habitat));
}

void AquariumInteriorController::DespawnHelper(Habitat habitat) { Discard(HelperWidget(habitat)); }

void AquariumInteriorController::UpdateFeed(Habitat habitat) {
  // Hides the tin at once, without waiting for the feeding animation as the routine does.
  if (Room()) HideFishFood(*Room(), habitat);
}

void AquariumInteriorController::ActiveCamera(Habitat habitat) {
  if (Room()) Room()->ActiveCamera(habitat, Data->BuildingInteriorRef->Grade());
}

void AquariumInteriorController::DeactiveCamera() {
  if (Room()) Room()->DeactiveCamera();
}
