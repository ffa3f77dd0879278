#pragma once

#include "engine/reactive/Subscription.h"
#include "game/ui/framework/lists/IReuseCellData.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"

#include <memory>

namespace engine {
class Label;
class ProgressBar;
class Sprite;
class TextureWidget;
}  // namespace engine
class MasterInfo;

struct MasterCellDataBase : IReuseCellData {
  explicit MasterCellDataBase(std::shared_ptr<MasterInfo> info) : info(std::move(info)) {}

  std::shared_ptr<MasterInfo> info;
};

// The parts of a master's card. `masterName`, `quality` and the marks are nullptr in some templates.
class MasterListSlotControls final : public engine::Component {
 public:
  engine::Ref<engine::TextureWidget> icon, workIcon;
  engine::Ref<engine::Label> masterName, level, DurationText;
  engine::Ref<engine::Sprite> quality, attr, frame;
  engine::Ref<engine::ProgressBar> workProgress;
  // Marks of a master who is idle, is tired, has goods to be collected, or is for sale.
  engine::Ref<engine::SceneObject> noWorkHouseTips, noSupplyTips, noNoneWorkBagTips, sellingTips;
  engine::Ref<engine::SceneObject> DurationGo;
  bool isShowNoWorkHouseTips = false;
  int minSupplyLimit = 10;  // a master with less supply, in percent, is tired
};

// A master's card in a list. Only while the card is visible, it follows the master's data and shows a live picture.
class MasterSlotBase : public UIReuseScrollViewCell {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;
  virtual void OnUpdateData();
  virtual void OnClickSelected();
  void SetIcon();
  void StartCountDownDuration();

  void OnEnable() override { Follow(); }
  void OnDisable() override;
  void Update() override;

  engine::Ref<MasterListSlotControls> controls;
  std::shared_ptr<MasterCellDataBase> data;

 private:
  void Follow();
  void ShowTips(const MasterInfo& master) const;

  engine::SubscriptionSet subscribe;
  bool isWorkProgressUpdate = false;
};
