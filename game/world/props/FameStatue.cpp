/*
 * Puts up the statue that belongs to the fame of the town's owner and replaces it when the fame
 * changes. The first statue after arrival appears silently, while later changes play an effect.
 * activeModelName remembers what stands there, so that only a different model is built.
 */
#include "game/world/props/FameStatue.h"

#include "engine/scene/Declare.h"
#include "game/core/pools/PooledObjects.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/ResidentData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/scene/TransformExtensions.h"
#include "schema/design/Ranking.h"

static const engine::Declares<FameStatue> declaredFameStatue("FameStatue");

static constexpr const char* kPlainStatue = "HonorStatueA00";
static constexpr int kPlainStatueBundle = 10;

// Returns the fame of the town's owner, or nullptr if there is no owner. At home it is the player's own fame, because
// the owner's record is not updated after arrival.
static engine::ReactiveValue<std::int32_t>* OwnersFame() {
  const DataManager& data = DataManager::Instance();
  if (!data.Resident) return nullptr;
  return data.IsInMyTown() ? &Me().FameRefID : &data.Resident->FameRefID;
}

// Clears whatever the scene has placed under this object, so that the created statue stands alone.
void FameStatue::OnStart() { TransformExtensions::DestroyImmediateChildren(object); }

void FameStatue::OnTownLoaded() {
  UpdateStatue(false);
  // The subscription ends with the stay in the town. Without an owner there is nothing to follow.
  if (auto* fame = OwnersFame()) fame->Subscribe([this] { UpdateStatue(true); }).EndWith(whileInTown_);
}

void FameStatue::UpdateStatue(bool playEffect) {
  // NPC towns and fame without a design record both fall back to the plain statue.
  auto* rank = IsInNpcTown() ? nullptr : OwnersFame();
  auto fame = rank ? Designs().Fame->Item(rank->Value()) : nullptr;
  std::string name = fame ? fame->Statue() : kPlainStatue;
  if (name == activeModelName) return;
  DestroyStatue();
  activeStatue = ResourceHelper::CreateFieldDeco(fame ? fame->Bundle() : kPlainStatueBundle, name, object);
  // Set only after DestroyStatue, which clears the name.
  activeModelName = name;
  if (playEffect) PlayPlaceEffect();
}

void FameStatue::DestroyStatue() {
  Discard(activeStatue);
  activeModelName.clear();
}

void FameStatue::PlayPlaceEffect() {
  // Spawned without a parent, so it has to be moved to the statue, and it removes itself after 1
  // s.
  engine::SceneObject* effect = ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::FX, "FX_Place", nullptr);
  if (!effect) return;
  effect->SetPosition(object->Position());
  effect->Destroy(1);
}
