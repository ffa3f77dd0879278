/*
 * Shows a paper and a dragon for each boat design, where the design with id n uses slot n - 1.
 * DeliveryPot calls UpdateState with its reasons, which refreshes both, while CheckActionMark
 * refreshes the papers alone, as it has no reasons to choose a dragon's move from. The perch's
 * active flag doubles as the memory of whether a dragon is already shown.
 */
#include "game/world/props/DeliveryPotUnbroken.h"

#include "engine/animation/Animation.h"
#include "engine/scene/Declare.h"
#include "game/data/DataManager.h"
#include "game/data/player/ItemCounts.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/BoatData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/foundation/scene/GetOrAddComponent.h"
#include "game/world/props/DeliveryDragon.h"
#include "game/world/props/DeliveryPot.h"
#include "schema/design/Boat.h"
#include "schema/wire/Boat.h"

#include <algorithm>

static const engine::Declares<DeliveryPotUnbroken> declaredDeliveryPotUnbroken("DeliveryPotUnbroken", [](auto& type) {
  type.Field("papers", &DeliveryPotUnbroken::papers);
  type.Field("dragons", &DeliveryPotUnbroken::dragons);
});

static BoatData* BoatOfTown(std::int32_t boatRefID) {
  // The pointer is only borrowed: the boat belongs to the town's data, so it should not be kept
  // beyond the update.
  return GetOrNull(DataManager::Instance().Boats, boatRefID).get();
}

static engine::SceneObject* InBoatSlot(const std::vector<engine::Ref<engine::SceneObject>>& slots, int slot) {
  // There may be more boat designs than slots in the scene; those without a slot give nullptr and
  // are skipped.
  return slot >= 0 && slot < std::ssize(slots) ? slots[slot].Get() : nullptr;
}

void DeliveryPotUnbroken::OnTownLoaded() {
  WatchStorages();
  Watch(DataManager::Instance().BoatUpdatedAt);
}

void DeliveryPotUnbroken::OnDisable() {
  FixedProp::OnDisable();
  // Also makes the perches inactive, so that the next update treats the dragons as not yet shown.
  HideProp();
}

void DeliveryPotUnbroken::HideProp() {
  for (const auto* things : {&papers, &dragons}) {
    for (const auto& thing : *things) {
      if (thing) thing->SetActive(false);
    }
  }
}

void DeliveryPotUnbroken::CheckActionMark() {
  for (const auto& [id, design] : Designs().Boat->Records()) UpdatePaper(id - 1, BoatOfTown(id));
}

void DeliveryPotUnbroken::UpdateState(int reasons) {
  for (const auto& [id, design] : Designs().Boat->Records()) {
    UpdatePaper(id - 1, BoatOfTown(id));
    UpdateDragonState(id - 1, reasons, BoatOfTown(id));
  }
}

bool DeliveryPotUnbroken::ShouldPaperWave(const BoatData& boat) {
  if (boat.BoatState.Value() != Kivra::BoatState::SupplyDone) return false;
  const MyAvatarData& me = Me();
  auto isOpen = [](const auto& box) { return box->BoxState() == Kivra::BoatBoxState::Opened; };
  auto canFill = [&](const auto& box) {
    return DataHelper::IsEnoughOrder(*me.Seed, *me.Stuff, box->ItemRef(), box->ItemCount());
  };
  // In the player's own town, every open box must be one that can be filled; boxes that are not
  // open do not count against it.
  if (IsInMyTown())
    return std::ranges::all_of(boat.BoxList, [&](const auto& box) { return !isOpen(box) || canFill(box); });
  // In another player's town, a single open box is enough if it asks for help, has no helper and
  // can be filled.
  return !IsInNpcTown() && std::ranges::any_of(boat.BoxList, [&](const auto& box) {
    return isOpen(box) && box->HelpState() == Kivra::BoatBoxHelpState::NeedHelp && box->HelperId() == 0 && canFill(box);
  });
}

void DeliveryPotUnbroken::UpdatePaper(int slot, const BoatData* boat) {
  engine::SceneObject* paper = InBoatSlot(papers, slot);
  if (!paper) return;
  paper->SetActive(boat != nullptr);
  auto* wave = boat ? paper->GetComponent<engine::Animation>() : nullptr;
  if (!wave) return;
  if (!ShouldPaperWave(*boat)) {
    wave->Stop();
  } else if (!wave->IsPlaying()) {
    wave->Play();
  }
}

void DeliveryPotUnbroken::UpdateDragonState(int slot, int reasons, BoatData* boat) {
  using Reason = DeliveryPotDirtyReason;
  engine::SceneObject* perch = InBoatSlot(dragons, slot);
  if (!perch) return;
  // The component is added on first use, so the perch object does not need to have it.
  auto* dragon = GOHelper::GetOrAddComponent<DeliveryDragon>(perch);
  // Hiding makes the perch inactive, so a boat that is added later counts as new and can fly in.
  if (!boat) return dragon->Hide();

  if ((reasons & Reason::DragonCall) || boat->BoatState.Value() == Kivra::BoatState::SupplyDone) {
    dragon->PlayDelivering(*boat);
    // The skip is used up by this one call; otherwise the next update would cut the dragon's
    // animation short again.
    boat->CoolTimeSkipped = false;
  } else if (perch->IsActiveSelf()) {
    // The dragon is already there and its boat has not left, so other reasons must not disturb it.
    return;
  } else if (reasons & Reason::SceneChanged) {
    // Comes before the other reasons: on entering a town, the dragons are simply there and do not
    // fly in.
    dragon->PlayIdle(true);
  } else if (reasons & (Reason::LevelUp | Reason::DragonAdd)) {
    // The first dragon is there together with the pot; the others fly in.
    slot == 0 ? dragon->PlayIdle(true) : dragon->PlayArrive();
  }
}
