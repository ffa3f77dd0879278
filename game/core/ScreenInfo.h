#pragma once

#include "engine/math/Bounds.h"

// The device's screen, and the size of the picture that the game draws for it.
class ScreenInfo {
 public:
  ScreenInfo();

  static int Width();
  static int Height();
  // DeviceSafeArea() returns the part of the screen that no notch or rounded corner hides, SafeArea() the part that the
  // interface uses.
  static engine::Rect DeviceSafeArea();
  static engine::Rect SafeArea();

  // Limits the size of the picture, because wide screens take much time to draw. Mode 1 draws a smaller picture on
  // screens wider than 1920 pixels, mode 2 draws one that is `customWidth` pixels wide. Any other mode changes nothing.
  void SetScreenResolution(int mode, int customWidth) const;
  // Writes the sizes to the log.
  void PrintInfo() const;

  // In pixels, before SetScreenResolution().
  const int DeviceWidth, DeviceHeight;
  bool IsSafeAreaValid;  // selects the HUD for screens with a notch; only developers set it
};
