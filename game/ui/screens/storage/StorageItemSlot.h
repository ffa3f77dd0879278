#pragma once

#include "engine/reactive/Subscription.h"
#include "game/ui/framework/lists/IReuseCellData.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"

#include <cstdint>
#include <memory>
#include <optional>
#include <string>

namespace engine {
class Texture;
}
enum class StorageType;

// One kind of goods in a list of stored goods.
struct StorageCellData : IReuseCellData {
  StorageCellData(std::int32_t refID, std::int32_t bundleNumber, std::string textureName, std::int32_t usedCount,
                  std::int64_t unusedCount, ::StorageType storageType, bool packageMode)
      : RefID(refID),
        BundleNumber(bundleNumber),
        TextureName(std::move(textureName)),
        UsedCount(usedCount),
        TotalCount(unusedCount + usedCount),
        StorageType(storageType),
        PackageMode(packageMode) {}

  std::int32_t RefID, BundleNumber;
  std::string TextureName;
  std::int64_t UsedCount, TotalCount;  // how many go into the parcel, and how many there are
  ::StorageType StorageType;
  bool PackageMode;
  bool IsExchange = false, IsBrandShop = false;
  bool HideAutoSupplyTag = true;  // the tag marks food that the hired workers eat
};

class StorageItemSlot : public UIReuseScrollViewCell {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;

  void OnPressItemSlot();
  virtual void OnClickItemSlot();

  void OnDestroy() override;

 protected:
  // Returns the level of the player who will receive the goods: they are locked if it is too low. Empty optional if
  // there is no receiver.
  virtual std::optional<std::int32_t> LevelOfUser() const;

  std::shared_ptr<StorageCellData> data;
  bool isEnableTouch = true;

 private:
  void UpdateView();
  std::shared_ptr<engine::Texture> Icon() const;
  void ShowLevelLock();
  void ShowCount();

  engine::Subscription autoSupply_;
};
