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

// The sign under the menu of a thing: its name, and for a tree or a ranch how long the next product takes and what it
// costs to have it at once.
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
  // An empty text hides it.
  void ShowTime(std::string text);
  // Nothing for what is free.
  void ShowPrice(std::optional<std::int32_t> crystals);
  void Arrange();

  std::shared_ptr<TreeController> treeCtrl;
  std::shared_ptr<LivestockController> livestockCtrl;
  TargetInfoType currentInfoType = TargetInfoType::None;
};
