#pragma once

#include "game/net/requests/Context.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "schema/design/Forward.h"

#include <vector>

class StorageStuffData;
class UIReuseGrid;
struct ProducerCellData;

// Lets the player collect many ripe crops or finished products at once. At first as many are selected as there is room
// for. The right to use it is bought with a ticket and lasts for a while.
class MultiCollectWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "MultiCollect Widget";

  void Start() override;
  void OnSetupView() override;

  // Returns true if `count` more items would not fit beside the selected ones.
  bool IsStorageFull(std::int64_t count) const;
  void UpdateGauge();
  void UpdateButton();

  void OnClickCollect();
  void OnClickUseTicket();
  void OnClickClose() { CloseView(); }
  void OnTicketTimeout();

  engine::Ref<UIReuseGrid> producerGrid;
  Kivra::Blueprint::MultiCollectType collectType{};

 private:
  bool CollectsCrops() const;
  void UpdateFactorySlot();
  void UpdateFarmSlot();
  ProducerCellData& AddRow(std::int32_t id, std::int32_t refID);
  // Deselects products that are gone, because a hired worker may have collected them since the screen opened.
  void LeaveOutWhatIsGone() const;
  // FactoryCollect() and FarmCollect() send the request for the selected products. They return nullptr if none is
  // selected.
  NetworkHelper::Context FactoryCollect() const;
  NetworkHelper::Context FarmCollect() const;
  float PartOfStorage(std::int64_t count) const;

  std::vector<std::shared_ptr<ProducerCellData>> rows;
  std::shared_ptr<StorageStuffData> storage;
  std::int64_t selectedCount = 0;
  std::int32_t ticketRef = 0;
};
