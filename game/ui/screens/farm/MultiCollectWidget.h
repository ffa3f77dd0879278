#pragma once

#include "game/net/requests/Context.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "schema/design/Forward.h"

#include <vector>

class StorageStuffData;
class UIReuseGrid;
struct ProducerCellData;

// Collects all ripe crops, or all finished products, at once: as many are chosen at first as there is room for. The
// right to do so is bought with a ticket, and lasts for a while.
class MultiCollectWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "MultiCollect Widget";

  void Start() override;
  void OnSetupView() override;

  // With so many more than are chosen.
  bool IsStorageFull(std::int64_t count) const;
  void UpdateGauge();
  void UpdateButton();

  void OnClickCollect();
  void OnClickUseTicket();
  void OnClickClose();
  void OnTicketTimeout();

  engine::Ref<UIReuseGrid> producerGrid;
  Kivra::Blueprint::MultiCollectType collectType{};

 private:
  bool CollectsCrops() const;
  void UpdateFactorySlot();
  void UpdateFarmSlot();
  ProducerCellData& AddRow(std::int32_t id, std::int32_t refID);
  // One of the workers may have been faster since the screen opened.
  void LeaveOutWhatIsGone() const;
  // Nothing when nothing is chosen.
  NetworkHelper::Context FactoryCollect() const;
  NetworkHelper::Context FarmCollect() const;
  float PartOfStorage(std::int64_t count) const;

  std::vector<std::shared_ptr<ProducerCellData>> rows;
  std::shared_ptr<StorageStuffData> storage;
  std::int64_t selectedCount = 0;
  std::int32_t ticketRef = 0;
};
