#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <cstdint>
#include <map>
#include <memory>
#include <string_view>
#include <vector>

namespace engine {
class Grid;
class Template;
}  // namespace engine
class RoseItemEventData;

// The shop in which the player pays with red roses. Its offers last for a limited time, and each category has a tab.
class RoseCoinShopWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "RoseCoinShopWidget";

  void UpdateTab(int category);
  void UpdateRoseCoin() const;
  void OnClickClose();

  void Start() override;
  void OnSetupView() override;

  std::shared_ptr<engine::Template> tabPrefab;

 private:
  void SortEvents();
  void AddTab(int category);
  void SetTabActive(int category, bool isOn) const;

  std::map<int, std::vector<std::shared_ptr<RoseItemEventData>>> events;  // the offers of each category
  engine::Ref<engine::Grid> tabGrid;
  int currentTabIndex = -1;
};
