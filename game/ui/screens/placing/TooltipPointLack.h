#pragma once

#include "game/ui/framework/layouts/PopupBaseTooltip.h"

#include <string>

// Tells the player how many points something needs, with a button that leads to things that bring points. Set `target`
// and `limitPoint` before it is shown.
class TooltipPointLack : public PopupBaseTooltip {
 public:
  static constexpr float TargetDistance = 50;

  void OnClickEmpty() { Hide(); }
  void Start() override;
  void OnUpdateView() override;

  engine::Ref<engine::SceneObject> target;
  std::int32_t limitPoint = 0;

 protected:
  virtual void ResetLayout() = 0;
};

class TooltipFieldPointLack final : public TooltipPointLack {
 public:
  static constexpr std::string_view kID = "Tooltip Point Lack";

  // Returns the number in a short form, such as "1.23m", "999.99k" or "950".
  static std::string ConvertToKOrM(std::int64_t number);
  void OnClickFieldProp();

 private:
  void ResetLayout() override;
};

class TooltipInteriorPointLack final : public TooltipPointLack {
 public:
  static constexpr std::string_view kID = "Tooltip Interior Lack";

  void OnClickInteriorProp();

 private:
  void ResetLayout() override;
};
