#include "game/services/PackingManager.h"

#include "engine/platform/Log.h"

bool PackingManager::CheckNFTPastDue(PackType, std::int64_t) const {
  engine::Pending("PackingManager.CheckNFTPastDue");
  return false;
}
