#pragma once

#include "engine/routine/Routine.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"
#include "game/ui/screens/shared/WorldMarker.h"

#include <cstdint>
#include <memory>
#include <string_view>
#include <vector>

namespace engine {
class Label;
class ProgressBar;
class Sprite;
class TextureWidget;
}  // namespace engine
class MasterInfo;
class UIReuseGrid;

// Lists the masters' bags that contain goods, one a row.
class MasterWorkBagWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Master/MasterWorkBagWidget";

  // Takes `items` out of the masters' bags, or everything if `items` is empty. If only a part fits into the stores, the
  // player is asked first. `onSuccess` is only called while `screen` exists.
  static void Collect(const std::vector<std::shared_ptr<MasterInfo>>& masters, const std::vector<std::int32_t>& items,
                      engine::Ref<engine::SceneObject> screen, Core::Action<> onSuccess);

  void UpdateView();
  void OnClickGetAll();
  void OnClickClose();
  void OnClickCancel() { OnClickClose(); }

  void Start() override;
  void OnSetupView() override;
  void OnUpdateView() override { UpdateView(); }
  void OnBeginShrink() override;

  engine::Ref<UIReuseGrid> masterGrid;
};

class MasterWorkBagSlot final : public UIReuseScrollViewCell {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;
  void SetIcon();
  void OnClickBagContent();

  void OnEnable() override;
  void OnDisable() override;
  void Update() override;

  engine::Ref<engine::Label> Level, Name, SupplyCount, Time, ItemCount;
  engine::Ref<engine::Sprite> Attr, Frame;
  engine::Ref<engine::TextureWidget> Icon;
  engine::Ref<engine::ProgressBar> SupplyBar;
  engine::Ref<engine::SceneObject> ItemRoot;

 private:
  void ShowBag();
  void ShowTime();
  engine::Routine OpenBtn();

  std::shared_ptr<MasterInfo> master_;
  bool hasGoods_ = false;
  double lastTime = 0;
};

// A mark over a master whose bag waits to be collected.
class MasterWaitCollectWidget final : public WorldMarker {
 private:
  bool IsSeen() const override;
};
