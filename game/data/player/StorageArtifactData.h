#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/reactive/Stamp.h"
#include "engine/thrift/OrderedMap.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>

// Decorations of one kind.
struct StorageArtifactItemData {
  std::int32_t RefID = 0;
  std::int32_t Count = 0;
  std::shared_ptr<Kivra::Blueprint::Artifact> ArtifactRef;
};

// The decorations for the town's fields that the player has not put up.
class StorageArtifactData {
 public:
  StorageArtifactData() = default;
  explicit StorageArtifactData(const std::shared_ptr<Kivra::ArtifactInfo>& artifactInfo);

  std::int32_t GetCount(std::int32_t artifactRefID) const;

  engine::OrderedMap<std::int32_t, std::shared_ptr<StorageArtifactItemData>> Items;
  engine::Stamp ChangedAt;
};
