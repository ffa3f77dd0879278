#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

namespace engine {
class Label;
}
class StorageStuffItemData;

// The goods that the player wants to pack.
struct PackingStuffData {
  explicit PackingStuffData(std::shared_ptr<StorageStuffItemData> baseData) : baseData(std::move(baseData)) {}
  // Returns how many of these goods the player has now.
  std::int64_t Held() const;

  std::shared_ptr<StorageStuffItemData> baseData;
};

// Asks whether to pack `packNum` pieces into a token for `costNum` wood.
class PackingTip final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "PackingTip";

  static void Open(std::shared_ptr<PackingStuffData> data, std::int32_t packNum, std::int32_t costNum);
  void OnClickOk();
  void OnClickCancel();

  void Start() override;
  void OnSetupView() override;
  void OnUpdateView() override;

  engine::Ref<engine::Label> message;
  std::shared_ptr<PackingStuffData> data;
  std::int32_t packNum = 0, costNum = 0;

 private:
  std::string Question() const;
};
