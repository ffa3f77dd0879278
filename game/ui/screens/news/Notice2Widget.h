#pragma once

#include "game/ui/framework/layouts/PopupBaseSlideV.h"

#include <string>
#include <string_view>

namespace engine {
class Label;
}

// A short message to the player that slides in from above and closes after a few seconds.
class Notice2Widget final : public PopupBaseSlideV {
 public:
  static constexpr std::string_view kID = "Notice2 Widget";

  void SetNoticeString(std::string_view text);

  void Start() override;
  void OnSetupViewTransform() override;
  void OnUpdateView() override;

  std::string noticeInfo;
  engine::Ref<engine::Label> info;

 private:
  void ResetLayout();
};
