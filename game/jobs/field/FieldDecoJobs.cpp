#include "game/jobs/field/FieldDecoJobs.h"

#include "engine/platform/Log.h"
#include "game/data/town/ArtifactData.h"
#include "game/jobs/town/TownObjects.h"
#include "game/world/decorations/FieldDecoManager.h"
#include "game/world/decorations/FloorTileManager.h"
#include "game/world/objects/OutdoorGridObjectController.h"
#include "schema/wire/FieldDeco.h"

void Jobs::SetFieldDecoData(const std::vector<std::shared_ptr<Kivra::FieldDeco>>& fieldDecoList) {
  for (const auto& deco : fieldDecoList) {
    auto data = TownObjects::AddNew(DataManager::Instance().FieldDecos, deco->FieldDecoNo());
    if (!data) continue;
    data->Set(deco->FieldDecoNo(), deco->ArtifactRef(), deco->TownRef());
    data->SetPos(TownObjects::PlaceOf(*deco), deco->Direction());
  }
}

void Jobs::ApplyFieldDeco() {
  bool hasTiles = false;
  TownObjects::ForEachShown(DataManager::Instance().FieldDecos, [&](const std::shared_ptr<ArtifactData>& deco) {
    // Both bring into the town at once what they make.
    auto object =
        deco->IsKindOfTile ? FloorTileManager::Instance().Spawn(deco) : FieldDecoManager::Instance().Spawn(deco);
    if (object) object->Placement.SetOrigin(deco->GridPos, deco->Direction, 0);
    hasTiles |= deco->IsKindOfTile;
  });
  if (hasTiles) FloorTileManager::Instance().ChangeAllFloorGrid();
}

engine::Routine Jobs::ApplyFieldDecoChange(Changes<Kivra::FieldDecoChangeBase>) {
  engine::Pending("Jobs.ApplyFieldDecoChange");
  co_return;
}
