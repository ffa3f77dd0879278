#pragma once

#include "game/ui/screens/storage/StorageItemSlot.h"

// Goods in the guild's stores, or goods of the player that can be given to the guild.
struct AssStorageItemData final : StorageCellData {
  using StorageCellData::StorageCellData;

  bool isTake = false;      // whether the player may take the goods out
  bool isSelected = false;  // whether the player has chosen the goods to give them
};

class AssStorageItemSlot final : public StorageItemSlot {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;
  void OnClickItemSlot() override;

 protected:
  std::optional<std::int32_t> LevelOfUser() const override;
};
