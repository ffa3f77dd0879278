#pragma once

#include "engine/math/Bounds.h"

// The device's screen, and the size in which the game draws for it.
class ScreenInfo {
 public:
  ScreenInfo();

  static int Width();
  static int Height();
  // What no notch or rounded corner hides, and what the interface uses.
  static engine::Rect DeviceSafeArea();
  static engine::Rect SafeArea();

  // Wide screens cost more than they show. Mode 1 draws a smaller picture for those of more than 1920 pixels, mode 2
  // one of the given width for all; any other leaves the screen as it is.
  void SetScreenResolution(int mode, int customWidth) const;
  // To the log.
  void PrintInfo() const;

  // In pixels, before a smaller picture was chosen.
  const int DeviceWidth, DeviceHeight;
  bool IsSafeAreaValid;  // developers change it to see the other HUD
};
