#include "game/world/props/FameStatue.h"

#include "engine/scene/Declare.h"
#include "game/core/pools/PooledObjects.h"
#include "game/data/DataManager.h"
#include "game/data/town/ResidentData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/scene/TransformExtensions.h"
#include "schema/design/Ranking.h"

static const engine::Declares<FameStatue> declaredFameStatue("FameStatue");

static constexpr const char* kPlainStatue = "HonorStatueA00";
static constexpr int kPlainStatueBundle = 10;

void FameStatue::OnStart() { TransformExtensions::DestroyImmediateChildren(object); }

void FameStatue::OnTownLoaded() {
  UpdateStatue(false);
  DataManager::Instance().Resident->FameRefID.Subscribe([this] { UpdateStatue(true); }).EndWith(whileInTown);
}

void FameStatue::UpdateStatue(bool playEffect) {
  std::int32_t fameRefID = DataManager::Instance().Resident->FameRefID.Value();
  auto fame = IsInNpcTown() ? nullptr : BlueprintStorage::Instance().Tables.Fame->Item(fameRefID);
  std::string name = fame ? fame->Statue() : kPlainStatue;
  if (name == activeModelName) return;
  DestroyStatue();
  activeStatue = ResourceHelper::CreateFieldDeco(fame ? fame->Bundle() : kPlainStatueBundle, name, object);
  activeModelName = name;
  if (playEffect) PlayPlaceEffect();
}

void FameStatue::DestroyStatue() {
  Discard(activeStatue);
  activeModelName.clear();
}

void FameStatue::PlayPlaceEffect() {
  engine::SceneObject* effect = ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::FX, "FX_Place", nullptr);
  if (!effect) return;
  effect->SetPosition(object->Position());
  effect->Destroy(1);
}
