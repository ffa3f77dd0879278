#pragma once

#include "engine/platform/Log.h"
#include "game/ui/framework/layouts/PopupBaseSlideH.h"

// What the players say to each other. (The beginning of it.)
class ChatWidget final : public PopupBaseSlideH {
 public:
  void OnNavigateBack() { Hide(); }
  void UpdateDoChatButton() { engine::Pending("ChatWidget.UpdateDoChatButton"); }
  void UpdateTownVisitor(bool /*isNew*/) { engine::Pending("ChatWidget.UpdateTownVisitor"); }
};
