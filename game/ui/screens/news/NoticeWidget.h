#pragma once

#include "game/ui/framework/layouts/PopupBaseTooltip.h"
#include "schema/wire/Forward.h"

#include <memory>

namespace engine {
class Label;
}

// Shows an urgent message of the operators to all players. Closes some time after the last message.
class NoticeWidget final : public PopupBaseTooltip {
 public:
  static constexpr std::string_view kID = "Notice Widget";

  // Shows the current message and starts its time anew.
  void ResetLayout();

  void Start() override;
  void OnUpdateView() override { ResetLayout(); }

  std::shared_ptr<Kivra::RealTimeNotice> noticeInfo;
  engine::Ref<engine::Label> title, info;
};
