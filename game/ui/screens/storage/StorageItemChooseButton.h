#pragma once

#include "game/ui/screens/storage/ItemChooseButton.h"

class StorageStuffData;

// A seed, or something from the barn. While it is held, a tooltip tells about it.
class StorageItemChooseButton : public ItemChooseButton {
 public:
  // With as many as are in its storage; or as the caller says.
  void SetupStuffItem(const Kivra::Blueprint::Stuff& stuffRef, const Kivra::Blueprint::LandCrop* landCrop,
                      std::int32_t element);
  void SetupQty1(const Kivra::Blueprint::Stuff& stuffRef, std::int64_t qty);
  void UpdateQty1View(std::string_view textureName, std::int64_t qty);
  // Of the copy under the finger: what is left after the stroke so far.
  void UpdateQty1InProgress(std::int32_t stuffRefID, Kivra::Blueprint::StuffType stuffType);
  virtual void SetStorageCount(std::int32_t stuffRefID);

  void OnItemPress() override;

  std::int32_t stuffRefId = 0;

 protected:
  // Where what does not belong into the barn is kept.
  virtual const StorageStuffData* GetSilo() const;

 private:
  std::int64_t CountStored(std::int32_t stuffRefID, Kivra::Blueprint::StuffType stuffType) const;
};
