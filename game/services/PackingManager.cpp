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

std::shared_ptr<PackingBoxItemData> PackingManager::GetDataBySid(const std::string& contractAddress,
                                                                 const std::string& tokenID) const {
  for (const auto& [type, tokens] : packingDataBag) {
    for (const auto& token : tokens) {
      if (token->contractAddress == contractAddress && token->tokenID == tokenID) return token;
    }
  }
  return nullptr;
}

void PackingManager::UpdateLandPackingData(std::shared_ptr<PackingBoxItemData> data) {
  auto& tokens = packingDataBag[data->itemType];
  for (auto& token : tokens) {
    if (token->contractAddress != data->contractAddress || token->tokenID != data->tokenID) continue;
    token = std::move(data);
    return;
  }
  tokens.push_back(std::move(data));
}
