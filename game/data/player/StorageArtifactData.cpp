/*
 * Builds the store from the server's message by pairing entries with their design records, and
 * looks up counts by id. An entry without a design record is logged and left out, so the items
 * created here have an ArtifactRef.
 */
#include "game/data/player/StorageArtifactData.h"

#include "game/design/BlueprintStorage.h"
#include "game/foundation/Debug.h"
#include "schema/design/Artifact.h"
#include "schema/wire/Artifact.h"

StorageArtifactData::StorageArtifactData(const std::shared_ptr<Kivra::ArtifactInfo>& artifactInfo) {
  if (!artifactInfo) return;
  const auto& table = *Designs().Artifact;
  for (const auto& item : artifactInfo->ArtifactItemList()) {
    auto id = item->ArtifactRef();
    if (auto artifactRef = table.Item(id)) {
      Items.Add(id, std::make_shared<StorageArtifactItemData>(
                        StorageArtifactItemData{id, item->ItemCount(), std::move(artifactRef)}));
    } else {
      DCon::LogError("artifactRef is null: artifactRefID={0}", id);
    }
  }
  // A null message returns earlier and leaves the stamp untouched.
  ChangedAt.Touch();
}

std::int32_t StorageArtifactData::GetCount(std::int32_t artifactRefID) const {
  auto item = Items.Find(artifactRefID);
  return item ? (*item)->Count : 0;
}
