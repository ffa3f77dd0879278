#pragma once

#include "engine/routine/Routine.h"
#include "game/ui/framework/layouts/PopupBaseTooltip.h"
#include "schema/design/Forward.h"

#include <cstdint>
#include <memory>
#include <string>

namespace engine {
class Label;
}
class TButtonEnabler;
struct EquipmentCellData;

// Explains a piece of equipment beside what was touched: for a moment, and only while that stays where it is.
class EquipmentTooltip : public PopupBaseTooltip {
 public:
  void Start() override;
  void OnUpdateView() final;
  void OnUpdateState() final;

  engine::Ref<engine::SceneObject> target;
  engine::Ref<engine::Label> Name, AddCount;
  engine::Ref<engine::SceneObject> SocketTagRoot;

 protected:
  virtual void UpdateView() = 0;
  void Describe(const Kivra::Blueprint::Equipment& design, const std::string& name);

 private:
  engine::Vector3 FindTargetPos() const;
  engine::Routine Appear();
  engine::Routine HideInTime();

  engine::Vector3 targetPos;  // on the screen
  engine::RoutineHandle appearing, hiding;
};

// One that the player might get.
class EquipmentInfoWidget final : public EquipmentTooltip {
 public:
  static constexpr std::string_view kID = "Equipment/EquipmentInfoWidget";

  std::int32_t equipmentRefId = 0;

 private:
  void UpdateView() override;
};

// One that the player has and can sell, or the chips from which one can be made.
class EquipmentChipInfoWidget final : public EquipmentTooltip {
 public:
  static constexpr std::string_view kID = "Equipment/EquipmentChipInfoWidget";

  void OnClickSell();
  void OnClickCompose();

  std::shared_ptr<EquipmentCellData> data;
  engine::Ref<engine::SceneObject> BtnSell, SellIcon, CostIcon;
  engine::Ref<TButtonEnabler> BtnCompose;
  engine::Ref<engine::Label> SellCount, CostCount, Tips;

 private:
  void UpdateView() override;
  void ShowChips();
};
