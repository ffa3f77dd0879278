#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/reactive/Stamp.h"
#include "engine/thrift/OrderedMap.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>

// A kind of decoration, and how many of it the player has in store.
struct StorageArtifactItemData {
  std::int32_t RefID = 0;
  std::int32_t Count = 0;
  std::shared_ptr<Kivra::Blueprint::Artifact> ArtifactRef;
};

// The decorations that the player owns but has not placed in the town.
class StorageArtifactData {
 public:
  StorageArtifactData() = default;
  explicit StorageArtifactData(const std::shared_ptr<Kivra::ArtifactInfo>& artifactInfo);

  std::int32_t GetCount(std::int32_t artifactRefID) const;

  engine::OrderedMap<std::int32_t, std::shared_ptr<StorageArtifactItemData>> Items;
  engine::Stamp ChangedAt;
};
