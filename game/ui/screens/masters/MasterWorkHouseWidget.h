#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "game/ui/screens/masters/MasterSlotBase.h"
#include "schema/wire/Forward.h"

#include <string_view>

class UIReuseGrid;

// Lists the rooms of the work house. Only a master who has a room can be sent to work.
class MasterWorkHouseWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Master/MasterWorkHouseWidget";

  void UpdateView();
  void OnClickClose();
  void OnClickElementExplainButton();

  void Start() override;
  void OnSetupView() override;
  void OnUpdateView() override { UpdateView(); }
  void OnBeginShrink() override;

  engine::Ref<UIReuseGrid> masterGrid;
};

struct MasterWorkHouseSlotCellData : MasterCellDataBase {
  using MasterCellDataBase::MasterCellDataBase;

  std::shared_ptr<Kivra::MasterWorkSlotDetail> slotData;
};

// A room of the work house: occupied, empty, or still locked.
class MasterWorkHouseSlot final : public MasterSlotBase {
 public:
  enum class State { Normal, None, Lock };

  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;
  void UpdateUnlockCost();
  void OnClickAdd();
  void OnClickRemove();
  void OnClickUnlock();

  engine::Ref<engine::SceneObject> Normal, None, Lock;
  engine::Ref<engine::Label> unlockCostCount;
  State state = State::None;

 private:
  std::int32_t slotNo_ = 0;
};
