#include "game/core/ScreenInfo.h"

#include "engine/platform/device/Screen.h"
#include "engine/platform/log/Log.h"

#include <algorithm>

using engine::Rect;

namespace {

constexpr int kWideScreen = 1920;
constexpr int kWidths[] = {2560, 1920, 1600, 1280};

Rect WholeScreen(int width, int height) { return {0, 0, static_cast<float>(width), static_cast<float>(height)}; }

void Print(std::string_view name, const Rect& area) {
  engine::Log("{}: {},{},{},{}", name, area.x, area.y, area.x + area.width, area.y + area.height);
}

}  // namespace

ScreenInfo::ScreenInfo() : DeviceWidth(Width()), DeviceHeight(Height()), IsSafeAreaValid(SafeArea().x > 0) {}

int ScreenInfo::Width() { return engine::Screen::Width(); }
int ScreenInfo::Height() { return engine::Screen::Height(); }
Rect ScreenInfo::DeviceSafeArea() { return engine::Screen::SafeArea(); }
// The whole screen, because the interface keeps its own distance from the edges.
Rect ScreenInfo::SafeArea() { return WholeScreen(Width(), Height()); }

void ScreenInfo::SetScreenResolution(int mode, int customWidth) const {
  int width = 0;
  // Uses the device's size, so that the picture does not shrink further each time the player returns to the title
  // screen.
  if (mode == 1 && DeviceWidth > kWideScreen) {
    width = *std::ranges::find_if(kWidths, [this](int each) { return each < DeviceWidth; });
  } else if (mode == 2) {
    width = customWidth;
  }
  if (width > 0) engine::Screen::SetSize(width, width * DeviceHeight / DeviceWidth);
}

void ScreenInfo::PrintInfo() const {
  Print("DeviceScreen", WholeScreen(DeviceWidth, DeviceHeight));
  Print("DeviceSafeArea", DeviceSafeArea());
  Print("Screen", WholeScreen(Width(), Height()));
  Print("SafeArea", SafeArea());
  Print("SafeArea (Custom)", SafeArea());
}
