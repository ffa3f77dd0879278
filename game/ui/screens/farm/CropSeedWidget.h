#pragma once

#include "game/ui/framework/layouts/PopupBaseType0.h"
#include "schema/design/Forward.h"

#include <memory>
#include <vector>

// The strip of seeds over an empty plot: star seeds first, then by level, up to those that the next level brings. A
// seed is pulled down out of it onto the plots.
class CropSeedWidget final : public PopupBaseType0 {
 public:
  static constexpr std::string_view kID = "Crop Seed Widget";
  static constexpr int AUTO_DRAG_X = 540;  // the strip's width, and so an arrow's step
  static constexpr int MIN_COUNT_FOR_ARROW = 4;

  void Awake() override;
  void OnUpdateView() override;
  void UpdateWidgetState() override;
  void OnBeginExpand() override;
  void OnBeginShrink() override;

  // For tutorials to point at. Nothing for a seed that is not shown.
  engine::SceneObject* GetButton(std::int32_t stuffRefID) const;

  void OnClickLeftArrow() { SetCropPosition(false); }
  void OnClickRightArrow() { SetCropPosition(true); }
  void OnClickClose();
  void OnClickElementExplainButton();
  void OnNavigateBack();

 private:
  struct ButtonInfo {
    Kivra::Blueprint::SeedType SeedType;
    std::shared_ptr<Kivra::Blueprint::Stuff> StuffRef;
  };

  void UpdateDataSource();
  void AddButton(const ButtonInfo& info, engine::SceneObject* plot, std::int32_t element);
  engine::Panel& Strip() const;
  // How far the strip can be scrolled.
  float ScrollRange() const;
  void ScrollTo(float offset);
  void SetCropPosition(bool toRight);
  void EnableArrow();

  engine::Ref<engine::SceneObject> _buttons;
  std::vector<ButtonInfo> _buttonInfo;
  int _tweenID = 0;
  static inline float _lastScrollPos = 0;  // the next strip begins where the last one was left
};
