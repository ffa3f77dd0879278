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

// Explains a piece of equipment beside the thing that was touched. Closes after about two seconds, or when that thing
// moves.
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

  engine::Vector3 targetPos;  // on the screen, when the tooltip was opened
  engine::RoutineHandle appearing, hiding;
};

// The tooltip for a type of equipment, whether the player has it or not.
class EquipmentInfoWidget final : public EquipmentTooltip {
 public:
  static constexpr std::string_view kID = "Equipment/EquipmentInfoWidget";

  std::int32_t equipmentRefId = 0;

 private:
  void UpdateView() override;
};

// The tooltip for a piece that the player has and can sell, or for the chips from which a piece can be made.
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
