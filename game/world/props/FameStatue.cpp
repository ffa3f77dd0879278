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
  if (const auto& resident = DataManager::Instance().Resident) {
    resident->FameRefID.Subscribe([this] { UpdateStatue(true); }).EndWith(whileInTown);
  }
}

void FameStatue::UpdateStatue(bool playEffect) {
  const auto& resident = DataManager::Instance().Resident;
  bool isPlain = !resident || IsInNpcTown();
  auto fame = isPlain ? nullptr : BlueprintStorage::Instance().Tables.Fame->Item(resident->FameRefID.Value());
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
