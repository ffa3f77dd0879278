#pragma once

#include "game/ui/framework/layouts/PopupBaseType0.h"
#include "schema/design/Forward.h"

#include <cstdint>
#include <memory>
#include <string_view>
#include <vector>

// A strip of seeds over an empty plot: star seeds first, then by level. A seed is pulled down out of it onto the plots.
class SeedStrip : public PopupBaseType0 {
 public:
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

 protected:
  struct ButtonInfo {
    Kivra::Blueprint::SeedType SeedType;
    std::shared_ptr<Kivra::Blueprint::Stuff> StuffRef;
  };
  // What sets one strip apart from the other.
  struct Kind {
    std::string_view buttonTemplate;
    std::int32_t faqGroup;  // about elements
    float& lastScrollPos;   // the next strip begins where the last one was left
  };

 private:
  virtual Kind GetKind() const = 0;
  // In any order.
  virtual std::vector<ButtonInfo> OfferedSeeds() const = 0;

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
  int tweenID_ = 0;
};
