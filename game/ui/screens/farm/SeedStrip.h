#pragma once

#include "game/ui/framework/layouts/PopupBaseType0.h"
#include "schema/design/Forward.h"

#include <cstdint>
#include <memory>
#include <string_view>
#include <vector>

// A strip of seeds above an empty plot: star seeds first, then by level. The player drags a seed from it onto the
// plots.
class SeedStrip : public PopupBaseType0 {
 public:
  static constexpr int AUTO_DRAG_X = 540;  // width of the strip, and the step of its arrows
  static constexpr int MIN_COUNT_FOR_ARROW = 4;

  void Awake() override;
  void OnUpdateView() override;
  void UpdateWidgetState() override;
  void OnBeginExpand() override;
  void OnBeginShrink() override;

  // Returns the button of a seed, or nullptr if the strip does not show the seed.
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
  // The differences between the strips of the player and of the guild.
  struct Kind {
    std::string_view buttonTemplate;
    std::int32_t faqGroup;  // help about elements
    float& lastScrollPos;   // where the strip was scrolled to; the next strip begins there
  };

 private:
  virtual Kind GetKind() const = 0;
  // Returns the seeds in any order.
  virtual std::vector<ButtonInfo> OfferedSeeds() const = 0;

  void UpdateDataSource();
  void AddButton(const ButtonInfo& info, engine::SceneObject* plot, std::int32_t element);
  engine::Panel& Strip() const;
  // Returns how far the strip can be scrolled.
  float ScrollRange() const;
  void ScrollTo(float offset);
  void SetCropPosition(bool toRight);
  void EnableArrow();

  engine::Ref<engine::SceneObject> _buttons;
  std::vector<ButtonInfo> _buttonInfo;
  int tweenID_ = 0;
};
