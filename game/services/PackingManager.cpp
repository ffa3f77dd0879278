#include "game/services/PackingManager.h"

#include "engine/platform/Log.h"
#include "game/ui/framework/WidgetManager.h"

bool PackingManager::IsSelling(PackType, std::int64_t) const {
  engine::Pending("PackingManager.IsSelling");
  return false;
}

bool PackingManager::CheckNFTCanUse(PackType type, std::int64_t sid) const {
  if (!IsSelling(type, sid)) return true;
  WidgetManager::Instance().Alert(AlertMessageType::Info, "Packing_NFTSellingTips");
  return false;
}

bool PackingManager::CheckNFTPastDue(PackType, std::int64_t) const {
  engine::Pending("PackingManager.CheckNFTPastDue");
  return false;
}
