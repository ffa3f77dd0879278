#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "game/ui/framework/lists/IReuseCellData.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"
#include "schema/design/Forward.h"

#include <memory>

namespace engine {
class Label;
class ProgressBar;
}  // namespace engine
class UIReuseGrid;

// Shows the levels of luck with their benefits, and the player's progress.
class LuckyLvWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "LuckyLvWidget";

  void UpdateView() { OnUpdateView(); }
  void OnClickHelp();
  void OnClickClose() { CloseView(); }

  void Start() override;
  void OnSetupView() override;
  void OnUpdateView() override;

  engine::Ref<engine::Label> levelLabel, expLabel;
  engine::Ref<engine::ProgressBar> gauge;
  engine::Ref<UIReuseGrid> slots;
};

struct LuckyLvSlotData final : IReuseCellData {
  std::shared_ptr<Kivra::Blueprint::LuckySystem> luckySystemTable;
  bool IsDirty = false;  // whether the player has not reached this level
};

// A row with one level of luck and its chances for copper, silver and gold.
class LuckyLvSlot final : public UIReuseScrollViewCell {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;
  void UpdateSlot();

  engine::Ref<engine::Label> Levellabel, CopperLabel, SilverLabel, GoldLabel;
  engine::Ref<engine::SceneObject> farme, farme1;  // backgrounds of a level that is not reached yet, and of one that is
  std::shared_ptr<LuckyLvSlotData> data;
};
