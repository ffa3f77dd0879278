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

// One kind of goods in a list of what is kept.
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
  std::int64_t UsedCount, TotalCount;  // so many of so many go into the parcel
  ::StorageType StorageType;
  bool PackageMode;
  bool IsExchange = false, IsBrandShop = false;
  bool HideAutoSupplyTag = true;  // which tells that the hired workers eat it
};

class StorageItemSlot : public UIReuseScrollViewCell {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;

  void OnPressItemSlot();
  virtual void OnClickItemSlot();

  void OnDestroy() override;

 protected:
  // Of who is to have it: it is locked until they have the level for it. Nothing when it is for anybody.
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
