#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/ui/screens/hud/parts/MainHUDPart.h"

// The button of the chat at the right edge of the HUD, with its marks for unread messages.
class MainHUDRSideMenu final : public MainHUDPart {
 public:
  void Awake() override { UpdateLastChatTime(); }

  void Show();
  void Hide();
  // Marks all messages so far as read.
  void UpdateLastChatTime();
  void UpdateNewChatIcon();

  SceneObject* GetChattingTarget() const { return Element("RSafe/H/Chat"); }

 private:
  engine::DateTime lastChatAt;
};
