#pragma once

#include "engine/math/Vector.h"
#include "game/ui/framework/lists/IReuseCellData.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>

namespace engine {
class Label;
class TextureWidget;
}  // namespace engine
class TItemTooltip;

struct BattleTicketRewardCellData final : IReuseCellData {
  explicit BattleTicketRewardCellData(std::shared_ptr<Kivra::BattleTicketCfg> row) : Ref(std::move(row)) {}

  std::shared_ptr<Kivra::BattleTicketCfg> Ref;
};

// A level of the season's pass with its two prizes: one for everybody, and one for those who have the advanced pass.
class BattleTicketRewardSlot final : public UIReuseScrollViewCell {
 public:
  static constexpr engine::Vector3 LOCK_ICON_POSITION_LEFT_TOP = {-30, 30, 0};

  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;
  void OnClickGetReward_N();
  void OnClickGetReward_S();

  engine::Ref<engine::Label> Level, N_Count, S_Count;
  engine::Ref<engine::TextureWidget> N_Icon, S_Icon;
  engine::Ref<engine::SceneObject> N_Lock, N_Got, N_New, S_Lock, S_Got, S_New;
  engine::Ref<TItemTooltip> N_ItemTooltip, S_ItemTooltip;

 private:
  std::shared_ptr<Kivra::BattleTicketCfg> battleTicketRef;
};
