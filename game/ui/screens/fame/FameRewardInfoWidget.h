#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <memory>

namespace engine {
class Grid;
class Template;
}  // namespace engine

// Lists the rewards of each tier of fame, the highest tier first.
class FameRewardInfoWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Fame Reward Info Widget";

  static void Open();

  void OnClickFameInfo();
  void OnClickClose();

  void Start() override;
  void OnSetupView() override;

  engine::Ref<engine::Grid> uiGrid;
  std::shared_ptr<engine::Template> rewardSlot;

 private:
  void ResetLayout();
};
