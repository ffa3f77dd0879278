/*
 * Declares the popup, the data of one row and the cell that draws it. The popup hands rows to its
 * grid, and cells receive them through the general IReuseCellData pointer.
 */
#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "game/ui/framework/lists/IReuseCellData.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

namespace engine {
class TextureWidget;
}
class UIReuseGrid;

// Lists the players who have watered a plot of the guild.
class GuildOtherWaterInfoWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Association/Guild Other Water Info";

  void SetPlayerInfo();
  void OnClickElementExplainButton();
  void CloseBtnClick() { CloseView(); }

  void Start() override;
  // Each update of the view rebuilds the rows.
  void OnUpdateView() override { SetPlayerInfo(); }

  engine::Ref<UIReuseGrid> playerSlots;
};

// Holds copies of the values, so a row does not depend on the member's record.
struct PlayerWaterInfoData final : IReuseCellData {
  std::string Name;
  int Lv = 0;
  std::int64_t AvatarId = 0;
};

class PlayerWaterInfo final : public UIReuseScrollViewCell {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;
  void OnCLickHead();

  engine::Ref<engine::TextureWidget> headPic;

 private:
  // Data of the player shown now; null before the first fill.
  std::shared_ptr<PlayerWaterInfoData> CellData;
};
