/*
 * Keeps the decorations and tiles of the town in step with the lists of changes, in two passes.
 * The first pass edits the entries in DataManager, and the second brings the scene in line with
 * those entries as they stand after the whole list. Tiles and other decorations share one
 * container of data but have different managers, so small helpers choose the manager by
 * IsKindOfTile. Entries removed by number are handed from the first pass to the second, because
 * the container no longer holds them. On loading, SetFieldDecoData() has to fill the data before
 * ApplyFieldDeco() spawns from it.
 */
#include "game/jobs/field/FieldDecoJobs.h"

#include "game/characters/AvatarManager.h"
#include "game/data/town/ArtifactData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/jobs/town/TownObjects.h"
#include "game/world/decorations/FieldDecoController.h"
#include "game/world/decorations/FieldDecoManager.h"
#include "game/world/decorations/FloorTileController.h"
#include "game/world/decorations/FloorTileManager.h"
#include "schema/design/Artifact.h"
#include "schema/wire/FieldDeco.h"

#include <algorithm>
#include <map>
#include <set>

namespace {

using DecoChanges = Jobs::Changes<Kivra::FieldDecoChangeBase>;
using RemovedDecos = std::map<std::int64_t, std::shared_ptr<ArtifactData>>;

void AddDecoData(const Kivra::FieldDeco& deco) {
  auto data = TownObjects::AddNew(DataManager::Instance().FieldDecos, deco.FieldDecoNo());
  // With no new entry to fill, the record is skipped and the data stays as it was.
  if (!data) return;
  data->Set(deco.FieldDecoNo(), deco.ArtifactRef(), deco.TownRef());
  data->SetPos(TownObjects::PlaceOf(deco), deco.Direction());
}

// Tiles have a manager of their own.
std::shared_ptr<OutdoorGridObjectController> FindDeco(const ArtifactData& deco) {
  if (deco.IsKindOfTile) return FloorTileManager::Instance().Ctrls.Find(deco.ArtifactID);
  return FieldDecoManager::Instance().Ctrls.Find(deco.ArtifactID);
}

// Takes position and direction from the data, so the data must be up to date before the call. The
// result is null if the manager spawned nothing.
std::shared_ptr<OutdoorGridObjectController> SpawnDeco(const std::shared_ptr<ArtifactData>& deco) {
  std::shared_ptr<OutdoorGridObjectController> controller;
  if (deco->IsKindOfTile) {
    controller = FloorTileManager::Instance().Spawn(deco);
  } else {
    controller = FieldDecoManager::Instance().Spawn(deco);
  }
  if (controller) controller->Placement.SetOrigin(deco->GridPos, deco->Direction, 0);
  return controller;
}

void DespawnDeco(const ArtifactData& deco) {
  deco.IsKindOfTile ? FloorTileManager::Instance().Despawn(deco.ArtifactID)
                    : FieldDecoManager::Instance().Despawn(deco.ArtifactID);
}

// Expects the move to be in the data already. FollowMove() gets the present controller, which may
// be null, the new place, and callbacks to spawn or despawn, so this works whether or not the
// decoration is in the scene now.
void FollowDecoMove(const std::shared_ptr<ArtifactData>& deco) {
  TownObjects::FollowMove(
      FindDeco(*deco), {deco->TownRefID, deco->GridPos, deco->Direction}, [&] { return SpawnDeco(deco); },
      [&] { DespawnDeco(*deco); });
}

// Returns the entries that were removed by number, under their ArtifactID. Removals by design or
// by town are not in the result, because the second pass clears those through the managers without
// needing the entries.
RemovedDecos UpdateFieldDecoData(const DecoChanges& changes) {
  auto& all = DataManager::Instance().FieldDecos;
  RemovedDecos removed;
  // Numbers of the decorations to remove. They are removed together, because each removal is a pass over all
  // decorations.
  std::set<std::int64_t> leaving;
  // Empties the set after the pass, so that a later pass does not take away a decoration that was
  // added again under the same number.
  auto letLeave = [&] {
    TownObjects::RemoveIf(all, [&](const auto& deco) { return leaving.contains(deco->ArtifactID); });
    leaving.clear();
  };
  for (const auto& change : changes) {
    if (const auto& add = change->FieldDecoChangeAdd()) {
      if (!add->NewFieldDeco()) continue;
      // A number that is waiting to be removed has to go before it is added again. With "remove 7,
      // add 7" in one list, the pass at the end would otherwise take away number 7 although the
      // list ends with it present.
      if (leaving.contains(add->NewFieldDeco()->FieldDecoNo())) letLeave();
      AddDecoData(*add->NewFieldDeco());
    } else if (const auto& move = change->FieldDecoChangeMove()) {
      auto deco = GetOrNull(all, move->FieldDecoNo());
      if (!deco) continue;
      deco->SetTownRefID(move->TownRef());
      deco->SetPos(TownObjects::PlaceOf(*move), move->Direction());
    } else if (const auto& remove = change->FieldDecoChangeRemove()) {
      auto deco = GetOrNull(all, remove->FieldDecoNo());
      if (!deco) continue;
      // Keeps the entry alive after it leaves the container. The second pass needs its ID and its
      // kind to choose the right manager.
      removed[deco->ArtifactID] = deco;
      leaving.insert(deco->ArtifactID);
    } else if (const auto& design = change->FieldDecoChangeRemoveByRef()) {
      // Takes away every decoration of one design in one town. An entry without an ArtifactRef
      // never matches.
      TownObjects::RemoveIf(all, [&](const auto& deco) {
        return deco->ArtifactRef && deco->ArtifactRef->ID() == design->ArtifactRef() &&
               deco->TownRefID == design->TownRef();
      });
    } else if (const auto& page = change->FieldDecoChangeRemoveAll()) {
      TownObjects::RemoveIf(all, [&](const auto& deco) { return deco->TownRefID == page->TownRef(); });
    }
  }
  // Removes what is still waiting, which is the normal case: inside the loop a removal is carried
  // out early for a repeated number alone.
  if (!leaving.empty()) letLeave();
  return removed;
}

// A move counts as well, because the decoration leaves the spot where it stood. A list of nothing
// but adds gives false.
bool TakesDecoAway(const std::shared_ptr<Kivra::FieldDecoChangeBase>& change) {
  return change->FieldDecoChangeMove() || change->FieldDecoChangeRemove() || change->FieldDecoChangeRemoveByRef() ||
         change->FieldDecoChangeRemoveAll();
}

void ShowFieldDecoChanges(const DecoChanges& changes, const RemovedDecos& removed) {
  // Has to come before the loop, so that the props are released while the decorations are still in
  // their old places. Once is enough for the whole list.
  if (std::ranges::any_of(changes, TakesDecoAway)) AvatarManager::Instance().ReleaseAllProps(InstanceID::InvalidID);

  auto& all = DataManager::Instance().FieldDecos;
  FieldDecoManager& decos = FieldDecoManager::Instance();
  FloorTileManager& tiles = FloorTileManager::Instance();
  std::set<Kivra::Blueprint::ArtifactType> changedTiles;
  for (const auto& change : changes) {
    std::shared_ptr<ArtifactData> deco;
    if (const auto& add = change->FieldDecoChangeAdd()) {
      if (add->NewFieldDeco()) deco = TownObjects::Shown(all, add->NewFieldDeco()->FieldDecoNo());
      // The check keeps a decoration that already has a controller from being spawned a second
      // time.
      if (deco && !FindDeco(*deco)) SpawnDeco(deco);
    } else if (const auto& move = change->FieldDecoChangeMove()) {
      // The entry holds the final place already. If a list moves number 7 to (3, 4) and then to
      // (5, 6), the first of the two changes brings it to (5, 6).
      deco = GetOrNull(all, move->FieldDecoNo());
      if (deco) FollowDecoMove(deco);
    } else if (const auto& remove = change->FieldDecoChangeRemove()) {
      // Nothing is found here if the first pass did not know the number, and then there is nothing
      // to despawn.
      if (auto found = removed.find(remove->FieldDecoNo()); found != removed.end()) deco = found->second;
      if (deco) DespawnDeco(*deco);
    } else if (const auto& design = change->FieldDecoChangeRemoveByRef()) {
      decos.ClearAllByRefID(design->ArtifactRef(), design->TownRef());
      tiles.ClearAllByRefID(design->ArtifactRef(), design->TownRef());
      // The type comes from the design, because the entries of the removed tiles are gone and
      // `deco` stays null in this branch.
      auto artifact = Designs().Artifact->Item(design->ArtifactRef());
      if (artifact) changedTiles.insert(artifact->Type());
    } else if (const auto& page = change->FieldDecoChangeRemoveAll()) {
      decos.ClearAllByTownRef(page->TownRef());
      tiles.ClearAllByTownRef(page->TownRef());
    }
    if (deco && deco->IsKindOfTile) changedTiles.insert(deco->ArtifactRef->Type());
  }
  // Called once for each kind of tile, because it visits every tile of the kind.
  for (auto type : changedTiles) tiles.ChangeFloorGrid(type);
}

}  // namespace

void Jobs::SetFieldDecoData(const std::vector<std::shared_ptr<Kivra::FieldDeco>>& fieldDecoList) {
  for (const auto& deco : fieldDecoList) AddDecoData(*deco);
}

// Spawns decorations one by one but collects the tiles for a single call. The floor grid is
// changed last, when all the tiles are there.
void Jobs::ApplyFieldDeco() {
  std::vector<std::shared_ptr<ArtifactData>> tiles;
  TownObjects::ForEachShown(DataManager::Instance().FieldDecos, [&](const auto& deco) {
    // Both branches of the conditional must have the same type. push_back() returns void, so the
    // controller from SpawnDeco() is discarded with a cast.
    deco->IsKindOfTile ? tiles.push_back(deco) : static_cast<void>(SpawnDeco(deco));
  });
  FloorTileManager::Instance().SpawnAll(tiles);
  FloorTileManager::Instance().ChangeAllFloorGrid();
}

engine::Routine Jobs::ApplyFieldDecoChange(Changes<Kivra::FieldDecoChangeBase> changes) {
  // The update is an argument of the call, so it is complete before the scene is touched.
  ShowFieldDecoChanges(changes, UpdateFieldDecoData(changes));
  co_return;
}
