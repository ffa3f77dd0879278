#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <string_view>
#include <vector>

class AmountChooser;
enum class StorageType;
struct AssStorageItemData;

// Lets the player take goods out of the guild's stores. If the goods go bad, it shows when.
class FetchWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Association/FetchWidget";

  static void Open(std::shared_ptr<AssStorageItemData> goods);
  // Returns the store for goods of this type.
  static Kivra::WarehouseType WarehouseOf(StorageType type);

  void SetBarnDetailList(const std::vector<std::shared_ptr<Kivra::BarnDetailItem>>& batches);
  void OnClickFetch();
  void OnClickClose();

  void Start() override;
  void OnUpdateView() override;

  std::shared_ptr<AssStorageItemData> data;
  engine::Ref<AmountChooser> amount;

 private:
  void SetApply();
};
