#pragma once

#include "engine/scene/Component.h"

#include <cstdint>
#include <memory>
#include <optional>
#include <string>

namespace engine {
class Label;
}
class Identity;
class LivestockController;
class TreeController;
struct InstanceID;

// The sign under the menu of a thing of the town. Shows the name of the thing or of its animal. For a tree or a ranch,
// it also shows the time until the next product and the price for having it at once.
class TargetActionInfoView final : public engine::Component {
 public:
  enum class TargetInfoType : std::int32_t { None, Tree, Livestock };

  void Update() override;

  void UpdateView(const Identity* target);
  void UpdateLivestockInfoView(const InstanceID& ranchID);
  void UpdateTreeInfoViewForEverySec();
  void UpdateLivestockInfoViewForEverySec();

  void OnClickCrystal();
  void OnClickLuckyPowderUse();
  void OnClickLuckyPowderInfo();
  void ShowDiamondShop() {}
  void UpdateLuckyPowderView() {}

  engine::Ref<engine::Label> title, remainedTime, crystalCount;
  engine::Ref<engine::SceneObject> crystalView;

 private:
  // An empty text hides the time.
  void ShowTime(std::string text);
  // An empty optional shows that the product is free.
  void ShowPrice(std::optional<std::int32_t> crystals);
  void Arrange();

  std::shared_ptr<TreeController> treeCtrl;
  std::shared_ptr<LivestockController> livestockCtrl;
  TargetInfoType currentInfoType = TargetInfoType::None;
};
