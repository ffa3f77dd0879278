#pragma once

#include "game/design/EquipmentSocket.h"
#include "game/net/requests/Guard.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <string_view>

class EquipmentData;
class TButtonEnabler;
class UIReuseGrid;
struct EquipmentSelectCellData;

// Lists the player's unworn equipment for one part of the body, to put it on the player or on a hired worker.
class EquipmentSelectWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Equipment/EquipmentSelectWidget";

  void OnClickSelected(std::shared_ptr<EquipmentSelectCellData> cell);
  void OnClickUnequip();
  void OnClickClose();

  void Start() override;
  void OnUpdateView() override;

  // Set these when opening the screen.
  EquipmentSocket SelectSocket = EquipmentSocket::Undefined;
  Kivra::EquipOwner TargetOwner{};
  std::int64_t TargetOwnerID = 0;           // id of the hired worker
  std::shared_ptr<EquipmentData> CurEquip;  // what is worn on that part of the body now, or nullptr

  engine::Ref<UIReuseGrid> grid;
  engine::Ref<TButtonEnabler> btnUnequip;

 private:
  void MarkCurrent(bool isSelected);
  NetworkHelper::Guard Waiting();

  std::shared_ptr<EquipmentSelectCellData> curCellData;
  bool isWaiting_ = false;  // whether an answer is awaited
};
