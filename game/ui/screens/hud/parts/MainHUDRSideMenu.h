#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/ui/screens/hud/parts/MainHUDPart.h"

// The chat's button at the right edge of the HUD, with its marks for what has not been read.
class MainHUDRSideMenu final : public MainHUDPart {
 public:
  void Awake() override { UpdateLastChatTime(); }

  void Show();
  void Hide();
  // All that was said so far has been seen.
  void UpdateLastChatTime();
  void UpdateNewChatIcon();

  SceneObject* GetChattingTarget() const { return Element("RSafe/H/Chat"); }

 private:
  engine::DateTime lastChatAt;
};
