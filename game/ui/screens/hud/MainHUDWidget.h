#pragma once

#include "game/ui/framework/WidgetBase.h"

// What is always on the screen in a town. (The beginning of it.)
class MainHUDWidget final : public WidgetBase {
 public:
  void SetDirtyView();
  bool IsSubMenuActive() const;
  // The mark on the button of the rankings.
  void UpdateNewFameRanking(bool isUpdate);
  void HideSocialMenu();
  void UpdateCompass() { SetDirtyView(); }
  // Have the marks for new content, or the menu below the buttons, drawn anew with the next frame.
  static void SetDirtyNewIcon() { dirtyNewIcon = true; }
  static void SetDirtySubMenu() { dirtySubMenu = true; }

 private:
  static inline bool dirtyNewIcon = false, dirtySubMenu = false;
};
