#pragma once

#include "game/ui/framework/layouts/PopupBaseTooltip.h"
#include "schema/wire/Forward.h"

#include <memory>

namespace engine {
class Label;
}

// What the operators have to tell everybody now. It stays for a while, from the last word on.
class NoticeWidget final : public PopupBaseTooltip {
 public:
  static constexpr std::string_view kID = "Notice Widget";

  // With what there is to tell now.
  void ResetLayout();

  void Start() override;
  void OnUpdateView() override { ResetLayout(); }

  std::shared_ptr<Kivra::RealTimeNotice> noticeInfo;
  engine::Ref<engine::Label> title, info;
};
