#pragma once

#include "game/ui/screens/storage/StorageItemChooseButton.h"

// A StorageItemChooseButton for the guild's land: seeds come from the guild's silo and need no level.
class GuildStorageItemChooseButton final : public StorageItemChooseButton {
 public:
  void SetStorageCount(std::int32_t) override {}

 protected:
  const StorageStuffData* GetSilo() const override;
  bool CanBeLocked() const override { return false; }
};
