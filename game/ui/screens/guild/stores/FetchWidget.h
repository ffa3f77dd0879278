#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <string_view>
#include <vector>

class AmountChooser;
enum class StorageType;
struct AssStorageItemData;

// Takes something out of the guild's stores into the player's own. Of what goes bad it tells when.
class FetchWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Association/FetchWidget";

  static void Open(std::shared_ptr<AssStorageItemData> goods);
  // The store for such goods.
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
