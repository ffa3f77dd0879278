#pragma once

#include "game/core/ManagerBase.h"

#include <cstdint>

// What a token stands for.
enum class PackType : std::int32_t { Box = 0, Master = 1, Elf = 2, Land = 3, SBT = 4 };

// What the player packs up to take along to another place. (The beginning of it.)
class PackingManager final : public ManagerBase<PackingManager> {
 public:
  // The time that was paid for is over.
  bool CheckNFTPastDue(PackType type, std::int64_t sid) const;
};
