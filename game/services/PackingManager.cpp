#include "game/services/PackingManager.h"

#include "engine/platform/Log.h"
#include "game/data/town/LandMetaData.h"
#include "game/net/NetworkManager.h"
#include "game/ui/framework/WidgetManager.h"

bool PackingManager::IsSelling(PackType type, std::int64_t sid) const {
  auto token = GetDataBySid(type, sid);
  return token && token->isSelling;
}

bool PackingManager::CheckNFTCanUse(PackType type, std::int64_t sid) const {
  if (!IsSelling(type, sid)) return true;
  WidgetManager::Instance().Alert(AlertMessageType::Info, "Packing_NFTSellingTips");
  return false;
}

bool PackingManager::CheckNFTPastDue(PackType type, std::int64_t sid) const {
  auto token = GetDataBySid(type, sid);
  std::int64_t end = token ? token->ExpirationDate : LandMetaData::ExpirationDate(LandMetaData::FindLand(sid));
  const NetworkManager& servers = NetworkManager::Instance();
  return end != 0 && end < servers.Now().AddSeconds(-servers.DiffSeconds).ToUnixSeconds();
}

std::shared_ptr<PackingBoxItemData> PackingManager::GetDataBySid(PackType type, std::int64_t sid) const {
  if (type == PackType::Box) {
    engine::LogError("This type cannot be obtained by sid");
    return nullptr;
  }
  for (const auto& [itemType, tokens] : packingDataBag) {
    for (const auto& token : tokens) {
      if (token->packType == type && token->sid == sid) return token;
    }
  }
  return nullptr;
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
