#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <memory>
#include <string_view>

class PackingBoxItemData;
class StorageStuffData;

// Asks whether a box is to be unpacked: its token is burned for that.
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
  // With what is on its way there already.
  bool HasRoom(const StorageStuffData& store) const;
};
