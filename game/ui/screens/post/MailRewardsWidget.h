#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <memory>

namespace engine {
class Grid;
class Template;
}  // namespace engine
struct MailSlotData;

// Shows a piece of mail over the mailbox, with a slot for each of its rewards, and lets the player take them all.
class MailRewardsWidget : public PopupBaseType1 {
 public:
  void OnClickCollect();
  void OnClickClose() { Hide(); }

  void Start() override;
  void OnSetupView() override;

  std::shared_ptr<engine::Template> itemSlotPrefab;
  engine::Ref<engine::Grid> itemGrid;
  std::shared_ptr<MailSlotData> mailData;  // set by the caller before the screen is shown
};
