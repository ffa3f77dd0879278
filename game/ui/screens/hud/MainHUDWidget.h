#pragma once

#include "engine/scene/Component.h"

// What is always on the screen in a town. (The beginning of it.)
class MainHUDWidget final : public engine::Component {
 public:
  void SetDirtyView();
  bool IsSubMenuActive() const;
  void HideSocialMenu();
  // Have the marks for new content, or the menu below the buttons, drawn anew with the next frame.
  static void SetDirtyNewIcon() { dirtyNewIcon = true; }
  static void SetDirtySubMenu() { dirtySubMenu = true; }

 private:
  static inline bool dirtyNewIcon = false, dirtySubMenu = false;
};
