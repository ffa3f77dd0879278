#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <memory>
#include <string_view>

class PackingBoxItemData;
class StorageStuffData;

// Asks whether to unpack a box. This burns its token.
class PackingUnpackingTip final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "PackingUnPackingTip";

  static void Open(std::shared_ptr<PackingBoxItemData> token);
  void OnClickUnPacking();
  void OnClickClose();

  void Start() override;
  void OnSetupView() override;
  void OnUpdateView() override;

  std::shared_ptr<PackingBoxItemData> unpackData;

 private:
  // Whether `store` has room for the contents of this box and of all boxes of its kind that are being unpacked already.
  bool HasRoom(const StorageStuffData& store) const;
};
