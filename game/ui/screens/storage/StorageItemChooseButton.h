#pragma once

#include "game/ui/screens/storage/ItemChooseButton.h"

class StorageStuffData;

// The button of a seed or of goods from the barn. A tooltip explains the item while the button is pressed.
class StorageItemChooseButton : public ItemChooseButton {
 public:
  // SetupStuffItem() shows how many of the item are stored, SetupQty1() shows `qty`.
  void SetupStuffItem(const Kivra::Blueprint::Stuff& stuffRef, const Kivra::Blueprint::LandCrop* landCrop,
                      std::int32_t element);
  void SetupQty1(const Kivra::Blueprint::Stuff& stuffRef, std::int64_t qty);
  void UpdateQty1View(std::string_view textureName, std::int64_t qty);
  // Called on the copy that is dragged: shows how many items are left after what the present drag has used.
  void UpdateQty1InProgress(std::int32_t stuffRefID, Kivra::Blueprint::StuffType stuffType);
  virtual void SetStorageCount(std::int32_t stuffRefID);

  void OnItemPress() override;

  std::int32_t stuffRefId = 0;

 protected:
  // Returns the store for everything that is not kept in the barn.
  virtual const StorageStuffData* GetSilo() const;

 private:
  std::int64_t CountStored(std::int32_t stuffRefID, Kivra::Blueprint::StuffType stuffType) const;
};
