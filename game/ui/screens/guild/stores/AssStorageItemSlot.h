#pragma once

#include "game/ui/screens/storage/StorageItemSlot.h"

// Something in the guild's stores, or in the player's own when it may be given to the guild.
struct AssStorageItemData final : StorageCellData {
  using StorageCellData::StorageCellData;

  bool isTake = false;      // the player may take it out
  bool isSelected = false;  // it is about to be given
};

class AssStorageItemSlot final : public StorageItemSlot {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;
  void OnClickItemSlot() override;

 protected:
  std::optional<std::int32_t> LevelOfUser() const override;
};
